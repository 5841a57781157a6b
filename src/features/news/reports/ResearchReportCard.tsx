import { memo, type ReactNode, type RefObject } from 'react';
import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { RouteOpener, TableCell } from '@/core/types';
import { Tappable } from '@/platform/tappable';
import { GridTable, gotoStockDetails, renderJQX } from '@/ui/display';
import type { StockSheetsHandle } from '@/ui/host';
import { ImageButton, useFold } from '@/ui/widgets';
import { ReportDetails } from './ReportDetails';
import {
  type ChangeMark,
  getChangeMarks,
  getRecoChange,
  getUpside,
  openReport,
  textOf,
} from './reportFacts';
import type { ResearchReport } from './reportServices';

export interface ResearchReportCardProps {
  data: ResearchReport;
  /** The first card of a list starts open. */
  index: number;
  /** For a list of one broker's reports. */
  hideBroker?: boolean;
  navigation: RouteOpener;
  /** The screen's sheets for one stock. */
  sheets: RefObject<StockSheetsHandle | null>;
}

/** A broker's report: what it advises, and after a tap why, with the actions for its stock. */
export const ResearchReportCard = memo((props: ResearchReportCardProps) => {
  const { data, index, hideBroker, navigation, sheets } = props;
  const [isOpen, toggle] = useFold(index === 0);
  const isEquity = data.page_type === 'Equity';
  const document = (data.pdfURL || data.externalHTMLURL) && (
    <ImageButton
      source={data.pdfURL ? icons.viewPDF : icons.externalLink}
      accessibilityLabel="Open report"
      onPress={() => openReport(data, navigation, sheets.current)}
    />
  );
  return (
    // A screen reader finds the buttons inside of the card, and its unfolding on the name.
    <Pressable accessible={false} style={styles().card} onPress={toggle}>
      <View style={styles().head}>
        <View style={styles().names}>
          <StockName report={data} navigation={navigation} onToggle={toggle} isOpen={isOpen} />
          <View style={[styles().row, styles().origin]}>
            <Text style={styles().date}>
              {textOf('recoDate', data)}
              {!hideBroker && ' • '}
            </Text>
            {!hideBroker && <BrokerName report={data} navigation={navigation} />}
          </View>
        </View>
        {isEquity && renderJQX(data)}
      </View>
      <Indicators report={data}>{!isEquity && document}</Indicators>
      {isEquity && (
        <GridTable data={figuresOf(data)} getValueStyle={({ color }) => ({ color })}>
          {document && <View style={styles().lastCell}>{document}</View>}
        </GridTable>
      )}
      {isOpen && (
        <View>
          {isEquity && <View style={styles().divider} />}
          <ReportDetails report={data} sheets={sheets} />
        </View>
      )}
    </Pressable>
  );
});

function figuresOf(report: ResearchReport): TableCell[] {
  const plain = newColors.GREYSCALE_100;
  const change = getRecoChange(report);
  const upside = getUpside(report);
  return [
    { name: 'Target', value: textOf('targetPrice', report), color: plain },
    { name: 'Upside', value: upside.text, color: upside.color },
    { name: 'Last Traded Price', value: textOf('currentPrice', report), color: plain },
    { name: 'Price at Reco', value: textOf('recoPrice', report), color: change.color },
    { name: 'Change since reco %', value: change.text, color: change.color },
  ];
}

interface NameProps {
  report: ResearchReport;
  navigation: RouteOpener;
}

function StockName({
  report,
  navigation,
  onToggle,
  isOpen,
}: NameProps & { onToggle: () => void; isOpen: boolean }) {
  const { stock_id, get_full_name, page_type, NSEcode, BSEcode } = report;
  const name = textOf('get_full_name', report);
  const unfolding = {
    accessibilityActions: [{ name: isOpen ? 'collapse' : 'expand' }],
    onAccessibilityAction: onToggle,
  };
  if (page_type !== 'Equity' && page_type !== 'Unlisted') {
    return (
      <Text style={[styles().name, styles().plainName]} numberOfLines={1} {...unfolding}>
        {name}
      </Text>
    );
  }
  const openStock = () =>
    gotoStockDetails(navigation, false, {
      stockId: stock_id,
      stockName: get_full_name,
      pageType: page_type,
      stockCode: NSEcode || BSEcode,
      namespace: 'reports',
    });
  return (
    <Tappable
      style={styles().row}
      hitSlop={8}
      accessibilityRole="link"
      accessibilityLabel={name}
      {...unfolding}
      onPress={openStock}
    >
      <Text style={styles().name} numberOfLines={1}>
        {name}
      </Text>
      <Image source={icons.rightVSmallChevron} style={styles().chevron} />
    </Tappable>
  );
}

function BrokerName({ report, navigation }: NameProps) {
  const broker = textOf('brokerName', report);
  return (
    <Tappable
      style={styles().broker}
      hitSlop={{ top: 6, bottom: 10, right: 10 }}
      accessibilityRole="link"
      accessibilityLabel={broker}
      onPress={() => navigation.navigate?.('ReportDetail', { broker })}
    >
      <Text style={styles().brokerName} numberOfLines={1}>
        {broker}
      </Text>
    </Tappable>
  );
}

interface IndicatorsProps {
  report: ResearchReport;
  /** The document of a report without figures. */
  children: ReactNode;
}

function Indicators({ report, children }: IndicatorsProps) {
  const marks = getChangeMarks(report);
  const { recoType } = report;
  if (marks.length === 0 && !recoType && !children) return null;
  return (
    <View style={[styles().row, styles().indicators]}>
      {marks.map((mark) => (
        <Chip key={mark.name} {...mark} />
      ))}
      <View style={styles().document}>{children}</View>
      {!!recoType && <Advice word={String(recoType)} />}
    </View>
  );
}

function Chip({ name, isUpgrade }: ChangeMark) {
  const color = isUpgrade ? newColors.ACCENT_GREEN : newColors.ACCENT_RED;
  return (
    <View
      style={[styles().row, styles().chip, { borderColor: color }]}
      accessible
      accessibilityLabel={`${name} ${isUpgrade ? 'raised' : 'lowered'}`}
    >
      <Image
        source={isUpgrade ? icons.triangleGreen : icons.triangleRed}
        style={styles().triangle}
      />
      <Text style={[styles().chipText, { color }]}>{` ${name}`}</Text>
    </View>
  );
}

function Advice({ word }: { word: string }) {
  const look = {
    buy: [newColors.ACCENT_GREEN, newColors.ACCENT_GREEN_10],
    sell: [newColors.ACCENT_RED, newColors.ACCENT_RED_10],
    hold: [newColors.SQUASH_1, newColors.ACCENT_YELLOW_10],
  }[word.toLowerCase()];
  const [color, backgroundColor] = look ?? [newColors.GREYSCALE_100, newColors.GREYSCALE_10];
  const textTransform = look ? 'uppercase' : 'capitalize';
  return (
    <Text style={[styles().advice, { color, backgroundColor, textTransform }]} numberOfLines={1}>
      {word}
    </Text>
  );
}

const styles = themed(() => {
  const edge = wp(4.27);
  const radius = wp(2.13);
  return StyleSheet.create({
    card: {
      marginHorizontal: wp(3),
      marginTop: wp(3),
      borderRadius: radius,
      backgroundColor: newColors.GREYSCALE_0,
      boxShadow: '0px 1px 4px rgba(0, 0, 0, 0.12)',
    },
    row: { flexDirection: 'row', alignItems: 'center' },
    head: {
      flexDirection: 'row',
      alignItems: 'center',
      paddingHorizontal: edge,
      paddingTop: edge,
      paddingBottom: hp(1.2),
    },
    names: { flex: 1, marginRight: wp(2.13) },
    name: { ...typographyStyles.medium[16], color: newColors.ACCENT_BLUE, flexShrink: 1 },
    plainName: { color: newColors.GREYSCALE_100 },
    chevron: {
      width: wp(3.2),
      height: wp(3.2),
      marginLeft: wp(1.07),
      resizeMode: 'contain',
      tintColor: newColors.ACCENT_BLUE,
    },
    origin: { flexWrap: 'wrap' },
    date: { ...typographyStyles.regular[12], color: newColors.GREYSCALE_80 },
    broker: { maxWidth: '100%' },
    brokerName: { ...typographyStyles.regular[12], color: newColors.ACCENT_BLUE },
    indicators: { paddingHorizontal: edge, paddingBottom: hp(1.5), gap: wp(2.13) },
    chip: { paddingHorizontal: wp(2.13), paddingVertical: 3, borderWidth: 1, borderRadius: 100 },
    triangle: { width: wp(2.13), height: wp(2.13), resizeMode: 'contain' },
    chipText: { ...typographyStyles.medium[10] },
    document: { flex: 1, alignItems: 'flex-end' },
    advice: {
      ...typographyStyles.medium[11],
      maxWidth: wp(40),
      paddingHorizontal: wp(2.67),
      paddingVertical: 4,
      borderRadius: wp(1.07),
      overflow: 'hidden',
    },
    lastCell: {
      flexGrow: 1,
      alignItems: 'flex-end',
      justifyContent: 'center',
      paddingRight: edge,
      marginBottom: wp(5.3),
    },
    divider: {
      height: 1,
      marginHorizontal: edge,
      marginBottom: hp(1.5),
      backgroundColor: newColors.GREYSCALE_50_15,
    },
  });
});
