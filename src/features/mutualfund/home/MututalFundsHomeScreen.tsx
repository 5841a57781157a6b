import { Image, StyleSheet, Text, View } from 'react-native';
import { connect } from 'react-redux';
import { Loader } from '@/core/load';
import { MF_HOME_SCREEN_API_URL } from '@/core/request/endpoints';
import type { RootState } from '@/core/store';
import { hp, type IconKey, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { RouteOpener, ServerRecord } from '@/core/types';
import { Tappable } from '@/platform/tappable';
import { SVPureComponent, SVScrollView, Toolbar, type ToolbarNavigation } from '@/ui/widgets';
import { bodyOf } from '../fundData';
import type { HoldingsTable } from '../fundTypes';
import { MFCommonStyle } from '../parts';
import { MutualFundHighestReturnList } from './MutualFundHighestReturnList';

/** A card of the remote settings that leads into the screener. */
interface FundPlan {
  icon?: string;
  title?: string;
  subTitle?: string[];
  category?: string;
  subcategory?: string;
}

interface Props {
  navigation: RouteOpener & ToolbarNavigation;
  mutualFundsCategories?: ServerRecord[];
}

const mutualFundListings: readonly {
  label: string;
  icon: IconKey;
  category: string;
  subcategory: string;
}[] = [
  { label: 'Equity', icon: 'equity', category: 'Equity', subcategory: 'Multi & Flexi-Cap' },
  { label: 'ETF', icon: 'indexFunds', category: 'Others', subcategory: 'Index Funds' },
  { label: 'Debt', icon: 'debt', category: 'Debt', subcategory: 'Money Market' },
  { label: 'Hybrid', icon: 'hybrid', category: 'Hybrid', subcategory: 'Aggressive Allocation' },
];

/** The ways to the funds: by name, by purpose, by kind, and the best of the last years. */
class MututalFundsHomeScreen extends SVPureComponent<Props> {
  private readonly best = new Loader<void, HoldingsTable>({
    request: ({ server }) => server<HoldingsTable>({ path: MF_HOME_SCREEN_API_URL }, bodyOf),
  });

  override componentDidMount() {
    this.best.load();
  }

  override componentWillUnmount() {
    this.best.drop();
  }

  private openScreener = (category?: string, subcategory?: string) =>
    this.props.navigation.navigate?.('MutualFundScreener', { category, subcategory });

  private drawSearch() {
    return (
      <Tappable
        style={[MFCommonStyle().cardView, styles().search]}
        accessibilityRole="button"
        accessibilityLabel="Search any mutual fund"
        onPress={() => this.props.navigation.navigate?.('StockSearch', { searchTerm: 'mf' })}
      >
        <Image source={icons.searchDual} style={styles().searchIcon} />
        <Text style={styles().searchText}>Search any mutual fund</Text>
      </Tappable>
    );
  }

  private drawPlan = ({ icon, title, subTitle, category, subcategory }: FundPlan) => (
    <Tappable
      key={title}
      style={({ pressed }) => [
        MFCommonStyle().cardView,
        styles().plan,
        pressed && styles().pressed,
      ]}
      accessibilityRole="link"
      onPress={() => this.openScreener(category, subcategory)}
    >
      <Image source={icon ? { uri: icon } : icons.saveTaxes} style={styles().planIcon} />
      <Text style={styles().planTitle}>{title}</Text>
      {subTitle?.map((line) => (
        <View key={line} style={styles().planLine}>
          <Image source={icons.mfPoint} style={styles().point} />
          <Text style={styles().planText}>{line}</Text>
        </View>
      ))}
    </Tappable>
  );

  /** Two rows that scroll sideways together. */
  private drawPlans() {
    const { mutualFundsCategories } = this.props;
    const plans: FundPlan[] = Array.isArray(mutualFundsCategories) ? mutualFundsCategories : [];
    if (plans.length === 0) return null;
    const columns = Math.ceil(plans.length / 2);
    return (
      <SVScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={styles().plans}
      >
        <View style={styles().rows}>
          <View style={styles().row}>{plans.slice(0, columns).map(this.drawPlan)}</View>
          <View style={styles().row}>{plans.slice(columns).map(this.drawPlan)}</View>
        </View>
      </SVScrollView>
    );
  }

  private drawListings() {
    return (
      <View style={styles().listings}>
        {mutualFundListings.map(({ label, icon, category, subcategory }) => (
          <Tappable
            key={label}
            style={styles().listing}
            accessibilityRole="link"
            accessibilityLabel={label}
            onPress={() => this.openScreener(category, subcategory)}
          >
            <View style={[MFCommonStyle().cardView, styles().circle]}>
              <Image source={icons[icon]} style={styles().listingIcon} />
            </View>
            <Text style={styles().listingText}>{label}</Text>
          </Tappable>
        ))}
      </View>
    );
  }

  override render() {
    const { navigation } = this.props;
    return (
      <View style={MFCommonStyle().tabContainer}>
        <Toolbar
          title="Mutual Funds"
          drawerMenu
          navigation={navigation}
          toolbarState={this.state.toolbarState}
        />
        <SVScrollView scrollEventThrottle={16} onScroll={this.handleToolbarStateOnScroll}>
          {this.drawSearch()}
          {this.drawPlans()}
          {this.drawListings()}
          <MutualFundHighestReturnList loader={this.best} navigation={navigation} />
        </SVScrollView>
      </View>
    );
  }
}

const styles = themed(() => {
  const circle = wp(16.7);
  return StyleSheet.create({
    search: {
      flexDirection: 'row',
      alignItems: 'center',
      minHeight: hp(6.9),
      margin: wp(4),
      padding: wp(2.13),
      borderRadius: wp(2.13),
    },
    searchIcon: { width: wp(6.4), height: wp(6.4), marginRight: wp(3.2), resizeMode: 'contain' },
    searchText: { ...typographyStyles.regular[14], color: newColors.GREYSCALE_80, flexShrink: 1 },
    plans: { paddingHorizontal: wp(4), paddingVertical: wp(1.6) },
    rows: { gap: wp(3.2) },
    row: { flexDirection: 'row', gap: wp(3.2) },
    plan: { width: wp(41.3), padding: wp(4), borderRadius: wp(2.13) },
    pressed: { opacity: 0.5 },
    planIcon: { width: wp(10), height: wp(10), resizeMode: 'contain' },
    planTitle: {
      ...typographyStyles.medium[16],
      color: newColors.GREYSCALE_100,
      marginVertical: wp(1.6),
    },
    planLine: { flexDirection: 'row', marginTop: wp(1.07) },
    point: { width: 11, height: 11, marginTop: 2, marginRight: wp(1.6), resizeMode: 'contain' },
    planText: { ...typographyStyles.regular[12], color: newColors.GREYSCALE_80, flexShrink: 1 },
    listings: {
      flexDirection: 'row',
      justifyContent: 'space-between',
      marginHorizontal: wp(4),
      marginVertical: wp(6),
    },
    listing: { alignItems: 'center', flexShrink: 1 },
    circle: {
      width: circle,
      height: circle,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: circle / 2,
    },
    listingIcon: { width: wp(8.53), height: wp(8.53), resizeMode: 'contain' },
    listingText: {
      ...typographyStyles.regular[12],
      color: newColors.GREYSCALE_100,
      marginTop: wp(1.6),
    },
  });
});

const mapStateToProps = ({ app }: RootState) => ({
  mutualFundsCategories: app.firebase.mutualFundsCategories,
});

export default connect(mapStateToProps)(MututalFundsHomeScreen);
