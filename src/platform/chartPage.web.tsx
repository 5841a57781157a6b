import { type ComponentRef, useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ChartPageProps, ChartPart } from './chartPage.types';

export type { ChartPageProps, ChartPart };

interface Page {
  draw(drawing: unknown): void;
  destroy(): void;
}

type OpenPage = (
  charts: unknown,
  box: unknown,
  send: (text: string) => void,
  startScript?: string,
) => Page;

const load: Record<ChartPart, () => Promise<unknown>> = {
  stock: () => import('highcharts/modules/stock'),
  more: () => import('highcharts/highcharts-more'),
  heatmap: () => import('highcharts/modules/heatmap'),
  treemap: () => import('highcharts/modules/treemap'),
};

/** The chart package comes with the first chart, each further part with the first chart that needs it. */
async function loadCharts(parts: readonly ChartPart[]): Promise<unknown> {
  const { default: charts } = await import('highcharts');
  // This part changes every axis: a chart that is drawn before it comes could not be drawn again.
  await load.more();
  for (const part of parts) await load[part]();
  return charts;
}

interface Drawing {
  config: { tooltip?: object };
}

/**
 * A hint outside of its chart would belong to the whole window: it would stand beside the app where
 * the window is wider than a phone, and stay behind when the screen is scrolled.
 */
function parseDrawing(text: string): Drawing {
  const drawing: Drawing = JSON.parse(text);
  drawing.config.tooltip = { ...drawing.config.tooltip, outside: false };
  return drawing;
}

/** In the browser the chart is drawn in the app's own page. */
export function ChartPage(props: ChartPageProps) {
  const { script, startScript, drawing, style } = props;
  const box = useRef<ComponentRef<typeof View>>(null);
  const page = useRef<Page>(null);
  const latest = useRef(props);
  latest.current = props;
  const parts = props.parts.join();

  useEffect(() => {
    let wanted = true;
    loadCharts(parts ? (parts.split(',') as ChartPart[]) : []).then(
      (charts) => {
        if (!wanted) return;
        const open: OpenPage = new Function(`return (${script})`)();
        page.current = open(
          charts,
          box.current,
          (text) => latest.current.onMessage?.(text),
          startScript,
        );
        page.current.draw(parseDrawing(latest.current.drawing));
      },
      // The connection was lost before the package came: the next chart asks again.
      () => undefined,
    );
    return () => {
      wanted = false;
      page.current?.destroy();
      page.current = null;
    };
  }, [parts, script, startScript]);

  useEffect(() => {
    page.current?.draw(parseDrawing(drawing));
  }, [drawing]);

  return (
    <View style={style}>
      <View ref={box} style={StyleSheet.absoluteFill} />
    </View>
  );
}
