/*
 * Lets the user tick stock universes by category, up to a limit, and hands the result on. The
 * catalogue comes from the host's props or from the shared loader. The first choice is fixed on
 * mount from several sources; later taps go through `chooseUniverse`, which returns either the
 * next choice or a message for the toast. Apply passes the choice to the host's handler or,
 * without one, saves it in the store under the current country. With a `kind`, each accepted tap
 * is also reported to the host, whose own list, if given, then counts as the choice.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { countryCurrencyConfig } from '@/core/country';
import { type Loader, useLoadState } from '@/core/load';
import type { RootState } from '@/core/store';
import { setScreenerTabStockGroupsByCountry } from '@/core/store/actions';
import { hp, newColors, themed, wp } from '@/core/theme';
import type { StockGroupOption } from '@/core/types';
import { labelOf, withoutGone } from '@/core/universes';
import { SheetButton } from '@/ui/host/sheets/controls';
import { LoadingView, RetryLine, Toast, type ToastHandle } from '@/ui/widgets';
import type { StockGroupCatalog } from '../types';
import type { LoadedCatalog } from './catalog';
import { chooseUniverse, findUniverse, isAmong, withOption } from './choice';
import { PickerColumns, PickerHeader, PickerRow } from './PickerColumns';
import type { UniversePaneProps } from './sheetProps';

/**
 * Used as id and as title of the first tab, which lists `active` instead of a category from the
 * catalogue.
 */
const ACTIVE_GROUPS = 'Active Groups';
const NONE: readonly StockGroupOption[] = [];

/** Picks stock universes: categories on the left, the first of which holds what was chosen. */
export function ScreenerStockGroupTabSelector({
  loader,
  ...props
}: UniversePaneProps & { loader: Loader<void, LoadedCatalog> }) {
  const { title = 'Stock Universes', optionLimit: limit = 5, isOptional = false, toggle } = props;
  const { selectedDropdownType: kind, onSelectHandler, screenerTabStockGroupsList } = props;
  const { defaultActiveGroups = NONE, defaultOptions, applyHandler, resetHandler } = props;
  const dispatch = useDispatch();
  const savedByCountry = useSelector(
    (state: RootState) => state.app.screenerTabStockGroupsByCountry,
  );
  const watchlists = useSelector((state: RootState) => state.user.watchlist);
  const toast = useRef<ToastHandle>(null);

  // Catalogue

  const { stockGroupOptions, stockGroupOrder } = props;
  // With universes from the host, or with `disabledApiCall`, the loader is neither started nor
  // read, and its failures are not shown.
  const isOwn = Object.keys(stockGroupOptions ?? {}).length > 0 || props.disabledApiCall;
  const { value, running, failure } = useLoadState(loader);
  const catalog: StockGroupCatalog = {
    stockGroupOptions: (isOwn ? stockGroupOptions : value?.stockGroupOptions) ?? {},
    stockGroupOrder: [...((isOwn ? stockGroupOrder : value?.stockGroupOrder) ?? [])],
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each showing
  useEffect(() => {
    if (isOwn) return;
    // An empty catalogue is loaded; one already there is renewed only if the loader calls it old.
    if (catalog.stockGroupOrder.length === 0) loader.load();
    else if (loader.isOld) loader.renew();
  }, []);

  // Choice

  const [start] = useState(() => {
    // A data download ignores the universes saved for the country.
    const saved = props.isDataDownload ? NONE : savedByCountry[countryCurrencyConfig.countryCode];
    const there = withoutGone(saved ?? NONE, watchlists);
    const lists = [props.subSelectedOptions, screenerTabStockGroupsList, there];
    // The first list with an entry wins; empty ones are passed over. If `subSelectedOptions` is []
    // and the host's list holds two universes, those two are the start.
    return lists.find((list) => list?.length) ?? defaultActiveGroups;
  });
  const [picked, setPicked] = useState(start);
  // Unticking leaves an entry in this list, so it can be ticked again from the first tab. With a
  // limit of 1 a new pick replaces the list.
  const [active, setActive] = useState(start);
  const [isChanged, setChanged] = useState(props.isOptionChanged ?? false);
  // A screen that hears of every tap may have rules of its own: what it holds is what is chosen.
  const isHostsChoice = Boolean(kind && screenerTabStockGroupsList);
  // `picked` is still updated in the host's case but not read: a tap shows as chosen only once the
  // host passes a new list.
  const chosen = isHostsChoice ? (screenerTabStockGroupsList ?? NONE) : picked;

  const report = (option: StockGroupOption) => {
    if (!kind) return;
    const { name, groupUrl } = option;
    onSelectHandler?.({ key: kind, name, value: groupUrl, option });
  };

  const choose = (option: StockGroupOption) => {
    // With a limit of 5 and five chosen, a sixth tap yields a message and changes nothing; with a
    // limit of 1 the new universe replaces the old. Unticking the last one is refused unless
    // `isOptional`.
    const next = chooseUniverse({ chosen, active }, option, { limit, isOptional });
    if (typeof next === 'string') {
      toast.current?.show(next);
      return;
    }
    report(option);
    setPicked(next.chosen);
    setActive(next.active);
    setChanged(true);
  };

  const [openCategory, setOpenCategory] = useState<string | undefined>(ACTIVE_GROUPS);
  // Lets the default be offered once only. A ref is enough, as nothing drawn depends on it.
  const hasOffered = useRef(false);
  useEffect(() => {
    // The effect has no dependency list and so runs after each draw, because the catalogue may
    // arrive late. It stops as soon as something is chosen or the default has been offered.
    if (hasOffered.current || chosen.length > 0 || !defaultOptions) return;
    const isUniverse = kind === 'STOCK_GROUP' && !props.noStockGroupOptions;
    const isParameter = kind === 'PARAMETER_LIST' && Boolean(props.screenerId);
    // A parameter can be offered at once, while a universe must wait for the catalogue it is
    // looked up in.
    if (!isParameter && !(isUniverse && catalog.stockGroupOrder.length > 0)) return;
    // Set before the search, so a default that isn't found is not looked for again after each
    // draw.
    hasOffered.current = true;
    const option = isParameter ? defaultOptions : findUniverse(catalog, defaultOptions);
    if (option) {
      report(option);
      setPicked([option]);
      setActive((list) => withOption(list, option));
    } else {
      // No match for the default: another category is opened instead of the empty first tab. If
      // the host's order has no such entry, no tab is open and the hint asks for a selection.
      setOpenCategory(stockGroupOrder?.[FALLBACK_CATEGORY]);
    }
  });

  // Buttons

  const apply = (choice: readonly StockGroupOption[], hasChanged: boolean) => {
    // In this case the handler gets the choice even if nothing changed, and `toggle` is not
    // called: closing is left to the host.
    if (kind && applyHandler && !props.eventsCalendar) {
      applyHandler(choice);
      return;
    }
    if (hasChanged) {
      if (applyHandler) applyHandler(choice);
      else {
        // The spread keeps the choices saved for other countries; only the current country's entry
        // is replaced.
        const { countryCode } = countryCurrencyConfig;
        dispatch(
          setScreenerTabStockGroupsByCountry({ ...savedByCountry, [countryCode]: [...choice] }),
        );
      }
    }
    // Reached with or without a change, so Apply also closes a sheet in which nothing was tapped.
    toggle();
  };

  const reset = () => {
    // A host with its own reset handler takes over entirely: the local choice stays and the sheet
    // is not closed from here. Otherwise the defaults are applied as a change, whatever was tapped
    // before.
    if (resetHandler) resetHandler(kind ?? '');
    else apply(defaultActiveGroups, true);
  };

  // Only a run of the kind "load" hides the pane; during any other run the list stays usable.
  const isLoading = !isOwn && running === 'load';
  const categories = [ACTIVE_GROUPS, ...catalog.stockGroupOrder];
  const options =
    openCategory === ACTIVE_GROUPS ? active : (catalog.stockGroupOptions[openCategory ?? ''] ?? []);

  return (
    <View style={styles().pane}>
      {isLoading ? (
        <LoadingView />
      ) : (
        <>
          <PickerHeader title={`${title} (${chosen.length}/${limit})`} />
          <PickerColumns
            categories={categories.map((name) => ({ id: name, name }))}
            openCategory={openCategory}
            onOpen={setOpenCategory}
            options={options}
            drawOption={(option) => (
              <PickerRow
                kind="checkbox"
                label={labelOf(option)}
                isChosen={isAmong(chosen, option)}
                onPress={() => choose(option)}
              />
            )}
            empty={openCategory ? 'No active groups' : 'Select a Stock universe to view options'}
          />
          {!isOwn && failure && <RetryLine message={failure.message} onRetry={loader.retry} />}
          <View style={styles().buttons}>
            <SheetButton label="Reset" isOutlined style={styles().reset} onPress={reset} />
            <SheetButton
              label="Apply"
              style={styles().apply}
              onPress={() => apply(chosen, isChanged)}
            />
          </View>
        </>
      )}
      <Toast ref={toast} />
    </View>
  );
}

/** Where the universes of the screen's own kind stand, as a rule. */
const FALLBACK_CATEGORY = 4;

/**
 * Spare width in the button row is shared one part to Reset and two to Apply.
 */
const styles = themed(() =>
  StyleSheet.create({
    pane: { flex: 1 },
    buttons: {
      flexDirection: 'row',
      gap: wp(3.2),
      paddingHorizontal: wp(4.27),
      paddingVertical: hp(1.6),
      borderTopWidth: 1,
      borderTopColor: newColors.GREYSCALE_50_15,
    },
    reset: { flexGrow: 1 },
    apply: { flexGrow: 2 },
  }),
);
