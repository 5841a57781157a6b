import type { StyleProp, ViewStyle } from 'react-native';

/** Parts of the chart package beside its core. */
export type ChartPart = 'stock' | 'more' | 'heatmap' | 'treemap';

export interface ChartPageProps {
  style?: StyleProp<ViewStyle>;
  parts: readonly ChartPart[];
  /**
   * Script text of a function (chart package, box, send, start script) that gives
   * `{ draw(drawing), destroy() }`: it draws into the box and sends texts back.
   */
  script: string;
  /** Script text that runs before the first drawing. */
  startScript?: string;
  /** JSON text of what `draw` takes; a new text draws again in the same page. */
  drawing: string;
  /** Shows until the chart has been drawn. */
  background: string;
  onMessage?: (text: string) => void;
}
