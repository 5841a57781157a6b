import { memo, useRef } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { APIDataFormatter, getPriceChangeObj, type Shown } from '@/core/format';
import { hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { RouteOpener } from '@/core/types';
import { Tappable } from '@/platform/tappable';
import type { SheetHandle } from '@/ui/widgets';
import { wordColors } from '../colorWords';
import { LinkedPageSheet, type PageSheetHandle } from '../LinkedPageSheet';
import type { AsmData, OverviewStock, PeriodFigures, SectorIndustry } from './overviewData';
import { StockReturnsBottomSheet } from './StockReturnsBottomSheet';

export interface StockDetailsProps {
  stock: OverviewStock;
  datav2: PeriodFigures;
  sectorIndustryData?: SectorIndustry | null;
  lastUpdated?: string | null;
  stockCountryCode: string;
  navigation?: RouteOpener;
}

/** What the exchanges call the stock, the default exchange first. */
export function getCodeLine(stock: OverviewStock, countryCode: string): string {
  const { default_exchange = '', NSEcode, BSEcode } = stock;
  const isNamed = default_exchange === 'NSE' || (countryCode !== 'IND' && default_exchange);
  const own = NSEcode && (isNamed ? `${default_exchange} : ${NSEcode}` : NSEcode);
  return [own, BSEcode && `BSE : ${BSEcode}`].filter(Boolean).join(' | ');
}

/** A field that the record lacks altogether leaves its place empty. */
const shown = (stock: OverviewStock, field: 'current_p' | 'vol_day'): Shown =>
  field in stock ? APIDataFormatter(field, stock[field]) : '';

/** The head of a stock's overview: what it is called, what it costs and how that changed today. */
export const StockDetails = memo((props: StockDetailsProps) => {
  const { stock, datav2, lastUpdated, stockCountryCode, navigation } = props;
  const styles = themedStyles();
  const returns = useRef<Pick<SheetHandle, 'open'>>(null);
  const change = getPriceChangeObj(stock.day_changeP, true);
  const codes = getCodeLine(stock, stockCountryCode);
  return (
    <View style={styles.container}>
      {(Boolean(lastUpdated) || Boolean(stock.default_exchange)) && (
        <View style={styles.updateLine}>
          <Text style={styles.small}>{`Last Updated : ${lastUpdated ?? ''}`}</Text>
          <AsmTag asm={stock.asm} navigation={navigation} />
        </View>
      )}
      {codes !== '' && <Text style={styles.small}>{codes}</Text>}
      <Text style={styles.name} accessibilityRole="header">
        {stock.get_full_name}
      </Text>
      <Industry {...props} />
      <PriceInsight stock={stock} />
      <View style={styles.prices}>
        <View>
          <View style={styles.priceLine}>
            <Text style={styles.price}>{shown(stock, 'current_p')}</Text>
            <Tappable
              style={styles.period}
              hitSlop={10}
              accessibilityRole="button"
              accessibilityLabel="1 day, returns over other periods"
              onPress={() => returns.current?.open()}
            >
              <Text style={styles.periodLabel}>1D</Text>
              <Image source={icons.rightVSmallChevron} style={styles.downChevron} />
            </Tappable>
          </View>
          <View style={styles.changeLine}>
            <Image source={change.icon} style={styles.triangle} />
            <Text style={[styles.change, { color: change.color }]}>
              {` ${APIDataFormatter('priceChange', stock.day_change)} (${APIDataFormatter('priceChangeP', stock.day_changeP)})`}
            </Text>
          </View>
        </View>
        <View style={styles.volumes}>
          <Text style={styles.volume}>{shown(stock, 'vol_day')}</Text>
          <Text style={styles.small}>{`Volume ${datav2.volume_exchange_postfix ?? ''}`}</Text>
        </View>
      </View>
      <StockReturnsBottomSheet ref={returns} stock={stock} data={datav2} />
    </View>
  );
});

/** A spreadsheet archive is saved while the page stays. */
const leavesPage = (url: string): boolean => !url.includes('zip');

function AsmTag({ asm, navigation }: { asm?: AsmData; navigation?: RouteOpener }) {
  const styles = themedStyles();
  const page = useRef<PageSheetHandle>(null);
  if (!asm?.st || !asm.url) return null;
  return (
    <>
      <Tappable
        style={styles.tagLine}
        hitSlop={10}
        accessibilityRole="button"
        accessibilityLabel={asm.st}
        onPress={() => page.current?.openSheet()}
      >
        <Text style={styles.small}>{' | '}</Text>
        <View style={styles.tag}>
          <Image source={icons.longArrow} style={styles.tagArrow} />
          <Text style={[styles.tagLabel, { color: wordColors('value', asm.color).text }]}>
            {asm.st}
          </Text>
          <Image source={icons.infoSingle} style={styles.tagInfo} />
        </View>
      </Tappable>
      <LinkedPageSheet ref={page} url={asm.url} navigation={navigation} closesOnLink={leavesPage} />
    </>
  );
}

function Industry({ stock, sectorIndustryData, stockCountryCode, navigation }: StockDetailsProps) {
  const styles = themedStyles();
  if (sectorIndustryData && Object.keys(sectorIndustryData).length > 0) {
    const { industryName, industryPk } = sectorIndustryData;
    return (
      <Tappable
        style={styles.industry}
        hitSlop={{ top: 6, bottom: 6 }}
        accessibilityRole="link"
        onPress={() =>
          navigation?.push?.('SectorDetail', {
            get_full_name: industryName,
            sectorType: 'industry',
            pk: industryPk,
            countryCode: stockCountryCode,
          })
        }
      >
        <Text style={styles.industryLink}>{`Industry: ${industryName ?? ''}`}</Text>
      </Tappable>
    );
  }
  if (!stock.industry_name) return null;
  return <Text style={[styles.small, styles.industry]}>{`Industry: ${stock.industry_name}`}</Text>;
}

const insightPictures = {
  positive: require('@/assets/icons/arrow-green.png'),
  negative: require('@/assets/icons/arrow-red.png'),
  neutral: require('@/assets/icons/arrow-yellow.png'),
};

function PriceInsight({ stock }: { stock: OverviewStock }) {
  const styles = themedStyles();
  const word = stock.price_insight_color;
  const picture = word === 'positive' || word === 'negative' ? word : 'neutral';
  return (
    <View style={styles.insightLine}>
      <Image source={insightPictures[picture]} style={styles.insightArrow} />
      <Text style={[styles.insight, { color: wordColors('insight', word).text }]}>
        {stock.price_insight}
      </Text>
    </View>
  );
}

const themedStyles = themed(() => {
  const row = { flexDirection: 'row', alignItems: 'center' } as const;
  return StyleSheet.create({
    container: {
      backgroundColor: newColors.GREYSCALE_0,
      paddingHorizontal: wp(3),
      paddingTop: hp(1.48),
      paddingBottom: hp(1.48),
    },
    updateLine: { ...row, flexWrap: 'wrap', marginBottom: hp(0.5) },
    small: { ...typographyStyles.regular[11], color: newColors.GREYSCALE_80 },
    tagLine: row,
    tag: {
      ...row,
      backgroundColor: newColors.ACCENT_BLUE_10,
      borderRadius: wp(2.67),
      paddingHorizontal: wp(2.13),
      paddingVertical: wp(0.53),
    },
    tagArrow: { width: wp(2.13), height: wp(2.93), resizeMode: 'contain' },
    tagLabel: { ...typographyStyles.medium[10], marginHorizontal: wp(1.07) },
    tagInfo: { width: wp(3.2), height: wp(3.2), resizeMode: 'contain' },
    name: {
      ...typographyStyles.semiBold[18],
      color: newColors.GREYSCALE_100,
      marginTop: hp(0.5),
    },
    industry: { alignSelf: 'flex-start', marginTop: hp(0.5) },
    industryLink: {
      ...typographyStyles.regular[12],
      color: newColors.ACCENT_BLUE,
      textDecorationLine: 'underline',
    },
    insightLine: { ...row, marginTop: hp(0.74) },
    insightArrow: { width: wp(3.2), height: wp(3.2), resizeMode: 'contain' },
    insight: { ...typographyStyles.medium[12], flex: 1, marginLeft: wp(1.6) },
    prices: { ...row, justifyContent: 'space-between', marginTop: hp(1.48) },
    priceLine: row,
    price: { ...typographyStyles.semiBold[24], color: newColors.GREYSCALE_100 },
    period: {
      ...row,
      marginLeft: wp(2.13),
      backgroundColor: newColors.ACCENT_BLUE_10,
      borderRadius: wp(1.07),
      paddingHorizontal: wp(2.13),
      paddingVertical: wp(1.07),
    },
    periodLabel: { ...typographyStyles.medium[11], color: newColors.ACCENT_BLUE },
    downChevron: {
      width: wp(2.4),
      height: wp(2.4),
      marginLeft: wp(1.07),
      resizeMode: 'contain',
      transform: [{ rotate: '90deg' }],
    },
    changeLine: row,
    triangle: { width: wp(2.13), height: wp(2.13), resizeMode: 'contain' },
    change: typographyStyles.medium[13],
    volumes: { alignItems: 'flex-end' },
    volume: { ...typographyStyles.semiBold[18], color: newColors.GREYSCALE_100 },
  });
});
