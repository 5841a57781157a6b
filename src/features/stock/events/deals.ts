import type { CountryScreenConfig } from '@/core/types';
import type { SortOption } from '@/ui/widgets';

export const BULK_BLOCK = 'Bulk Block Deals';
export const INSIDER = 'Insider Trading & SAST';
export type DealOption = typeof BULK_BLOCK | typeof INSIDER;

interface DealSortOption extends SortOption {
  name: string;
  id: string;
  /** Told apart in India only. */
  isAction?: boolean;
}

export const sortingOptions: Record<DealOption, readonly DealSortOption[]> = {
  [BULK_BLOCK]: [
    { name: 'Date', id: 'date' },
    { name: 'Deal Type', id: 'get_deal_type_display' },
    { name: '%Traded', id: 'traded_percent' },
    { name: 'Actions', id: 'get_action_display', isAction: true },
    { name: 'Quantity', id: 'quantity' },
  ],
  [INSIDER]: [
    { name: 'Date', id: 'report_date' },
    { name: '%Traded', id: 'holdingP_change' },
    { name: 'Quantity', id: 'holding_after' },
    { name: 'Client Name', id: 'actor' },
    { name: 'Category', id: 'actor_category_text' },
    { name: 'Actions', id: 'transaction_type_text', isAction: true },
  ],
};

export function dealOptionsOf(config: CountryScreenConfig): DealOption[] {
  return [
    ...(config.STOCK_BULK_AND_BLOCK_DEALS ? [BULK_BLOCK] : []),
    ...(config.STOCK_INSIDER_TRADES_AND_SAST ? [INSIDER] : []),
  ] as DealOption[];
}

const linkNames: Record<string, DealOption | undefined> = { bulkBlock: BULK_BLOCK, sast: INSIDER };

export const getLinkedDeals = (activepill: string | undefined): DealOption | undefined =>
  linkNames[activepill ?? ''];

/** The option to open with: the one that a link names, even where the country does not offer it. */
export const openingDeals = (
  activepill: string | undefined,
  options: readonly DealOption[],
): DealOption => getLinkedDeals(activepill) ?? options[0] ?? INSIDER;
