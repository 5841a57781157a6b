import { createRef, PureComponent } from 'react';
import { ToolbarStates } from '@/core/constants';
import { type CountryConfigProps, createCountryConfig } from '@/core/country';
import { firstValues } from '@/core/deepLinks';
import { icons, wp } from '@/core/theme';
import type { Id } from '@/core/types';
import { BaseComponent, type ScreenHost } from '@/ui/host';
import {
  ExpandButton,
  expandAction,
  FloatingMenuWithFocus,
  ImageButton,
  Toolbar,
  toggleExpandAll,
} from '@/ui/widgets';
import { SearchButton } from '../SearchButton';
import type { MarketNavigation } from '../types';
import { Constituents, type ConstituentsHandle } from './Constituents';
import type { MarketOverview } from './SectorDetailsSection';

interface SectorRouteParams {
  pk?: Id;
  id?: Id;
  /** "sector", "industry" or "index", in any letters. */
  sectorType?: string;
  stockName?: string;
  get_full_name?: string;
  groupName?: string;
}

interface Props extends CountryConfigProps {
  navigation: MarketNavigation;
  route: { params?: SectorRouteParams };
}

/** The page of a sector or an industry. */
class SectorDetailScreen extends PureComponent<Props, { name: string | undefined }> {
  private readonly params = firstValues(this.props.route.params ?? {});
  private readonly sectorType = (this.params.sectorType ?? '').toLowerCase();

  override state = {
    name: this.params.stockName || this.params.get_full_name || this.params.groupName,
  };

  private readonly host = createRef<ScreenHost>();
  private readonly constituents = createRef<ConstituentsHandle>();

  override componentDidMount() {
    this.constituents.current?.getSectorData();
  }

  private getHost = () => this.host.current;

  private openFilter = () => this.constituents.current?.openFilter();

  private rename = ({ get_full_name: name }: MarketOverview) => this.setState({ name });

  /** "Sector / Healthcare" */
  private get title(): string {
    const { name } = this.state;
    const { sectorType } = this;
    if (!name || !sectorType) return name ?? '';
    return `${sectorType.charAt(0).toUpperCase()}${sectorType.slice(1)} / ${name}`;
  }

  override render() {
    const { navigation, countryConfig } = this.props;
    return (
      <BaseComponent ref={this.host} navigation={navigation} countryConfig={countryConfig}>
        <Toolbar
          backButton
          navigation={navigation}
          title={this.title}
          toolbarState={ToolbarStates.WITH_LARGE_TITLE}
        >
          <ExpandButton />
          <SearchButton
            mainContainer={{ marginLeft: wp(4.27) }}
            onPress={() => navigation.push?.('StockSearch')}
          />
          <ImageButton
            source={icons.filter}
            mainContainer={{ marginLeft: wp(4.27) }}
            accessibilityLabel="Filter"
            accessibilityHint="Opens bottom sheet to set filters"
            onPress={this.openFilter}
          />
        </Toolbar>
        <Constituents
          ref={this.constituents}
          id={this.params.pk ?? this.params.id ?? ''}
          sectorType={this.sectorType}
          country={this.props.stockCountryCode}
          navigation={navigation}
          countryConfig={countryConfig}
          host={this.getHost}
          onOverview={this.rename}
        />
        {this.sectorType !== 'index' && (
          <FloatingMenuWithFocus
            navigation={navigation}
            horizontalData={[expandAction, { name: 'Filter', value: 'filter', icon: icons.filter }]}
            handleActionPress={({ value }) =>
              value === 'filter' ? this.openFilter() : toggleExpandAll()
            }
          />
        )}
      </BaseComponent>
    );
  }
}

export default createCountryConfig(SectorDetailScreen);
