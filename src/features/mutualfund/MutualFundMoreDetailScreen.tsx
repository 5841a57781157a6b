/*
 * Lists the other funds of the fund house, a card for each, with the name, the rating and a row
 * for each header the server sends. The request goes out by the fund's `pk`, and the load frame
 * stands for the list while there is nothing to show. The headers set the order of the rows, and a
 * row's field name decides whether it may be left out and how its value is drawn.
 */
import { Image, StyleSheet, Text, View } from 'react-native';
import { useLoadState } from '@/core/load';
import { icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { TableColumn } from '@/core/types';
import { EmptyView, LoadFrame } from '@/ui/widgets';
import { ChecklistScore } from './checklist/score';
import { FundList } from './FundScroll';
import { isLoss, shown } from './figures';
import { useFundData } from './fundData';
import type { AmcFund, FundNavigation, FundTabProps } from './fundTypes';
import { FundLink, MFCommonStyle, RatingChip } from './parts';

/**
 * Shared empty lists, so that the list and its extra data stay the same objects from render to
 * render while no reply is there.
 */
const NO_FUNDS: AmcFund[] = [];
const NO_HEADERS: TableColumn[] = [];

/** The other funds of the same house. */
export function MutualFundMoreDetailScreen(tab: FundTabProps) {
  const { amcFunds } = tab.loaders;
  // A `pk` of 0 or an empty string counts as no fund.
  const pk = tab.data.mfDetailsData?.pk || undefined;
  const state = useLoadState(amcFunds);
  useFundData(amcFunds, pk);
  const { amc_funds_list = NO_FUNDS, amc_fund_headers = NO_HEADERS } = state.value ?? {};
  // Must come after the hooks, whose order React relies on. With no fund to ask about, the empty
  // message is shown outside the load frame.
  if (pk === undefined) return <EmptyView message="No data found" />;
  return (
    <LoadFrame
      state={state}
      onRetry={amcFunds.retry}
      isEmpty={amc_funds_list.length === 0}
      empty={{ message: 'No data found' }}
    >
      <FundList
        tab={tab}
        data={amc_funds_list}
        extraData={amc_fund_headers}
        renderItem={({ item }) => (
          <FundCard fund={item} headers={amc_fund_headers} navigation={tab.navigation} />
        )}
      />
    </LoadFrame>
  );
}

interface FundCardProps {
  fund: AmcFund;
  headers: readonly TableColumn[];
  navigation: FundNavigation;
}

function FundCard({ fund, headers, navigation }: FundCardProps) {
  // The name and the rating have their place in the card's head; the other fields are looked up by
  // the `unique_name` of each header. A press pushes a further fund page, so going back leads to
  // this list.
  const { displayname, pk, ISIN, morning_star } = fund;
  return (
    <View style={[MFCommonStyle().cardView, MFCommonStyle().card, styles().card]}>
      <View style={styles().header}>
        <FundLink
          name={displayname}
          onPress={() => navigation.push?.('MutualFund', { pk, ISIN })}
        />
        {Boolean(morning_star) && <RatingChip stars={morning_star} />}
      </View>
      {headers.map(({ unique_name = '', name }) => (
        <Row key={unique_name} field={unique_name} name={name} value={fund[unique_name]} />
      ))}
    </View>
  );
}

/**
 * Percentages that can be negative: these get an arrow and the colour of a gain or a loss.
 */
const RETURNS = ['CYR_Year1', 'changep_3yr_cagr'];
/** These show that nothing is known; any other row without a value is left out. */
const ALWAYS = [...RETURNS, 'ARF_InterimNetExpenseRatio', 'scoreChecklist', 'currentPrice'];

function Row({ field, name, value }: { field: string; name?: string; value: unknown }) {
  // The name is already in the card's head. Zero, null and an empty string all count as no value:
  // such a `currentPrice` keeps its row, while a field not in `ALWAYS` loses it.
  if (field === 'displayname' || (!value && !ALWAYS.includes(field))) return null;
  return (
    <View style={styles().row}>
      <Text style={MFCommonStyle().txtRegularDarkGrey}>{name}</Text>
      <Value field={field} value={value} />
    </View>
  );
}

function Value({ field, value }: { field: string; value: unknown }) {
  // The checklist is drawn by its own component, so it is picked out before the rest is treated as
  // plain figures.
  if (field === 'scoreChecklist') return <ChecklistScore value={value} />;
  if (!RETURNS.includes(field)) {
    const suffix = field === 'ARF_InterimNetExpenseRatio' ? '%' : '';
    return <Text style={styles().value}>{shown(value, suffix)}</Text>;
  }
  // A missing return gets its text but no arrow, since an arrow would claim a gain; a numeric 0
  // has none either. The loss style comes last in the list so that it overrides the usual one.
  const hasLost = isLoss(value);
  const arrow = hasLost ? icons.triangleRed : icons.arrowGreen;
  const { returnValue, lossValue } = MFCommonStyle();
  return (
    <View style={MFCommonStyle().rowView}>
      {Boolean(value) && <Image source={arrow} style={styles().arrow} />}
      <Text style={[returnValue, hasLost && lossValue]}>{shown(value, '%')}</Text>
    </View>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    card: { marginTop: wp(4), padding: wp(4) },
    header: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      gap: wp(3.2),
      paddingBottom: wp(3.2),
      borderBottomWidth: 1,
      borderBottomColor: newColors.ACCENT_BLUE_10,
    },
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      marginTop: wp(3.2),
      gap: wp(3.2),
    },
    value: { ...typographyStyles.medium[14], color: newColors.GREYSCALE_100, flexShrink: 1 },
    arrow: { width: wp(2.67), height: wp(2.67), marginRight: wp(1.07), resizeMode: 'contain' },
  }),
);
