import { connect } from 'react-redux';
import { ToolbarStates } from '@/core/constants';
import { createCountryConfig } from '@/core/country';
import { filterTabs } from '@/core/mapping';
import { mapSession } from '@/core/session';
import { type SuperstarInfoTab, superstarScreen } from '@/core/tabTables';
import { icons, wp } from '@/core/theme';
import type { TabItem } from '@/core/types';
import type { HostedTabProps } from '@/ui/host';
import { ExpandButton, expandAction, type FloatingMenuAction, ImageButton } from '@/ui/widgets';
import SuperstarPortfolioScreen from './portfolio/SuperstarPortfolioScreen';
import { BulkDealScreen, InsiderTradesScreen } from './SuperstarDeals';
import { SuperstarHost, type SuperstarHostProps } from './SuperstarHost';
import { canAskForHoldings, type SuperstarInfoParams, type SuperstarTabProps } from './types';

const PORTFOLIO = 'Portfolio';
const DEALS = 'Bulk & Block Deals';
const INSIDER_TRADES = 'Insider Trades';
const INSIDER_TRADES_AND_SAST = 'Insider Trades & SAST';

type Title = SuperstarInfoTab | typeof INSIDER_TRADES;

interface Props extends SuperstarHostProps {
  route: { params?: SuperstarInfoParams };
}

interface State {
  superstarName: string;
}

/** The page of one investor. */
class SuperstarScreen extends SuperstarHost<Title, Props, State> {
  override state: State = {
    superstarName: this.params.superstarName || this.params.superstarString || '',
  };
  private endBlur?: () => void;

  private get params(): SuperstarInfoParams {
    return this.props.route.params ?? {};
  }

  private get insiderTitle(): Title {
    return this.props.countryConfig.HIDE_SAST ? INSIDER_TRADES : INSIDER_TRADES_AND_SAST;
  }

  protected override readonly namespaces = {
    portfolio: PORTFOLIO,
    'bulk-block-deals': DEALS,
    'insider-trades-sast': this.insiderTitle,
  } as const;

  override componentDidMount() {
    super.componentDidMount();
    this.endBlur = this.props.navigation.addListener('blur', () => {
      // After a return the deals load again when they are next chosen; the holdings stay.
      this.isApiCalled = { [PORTFOLIO]: this.isApiCalled[PORTFOLIO] };
    });
  }

  override componentWillUnmount() {
    super.componentWillUnmount();
    this.endBlur?.();
  }

  protected override getTabTable(): TabItem<Title>[] {
    const { countryConfig, countryCode } = this.props;
    const tabs = superstarScreen.map(
      (tab): TabItem<Title> =>
        tab.countryKey === 'SUPERSTAR_INSIDER_TRADES_AND_SAST'
          ? { ...tab, name: this.insiderTitle }
          : tab,
    );
    const trades = tabs.filter(({ name }) => name !== PORTFOLIO);
    const isWithoutPortfolio = canAskForHoldings(this.params, countryCode)
      ? this.params.showOnlyPortfolio && countryConfig.STOCK_INSIDER_TRADE_SUPERSTAR !== true
      : filterTabs(trades, countryConfig).length > 0;
    return isWithoutPortfolio ? trades : tabs;
  }

  protected override getTabOptions() {
    const { superstarId, superstarName, superstarString } = this.params;
    return {
      horizontalScroll: this.selectedTabTitle !== PORTFOLIO,
      analyticsParams: () => ({ superstarId, superstarName, superstarString }),
    };
  }

  protected override getActions(): FloatingMenuAction[] {
    return [...super.getActions(), expandAction];
  }

  private openSearch = () => this.props.navigation.push?.('SuperstarSearch');

  private updateToolbarTitle = ({ name }: { name: string }) =>
    this.setState({ superstarName: name });

  protected override getToolbar() {
    return {
      title: this.state.superstarName,
      backButton: true,
      ...(this.selectedTabTitle === PORTFOLIO && {
        toolbarState: ToolbarStates.WITH_SHORT_TITLE,
      }),
      children: (
        <>
          {this.drawBell()}
          <ExpandButton label="Expand/Collapse" hint="Expand OR Collape all the cards" />
          <ImageButton
            source={icons.search}
            mainContainer={{ marginLeft: wp(4.27) }}
            accessibilityLabel="Search"
            accessibilityHint="Navigates to search Screen"
            onPress={this.openSearch}
          />
        </>
      ),
    };
  }

  protected override drawTab(title: Title, page: HostedTabProps) {
    const { navigation, route, countryConfig, stockCountryCode } = this.props;
    const tabProps: SuperstarTabProps & HostedTabProps = {
      ...page,
      navigation,
      route,
      countryConfig,
      stockCountryCode,
      updateToolbarTitle: this.updateToolbarTitle,
    };
    switch (title) {
      case PORTFOLIO:
        return <SuperstarPortfolioScreen {...tabProps} />;
      case DEALS:
        return <BulkDealScreen {...tabProps} />;
      case INSIDER_TRADES:
      case INSIDER_TRADES_AND_SAST:
        return <InsiderTradesScreen {...tabProps} />;
    }
  }
}

const Page = createCountryConfig(connect(mapSession)(SuperstarScreen));

/** A link that is followed while an investor is open changes the parameters of his page in place. */
export default function SuperstarPage(props: Pick<Props, 'navigation' | 'route'>) {
  const { superstarId, superstarString, ownerId } = props.route.params ?? {};
  return <Page key={[superstarId, superstarString, ownerId].join('|')} {...props} />;
}
