import type { SectorBlock } from '@/core/mapping';
import type { HeatmapItem } from '@/ui/display';
import type { Renewable } from './useFilterAndSortableList';

/** Sectors, industries or indices. */
export interface SectorDashboardBlock extends SectorBlock {
  chart?: HeatmapItem[];
  /** The column that the block's listing is sorted by first. */
  changeParam?: string;
}

export interface SectorDashboard extends Renewable<SectorDashboardBlock> {
  /** What the changes of all blocks are measured over. */
  period: string;
}
