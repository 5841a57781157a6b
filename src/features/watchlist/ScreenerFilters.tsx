import { useState } from 'react';
import type { CountryScreenConfig, RouteOpener } from '@/core/types';
import { FilterCategorySingle, type FilterOption } from '@/features/screener';
import { BottomSheet } from '@/ui/widgets';

interface ScreenerFiltersProps {
  showFilter: boolean;
  toggle: () => void;
  /** Takes a filter's id and label; 0 and no text to show the list as it is. */
  setFilter: (id: number, label: string) => void;
  currentFilter: string;
  currentFilterId: number;
  navigation: RouteOpener;
  countryConfig?: CountryScreenConfig;
}

/** The filters of the country and the user's own. They are asked for once in a screen's life. */
export function ScreenerFilters({ showFilter, ...pane }: ScreenerFiltersProps) {
  const [userMetrics, setUserMetrics] = useState<FilterOption[]>([]);
  return (
    <BottomSheet height="75%" isVisible={showFilter} onRequestClose={pane.toggle}>
      <FilterCategorySingle {...pane} userMetrics={userMetrics} setUserMetrics={setUserMetrics} />
    </BottomSheet>
  );
}
