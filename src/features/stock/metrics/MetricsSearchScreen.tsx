import { memo, PureComponent } from 'react';
import { Image, Pressable, SectionList, StyleSheet, Text, View } from 'react-native';
import { OnceOnly, TypeAhead } from '@/core/load';
import { hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { SVRBSheet, Toast, type ToastHandle, Toolbar } from '@/ui/widgets';
import type { StockNavigation } from '../types';
import { EditActionButtons } from './controls';
import {
  type MetricGroup,
  type MetricMap,
  type MetricParam,
  markWords,
  searchMetrics,
} from './metricList';

interface MetricsSearchParams {
  data?: MetricGroup[];
  /** The user's list at the time this screen was opened. */
  memoizedSelectParams?: MetricMap;
  updateSelectParamHandler?: (change: { key: string; value: MetricParam }) => void;
  maxParamCount?: number;
}

interface Props {
  navigation: StockNavigation;
  route: { params?: MetricsSearchParams };
}

interface State {
  searchQuery: string;
  filterData: MetricGroup[];
  selectedItemList: MetricParam[];
}

const TOAST_MS = 1000;
const PAUSE_MS = 50;
const USUAL_SLOTS = 12;
const NO_METRICS: MetricMap = new Map();

/** The whole catalogue, to pick metrics for the user's own list. */
export default class MetricsSearchScreen extends PureComponent<Props, State> {
  private readonly params = this.props.route.params ?? {};
  private readonly data = this.params.data ?? [];
  override state: State = { searchQuery: '', filterData: this.data, selectedItemList: [] };
  private readonly once = new OnceOnly();
  private toast: ToastHandle = new SVRBSheet();

  private readonly typing = new TypeAhead({
    least: 0,
    waitMs: PAUSE_MS,
    ask: (text) => this.setState({ filterData: searchMetrics(this.data, text) }),
    clear: () => {},
  });

  override componentWillUnmount() {
    this.typing.drop();
  }

  private setToast = (toast: ToastHandle | null) => {
    this.toast = toast ?? new SVRBSheet();
  };

  startSearch = (searchQuery: string) => {
    this.setState({ searchQuery });
    this.typing.type(searchQuery);
  };

  private onSelect = (metric: MetricParam) => {
    const { selectedItemList } = this.state;
    const { memoizedSelectParams = NO_METRICS, maxParamCount = USUAL_SLOTS } = this.params;
    const others = selectedItemList.filter(({ value }) => value !== metric.value);
    if (memoizedSelectParams.has(metric.value)) {
      this.toast.show('This is already in your My Metrics list!', TOAST_MS);
    } else if (others.length < selectedItemList.length) {
      this.setState({ selectedItemList: others });
    } else if (memoizedSelectParams.size + others.length >= maxParamCount) {
      this.toast.show('Your maximun param limit exceeded!', TOAST_MS);
    } else {
      this.setState({ selectedItemList: [...others, metric] });
    }
  };

  private finish = () => {
    // A second press would leave the list that the metrics are for, too.
    if (!this.once.take()) return;
    for (const metric of this.state.selectedItemList) {
      this.params.updateSelectParamHandler?.({ key: metric.value, value: metric });
    }
    this.goBack();
  };

  private goBack = () => this.props.navigation.goBack();

  override render() {
    const { searchQuery, filterData, selectedItemList } = this.state;
    const ticked = new Set(selectedItemList.map(({ value }) => value));
    return (
      <View style={styles().screen}>
        <Toolbar
          showSearch
          hideSearch={this.goBack}
          onChangeText={this.startSearch}
          searchPlaceholder="Search to add a new metric"
        />
        {searchQuery !== '' && filterData.length === 0 && (
          <Text style={styles().none}>No results found !</Text>
        )}
        <SectionList
          sections={searchQuery ? filterData : this.data}
          keyExtractor={({ value }) => value}
          extraData={selectedItemList}
          initialNumToRender={20}
          maxToRenderPerBatch={20}
          stickySectionHeadersEnabled={false}
          keyboardShouldPersistTaps="always"
          automaticallyAdjustKeyboardInsets
          contentContainerStyle={styles().list}
          renderSectionHeader={({ section }) => (
            <Text style={styles().category} accessibilityRole="header">
              {section.title}
            </Text>
          )}
          renderItem={({ item }) => (
            <SearchListItem
              metric={item}
              query={searchQuery}
              isTicked={ticked.has(item.value)}
              onSelect={this.onSelect}
            />
          )}
        />
        {selectedItemList.length > 0 && (
          <EditActionButtons
            saveText="Done"
            onCancelHandler={() => this.setState({ selectedItemList: [] })}
            onSuccessHandler={this.finish}
          />
        )}
        <Toast ref={this.setToast} position="top" />
      </View>
    );
  }
}

interface SearchListItemProps {
  metric: MetricParam;
  query: string;
  isTicked: boolean;
  onSelect: (metric: MetricParam) => void;
}

const SearchListItem = memo(({ metric, query, isTicked, onSelect }: SearchListItemProps) => (
  <Pressable
    style={({ pressed }) => [styles().row, pressed && styles().pressed]}
    accessibilityRole="checkbox"
    accessibilityLabel={metric.label}
    aria-checked={isTicked}
    onPress={() => onSelect(metric)}
  >
    <Text style={styles().label} numberOfLines={1}>
      {markWords(metric.label ?? '', query).map(({ text, isTyped }, at) => (
        <Text key={at} style={isTyped && styles().typed}>
          {text}
        </Text>
      ))}
    </Text>
    <Image
      source={isTicked ? icons.checkboxSelected : icons.checkboxUnselected}
      style={styles().box}
    />
  </Pressable>
));

const styles = themed(() =>
  StyleSheet.create({
    screen: { flex: 1, backgroundColor: newColors.GREYSCALE_20 },
    list: { paddingBottom: hp(15) },
    none: {
      ...typographyStyles.regular[14],
      color: newColors.GREYSCALE_80,
      textAlign: 'center',
      marginTop: hp(4),
    },
    category: {
      ...typographyStyles.medium[11],
      color: newColors.GREYSCALE_80,
      textTransform: 'uppercase',
      paddingHorizontal: wp(4.27),
      paddingTop: wp(4.27),
      paddingBottom: wp(1.6),
    },
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      minHeight: 48,
      marginHorizontal: wp(3.2),
      marginBottom: wp(1.6),
      paddingHorizontal: wp(3.2),
      borderRadius: wp(1.07),
      backgroundColor: newColors.GREYSCALE_0,
    },
    pressed: { opacity: 0.6 },
    label: { ...typographyStyles.regular[14], color: newColors.GREYSCALE_100, flex: 1 },
    typed: { ...typographyStyles.medium[14] },
    box: { width: wp(5.34), height: wp(5.34), marginLeft: wp(2.13), resizeMode: 'contain' },
  }),
);
