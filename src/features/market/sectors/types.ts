import type { SectorBlock } from '@/core/mapping';
import type { HeatmapItem } from '@/ui/display';

/** Sectors, industries or indices. */
export interface SectorDashboardBlock extends SectorBlock {
  chart?: HeatmapItem[];
  /** The column that the block's listing is sorted by first. */
  changeParam?: string;
}
