import { memo, useState } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { APIDataFormatter, capitalizeWords } from '@/core/format';
import { toNumber } from '@/core/format/numbers';
import { sortObjectList } from '@/core/mapping';
import { hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { RouteOpener } from '@/core/types';
import { Tappable } from '@/platform/tappable';
import { investorParams } from '../investorParams';
import { Card, SectionHeading } from '../Section';
import type { Holder, HolderCategory } from './shareholdingView';

interface DetailedHoldingProps {
  detailedHolding: readonly HolderCategory[];
  /** The period that the shares are of. */
  quarterName: string;
  /** Gets a holder whose history can be asked for. */
  showHistory: (holder: Holder) => void;
  navigation?: RouteOpener;
}

const SHOWN_HOLDERS = 3;

/** The largest holders of each category. */
export const DetailedHolding = memo((props: DetailedHoldingProps) => {
  const { detailedHolding, quarterName, showHistory, navigation } = props;
  const styles = themedStyles();
  const [expanded, setExpanded] = useState<Record<string, boolean | undefined>>(() =>
    Object.fromEntries(detailedHolding.map(({ title }) => [title, true])),
  );
  const selectDropdown = (title: string) =>
    setExpanded((now) => ({ ...now, [title]: !now[title] }));
  const gotoSuperstar = ({ name, historyId, ownerId, category }: Holder) =>
    navigation?.push?.('SuperstarInfo', {
      ...investorParams(name),
      holdingId: historyId,
      ownerId,
      categoryName: category,
    });

  return (
    <View style={styles.section}>
      <SectionHeading title="Detailed Holdings">
        <Text style={styles.period}>{`(${quarterName})`}</Text>
      </SectionHeading>
      <Card>
        {detailedHolding.map(({ title, holders }, index) => {
          const isExpanded = Boolean(expanded[title]);
          return (
            <View key={title} style={index > 0 && styles.line}>
              <Tappable
                style={styles.header}
                accessibilityRole="button"
                accessibilityLabel={title}
                aria-expanded={isExpanded}
                onPress={() => selectDropdown(title)}
              >
                <Text style={styles.title}>{title}</Text>
                <Image
                  source={isExpanded ? icons.arrowUpBlue : icons.arrowDownBlue}
                  style={styles.arrow}
                />
              </Tappable>
              {isExpanded &&
                sortObjectList(holders, 'percent', false)
                  .slice(0, SHOWN_HOLDERS)
                  .map((holder, place) => (
                    <View key={place} style={[styles.holder, place > 0 && styles.line]}>
                      <HolderRow
                        holder={holder}
                        onPress={() => gotoSuperstar(holder)}
                        onHistoryPress={() => showHistory(holder)}
                      />
                    </View>
                  ))}
            </View>
          );
        })}
      </Card>
    </View>
  );
});

interface HolderRowProps {
  holder: Holder;
  onPress: () => void;
  onHistoryPress: () => void;
}

function HolderRow({ holder, onPress, onHistoryPress }: HolderRowProps) {
  const { name, percent, pledgedPercent, historyId } = holder;
  const styles = themedStyles();
  const hasPledged = toNumber(pledgedPercent) > 0;
  return (
    <>
      <Tappable style={styles.name} accessibilityRole="link" onPress={onPress}>
        <Text style={styles.nameText}>{capitalizeWords(name)}</Text>
        {hasPledged && (
          <Text style={styles.pledged}>
            {'Pledged: '}
            <Text style={styles.pledgedPercent}>
              {APIDataFormatter('shares_pledged_percentage', pledgedPercent)}
            </Text>
          </Text>
        )}
      </Tappable>
      <Text style={styles.percent}>{APIDataFormatter('holding_percent', percent)}</Text>
      {historyId ? (
        <Tappable
          hitSlop={12}
          accessibilityRole="button"
          accessibilityLabel={`Holding history of ${name}`}
          onPress={onHistoryPress}
        >
          <Image source={icons.historySmall} style={styles.history} />
        </Tappable>
      ) : null}
    </>
  );
}

const themedStyles = themed(() =>
  StyleSheet.create({
    section: { marginHorizontal: wp(3) },
    period: { ...typographyStyles.regular[12], color: newColors.GREYSCALE_80 },
    line: { borderTopWidth: 1, borderTopColor: newColors.GREYSCALE_10 },
    header: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      minHeight: 48,
      paddingHorizontal: wp(4.27),
      backgroundColor: newColors.GREYSCALE_20,
    },
    title: { ...typographyStyles.medium[14], color: newColors.GREYSCALE_100, flexShrink: 1 },
    arrow: { width: wp(4.27), height: wp(4.27), resizeMode: 'contain' },
    holder: {
      flexDirection: 'row',
      alignItems: 'center',
      columnGap: wp(3.2),
      marginHorizontal: wp(4.27),
      paddingVertical: hp(1),
    },
    name: { flex: 1, minHeight: 32, justifyContent: 'center' },
    nameText: { ...typographyStyles.regular[14], color: newColors.GREYSCALE_100 },
    pledged: { ...typographyStyles.regular[12], color: newColors.GREYSCALE_80 },
    pledgedPercent: { color: newColors.ACCENT_RED },
    percent: {
      ...typographyStyles.medium[12],
      color: newColors.GREYSCALE_100,
      backgroundColor: newColors.ACCENT_BLUE_0,
      borderRadius: 4,
      paddingHorizontal: wp(2.13),
      paddingVertical: 4,
    },
    history: { width: wp(4.27), height: wp(4.27), resizeMode: 'contain' },
  }),
);
