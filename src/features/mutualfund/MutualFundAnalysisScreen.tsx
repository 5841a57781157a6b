/*
 * Draws two cards of ratios, one for returns and one for risk, inside the common scroll frame of
 * the fund's tabs. The headers lead: they set which rows a card has and in what order, and each
 * row looks up its figures in the block under the header's `unique_name`. Nothing is asked for
 * here; blocks and headers both come with the page's data.
 */
import { Image, StyleSheet, Text, View } from 'react-native';
import { getBackgroundColor, getTextColor } from '@/core/format';
import { icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { FundScroll } from './FundScroll';
import { rounded, shown } from './figures';
import type { FundTabProps, RatioBlock, RatioHeader, RatioValue } from './fundTypes';
import { InfoIcon } from './InfoIcon';
import { HeaderTitle, MFCommonStyle } from './parts';

/** The fund's ratios beside the averages of its category. */
export function MutualFundAnalysisScreen(tab: FundTabProps) {
  // Any of the three may be missing. Without headers a card has no rows, though its title still
  // stands.
  const { analysisData, returnRatiosHeaders, riskRatiosHeaders } = tab.data;
  return (
    <FundScroll tab={tab}>
      <Ratios
        title="Return Ratios"
        block={analysisData?.returnRatios}
        headers={returnRatiosHeaders}
      />
      <Ratios title="Risk Ratios" block={analysisData?.riskRatios} headers={riskRatiosHeaders} />
      <View style={MFCommonStyle().mainNoteView}>
        <Text style={MFCommonStyle().txtSemiBoldGreyScale}>Note</Text>
        <Text style={MFCommonStyle().txtRegularDarkGrey}>
          All the above ratios are calculated/compared over a time period of 1Yr.
        </Text>
      </View>
    </FundScroll>
  );
}

interface RatiosProps {
  title: string;
  block?: RatioBlock;
  headers?: RatioHeader[];
}

/**
 * One shared object, so a missing block is the same value at each render.
 */
const NO_RATIOS: RatioBlock = {};

/**
 * A ratio in the block that no header names is not drawn, while a header without a ratio still
 * gets its row.
 */
function Ratios({ title, block = NO_RATIOS, headers = [] }: RatiosProps) {
  // The insight and its colour lie in the same block as the ratios, which is why a looked-up entry
  // needs the cast to `RatioValue` below. One colour name sets both the text and the background of
  // the insight.
  const { overallScoreInsight, color } = block;
  return (
    <View>
      <HeaderTitle title={title} showNumber={false} />
      <View style={[MFCommonStyle().cardView, MFCommonStyle().card, styles().card]}>
        {Boolean(overallScoreInsight) && (
          <View style={[styles().insight, { backgroundColor: getBackgroundColor(color) }]}>
            <Image source={icons.power} style={styles().power} />
            <Text style={[styles().insightText, { color: getTextColor(color) }]}>
              {overallScoreInsight}
            </Text>
          </View>
        )}
        {headers.map((header) => (
          <Ratio
            key={header.unique_name}
            header={header}
            ratio={block[header.unique_name ?? ''] as RatioValue | undefined}
          />
        ))}
      </View>
    </View>
  );
}

function Ratio({ header, ratio }: { header: RatioHeader; ratio?: RatioValue | null }) {
  const { name, des } = header;
  // `??` covers null as well as undefined, so a row without figures can still be drawn. A category
  // average of 0 or an empty string counts as absent and its line is left out.
  const { val, color, categoryAvg } = ratio ?? {};
  return (
    <View style={styles().row}>
      <View style={styles().texts}>
        <View style={styles().nameRow}>
          <Text style={styles().name}>{name}</Text>
          <InfoIcon title={name} description={des} />
        </View>
        {Boolean(categoryAvg) && (
          <Text style={MFCommonStyle().txtRegularDarkGrey}>
            Category average: {rounded(categoryAvg)}
          </Text>
        )}
      </View>
      <Text style={[styles().value, { color: getTextColor(color) }]}>{shown(val)}</Text>
    </View>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    card: { paddingHorizontal: wp(4), paddingBottom: wp(4) },
    insight: {
      flexDirection: 'row',
      alignItems: 'center',
      marginTop: wp(4),
      padding: wp(3.2),
      borderRadius: wp(1.07),
    },
    power: { width: wp(7.2), height: wp(7.2), marginRight: wp(3.2), resizeMode: 'contain' },
    insightText: { ...typographyStyles.medium[14], flexShrink: 1 },
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      marginTop: wp(4),
    },
    texts: { flexShrink: 1, gap: wp(1.07), marginRight: wp(3.2) },
    nameRow: { flexDirection: 'row', alignItems: 'center', gap: wp(1.6) },
    name: { ...typographyStyles.regular[14], color: newColors.GREYSCALE_100, flexShrink: 1 },
    value: { ...typographyStyles.medium[16] },
  }),
);
