import type { StockCardRow } from '@/core/types';
import { ScreenerStockCard, type ScreenerStockCardProps } from '@/ui/display';

/** A sector, an industry or an index, which leads to its page. */
export const SectorCard = (props: ScreenerStockCardProps) => (
  <ScreenerStockCard
    appliedPageName="sectors_dashboard"
    hideStockCodeAndJQX
    navigateToScreen={props.stock.obj.sectorType === 'index' ? undefined : 'SectorDetail'}
    {...props}
  />
);

/** A sector and an industry may have the same number. */
export const sectorKey = ({ obj }: StockCardRow): string =>
  `${obj.sectorType} ${obj.pk ?? obj.get_full_name}`;
