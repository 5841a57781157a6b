import { useMemo } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { Theme } from '@/core/constants';
import { store } from '@/core/store';
import { basicRegular, getTheme, newColors } from '@/core/theme';
import { ChartPage, type ChartPart } from '@/platform/chartPage';
import { type ChartSection, toDrawing } from './chartOptions';
import { PAGE_SCRIPT } from './pageScript';

export interface SVChartViewProps {
  style?: StyleProp<ViewStyle>;
  /** The option object to draw; a new object draws the chart again. */
  config?: object | null;
  /** Engine-wide options that lie under `config`. */
  options?: object;
  /** Time series: points are [time in milliseconds, value], with a range selector. */
  stock?: boolean;
  /** Further series types, range areas among them. */
  more?: boolean;
  heatmap?: boolean;
  treemap?: boolean;
  /** Script text that runs in the page first; its globals are visible to the chart's functions. */
  startScript?: string;
  /** Gets each text that the page posts. */
  onMessage?: (text: string) => void;
  /** Callers pass their own properties on as they are. */
  [other: string]: unknown;
}

const PARTS: readonly ChartPart[] = ['stock', 'more', 'heatmap', 'treemap'];

const isDark = (): boolean => {
  const preferences = store.getState().userPreferences;
  return getTheme(preferences?.colorTheme, preferences?.defaultTheme) === Theme.Dark;
};

const backgroundOf = (config: { chart?: ChartSection }): string => {
  const color = config.chart?.backgroundColor;
  return typeof color === 'string' ? color : newColors.GREYSCALE_0;
};

const NO_OPTIONS = {};

export function SVChartView(props: SVChartViewProps) {
  const { style, config, options = NO_OPTIONS, stock = false, startScript, onMessage } = props;
  const drawing = useMemo(
    () =>
      config &&
      toDrawing(config, options, stock, {
        dark: isDark(),
        fontFamily: basicRegular.fontFamily ?? 'sans-serif',
      }),
    [config, options, stock],
  );
  if (!config || !drawing) return <View style={style} />;
  return (
    <ChartPage
      style={style}
      parts={PARTS.filter((part) => props[part])}
      script={PAGE_SCRIPT}
      startScript={startScript}
      drawing={drawing}
      background={backgroundOf(config)}
      onMessage={onMessage}
    />
  );
}
