import { memo, type RefObject, useState } from 'react';
import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { RouteOpener } from '@/core/types';
import { Tappable } from '@/platform/tappable';
import { renderJQX } from '@/ui/display';
import type { StockSheetsHandle } from '@/ui/host';
import { ImageButton } from '@/ui/widgets';
import { ReportDetails } from './ReportDetails';
import {
  type Figure,
  getChangeMarks,
  getRecoChange,
  getUpside,
  openReport,
  textOf,
} from './reportFacts';
import type { ResearchReport } from './reportServices';

export interface StockReportCardProps {
  /** The report, with what the stock's page knows of the stock laid over it. */
  data: ResearchReport;
  /** The first card of the list starts open. */
  position: number;
  navigation: RouteOpener;
  sheets: RefObject<StockSheetsHandle | null>;
}

/** A broker's report on the stock whose page it stands on. */
export const StockReportCard = memo((props: StockReportCardProps) => {
  const { data, position, navigation, sheets } = props;
  const [isOpen, setIsOpen] = useState(position === 0);
  const toggle = () => setIsOpen(!isOpen);
  const broker = textOf('brokerName', data);
  const change = getRecoChange(data);
  const plain = newColors.GREYSCALE_100;
  const price = (name: 'currentPrice' | 'targetPrice') => ({
    text: textOf(name, data),
    color: plain,
  });
  return (
    <Pressable accessible={false} style={styles().card} onPress={toggle}>
      <View style={styles().row}>
        <View
          style={styles().free}
          accessible
          accessibilityLabel={textOf('get_full_name', data)}
          accessibilityActions={[{ name: isOpen ? 'collapse' : 'expand' }]}
          onAccessibilityAction={toggle}
        >
          <Text style={styles().name} numberOfLines={1}>
            {textOf('get_full_name', data)}
          </Text>
          {renderJQX(data, styles().scores)}
        </View>
        <Advice word={textOf('recoType', data)} />
      </View>
      <View style={[styles().row, styles().under]}>
        <View style={[styles().row, styles().origin]}>
          <Tappable
            style={styles().broker}
            hitSlop={{ top: 8, bottom: 8 }}
            accessibilityRole="link"
            accessibilityLabel={broker}
            onPress={() => navigation.push?.('ReportDetail', { broker })}
          >
            <Text style={styles().brokerName} numberOfLines={1}>
              {broker}
            </Text>
          </Tappable>
          <Text style={styles().date}>{` | ${textOf('recoDate', data)}`}</Text>
        </View>
        {(data.pdfURL || data.externalHTMLURL) && (
          <ImageButton
            source={data.pdfURL ? icons.viewPDF : EXTERNAL_URL}
            accessibilityLabel="Open report"
            onPress={() => openReport(data, navigation, sheets.current)}
          />
        )}
      </View>
      <View style={[styles().row, styles().marks]}>
        {getChangeMarks(data).map(({ name, isUpgrade }) => (
          <View
            key={name}
            style={styles().row}
            accessible
            accessibilityLabel={`${name} ${isUpgrade ? 'raised' : 'lowered'}`}
          >
            <Image source={isUpgrade ? UP : DOWN} style={styles().arrow} />
            <Text style={[styles().mark, !isUpgrade && styles().downgrade]}>{name}</Text>
          </View>
        ))}
      </View>
      <View style={styles().divider} />
      <Figures
        left={price('currentPrice')}
        right={price('targetPrice')}
        labels={['Last Traded Price', 'Target']}
      />
      <Figures
        left={{ ...change, text: `${textOf('recoPrice', data)} (${change.text})` }}
        right={getUpside(data, plain)}
        labels={['Price at Reco (% change since reco)', 'Upside']}
      />
      {isOpen && <ReportDetails report={data} sheets={sheets} isJustified />}
    </Pressable>
  );
});

function Advice({ word }: { word: string }) {
  const tag = TAGS[word.toLowerCase()] ?? require('@/assets/icons/tag-grey.png');
  return (
    <View style={styles().tag}>
      <Image source={tag} resizeMode="stretch" style={styles().tagPicture} />
      <Text style={styles().advice} numberOfLines={1}>
        {word}
      </Text>
    </View>
  );
}

interface FiguresProps {
  left: Figure;
  right: Figure;
  labels: [left: string, right: string];
}

/** Two figures with their labels, at both ends of a line. */
function Figures({ left, right, labels }: FiguresProps) {
  return (
    <View style={styles().figures}>
      <View style={styles().free}>
        <Text style={[styles().figure, { color: left.color }]}>{left.text}</Text>
        <Text style={styles().label}>{labels[0]}</Text>
      </View>
      <View style={styles().right}>
        <Text style={[styles().figure, { color: right.color }]}>{right.text}</Text>
        <Text style={styles().label}>{labels[1]}</Text>
      </View>
    </View>
  );
}

const TAGS: Record<string, number | undefined> = {
  buy: require('@/assets/icons/tag-green.png'),
  sell: require('@/assets/icons/tag-red.png'),
  hold: require('@/assets/icons/tag-yellow.png'),
};
const EXTERNAL_URL = require('@/assets/icons/external-url.png');
const UP = require('@/assets/icons/arrow-green.png');
const DOWN = require('@/assets/icons/arrow-red.png');

const styles = themed(() => {
  const edge = wp(4.27);
  return StyleSheet.create({
    card: {
      marginHorizontal: wp(3),
      marginTop: wp(3),
      paddingTop: edge,
      borderRadius: wp(2.13),
      backgroundColor: newColors.GREYSCALE_0,
      boxShadow: '0px 1px 4px rgba(0, 0, 0, 0.12)',
    },
    row: { flexDirection: 'row', alignItems: 'center' },
    free: { flex: 1, paddingLeft: edge, marginRight: wp(2.13) },
    name: { ...typographyStyles.medium[16], color: newColors.GREYSCALE_100 },
    scores: { marginTop: hp(0.5) },
    tag: { maxWidth: wp(45), paddingLeft: wp(5.33), paddingRight: wp(3.2), paddingVertical: 5 },
    tagPicture: { ...StyleSheet.absoluteFill, width: '100%', height: '100%' },
    advice: { ...typographyStyles.medium[11], color: newColors.WHITE },
    under: { paddingHorizontal: edge, marginTop: hp(1) },
    origin: { flex: 1, flexWrap: 'wrap', marginRight: wp(2.13) },
    broker: { maxWidth: '100%' },
    brokerName: { ...typographyStyles.medium[12], color: newColors.ACCENT_BLUE },
    date: { ...typographyStyles.regular[12], color: newColors.GREYSCALE_80 },
    marks: { minHeight: hp(3), paddingHorizontal: edge, gap: wp(3.2) },
    arrow: { width: wp(2.67), height: wp(2.67), marginRight: wp(1.07), resizeMode: 'contain' },
    mark: { ...typographyStyles.medium[10], color: newColors.ACCENT_GREEN },
    downgrade: { color: newColors.ACCENT_RED },
    divider: { height: 1, marginHorizontal: edge, backgroundColor: newColors.GREYSCALE_50_15 },
    figures: { flexDirection: 'row', marginVertical: hp(1) },
    right: { alignItems: 'flex-end', maxWidth: '45%', paddingRight: edge },
    figure: { ...typographyStyles.medium[14] },
    label: { ...typographyStyles.regular[10], color: newColors.GREYSCALE_80 },
  });
});
