/*
 * Loads the catalogue of stock universes and lets the user choose which of them the alerts watch.
 * useStockGroups matches the active_groups of the settings against the catalogue and derives what
 * the chooser starts with, what goes along with a changed alert and how many to count. The
 * dropdown takes that result as a prop, opens the chooser when the catalogue is there and sends
 * the choice through changes. The answer to a save is written into the settings loader, and the
 * hook derives everything anew from the settings it is then given.
 */
import { useEffect, useMemo, useState } from 'react';
import { Image, StyleSheet, Text } from 'react-native';
import { POST_METHOD } from '@/core/constants';
import { applyChange, type Changes, Loader, useLoader, useLoadState } from '@/core/load';
import {
  GET_ALPHAALERTS_STOCK_GROUPS_URL,
  SAVE_ALPHAALERTS_STOCK_GROUPS_URL,
} from '@/core/request/endpoints';
import { cardStyles, hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { StockGroupOption } from '@/core/types';
import { ScreenerStockGroupAndFilter, type StockGroupCatalog } from '@/features/screener';
import { Tappable } from '@/platform/tappable';
import { BlinkingCircle } from '@/ui/widgets';
import type { AlphaAlertsProps } from '../types';
import type { AlphaAlertSettings } from './alphaAlerts';
import { getSelectedOptions, keyOf, readSavedGroups, toStockGroupList } from './universes';

/**
 * Either field may be missing, or the whole body. The loader then yields an empty catalogue, which
 * still counts as loaded.
 */
interface CatalogBody {
  stock_group_options?: StockGroupCatalog['stockGroupOptions'];
  stock_group_order?: string[];
}

/**
 * One array for all absent lists, so that its identity stays the same from render to render and
 * the useMemo below does not run again. Being shared, it must not be changed in place.
 */
const NONE: never[] = [];
const USUAL_LIMIT = 5;

/** The universes on offer, and those that the alerts watch. */
export function useStockGroups(settings: AlphaAlertSettings) {
  const active_groups = settings.active_groups ?? NONE;
  const loader = useLoader(
    () =>
      new Loader<void, StockGroupCatalog>({
        request: ({ server }) =>
          server<CatalogBody | undefined>(
            { path: GET_ALPHAALERTS_STOCK_GROUPS_URL, event: 'url' },
            ({ body }) => ({
              stockGroupOptions: body?.stock_group_options ?? {},
              stockGroupOrder: body?.stock_group_order ?? [],
            }),
          ),
      }),
  );
  // Asked for on mounting and not at the first tap, because saved and inForce need the catalogue
  // even if the chooser is never opened.
  useEffect(() => loader.load(), [loader]);
  const catalog = useLoadState(loader).value;
  // Empty until the catalogue has come, which does not mean that nothing was saved; isUnsaved and
  // inForce therefore look at the catalogue too.
  const saved = useMemo(
    () => (catalog ? getSelectedOptions(catalog, active_groups) : NONE),
    [catalog, active_groups],
  );
  const chosen = saved.length > 0 ? saved : (settings.default_active_groups ?? NONE);
  // Saved universes stay in force even when none of them is on offer. Suppose active_groups holds
  // one universe that the catalogue lacks: saved is empty and the chooser starts with the
  // defaults, but held is still that one universe, so it goes along with a changed alert and count
  // is 1.
  const held = saved.length > 0 ? saved : active_groups;
  return {
    loader,
    catalog,
    chosen,
    /** Nothing that was saved is on offer: the defaults stand in, and wait to be saved. */
    isUnsaved: !!catalog && saved.length === 0,
    /** What goes with a change of an alert. The defaults never take the place of what was saved. */
    inForce: held.length === 0 && catalog ? chosen : held,
    count: held.length,
  };
}

interface SavedBody {
  /** The universes now in force, as JSON text. */
  active_groups?: string;
}

interface AlertsStockGroupDropdownProps
  extends Pick<AlphaAlertsProps, 'baseRef' | 'userState' | 'navigation'> {
  settings: AlphaAlertSettings;
  loader: Loader<void, AlphaAlertSettings>;
  stockGroups: ReturnType<typeof useStockGroups>;
  changes: Changes;
  showToast: (text: string) => void;
}

/** How many universes the alerts watch; a tap leads to the choice. */
export function AlertsStockGroupDropdown(props: AlertsStockGroupDropdownProps) {
  const { settings, loader, stockGroups, changes, userState, baseRef, showToast } = props;
  const { catalog } = stockGroups;
  const [isVisible, setVisible] = useState(false);
  const { failure } = stockGroups.loader.getState();
  useEffect(() => {
    // Only a choice that waits for the catalogue is closed. While the chooser is shut a failure
    // brings no toast, and with a catalogue at hand it closes nothing.
    if (!isVisible || catalog || !failure) return;
    setVisible(false);
    showToast(failure.message || 'Please try again');
  }, [isVisible, catalog, failure, showToast]);

  /** Without the catalogue the choice opens as soon as that has come. */
  const onClickStockGroup = () => {
    if (userState.isGuestUser) {
      baseRef.showLogin();
      return;
    }
    // The load on mounting may have failed, and the effect there does not repeat it for the same
    // loader.
    if (!catalog) stockGroups.loader.load();
    setVisible(true);
  };

  // Options for which keyOf gives nothing are left out of the list that is sent. The new
  // active_groups are taken from the answer, not from what was chosen here.
  const saveAlphaAlertsStockGroups = (chosen: readonly StockGroupOption[]) =>
    changes.send<SavedBody | undefined>({
      path: SAVE_ALPHAALERTS_STOCK_GROUPS_URL,
      method: POST_METHOD,
      event: 'url',
      handler: baseRef,
      target: 'alphaAlerts',
      subject: 'alphaAlerts',
      loader,
      fields: { stock_group_list: toStockGroupList(chosen.filter(keyOf)) },
      onDone: ({ head, body }) => {
        if (head.statusDescription) showToast(head.statusDescription);
        // Starts from the settings held when the answer comes, not from those of the render that
        // sent the save. The groups in force until then are handed to readSavedGroups as well,
        // since the answer may lack its text.
        applyChange(loader, (held) => ({
          ...held,
          active_groups: readSavedGroups(body?.active_groups, held.active_groups ?? []),
        }));
      },
    });

  // The server watches at least one.
  const count = Math.max(stockGroups.count, 1);
  // A limit of 0 from the server would be kept, as ?? replaces only null and undefined. With no
  // limit given and nothing held, the card reads 1/5.
  const limit = settings.MAX_STOCK_GROUP_LIST ?? USUAL_LIMIT;
  return (
    <>
      <Tappable
        style={({ pressed }) => [cardStyles.container, styles().card, pressed && styles().pressed]}
        accessibilityRole="button"
        accessibilityLabel={`Choose Stock Universe, ${count} of ${limit}`}
        onPress={onClickStockGroup}
      >
        <BlinkingCircle />
        <Text style={styles().title}>Choose Stock Universe</Text>
        <Text style={styles().limit}>
          <Text style={styles().count}>{count}</Text>/{limit}
        </Text>
        <Image source={icons.rightChevron} style={styles().chevron} />
      </Tappable>
      {catalog && (
        <ScreenerStockGroupAndFilter
          isVisible={isVisible}
          toggle={() => setVisible(false)}
          hideOptionPill
          defaultActiveGroups={settings.default_active_groups ?? NONE}
          stockGroupOrder={catalog.stockGroupOrder}
          stockGroupOptions={catalog.stockGroupOptions}
          subSelectedOptions={stockGroups.chosen}
          isOptionChanged={stockGroups.isUnsaved}
          applyHandler={saveAlphaAlertsStockGroups}
          optionLimit={limit}
          navigation={props.navigation}
        />
      )}
    </>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    card: {
      flexDirection: 'row',
      alignItems: 'center',
      alignSelf: 'center',
      minHeight: 48,
      marginTop: hp(1.6),
      padding: wp(4.27),
    },
    pressed: { opacity: 0.6 },
    title: {
      ...typographyStyles.medium[15],
      color: newColors.GREYSCALE_100,
      flex: 1,
      marginHorizontal: wp(2.13),
    },
    limit: { ...typographyStyles.medium[14], color: newColors.GREYSCALE_60 },
    count: { color: newColors.ACCENT_BLUE },
    chevron: { width: wp(3.2), height: wp(3.2), marginLeft: wp(2.13), resizeMode: 'contain' },
  }),
);
