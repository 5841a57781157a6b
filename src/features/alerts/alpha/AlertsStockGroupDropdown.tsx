import { useEffect, useMemo } from 'react';
import { Image, StyleSheet, Text } from 'react-native';
import { Loader, useLoader, useLoadState } from '@/core/load';
import { GET_ALPHAALERTS_STOCK_GROUPS_URL } from '@/core/request/endpoints';
import { cardStyles, hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { Tappable } from '@/platform/tappable';
import { BlinkingCircle } from '@/ui/widgets';
import type { AlertsTabProps } from '../types';
import type { AlphaAlertSettings } from './alphaAlerts';
import { getSelectedOptions, type StockGroupCatalog } from './universes';

interface CatalogBody {
  stock_group_options?: StockGroupCatalog['stockGroupOptions'];
  stock_group_order?: string[];
}

const NONE: never[] = [];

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
  useEffect(() => loader.load(), [loader]);
  const catalog = useLoadState(loader).value;
  const saved = useMemo(
    () => (catalog ? getSelectedOptions(catalog, active_groups) : NONE),
    [catalog, active_groups],
  );
  const chosen = saved.length > 0 ? saved : (settings.default_active_groups ?? NONE);
  return {
    loader,
    catalog,
    chosen,
    /** Nothing that was saved is on offer: the defaults stand in, and wait to be saved. */
    isUnsaved: !!catalog && saved.length === 0,
    /** What goes with a change of an alert. */
    inForce: catalog ? chosen : active_groups,
    count: saved.length || active_groups.length,
  };
}

interface AlertsStockGroupDropdownProps extends Pick<AlertsTabProps, 'baseRef' | 'userState'> {
  settings: AlphaAlertSettings;
  stockGroups: ReturnType<typeof useStockGroups>;
}

/** How many universes the alerts watch; a tap leads to the choice. */
export function AlertsStockGroupDropdown(props: AlertsStockGroupDropdownProps) {
  const { settings, stockGroups, userState, baseRef } = props;
  // The server watches at least one.
  const count = Math.max(stockGroups.count, 1);
  const limit = settings.MAX_STOCK_GROUP_LIST ?? '';
  const onClickStockGroup = () => {
    if (userState.isGuestUser) baseRef.showLogin();
  };
  return (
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
