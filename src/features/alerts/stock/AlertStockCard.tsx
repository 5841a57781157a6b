import { useState } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import type { StockAlertRow } from '@/core/services/alerts';
import {
  cardStyles,
  colors,
  hp,
  icons,
  newColors,
  themed,
  typographyStyles,
  wp,
} from '@/core/theme';
import type { RouteOpener } from '@/core/types';
import { Tappable } from '@/platform/tappable';
import { renderJQX } from '@/ui/display';
import { ImageButton } from '@/ui/widgets';
import { openStock } from '../openStock';
import { conditionOf, kindOf, valuesOf } from './alertValues';

interface AlertStockCardProps {
  item: StockAlertRow;
  isOpen?: boolean;
  isGuestUser: boolean;
  showLogin: () => void;
  /** Opens the sheet with all alerts of the stock. */
  editAlerts: (stock: StockAlertRow) => void;
  navigation: RouteOpener;
}

/** An alert on a stock: what was waited for, and what has happened. */
export function AlertStockCard(props: AlertStockCardProps) {
  const { item, isOpen = false, editAlerts, navigation } = props;
  const [expand, setExpand] = useState(isOpen);
  const [wasOpen, setWasOpen] = useState(isOpen);
  if (isOpen !== wasOpen) {
    setWasOpen(isOpen);
    setExpand(isOpen);
  }
  const { get_full_name: name = '', triggered } = item;
  const kind = kindOf(item);
  const toggle = () => setExpand(!expand);
  return (
    // The whole card answers a touch; what is pressable in it has its own.
    <Tappable
      style={[cardStyles.container, styles().card]}
      accessible={false}
      tabIndex={-1}
      onPress={toggle}
    >
      <Tappable
        style={({ pressed }) => [styles().nameLine, pressed && styles().pressed]}
        accessibilityRole="link"
        accessibilityLabel={name}
        onPress={() => openStock(navigation, item)}
      >
        <Text style={styles().name} numberOfLines={3}>
          {name}
        </Text>
        {renderJQX(item)}
      </Tappable>
      <View style={styles().kindLine}>
        <Tappable
          style={styles().kindButton}
          accessibilityRole="button"
          accessibilityLabel={[`${kind.name} alert on ${name}`.trim(), triggered]
            .filter(Boolean)
            .join(', ')}
          aria-expanded={expand}
          onPress={toggle}
        >
          <Text style={[styles().kind, { color: kind.color }]}>
            {kind.name}
            {!!triggered && <Text style={styles().triggered}>{`   ${triggered}`}</Text>}
          </Text>
        </Tappable>
        <ImageButton
          source={icons.pencil}
          menuItem={styles().pencil}
          accessibilityLabel={`Edit alerts on ${name}`}
          onPress={() => editAlerts(item)}
        />
      </View>
      <View style={styles().values}>
        {valuesOf(item).map(({ value, label, color }, index, { length }) => {
          const side = index === 0 ? 'left' : index === length - 1 ? 'right' : 'center';
          return (
            <View key={index} style={styles().column}>
              <Text style={[styles().value, { textAlign: side }, !!color && { color }]}>
                {value}
              </Text>
              <Text style={[styles().label, { textAlign: side }]}>{label}</Text>
            </View>
          );
        })}
      </View>
      {expand && <Details {...props} />}
    </Tappable>
  );
}

function Details({ item, isGuestUser, showLogin, navigation }: AlertStockCardProps) {
  const { alertType, insights, get_full_name: title } = item;
  const openLinkInBrowser = (url: string, isPDF: boolean) => {
    if (isGuestUser) showLogin();
    else navigation.navigate?.(isPDF ? 'PdfViewer' : 'WebView', { title, url });
  };
  // Empty cells of a table are null.
  const { page_url, pdf_url, priceUpgrade, priceDowngrade } = item.metadata ?? {};
  return (
    <View style={styles().details}>
      {alertType === 'research_report' ? (
        <View style={styles().report}>
          {priceUpgrade || priceDowngrade ? (
            <View
              style={styles().target}
              accessible
              accessibilityLabel={priceUpgrade ? 'Target raised' : 'Target lowered'}
            >
              <Image
                source={
                  priceUpgrade
                    ? require('@/assets/icons/arrow-green.png')
                    : require('@/assets/icons/arrow-red.png')
                }
                style={styles().targetArrow}
              />
              <Text
                style={[
                  styles().targetText,
                  { color: priceUpgrade ? colors.mediumGreen : colors.red },
                ]}
              >
                Target
              </Text>
            </View>
          ) : (
            <View style={styles().target} />
          )}
          {!!page_url && (
            <ImageButton
              source={require('@/assets/icons/alerts/externalLinkIcon.png')}
              mainContainer={styles().link}
              accessibilityLabel={`Report on ${title}, web page`}
              onPress={() => openLinkInBrowser(page_url, false)}
            />
          )}
          {!!pdf_url && (
            <ImageButton
              source={require('@/assets/icons/alerts/pdfIcon.png')}
              mainContainer={styles().link}
              accessibilityLabel={`Report on ${title}, PDF`}
              onPress={() => openLinkInBrowser(pdf_url, true)}
            />
          )}
        </View>
      ) : (
        <Text style={styles().condition}>{conditionOf(item)}</Text>
      )}
      {!!insights && <Text style={styles().insights}>{insights}</Text>}
    </View>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    card: { alignSelf: 'center', marginTop: hp(1.6), padding: wp(4.27) },
    pressed: { opacity: 0.6 },
    nameLine: { flexDirection: 'row', alignItems: 'center', minHeight: 32 },
    name: {
      ...typographyStyles.medium[15],
      color: newColors.GREYSCALE_100,
      flex: 1,
      marginRight: wp(2.13),
    },
    kindLine: { flexDirection: 'row', alignItems: 'center' },
    kindButton: { flex: 1, minHeight: 32, justifyContent: 'center' },
    kind: typographyStyles.medium[12],
    triggered: { ...typographyStyles.regular[12], color: colors.steelGrey },
    pencil: { width: wp(4.8), height: wp(4.8) },
    // Large text takes a second row.
    values: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      marginTop: hp(1),
      columnGap: wp(3),
      rowGap: 8,
    },
    column: { flexGrow: 1, maxWidth: '100%' },
    value: { ...typographyStyles.medium[14], color: newColors.GREYSCALE_100 },
    label: { ...typographyStyles.regular[11], color: newColors.GREYSCALE_80, marginTop: 2 },
    details: {
      marginTop: hp(1.4),
      paddingTop: hp(1.4),
      borderTopWidth: StyleSheet.hairlineWidth,
      borderTopColor: newColors.GREYSCALE_100_2,
    },
    report: { flexDirection: 'row', alignItems: 'center', minHeight: 32 },
    target: { flex: 1, flexDirection: 'row', alignItems: 'center' },
    targetArrow: { width: wp(3.2), height: wp(3.2), marginRight: 6, resizeMode: 'contain' },
    targetText: typographyStyles.medium[12],
    link: { marginLeft: wp(5.33) },
    condition: { ...typographyStyles.medium[12], color: newColors.GREYSCALE_60 },
    insights: { ...typographyStyles.regular[13], color: newColors.GREYSCALE_100, marginTop: 6 },
  }),
);
