import { useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { getBackgroundColor, getTextColor } from '@/core/format';
import { useLoadState } from '@/core/load';
import { newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { Id, TableColumn } from '@/core/types';
import { Tappable } from '@/platform/tappable';
import { MFChecklistModal, type MFChecklistModalHandle } from '../checklist/MFChecklistModal';
import { hasScore } from '../checklist/score';
import { FundScroll } from '../FundScroll';
import { isLoss, shown } from '../figures';
import { useFundData } from '../fundData';
import type {
  FundDetails,
  FundNavigation,
  FundTabProps,
  SchemeInfo,
  SimilarFundEntry,
} from '../fundTypes';
import { ButtonViewAll, HeaderTitle, Labelled, MFCommonStyle } from '../parts';
import { MFChart } from './MFChart';
import { MFDetail } from './MFDetail';
import { MFRank } from './MFRank';
import { CalculateView, ReturnSIP } from './ReturnSIP';

interface OverviewProps extends FundTabProps {
  /** Another plan of the fund, in place of this one. */
  getMfTabData: (pk?: Id) => void;
  openReturnCalculator: () => void;
  openSimilarFund: () => void;
  openSchemeDetail: () => void;
  openMoreFromAmc: () => void;
}

const NOTHING = {};

/** The fund in short, each card with the way to the tab that tells more. */
export function MutualFundOverviewScreen(tab: OverviewProps) {
  const { data, loaders, navigation } = tab;
  const { mfDetailsData = NOTHING, mfChecklistData = NOTHING, schemeInfo = NOTHING } = data;
  const { pk }: FundDetails = mfDetailsData;
  const checklist = useRef<MFChecklistModalHandle>(null);
  const history = useLoadState(loaders.history);
  useFundData(loaders.history, pk || undefined);
  return (
    <View style={MFCommonStyle().container}>
      <FundScroll
        tab={tab}
        head={
          <MFDetail
            mfDetailsData={mfDetailsData}
            mfChecklistData={mfChecklistData}
            schemeInfo={schemeInfo}
            asked={loaders.overview.question}
            isOfOther={loaders.overview.isValueOfOther}
            getMfTabData={tab.getMfTabData}
            openMoreFromAmc={tab.openMoreFromAmc}
            navigation={navigation}
          />
        }
      >
        <MFChart mfDetailsData={mfDetailsData} history={history} onRetry={loaders.history.retry} />
        <MFRank
          mfDetailsData={mfDetailsData}
          mfChecklistData={mfChecklistData}
          modalRef={checklist}
        />
        {history.value && <ReturnSIP history={history.value} />}
        <CalculateView onPressCalculatorNow={tab.openReturnCalculator} />
        <SimilarFund
          mfDetailsData={mfDetailsData}
          similarFund={data.similarFund}
          onPressSimilarFund={tab.openSimilarFund}
          navigation={navigation}
        />
        <SchemeDetail
          schemeInfo={schemeInfo}
          schemeInfoHeaders={data.schemeInfoHeaders}
          onPressSchemeDetail={tab.openSchemeDetail}
        />
      </FundScroll>
      {hasScore(mfChecklistData) && (
        <MFChecklistModal
          ref={checklist}
          mfChecklistData={mfChecklistData}
          closeModal={() => checklist.current?.close()}
        />
      )}
    </View>
  );
}

interface SimilarFundProps {
  mfDetailsData: FundDetails;
  similarFund?: SimilarFundEntry[];
  onPressSimilarFund: () => void;
  navigation: FundNavigation;
}

/** The fund's last year beside that of its rivals. */
function SimilarFund(props: SimilarFundProps) {
  const { mfDetailsData, similarFund = [], onPressSimilarFund, navigation } = props;
  const { abs, abs_insight } = mfDetailsData.periods_dict?.['1 year'] ?? {};
  const color = getTextColor(abs_insight?.color);
  const isKnown = abs !== undefined && abs !== null;
  return (
    <View>
      <HeaderTitle title="Similar Funds" position="3" />
      <View style={[MFCommonStyle().cardView, MFCommonStyle().openCard, styles().card]}>
        <View style={[styles().own, { backgroundColor: getBackgroundColor(abs_insight?.color) }]}>
          <View style={styles().ownText}>
            <Text style={styles().ownName} numberOfLines={2}>
              {mfDetailsData.name}
            </Text>
            {Boolean(abs_insight?.insight) && (
              <Text style={[MFCommonStyle().subTitleText, { color }]}>{abs_insight?.insight}</Text>
            )}
          </View>
          {isKnown && <Text style={[styles().ownReturn, { color }]}>{abs}%</Text>}
        </View>
        <View style={styles().row}>
          <Text style={MFCommonStyle().txtRegularDarkGrey}>Fund Name</Text>
          <Text style={MFCommonStyle().txtRegularDarkGrey}>Annual Return</Text>
        </View>
        {similarFund.map(({ id, name, annualReturn, unit }) => (
          <View key={id} style={styles().row}>
            <Tappable
              style={styles().link}
              hitSlop={{ top: 8, bottom: 8 }}
              accessibilityRole="link"
              accessibilityLabel={name}
              onPress={() => navigation.push?.('MutualFund', { pk: id })}
            >
              <Text style={styles().name}>{name}</Text>
            </Tappable>
            <Text
              style={[
                MFCommonStyle().returnValue,
                isLoss(annualReturn) && MFCommonStyle().lossValue,
              ]}
            >
              {shown(annualReturn, unit)}
            </Text>
          </View>
        ))}
      </View>
      <ButtonViewAll text="View others" onPressBtn={onPressSimilarFund} />
    </View>
  );
}

interface SchemeDetailProps {
  schemeInfo: SchemeInfo;
  schemeInfoHeaders?: TableColumn[];
  onPressSchemeDetail: () => void;
}

const FACTS_IN_ROW = 3;

/** The first facts of the scheme, in two rows. */
function SchemeDetail(props: SchemeDetailProps) {
  const { schemeInfo, schemeInfoHeaders = [], onPressSchemeDetail } = props;
  return (
    <View>
      <HeaderTitle title="Scheme Details" position="4" />
      <View style={[MFCommonStyle().cardView, MFCommonStyle().openCard, styles().card]}>
        {[0, FACTS_IN_ROW].map((first) => (
          <View key={first} style={styles().facts}>
            {schemeInfoHeaders
              .slice(first, first + FACTS_IN_ROW)
              .map(({ name, unique_name = '' }) => (
                <Labelled
                  key={unique_name}
                  label={name}
                  style={styles().factArea}
                  valueStyle={styles().fact}
                >
                  {shown(schemeInfo[unique_name])}
                </Labelled>
              ))}
          </View>
        ))}
      </View>
      <ButtonViewAll text="View all details" onPressBtn={onPressSchemeDetail} />
    </View>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    card: { paddingHorizontal: wp(4), paddingBottom: wp(4) },
    own: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      marginTop: wp(4),
      padding: wp(3.2),
      borderRadius: wp(1.07),
    },
    ownText: { flex: 1, marginRight: wp(3.2) },
    ownName: { ...typographyStyles.regular[16], color: newColors.GREYSCALE_100 },
    ownReturn: { ...typographyStyles.medium[16] },
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      marginTop: wp(4),
    },
    link: { width: '70%' },
    name: { ...typographyStyles.regular[14], color: newColors.GREYSCALE_100 },
    // Large text takes a second row.
    facts: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      marginTop: wp(4),
      columnGap: wp(4),
      rowGap: wp(2),
    },
    factArea: { minWidth: '28%' },
    fact: { ...typographyStyles.medium[16] },
  }),
);
