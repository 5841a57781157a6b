import { PureComponent } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { type Ask, Loader, TypeAhead } from '@/core/load';
import { RecentPicks } from '@/core/RecentPicks';
import { newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { StockSearchResult } from '@/core/types';
import { LoadFrame, NoMatchView, SearchHeading, SVFlatList, Toolbar } from '@/ui/widgets';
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

interface State {
  searchQuery: string;
}

/** Finds things by name, and offers those that were picked before. */
export class PickSearch<Found extends StockSearchResult> extends PureComponent<
  PickSearchProps<Found>,
  State
> {
  override state: State = { searchQuery: '' };
  private readonly recent = new RecentPicks<Found>(this.props.recentKey, () => this.forceUpdate());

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
    void this.recent.load();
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
    void this.recent.add(found);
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
    const { question, isValueOfOther } = this.found;
    // A text that waits for the user's next key has not been asked for.
    const isAnswered = question === this.state.searchQuery && !isValueOfOther;
    return (
      <LoadFrame
        state={state}
        onRetry={this.found.retry}
        isEmpty={isAnswered && state.value?.length === 0}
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
    const { searchQuery } = this.state;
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
            data={this.recent.shown}
            renderItem={this.drawRow}
            keyboardShouldPersistTaps="always"
            ListHeaderComponent={<SearchHeading text={this.props.heading} />}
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
