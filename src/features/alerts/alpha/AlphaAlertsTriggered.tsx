/*
 * Loads the alerts that have fired and shows them by day, each as a card of chips that lead to the
 * stocks. The loader passes the server's body through firedAlerts, so the view deals only with
 * days, their alerts and the stocks of these. Nothing is asked for until the view is first active,
 * and while inactive it renders nothing but stays mounted. The outer component holds which cards
 * are expanded and hands each AlertCard its own flag.
 */
import { type ReactNode, useEffect, useState } from 'react';
import { Image, ScrollView, StyleSheet, Text, View } from 'react-native';
import { LOGIN_SIGNUP } from '@/core/constants';
import { Loader, useLoader } from '@/core/load';
import { TRIGGERED_ALPHA_ALERTS_URL } from '@/core/request/endpoints';
import { cardStyles, hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { Id } from '@/core/types';
import { Tappable } from '@/platform/tappable';
import { LoadScroll } from '@/ui/widgets';
import type { AlphaAlertsProps } from '../types';
import {
  type FiredAlert,
  type FiredAlerts,
  type FiredBody,
  firedAlerts,
  rowsOfChips,
  type Stock,
} from './triggered';

interface AlphaAlertsTriggeredProps extends Omit<AlphaAlertsProps, 'isSelected'> {
  /**
   * Takes the place of isSelected: the tab has to be selected and this view's pill chosen.
   */
  isActive: boolean;
  /** The pills. */
  header: ReactNode;
}

/** What the alerts have found in the last days. */
export function AlphaAlertsTriggered(props: AlphaAlertsTriggeredProps) {
  const { isActive, header, baseRef, toolbarStateHandler, navigation, userState } = props;
  // Held by the title of an alert and not by its day, so an alert that fired on two days expands
  // and collapses on both together. It is kept here because the cards are unmounted whenever the
  // view is inactive.
  const [expanded, setExpanded] = useState<Record<string, boolean>>({});
  const loader = useLoader(
    () =>
      new Loader<void, FiredAlerts>({
        request: ({ server }) =>
          server<FiredBody | undefined>({ path: TRIGGERED_ALPHA_ALERTS_URL }, ({ body }) =>
            firedAlerts(body),
          ),
        host: () => baseRef,
      }),
  );
  useEffect(() => {
    // With a value at hand, going back and forth between the pills does not ask again. If a load
    // has brought no value, the next time the view becomes active starts another.
    if (isActive && !loader.value) loader.load();
  }, [isActive, loader]);
  // Stands below the hooks, which have to run in the same order on each render. The list is
  // unmounted by this, while the loader and the expanded cards are kept.
  if (!isActive) return null;

  // The call is optional: with a navigation that has no push, a tap on a chip does nothing.
  const openStock = ({ stock_id, fullname, pagetype, stockcode }: Stock) =>
    navigation.push?.('Stocks', {
      stockId: stock_id,
      stockName: fullname,
      pageType: pagetype,
      stockCode: stockcode,
    });

  // A day without alerts gives null, so neither its name nor its stretch of the dashed line is
  // drawn.
  return (
    <LoadScroll
      loader={loader}
      header={header}
      onScroll={toolbarStateHandler}
      isEmpty={({ days }) => days.length === 0}
      empty={{
        imageSrc: require('@/assets/icons/alerts/screener-alert.png'),
        heading: userState.isGuestUser
          ? LOGIN_SIGNUP
          : 'No alpha alerts triggered for past three days',
        message: userState.isGuestUser
          ? 'Set up alerts on your preferred screeners and get updates on entries, exits and active stocks'
          : undefined,
      }}
      underMenu
    >
      {({ days }) =>
        days.map(({ label, alerts }) =>
          alerts.length > 0 ? (
            <View key={label} style={styles().day}>
              <View style={styles().line} />
              <View style={styles().dayHead}>
                <View style={styles().dot} />
                <Text style={styles().dayName} accessibilityRole="header">
                  {label}
                </Text>
              </View>
              {alerts.map((alert, index) => (
                <AlertCard
                  key={index}
                  alert={alert}
                  isExpanded={!!expanded[alert.title]}
                  onExpand={() =>
                    setExpanded((held) => ({ ...held, [alert.title]: !held[alert.title] }))
                  }
                  openStock={openStock}
                />
              ))}
            </View>
          ) : null,
        )
      }
    </LoadScroll>
  );
}

interface AlertCardProps {
  alert: FiredAlert;
  isExpanded: boolean;
  /**
   * Flips the entry for this title, so the same call serves for expanding and for collapsing. A
   * title with no entry yet counts as collapsed.
   */
  onExpand: () => void;
  openStock: (stock: Stock) => void;
}

/** From so many stocks on, a card shows the first ones only. */
const MANY = 10;

function AlertCard({ alert, isExpanded, onExpand, openStock }: AlertCardProps) {
  const { title, stocks } = alert;
  // Strictly more than MANY: with 10 stocks the card shows all its rows and no button, with 11 it
  // starts out with two rows and the button to expand.
  const isLong = stocks.length > MANY;
  // All stocks are laid out first, and a collapsed card then keeps the first two rows. The cut is
  // thus made by rows, and how many stocks remain visible depends on how rowsOfChips has divided
  // them. The number in the head still counts all of them.
  const rows = rowsOfChips(stocks);
  // Names what a tap will do and not the present state. The accessibility label adds the title, so
  // that the buttons of several cards can be told apart.
  const label = isExpanded ? 'Collapse' : 'Expand';
  // A stock without an id takes its position within the row instead. That is enough to tell it
  // from others without one, since keys need to differ only among the chips of the same row. An id
  // of 0 is kept, as ?? replaces only null and undefined.
  const keyOf = ({ stock_id }: Stock, index: number): Id => stock_id ?? index;
  return (
    <View style={[cardStyles.container, styles().card]}>
      <View style={styles().cardHead}>
        <Text style={styles().title}>{title}</Text>
        <Text style={styles().count}>{stocks.length}</Text>
      </View>
      <ScrollView horizontal showsHorizontalScrollIndicator={false}>
        <View style={styles().rows}>
          {(isLong && !isExpanded ? rows.slice(0, 2) : rows).map((row, at) => (
            <View key={at} style={styles().row}>
              {row.map((stock, index) => (
                <Tappable
                  key={keyOf(stock, index)}
                  style={({ pressed }) => [styles().chip, pressed && styles().pressed]}
                  hitSlop={4}
                  accessibilityRole="link"
                  accessibilityLabel={stock.fullname}
                  onPress={() => openStock(stock)}
                >
                  <Text style={styles().chipText}>{stock.fullname}</Text>
                </Tappable>
              ))}
            </View>
          ))}
        </View>
      </ScrollView>
      {isLong && (
        <Tappable
          style={({ pressed }) => [styles().expand, pressed && styles().pressed]}
          accessibilityRole="button"
          accessibilityLabel={`${label} ${title}`}
          aria-expanded={isExpanded}
          onPress={onExpand}
        >
          <Image
            source={isExpanded ? icons.collapseAll : icons.expandAll}
            style={styles().expandIcon}
          />
          <Text style={styles().expandText}>{label}</Text>
        </Tappable>
      )}
    </View>
  );
}

/**
 * Size of the dot beside a day's name. The day is padded by wp(4.27) and the dashed line runs
 * along its left edge; moving the dot left by that padding and by half its size, 5, puts its
 * centre on the edge. The line begins the same 10 below the top of the day, so a change here moves
 * both.
 */
const DOT = 10;

/**
 * The card's own style follows cardStyles.container in the array, so its width of auto wins over
 * one set there, and the card fits into what the day's indent leaves free.
 */
const styles = themed(() =>
  StyleSheet.create({
    day: { marginTop: hp(2.4), marginLeft: wp(4.27), paddingLeft: wp(4.27) },
    line: {
      position: 'absolute',
      top: DOT,
      bottom: 0,
      left: 0,
      borderLeftWidth: 1,
      borderStyle: 'dashed',
      borderColor: newColors.ACCENT_BLUE,
    },
    dayHead: { flexDirection: 'row', alignItems: 'center' },
    dot: {
      position: 'absolute',
      left: -wp(4.27) - DOT / 2,
      width: DOT,
      height: DOT,
      borderRadius: DOT / 2,
      backgroundColor: newColors.ACCENT_BLUE,
    },
    dayName: { ...typographyStyles.medium[13], color: newColors.GREYSCALE_60 },
    card: { width: 'auto', marginTop: hp(1.4), marginRight: wp(4.27), padding: wp(3.2) },
    cardHead: { flexDirection: 'row', marginBottom: hp(1.2) },
    title: { ...typographyStyles.medium[14], color: newColors.GREYSCALE_100, flex: 1 },
    count: { ...typographyStyles.medium[14], color: newColors.ACCENT_BLUE, marginLeft: wp(3.2) },
    rows: { gap: 8 },
    row: { flexDirection: 'row', gap: 8 },
    chip: {
      minHeight: 36,
      justifyContent: 'center',
      paddingHorizontal: wp(3.2),
      paddingVertical: 6,
      borderRadius: 18,
      backgroundColor: newColors.ACCENT_BLUE_0,
    },
    chipText: {
      ...typographyStyles.regular[12],
      color: newColors.GREYSCALE_100,
      textTransform: 'capitalize',
    },
    pressed: { opacity: 0.6 },
    expand: {
      flexDirection: 'row',
      alignItems: 'center',
      alignSelf: 'center',
      minHeight: 44,
      marginTop: 4,
      paddingHorizontal: wp(4.27),
    },
    expandIcon: { width: wp(4.27), height: wp(4.27), marginRight: 6, resizeMode: 'contain' },
    expandText: { ...typographyStyles.medium[12], color: newColors.ACCENT_BLUE },
  }),
);
