/*
 * Shows the fixed facts of a fund in four cards: the least payments and costs, the basics with the
 * website, the managers, and the rest. Everything comes from the `schemeInfo` of the page's data,
 * handed whole to each section, and nothing is requested or kept as state. Values are put into
 * words while drawing; exit loads and the objective may contain HTML and are stripped of it here.
 */
import { Image, StyleSheet, Text, View } from 'react-native';
import {
  ConvertDecimalToYearsMonths,
  getFormattedDateDdMmmYyyy,
  removeHtmlTags,
} from '@/core/format';
import { icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { Tappable } from '@/platform/tappable';
import { FundScroll } from './FundScroll';
import { rounded, shown } from './figures';
import type {
  Figure,
  FundManagerEntry,
  FundNavigation,
  FundTabProps,
  SchemeInfo,
} from './fundTypes';
import { HeaderTitle, Labelled, MFCommonStyle } from './parts';

/**
 * Stands in for missing scheme data, so the sections can read their fields without a check.
 */
const NOTHING: SchemeInfo = {};

/** What the fund costs, who runs it and what it is for. */
export function MutualFundDetailScreen(tab: FundTabProps) {
  const data = tab.data.schemeInfo ?? NOTHING;
  return (
    <FundScroll tab={tab}>
      <InvestmentInformation data={data} />
      <BasisInformation data={data} navigation={tab.navigation} />
      <FundManager data={data} />
      <OtherInformation data={data} />
    </FundScroll>
  );
}

function InvestmentInformation({ data }: { data: SchemeInfo }) {
  // `rounded` gives "-" when there is no average; the note beneath the ratio is then left out,
  // where a dash would say nothing.
  const average = rounded(data.avgNetExpenseRatio);
  const { column } = MFCommonStyle();
  return (
    <View>
      <HeaderTitle title="Investment Information" showNumber={false} />
      <View style={[MFCommonStyle().cardView, MFCommonStyle().card, styles().card]}>
        <View style={styles().pair}>
          <Labelled label="Min SIP (AIP)" style={column}>
            {shown(data.minimumSip)}
          </Labelled>
          <Labelled label="Min Initial Purchase" isRight style={column}>
            {shown(data.minInitialPurchase)}
          </Labelled>
        </View>
        <View style={styles().pair}>
          <Labelled label="Min. Additional Purchase" style={column}>
            {shown(data.minAdditionalPurchase)}
          </Labelled>
          <View style={styles().right}>
            <Labelled label="Net Expense Ratio" isRight>
              {shown(data.netExpenseRatio)}
            </Labelled>
            {average !== '-' && <Text style={styles().small}>({average}% category average)</Text>}
          </View>
        </View>
      </View>
    </View>
  );
}

/** The address that a fund house's website opens at. */
export function processURL(website: string): string {
  if (/^https?:\/\//.test(website)) return website;
  return `https://${website.replace('www.', '')}`;
}

interface BasisProps {
  data: SchemeInfo;
  navigation: FundNavigation;
}

function BasisInformation({ data, navigation }: BasisProps) {
  // The website is shown as it was sent and turned into an address only on a press. Without a
  // website the whole row goes, so there is no link that leads nowhere. `navigate` is optional;
  // where the host has none, a press does nothing.
  const { fundCompany, website, inception, ISIN } = data;
  return (
    <View>
      <HeaderTitle title="Basic Information" showNumber={false} />
      <View style={[MFCommonStyle().cardView, MFCommonStyle().card, styles().card]}>
        <Labelled label="Fund Company">{fundCompany}</Labelled>
        {!!website && (
          <Tappable
            hitSlop={6}
            accessibilityRole="link"
            accessibilityLabel={`Website ${website}`}
            onPress={() => navigation.navigate?.('WebView', { url: processURL(website) })}
          >
            <Labelled label="Website" valueStyle={styles().website}>
              {website}
            </Labelled>
          </Tappable>
        )}
        <Labelled label="Inception">{inception}</Labelled>
        <Labelled label="ISIN">{ISIN}</Labelled>
      </View>
    </View>
  );
}

function FundManager({ data: { manager } }: { data: SchemeInfo }) {
  // Anything but a filled list drops the whole section, title included, so no empty card is left
  // behind.
  if (!Array.isArray(manager) || manager.length === 0) return null;
  return (
    <View>
      <HeaderTitle title="Fund Manager" showNumber={false} />
      <View style={[MFCommonStyle().cardView, MFCommonStyle().card, styles().card]}>
        {manager.map((entry, at) => (
          <Manager key={at} {...entry} />
        ))}
      </View>
    </View>
  );
}

/**
 * An empty tenure text also becomes a dash because of `||`, while the date falls back to one only
 * for null or undefined.
 */
function Manager({ name, tenure, startDate }: FundManagerEntry) {
  return (
    <View style={MFCommonStyle().rowView}>
      <View style={styles().tile}>
        <Image source={icons.profileImg} style={styles().portrait} />
      </View>
      <View style={styles().shrink}>
        <Text style={styles().manager}>{name}</Text>
        <Text style={MFCommonStyle().txtRegularDarkGrey}>
          Tenure: {ConvertDecimalToYearsMonths(tenure) || '-'}
        </Text>
        <Text style={MFCommonStyle().txtRegularDarkGrey}>
          Start Date: {getFormattedDateDdMmmYyyy(startDate) ?? '-'}
        </Text>
      </View>
    </View>
  );
}

/** One " and " between two pieces of text, however many tags stand there, and none at the ends. */
const joinPieces = (html: Figure | undefined): string =>
  removeHtmlTags(String(html ?? '').trim(), ' and ')
    .replace(/\s+and(\s+and)*\s+/g, ' and ')
    .replace(/^\s*and\s+|\s+and\s*$/g, '');

function OtherInformation({ data }: { data: SchemeInfo }) {
  // Exit loads go through `joinPieces`: two paragraphs become " and 1% within a year and  and Nil
  // after and ", then the doubled word is merged, then the ends are cut, leaving "1% within a year
  // and Nil after". Merging must come first, since the last step takes just one "and" from each
  // end.
  const { aum, benchmark, exitLoads, schemeObjective } = data;
  // The objective is running text, so its tags go without a joining word. It is trimmed after
  // that, as removing a tag can bare a space at either end.
  return (
    <View>
      <HeaderTitle title="Other Information" showNumber={false} />
      <View style={[MFCommonStyle().cardView, MFCommonStyle().card, styles().card]}>
        <Labelled label="AUM">{aum}</Labelled>
        <Labelled label="Benchmark">{benchmark}</Labelled>
        <Labelled label="Exit Loads">{joinPieces(exitLoads)}</Labelled>
        <Labelled label="Scheme Objective" valueStyle={styles().objective}>
          {removeHtmlTags(String(schemeObjective ?? '')).trim()}
        </Labelled>
      </View>
    </View>
  );
}

const styles = themed(() => {
  // Kept apart so that the line height can follow the font size of the theme: 16 gives 24. The
  // same 16 is assumed if the style names no size.
  const objective = typographyStyles.regular[16];
  return StyleSheet.create({
    card: { padding: wp(4), gap: wp(4) },
    pair: { flexDirection: 'row', gap: wp(4) },
    right: { flex: 1, alignItems: 'flex-end' },
    small: { ...typographyStyles.regular[10], color: newColors.GREYSCALE_80, textAlign: 'right' },
    website: { color: newColors.ACCENT_BLUE },
    tile: {
      marginRight: wp(4),
      padding: wp(2.13),
      borderRadius: wp(1.07),
      backgroundColor: newColors.ACCENT_BLUE_0,
    },
    portrait: { width: wp(8.53), height: wp(8.53), resizeMode: 'contain' },
    shrink: { flexShrink: 1 },
    manager: { ...typographyStyles.medium[14], color: newColors.GREYSCALE_100 },
    objective: { ...objective, lineHeight: (objective.fontSize ?? 16) * 1.5 },
  });
});
