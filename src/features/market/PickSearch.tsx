import { PureComponent } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { type Ask, Loader, TypeAhead } from '@/core/load';
import { getObjectListFromAsync, RECENT_ITEMS } from '@/core/storage';
import { newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { StockSearchResult } from '@/core/types';
import { handleStorageOfRecentStockSearch } from '@/core/utils';
import { LoadFrame, NoMatchView, SVFlatList, Toolbar } from '@/ui/widgets';
import type { MarketNavigation } from './types';

export interface PickSearchProps<Found extends StockSearchResult> {
  navigation: MarketNavigation;
  placeholder: string;
  /** Above the recent picks. */
  heading: string;
  /** Where these are kept. */
  recentKey: string;
  /** Shorter texts find nothing. */
  least: number;
  waitMs: number;
  /** A text that replaces one under way is asked for at once. */
  isEager?: boolean;
  request: (ask: Ask<string, Found[]>) => void;
  labelOf: (found: Found) => string | undefined;
  /** A longer name is cut. */
  lines?: number;
  open: (found: Found) => void;
}

interface State<Found> {
  searchQuery: string;
  recentSearch: Found[];
}

/** Finds things by name, and offers those that were picked before. */
export class PickSearch<Found extends StockSearchResult> extends PureComponent<
  PickSearchProps<Found>,
  State<Found>
> {
  override state: State<Found> = { searchQuery: '', recentSearch: [] };

  private readonly found = new Loader<string, Found[]>({
    request: this.props.request,
    onChange: () => this.forceUpdate(),
  });

  private readonly typing = new TypeAhead({
    least: this.props.least,
    waitMs: this.props.waitMs,
    ask: this.found.load,
    clear: this.found.clear,
  });

  override componentDidMount() {
    void getObjectListFromAsync<Found>(this.props.recentKey, (recentSearch) =>
      this.setState({ recentSearch }),
    );
  }

  override componentWillUnmount() {
    this.typing.drop();
    this.found.drop();
  }

  private type = (searchQuery: string) => {
    this.setState({ searchQuery });
    const { isEager, least } = this.props;
    if (isEager && this.found.getState().running && searchQuery.length >= least) {
      this.typing.drop();
      this.found.load(searchQuery);
    } else this.typing.type(searchQuery);
  };

  private pick = (found: Found) => {
    const { recentSearch } = this.state;
    handleStorageOfRecentStockSearch(found, recentSearch, this.props.recentKey).then(
      () => this.setState({ recentSearch: [found, ...recentSearch] }),
      // It is among the recent picks already.
      () => undefined,
    );
    this.props.open(found);
  };

  private drawRow = ({ item }: { item: Found }) => {
    const label = this.props.labelOf(item);
    if (!label) return null;
    return (
      <Pressable
        style={({ pressed }) => [styles().row, pressed && styles().pressed]}
        accessibilityRole="link"
        accessibilityLabel={label}
        onPress={() => this.pick(item)}
      >
        <Text style={styles().label} numberOfLines={this.props.lines ?? 1} ellipsizeMode="tail">
          {label}
        </Text>
      </Pressable>
    );
  };

  private drawFound() {
    const state = this.found.getState();
    return (
      <LoadFrame
        state={state}
        onRetry={this.found.retry}
        isEmpty={state.value?.length === 0}
        empty={NO_RESULTS}
      >
        <SVFlatList
          data={state.value}
          renderItem={this.drawRow}
          keyboardShouldPersistTaps="always"
        />
      </LoadFrame>
    );
  }

  override render() {
    const { searchQuery, recentSearch } = this.state;
    return (
      <View style={styles().screen}>
        <Toolbar
          showSearch
          hideSearch={this.props.navigation.goBack}
          onChangeText={this.type}
          searchPlaceholder={this.props.placeholder}
        />
        {searchQuery ? (
          this.drawFound()
        ) : (
          <SVFlatList
            data={recentSearch.slice(0, RECENT_ITEMS)}
            renderItem={this.drawRow}
            keyboardShouldPersistTaps="always"
            ListHeaderComponent={
              <Text style={styles().heading} accessibilityRole="header">
                {this.props.heading}
              </Text>
            }
          />
        )}
      </View>
    );
  }
}

const NO_RESULTS = <NoMatchView message="No Results Found" />;

const styles = themed(() =>
  StyleSheet.create({
    screen: { flex: 1, backgroundColor: newColors.GREYSCALE_0 },
    heading: {
      ...typographyStyles.semiBold[14],
      color: newColors.GREYSCALE_80,
      paddingHorizontal: wp(4.27),
      paddingTop: wp(4.27),
      paddingBottom: wp(1.07),
    },
    row: {
      minHeight: 48,
      justifyContent: 'center',
      marginHorizontal: wp(4.27),
      paddingVertical: wp(2.13),
      borderBottomWidth: 1,
      borderBottomColor: newColors.GREYSCALE_10,
    },
    pressed: { opacity: 0.6 },
    label: { ...typographyStyles.regular[14], color: newColors.GREYSCALE_100 },
  }),
);
