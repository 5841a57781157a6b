/*
 * Joins a time series chart with a row of period pills. The chart is drawn by SVChartView; a
 * pressed pill first moves the mark in the state and then tells the owner through `setChartRange`.
 * In the other direction, texts posted by the page are parsed as JSON and handed on as values.
 * Labels serve as React keys and as the selection itself, so they have to be unique within a
 * timeline.
 */
import { Component } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { scriptValue } from '@/core/escape';
import { fontsize, hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { Tappable } from '@/platform/tappable';
import { SVChartView } from './SVChartView';
import { CHART_OPTIONS } from './templates';

interface StockChartProps {
  /** A new object replaces the drawn chart. */
  chartConfig?: { rangeSelector?: unknown } | null;
  /** The pills, in the order of the option object's range buttons. */
  chartTimeline?: readonly string[];
  /** The marked pill, until another one is pressed or this names another. */
  initialSelectedTimeline?: string;
  /**
   * Called after the mark has moved, with the pill's label and its position in `chartTimeline`.
   */
  setChartRange?: (label: string, index: number) => void;
  /** Pills above the chart instead of below it. */
  mfStockChart?: boolean;
  /** Gets each value that the chart page posts. */
  onMessage?: (value: unknown) => void;
}

interface StockChartState {
  selectedTimeline: string;
  /**
   * The last `initialSelectedTimeline` that was taken over, kept to tell a changed prop from a
   * repeated one.
   */
  given?: string;
}

/** The price over time, with pills that choose the period. */
export class StockChart extends Component<StockChartProps, StockChartState> {
  /**
   * The first pill is marked until `initialSelectedTimeline` names one.
   */
  override state: StockChartState = { selectedTimeline: this.props.chartTimeline?.[0] ?? '' };

  static getDerivedStateFromProps(
    { initialSelectedTimeline: given }: StockChartProps,
    state: StockChartState,
  ): Partial<StockChartState> | null {
    // React calls this before each render, also after a press. With "1Y" given and "5Y" pressed,
    // `given` still equals the prop, so the press stands; a prop of "1M" then moves the mark.
    // Without the comparison each render would undo the press.
    return given === undefined || given === state.given ? null : { given, selectedTimeline: given };
  }

  /** Carries the theme into the chart page, for the functions of the option object. */
  private readonly INJECT_CONSTANTS_IN_WEBVIEW = `var COLOR_PALETTE = ${scriptValue(newColors)};
var FONT_SIZES = ${scriptValue(fontsize)};
true;`;

  /**
   * An arrow property keeps one identity over all renders and stays bound to the instance.
   */
  private readonly onMessage = (text: string): void => {
    const { onMessage } = this.props;
    if (!onMessage) return;
    let value: unknown;
    try {
      value = JSON.parse(text);
    } catch {
      // Text that is not JSON is dropped. The handler is called outside the `try`, so its own
      // errors are not swallowed.
      return;
    }
    onMessage(value);
  };

  private choose(label: string, index: number): void {
    // Without a range selector the chart has no ranges to switch, so the mark stays where it is
    // and the owner is not told.
    if (!this.props.chartConfig?.rangeSelector) return;
    this.setState({ selectedTimeline: label }, () => this.props.setChartRange?.(label, index));
  }

  private renderTimeline() {
    const { chartTimeline, mfStockChart } = this.props;
    if (!chartTimeline) return null;
    return (
      <View style={[styles().pills, mfStockChart && styles().pillsAbove]}>
        {chartTimeline.map((label, index) => {
          // The marked pill is also disabled, so a second press on it does not ask for the same
          // range again.
          const selected = label === this.state.selectedTimeline;
          return (
            <Tappable
              key={label}
              accessibilityRole="button"
              accessibilityLabel={label}
              aria-selected={selected}
              disabled={selected}
              hitSlop={{ top: 10, bottom: 10 }}
              style={({ pressed }) => [
                styles().pill,
                pressed && styles().pressedPill,
                selected && styles().selectedPill,
              ]}
              onPress={() => this.choose(label, index)}
            >
              <Text style={selected ? styles().selectedLabel : styles().label}>{label}</Text>
            </Tappable>
          );
        })}
      </View>
    );
  }

  override render() {
    const { chartConfig, mfStockChart } = this.props;
    return (
      <View>
        {mfStockChart && this.renderTimeline()}
        <SVChartView
          style={styles().chart}
          config={chartConfig}
          options={CHART_OPTIONS}
          stock
          isFillRequiredFromOutside
          startScript={this.INJECT_CONSTANTS_IN_WEBVIEW}
          onMessage={this.onMessage}
        />
        {!mfStockChart && this.renderTimeline()}
      </View>
    );
  }
}

const styles = themed(() => {
  const label = { color: newColors.ACCENT_BLUE, textAlign: 'center' } as const;
  return StyleSheet.create({
    chart: { height: hp(30), marginTop: 0, overflow: 'hidden' },
    pills: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      justifyContent: 'space-between',
      paddingHorizontal: wp(3),
      marginVertical: hp(1.48),
    },
    pillsAbove: { marginVertical: 0 },
    pill: { borderRadius: wp(1.07), paddingVertical: wp(1.07), paddingHorizontal: wp(3.2) },
    selectedPill: { backgroundColor: newColors.ACCENT_BLUE_10 },
    pressedPill: { backgroundColor: newColors.ACCENT_BLUE_0 },
    label: { ...typographyStyles.regular[12], ...label },
    selectedLabel: { ...typographyStyles.medium[12], ...label },
  });
});
