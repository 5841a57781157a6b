/*
 * Puts the universe pane and the filter pane into one bottom sheet, with pills to switch between
 * them when both are allowed. Only one pane is mounted at a time, so what must outlive a switch is
 * held at this level: the catalogue loader and the metrics that the filter pane fetched. The
 * universe pane drives that loader, and metrics that arrive with the catalogue spare the filter
 * pane a request of its own.
 */
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLoader, useLoadState } from '@/core/load';
import { hp } from '@/core/theme';
import { BottomSheet, OptionPills, Toast, type ToastHandle } from '@/ui/widgets';
import type { FilterOption } from '../types';
import { makeCatalogLoader } from './catalog';
import { FilterCategorySingle } from './FilterCategorySingle';
import { ScreenerStockGroupTabSelector } from './ScreenerStockGroupTabSelector';
import type { FilterPaneProps, UniversePaneProps } from './sheetProps';

export interface StockGroupAndFilterProps extends UniversePaneProps, FilterPaneProps {
  isVisible: boolean;
  /** The filters alone. */
  hideStockGroup?: boolean;
  /** The universes alone. */
  hideOptionPill?: boolean;
  /** The universe is fixed. */
  disableStockGroup?: boolean;
  /** With both panes: which of them each opening begins with. */
  isStockGroupSelected?: boolean | null;
}

/**
 * These two serve as pill labels and as the values of `pane`, so a pill's text can be stored as it
 * comes.
 */
const UNIVERSE = 'Stock Universe';
const FILTER = 'Filter';

/** Narrows a list of stocks: to some universes, and by a filter. */
export function ScreenerStockGroupAndFilter(props: StockGroupAndFilterProps) {
  const { isVisible, toggle, hideStockGroup, hideOptionPill, disableStockGroup } = props;
  // Null and undefined both begin with the filters.
  const asked = props.isStockGroupSelected ? UNIVERSE : FILTER;
  const [pane, setPane] = useState(asked);
  // The props as of the last draw, kept to notice an opening or a change of the wanted pane.
  const [seen, setSeen] = useState({ isVisible, asked });
  const [ownMetrics, setUserMetrics] = useState<FilterOption[]>();
  const toast = useRef<ToastHandle>(null);
  const catalog = useLoader(makeCatalogLoader);
  const { value } = useLoadState(catalog);

  // The user may have left the sheet on the other pane.
  if (seen.isVisible !== isVisible || seen.asked !== asked) {
    // Setting state while drawing makes React draw again at once, before the old pane shows.
    // `seen` must be updated in the same step, or the condition would stay true and the drawing
    // would loop.
    setSeen({ isVisible, asked });
    // Closing leaves the pane as it is, so the content doesn't swap while the sheet goes away.
    if (isVisible) setPane(asked);
  }

  const hasPills = !hideStockGroup && !hideOptionPill;
  // Without pills `pane` is ignored. If both panes are hidden by props, the filters win.
  const shown = hasPills ? pane : hideStockGroup ? FILTER : UNIVERSE;

  const choosePane = (option: string) => {
    // The universe pill is marked disabled only while its pane is shown; from the filters a tap
    // arrives here and is answered with the reason.
    if (option === UNIVERSE && disableStockGroup) {
      toast.current?.show('You are not allowed to change the stock universe.');
    } else setPane(option);
  };

  return (
    <BottomSheet height="85%" isVisible={isVisible} onRequestClose={toggle}>
      {hasPills && (
        <View style={styles.pills}>
          <OptionPills
            options={[UNIVERSE, FILTER]}
            selectedOption={shown}
            disabledOption={disableStockGroup && shown === UNIVERSE ? UNIVERSE : undefined}
            onOptionSelection={choosePane}
          />
        </View>
      )}
      {shown === UNIVERSE ? (
        <ScreenerStockGroupTabSelector {...props} loader={catalog} />
      ) : (
        <FilterCategorySingle
          {...props}
          userMetrics={ownMetrics ?? value?.userMetrics}
          setUserMetrics={setUserMetrics}
        />
      )}
      <Toast ref={toast} />
    </BottomSheet>
  );
}

const styles = StyleSheet.create({ pills: { paddingVertical: hp(1.2) } });
