/*
 * Draws the top of a holding's page: exchange and time of the last price, name, price, the chosen
 * gain, two buttons and a small menu that switches between gains. The choice belongs to the
 * parent, which passes `selected` and hears of a new one through `onSelect`. Kept here are only
 * whether the menu is open and where it has to hang. The selected code picks the figures out of
 * `totals`, and their sign decides the arrow and the colour of the chip.
 */
import { useState } from 'react';
import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { formatNumberToCurrency, getFormattedDateShMonDdYyyy } from '@/core/format';
import { toNumber } from '@/core/format/numbers';
import { colors, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { StockCardValues } from '@/core/types';
import { Tappable } from '@/platform/tappable';
import { CardButton, DetailChip, renderJQX } from '@/ui/display';
import { TagNameWithIcon, useStoreValue } from '@/ui/widgets';
import { type EntryTotals, type GainCode, timeOf } from './entries';

/**
 * The code is the key into `totals.gains` and the text on the selector. The label is what the menu
 * lists and what a screen reader is given for the selector.
 */
const GAINS: readonly [code: GainCode, label: string][] = [
  ['DG', "Day's Gain"],
  ['URG', 'Unrealised Gain'],
];

interface HoldingHeaderProps {
  holding: StockCardValues;
  totals: EntryTotals;
  selected: GainCode;
  onSelect: (code: GainCode) => void;
  onSell: () => void;
  onPortfolio: () => void;
}

/** What is held, its price, and what it has gained. */
export function HoldingHeader(props: HoldingHeaderProps) {
  const { holding, totals, selected, onSelect } = props;
  // The value is not used, but the subscription draws the header again when the price format in
  // the store changes, and with it the amounts below.
  useStoreValue(({ portfolio }) => portfolio.priceFormat);
  const [isOpen, setOpen] = useState(false);
  // Lower edge of the price row, measured at its layout and again when that changes, as when the
  // row wraps. The menu is placed at this height; it is 0 until the first layout.
  const [listTop, setListTop] = useState(0);
  // A code without gains leaves both undefined, and the chip then reads "-" and "-%".
  const { gain, changeP } = totals.gains[selected] ?? {};
  // Only the whole part counts for arrow and colour. A gain of -1.7 becomes -1 and is red; -0.4
  // becomes -0, which `|| 0` turns into 0, so it counts as no change. NaN ends as 0 in the same
  // way.
  const wholeGain = Math.trunc(toNumber(gain)) || 0;
  const { lastprice_date: moment } = holding;
  // Where `timeOf` gives "-" for the moment, the date is not formatted at all and the line shows
  // "-" for both.
  const day = timeOf(moment) === '-' ? '-' : getFormattedDateShMonDdYyyy(moment);
  return (
    <View style={styles().header}>
      <Text style={styles().moment}>
        {`${holding.default_exchange || '-'} | ${timeOf(moment)} | ${day}`}
      </Text>
      <View style={styles().row}>
        <Text style={styles().name}>{holding.get_full_name}</Text>
        {renderJQX(holding)}
      </View>
      <View
        style={styles().row}
        onLayout={({ nativeEvent: { layout } }) => setListTop(layout.y + layout.height)}
      >
        {!!totals.currentPrice && (
          <View style={styles().price}>
            <Image
              source={wholeGain < 0 ? require('@/assets/icons/arrow-red.png') : icons.arrowGreen}
              style={styles().arrow}
            />
            <Text style={styles().priceText}>{String(totals.currentPrice)}</Text>
          </View>
        )}
        <DetailChip
          firstDetail={gain ? formatNumberToCurrency(gain, true, false, false, true) : '-'}
          secondDetail={`${changeP || '-'}%`}
          ChipMainContainer={{ backgroundColor: chipColor(wholeGain) }}
        />
        <Tappable
          accessibilityRole="button"
          accessibilityLabel={GAINS.find(([code]) => code === selected)?.[1]}
          aria-expanded={isOpen}
          hitSlop={10}
          style={styles().selector}
          onPress={() => setOpen(!isOpen)}
        >
          <Text style={styles().code}>{selected}</Text>
          <Image
            source={isOpen ? icons.arrowUpBlue : icons.arrowDownBlue}
            style={styles().chevron}
          />
        </Tappable>
      </View>
      <View style={[styles().row, styles().buttons]}>
        <CardButton
          ButtonName="- Sell FIFO"
          disableImg
          style={styles().button}
          onPress={props.onSell}
        />
        <CardButton ButtonName="Portfolio" style={styles().button} onPress={props.onPortfolio} />
      </View>
      <TagNameWithIcon
        TagName="ALL HOLDINGS"
        Icon={require('@/assets/icons/portfolio/portfolioIcon.png')}
        headingContainer={styles().heading}
      />
      {isOpen && (
        <View style={[styles().options, { top: listTop }]}>
          {GAINS.map(([code, label]) => (
            <Pressable
              key={code}
              accessibilityRole="button"
              accessibilityLabel={label}
              aria-selected={code === selected}
              style={({ pressed }) => [styles().option, pressed && styles().pressed]}
              onPress={() => {
                // The new code comes back as the `selected` prop; nothing here remembers it.
                // Choosing the code that is already selected also closes the menu.
                onSelect(code);
                setOpen(false);
              }}
            >
              <Text style={[styles().optionText, code === selected && styles().chosen]}>
                {label}
              </Text>
            </Pressable>
          ))}
        </View>
      )}
    </View>
  );
}

/**
 * Expects the whole gain from above. Zero has a colour of its own here, whereas the arrow knows
 * only negative and the rest: a gain of 0 has a blue chip beside a green arrow.
 */
function chipColor(wholeGain: number): string {
  if (wholeGain === 0) return colors.brightBlue;
  return wholeGain < 0 ? colors.red : colors.green;
}

/**
 * `options` is positioned absolutely within the header, so opening the menu moves nothing else.
 * The header's `zIndex` keeps the menu above siblings that are drawn after the header, such as the
 * pills below it.
 */
const styles = themed(() =>
  StyleSheet.create({
    header: { paddingHorizontal: wp(4.27), paddingTop: wp(3.2), gap: wp(2.67), zIndex: 1 },
    moment: { ...typographyStyles.regular[12], color: colors.steelGrey },
    row: { flexDirection: 'row', alignItems: 'center', flexWrap: 'wrap', gap: wp(2.13) },
    name: { ...typographyStyles.medium[18], color: colors.primary_color, flex: 1 },
    price: { flexDirection: 'row', alignItems: 'center' },
    arrow: { width: wp(3.2), height: wp(3.2), marginRight: wp(1.07), resizeMode: 'contain' },
    priceText: { ...typographyStyles.medium[20], color: newColors.GREYSCALE_100 },
    selector: { flexDirection: 'row', alignItems: 'center', marginLeft: 'auto' },
    code: { ...typographyStyles.medium[14], color: newColors.GREYSCALE_100 },
    chevron: { width: wp(3.2), height: wp(3.2), marginLeft: wp(1.6), resizeMode: 'contain' },
    buttons: { marginTop: wp(1.6) },
    button: { flex: 1 },
    heading: { justifyContent: 'flex-start', marginTop: wp(2.13) },
    options: {
      position: 'absolute',
      right: wp(4.27),
      borderRadius: wp(1.07),
      backgroundColor: colors.white,
      boxShadow: '0px 2px 8px rgba(0, 0, 0, 0.2)',
    },
    option: { minHeight: 44, justifyContent: 'center', paddingHorizontal: wp(4.27) },
    pressed: { backgroundColor: newColors.GREYSCALE_10 },
    optionText: { ...typographyStyles.regular[14], color: newColors.GREYSCALE_100 },
    chosen: { ...typographyStyles.medium[14], color: colors.primary_color },
  }),
);
