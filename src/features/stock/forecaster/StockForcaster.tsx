import { memo, useMemo, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { hp, icons, themed, wp } from '@/core/theme';
import type { RouteOpener } from '@/core/types';
import type { ScreenHost } from '@/ui/host/types';
import { LinkedPageSheet, type PageSheetHandle } from '../LinkedPageSheet';
import { Carousel } from '../overview/Carousel';
import { Card, FootButton } from '../Section';
import { ForcasterChartsWrapper } from './ForcasterChartsWrapper';
import type { ForcasterCard, ForcasterData } from './types';

export interface StockForcasterProps {
  data: ForcasterData;
  currentPrice?: number | null;
  isGuestUser?: boolean;
  /** Leads to the server's full page. */
  openForcaster?: () => void;
  /** The page that explains the forecaster. */
  forecasterWhatIsUrl?: string;
  /** Asks a guest to sign in. */
  baseRef?: ScreenHost | null;
  navigation?: RouteOpener;
}

/** One card for each of the analysts' views that the server has. */
export function getForcasterDataInList(
  { EPS, RECOMMENDATION, TARGET_PRICE }: ForcasterData,
  currentPrice?: number | null,
): ForcasterCard[] {
  const cards: ForcasterCard[] = [];
  if (EPS?.params_name && EPS.ANNUAL) cards.push({ forcasterType: 'EPS', data: EPS });
  const latest = Array.isArray(RECOMMENDATION) && RECOMMENDATION.at(-1);
  if (latest) cards.push({ forcasterType: 'CONSENSUS_RECOMMENDATION', data: latest });
  if (TARGET_PRICE?.params_name && TARGET_PRICE.ANNUAL) {
    cards.push({ forcasterType: 'TARGET_PRICE', data: { ...TARGET_PRICE, currentPrice } });
  }
  return cards;
}

const everyLink = () => true;

/** What the analysts who follow the stock expect, as cards side by side. */
export const StockForcaster = memo((props: StockForcasterProps) => {
  const { data, currentPrice, isGuestUser, openForcaster, forecasterWhatIsUrl } = props;
  const { baseRef, navigation } = props;
  const styles = themedStyles();
  const explanation = useRef<PageSheetHandle>(null);
  const cards = useMemo(() => getForcasterDataInList(data, currentPrice), [data, currentPrice]);
  if (cards.length === 0) return null;

  const viewAllForcasts = () => (isGuestUser ? baseRef?.showLogin() : openForcaster?.());
  const itemWidth = Math.trunc(wp(88));
  return (
    <>
      <Carousel
        data={cards}
        itemWidth={itemWidth}
        gapBetweenItems={wp(3)}
        title=""
        rightIcon={icons.forcaster}
        rightIconLabel="Forecaster"
        rightIconStyles={styles.picture}
        handleRightIconPress={() => {
          if (forecasterWhatIsUrl) explanation.current?.openSheet();
        }}
        containerStyles={styles.section}
        renderItem={({ item }) => (
          <Card style={[styles.card, { width: itemWidth }]}>
            <View style={styles.clipped}>
              <ForcasterChartsWrapper item={item} />
              <FootButton label="View All " onPress={viewAllForcasts} />
            </View>
          </Card>
        )}
      />
      <LinkedPageSheet
        ref={explanation}
        url={forecasterWhatIsUrl}
        navigation={navigation}
        closesOnLink={everyLink}
      />
    </>
  );
});

const themedStyles = themed(() =>
  StyleSheet.create({
    section: { marginTop: hp(5.42) },
    picture: { width: hp(11.38), height: hp(1.97) },
    card: { marginVertical: 4 },
    clipped: { flex: 1, overflow: 'hidden', borderRadius: wp(2.13) },
  }),
);
