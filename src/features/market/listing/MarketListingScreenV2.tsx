import { type CountryConfigProps, createCountryConfig } from '@/core/country';
import { marketListingScreen } from '@/core/tabTables';
import type { Id, TabItem, TabRouteParams } from '@/core/types';
import { type HostedTabProps, TabHost } from '@/ui/host';
import { SearchButton } from '../SearchButton';
import type { MarketNavigation } from '../types';
import { MarketStockList } from './MarketStockList';

interface Props extends CountryConfigProps {
  navigation: MarketNavigation;
  /** A screener, its name, and the stock group to open first. */
  route: { params?: TabRouteParams & { pk?: Id; screener?: string; grpName?: string } };
}

/** One screener's stocks by stock group: the country's indices, then the user's own lists. */
class MarketListingScreenV2 extends TabHost<string, Props> {
  protected override getTabTable(): TabItem[] {
    return [
      ...(this.props.countryConfig.INDICES_LIST ?? []),
      ...marketListingScreen.map((tab) => ({ ...tab, groupType: 'user' })),
    ];
  }

  private groupOf = (title: string) => this.getTabTable().find(({ name }) => name === title);

  protected override getOpeningTab(titles: string[]) {
    const { grpName } = this.props.route.params ?? {};
    return titles.findIndex((title) => grpName && this.groupOf(title)?.groupName === grpName);
  }

  private openSearch = () => this.props.navigation.push?.('StockSearch');

  protected override getToolbar() {
    return {
      title: this.props.route.params?.screener ?? '',
      backButton: true,
      children: <SearchButton onPress={this.openSearch} />,
    };
  }

  protected override drawTab(title: string, page: HostedTabProps) {
    const { groupName = '', groupType = '' } = this.groupOf(title) ?? {};
    return (
      <MarketStockList
        {...page}
        pk={this.props.route.params?.pk ?? ''}
        groupName={groupName}
        groupType={groupType}
        label={title}
        navigation={this.props.navigation}
      />
    );
  }
}

export default createCountryConfig(MarketListingScreenV2);
