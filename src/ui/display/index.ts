export { CardButton, type CardButtonProps } from './cards/CardButton';
export { default as DashboardIndicesCard, type IndexQuote } from './cards/DashboardIndicesCard';
export { DetailChip } from './cards/DetailChip';
export { EmptyHoldings } from './cards/EmptyHoldings';
export { type ColumnAlign, GridTable, type GridTableProps, getColumns } from './cards/GridTable';
export { default as HighLowIndicator, getChangeColor } from './cards/HighLowIndicator';
export { default as HighLowIndicatorChart, type RangeData } from './cards/HighLowIndicatorChart';
export { HoldingsCard, type HoldingsCardProps } from './cards/HoldingsCard';
export { InputFieldWithTag } from './cards/InputFieldWithTag';
export {
  default as ScreenerStockCard,
  type ScreenerStockCardProps,
} from './cards/ScreenerStockCard';
export { StockActionsView } from './cards/StockActionsView';
export { gotoStockDetails, isMutualFund, RenderStockInsight, renderJQX } from './cards/stockName';
export { BarChartWithIndicator } from './charts/BarChartWithIndicator';
export * from './charts/builders';
export { ChartCard } from './charts/ChartCard';
export { ChartThumbnail } from './charts/ChartThumbnail';
export { ColoredBar, ColoredCompTag } from './charts/ColoredBar';
export { CompareFactor } from './charts/CompareFactor';
export {
  type ChartOptions,
  type ChartSection,
  copyChartOptions,
  figure,
  type PageFunction,
  pageFunction,
} from './charts/chartOptions';
export { Divider, ProgressDivider } from './charts/Divider';
export { InsightComponent } from './charts/InsightComponent';
export { SparklineChart, type SparklineData } from './charts/SparklineChart';
export { StockChart } from './charts/StockChart';
export { SVChartView, type SVChartViewProps } from './charts/SVChartView';
export * from './charts/templates';
export { sizeThatFits } from './sizeThatFits';
export { SVStockActionsList } from './table/SVStockActionsList';
export { SVTableView, type SVTableViewProps } from './table/SVTableView';
export type { TableRowRecord } from './table/tableData';
