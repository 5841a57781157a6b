import { type ReactNode, useRef, useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { ToolbarStates } from '@/core/constants';
import { stockTabScreenDefault } from '@/core/tabTables';
import { icons, newColors, typographyStyles, wp } from '@/core/theme';
import type { TabItem } from '@/core/types';
import {
  ActionButtonWithIcon,
  BottomSheet,
  CHIPS,
  CreateNewWatchlist,
  CurrencyDisclaimer,
  DarkThemeTintIcon,
  DeleteConfirmation,
  EmptyView,
  ExpandOrCollapseAll,
  FloatingMenuWithFocus,
  ImageButton,
  ListItem,
  LoadingMoreView,
  LoadingView,
  ModalBox,
  MomentumInfoBSheet,
  NetworkView,
  NoMatchView,
  OptionPills,
  OptionPillsBg,
  ProgressBar,
  ScrollToTopView,
  SearchBoxwithCloseButton,
  SearchStockResultsComponent,
  SheetFrame,
  type SheetHandle,
  SnapFlatList,
  SortingPills,
  SpacedOptionPills,
  StarRating,
  SVCheckbox,
  SVFlatList,
  SVPureComponent,
  SVScrollView,
  TabComponent,
  TagNameWithIcon,
  Toast,
  type ToastHandle,
  ToggleSwitch,
  Toolbar,
  WrappedDateTimePickerModal,
  WrappedRefreshControl,
  WrappedTextInput,
} from '@/ui/widgets';
import type { GallerySection } from './Gallery';

const LONG = 'Amalgamated Hindustan & Deccan Sugar Refineries and Distilleries (Holdings) Limited';

function Button({ label, onPress }: { label: string; onPress: () => void }) {
  return (
    <Pressable style={styles.button} accessibilityRole="button" onPress={onPress}>
      <Text style={{ color: newColors.ACCENT_BLUE }}>{label}</Text>
    </Pressable>
  );
}

function State({ name, children }: { name: string; children: ReactNode }) {
  return (
    <View style={styles.state}>
      <Text style={styles.caption}>{name}</Text>
      {children}
    </View>
  );
}

const Lines = ({ count }: { count: number }) =>
  Array.from({ length: count }, (_, line) => (
    <Text key={line} style={[styles.line, { color: newColors.GREYSCALE_100 }]}>
      Line {line + 1}
    </Text>
  ));

const drawActions = () => (
  <>
    <ImageButton source={icons.search} accessibilityLabel="Search" menuItem={styles.action} />
    <ImageButton source={icons.filter} accessibilityLabel="Filter" menuItem={styles.action} />
  </>
);

function Toolbars() {
  return (
    <SVScrollView>
      <State name="large">
        <Toolbar title="Markets" drawerMenu>
          {drawActions()}
        </Toolbar>
      </State>
      <State name="large, long title, back">
        <Toolbar title={LONG} backButton>
          {drawActions()}
        </Toolbar>
      </State>
      <State name="short">
        <Toolbar title={LONG} backButton drawerMenu toolbarState={ToolbarStates.WITH_SHORT_TITLE}>
          {drawActions()}
        </Toolbar>
      </State>
      <State name="compact">
        <Toolbar
          backButton
          toolbarState={ToolbarStates.WITH_SHORT_TITLE}
          customShortTitle={<Text style={{ color: newColors.GREYSCALE_100 }}>SOLV 1,024.50</Text>}
        />
      </State>
      <State name="search">
        <Toolbar showSearch onChangeText={() => {}} searchPlaceholder="Search stocks" />
      </State>
    </SVScrollView>
  );
}

const TABS: TabItem[] = ['Overview', 'Technicals', 'Fundamentals', 'Peers', 'Deals', 'News'].map(
  (name) => ({ name, showTab: name !== 'Peers' }),
);

class Tabs extends SVPureComponent<object, { chosen: string }> {
  override state = { toolbarState: ToolbarStates.WITH_LARGE_TITLE, chosen: '' };

  override render() {
    return (
      <View style={styles.fill}>
        <Toolbar title="Solvantra Steel" backButton toolbarState={this.state.toolbarState}>
          {drawActions()}
        </Toolbar>
        <Text testID="chosen" style={styles.caption}>
          {this.state.chosen}
        </Text>
        <TabComponent
          tabsList={TABS}
          newFeatureTabs={['Deals']}
          multiOptionTabs={['Technicals']}
          tabActionEnabled
          analyticsParams={() => null}
          onTabSelect={(index, title) => this.setState({ chosen: `${index} ${title}` })}
        >
          {TABS.map(({ name }) => (
            <SVScrollView
              key={name}
              scrollEventThrottle={16}
              onScroll={this.handleToolbarStateOnScroll}
            >
              <Text style={[styles.line, { color: newColors.GREYSCALE_100 }]}>{name} page</Text>
              <Lines count={80} />
            </SVScrollView>
          ))}
        </TabComponent>
      </View>
    );
  }
}

const SORTS = [
  { name: 'Market Cap', id: 'mcap' },
  { name: 'Price', id: 'price' },
  { name: 'Day Change %', id: 'change' },
  { name: 'Hidden', id: 'x', sortable: false },
  { name: 'Volume', id: 'volume' },
  { name: 'Show More', id: 'more', showDownArrow: true },
];

function Pills() {
  const [sort, setSort] = useState({ name: 'Price', up: false });
  const [view, setView] = useState('Nifty Midcap');
  const [box, setBox] = useState('dividend');
  const [mode, setMode] = useState('sip');
  const views = ['Nifty 50', 'Nifty Bank', 'Nifty Midcap', 'Nifty IT', 'Nifty Smallcap 250'];
  return (
    <SVScrollView>
      <State name="SortingPills">
        <SortingPills
          data={SORTS}
          selectedSortingPill={sort.name}
          isAscendingOrder={sort.up}
          handleSortingPillPress={({ name }) =>
            setSort({ name, up: name === sort.name && !sort.up })
          }
        />
      </State>
      <State name="CHIPS">
        <View style={styles.row}>
          <CHIPS name="Beta" selected disableImage />
          <CHIPS name="Volume" onPress={() => {}} />
          <CHIPS name="" showIcon iconImg={icons.star} onPress={() => {}} />
        </View>
      </State>
      <View>
        <OptionPillsBg height={60} />
        <State name="OptionPills">
          <OptionPills
            options={views}
            selectedOption={view}
            onOptionSelection={setView}
            disabledOption="Nifty IT"
            newFeature="Nifty Bank"
          />
        </State>
      </View>
      <State name="SpacedOptionPills">
        <SpacedOptionPills
          options={['all', 'dividend', 'bonus', 'stock split', 'rights issue', 'board meeting']}
          selectedOption={box}
          onOptionSelection={setBox}
        />
      </State>
      <State name="ToggleSwitch">
        <ToggleSwitch
          data={[
            { name: 'SIP', value: 'sip' },
            { name: 'Lump sum', value: 'lump' },
            { name: 'Others', value: 'others', showDropdownIcon: true },
          ]}
          active={mode}
          activeColor={newColors.ACCENT_BLUE}
          onSwitchPress={({ value }) => setMode(value)}
        />
      </State>
      <State name="ProgressBar">
        <ProgressBar value={50} colorClass="positive" />
        <ProgressBar value={120} widthToPercent={false} colorClass="negative" />
        <ProgressBar value="52%" widthToPercent={false} colorClass="negative" />
      </State>
    </SVScrollView>
  );
}

function Sheets() {
  const sheet = useRef<SheetHandle>(null);
  const short = useRef<SheetHandle>(null);
  const second = useRef<SheetHandle>(null);
  const box = useRef<SheetHandle>(null);
  const middle = useRef<SheetHandle>(null);
  const create = useRef<SheetHandle>(null);
  const info = useRef<MomentumInfoBSheet>(null);
  const toast = useRef<ToastHandle>(null);
  const sheetToast = useRef<ToastHandle>(null);
  const [log, setLog] = useState('');
  const [picks, setPicks] = useState(false);
  const [date, setDate] = useState(new Date(2024, 4, 17));
  return (
    <View style={styles.fill}>
      <SVScrollView>
        <Button label="Bottom sheet" onPress={() => sheet.current?.open()} />
        <Button label="Sheet as high as its content" onPress={() => short.current?.open()} />
        <Button label="Box at the bottom" onPress={() => box.current?.open()} />
        <Button label="Box in the middle" onPress={() => middle.current?.open()} />
        <Button label="Create watchlist" onPress={() => create.current?.open()} />
        <Button label="Information" onPress={() => info.current?.RBSheet.open()} />
        <Button label="Toast" onPress={() => toast.current?.show('Added to portfolio')} />
        <Button label={`Date ${date.toDateString()}`} onPress={() => setPicks(true)} />
        <Text testID="log" style={styles.caption}>
          {log}
        </Text>
      </SVScrollView>
      <Toast ref={toast} />
      <BottomSheet
        ref={sheet}
        height="60%"
        onOpen={() => setLog('opened')}
        onClose={() => setLog('closed')}
      >
        <SheetFrame
          title="Add to watchlist"
          toastRef={sheetToast}
          onClose={() => sheet.current?.close()}
        >
          <Button label="Its toast" onPress={() => sheetToast.current?.show(LONG)} />
          <Button label="Another sheet" onPress={() => second.current?.open()} />
          <SVScrollView>
            <WrappedTextInput style={styles.field} placeholder="Name" />
            <Lines count={40} />
          </SVScrollView>
        </SheetFrame>
      </BottomSheet>
      <BottomSheet ref={second} height={260}>
        <SheetFrame title="Second" isLoading onClose={() => second.current?.close()} />
      </BottomSheet>
      <BottomSheet ref={short}>
        <SheetFrame title={LONG} fill={false} onClose={() => short.current?.close()}>
          <View style={styles.padded}>
            <DeleteConfirmation
              deletingWhat="Watchlist"
              onCancelPress={() => short.current?.close()}
            />
          </View>
        </SheetFrame>
      </BottomSheet>
      <ModalBox ref={box} height="38%" swipeArea={20}>
        <Lines count={5} />
      </ModalBox>
      <ModalBox ref={middle} position="center" width="80%" height="40%" duration={500}>
        <StarRatings />
      </ModalBox>
      <CreateNewWatchlist
        PopupRef={create}
        coverScreen
        closeDialog={() => create.current?.close()}
        child={<WrappedTextInput style={styles.field} placeholder="Watchlist name" />}
      />
      <MomentumInfoBSheet
        ref={info}
        infoList={[
          { title: 'Beta', description: 'How strongly the price follows the market.' },
          { title: LONG, description: LONG },
        ]}
      />
      <WrappedDateTimePickerModal
        isVisible={picks}
        date={date}
        onCancel={() => setPicks(false)}
        onConfirm={(picked) => {
          setDate(picked);
          setPicks(false);
        }}
      />
    </View>
  );
}

function StarRatings() {
  const [rating, setRating] = useState(0);
  return (
    <State name={`rating ${rating}`}>
      <StarRating rating={rating} onRate={setRating} />
      <StarRating rating={3} size={14} />
    </State>
  );
}

function Cards() {
  const [checked, setChecked] = useState(false);
  const [text, setText] = useState('');
  return (
    <SVScrollView>
      <State name="ListItem">
        <ListItem name="Banks" description="Large private ones" gainersCount={12} losersCount={3} />
        <View style={styles.gap} />
        <ListItem name={LONG} gainersCount={0} losersCount={0} />
      </State>
      <State name="TagNameWithIcon, ActionButtonWithIcon">
        <View style={styles.row}>
          <TagNameWithIcon />
          <ActionButtonWithIcon onPress={() => {}} />
        </View>
      </State>
      <State name="SVCheckbox">
        <SVCheckbox label="Auto adjust bonus split" />
        <SVCheckbox label={LONG} checked={checked} onChangeHandler={setChecked} />
      </State>
      <State name="SearchBoxwithCloseButton">
        <SearchBoxwithCloseButton
          value={text}
          onChangeText={setText}
          onClearPress={() => setText('')}
        />
      </State>
      <State name="DarkThemeTintIcon">
        <DarkThemeTintIcon
          source={require('@/assets/icons/light/right-chevron.png')}
          style={styles.action}
          iconTintColor={newColors.WHITE}
        />
      </State>
      <LoadingMoreView />
      <CurrencyDisclaimer />
      <CurrencyDisclaimer isWatchlist />
    </SVScrollView>
  );
}

const INDICES = ['Nifty 50', 'Sensex', 'Nifty Bank', 'Nifty IT', 'Nifty Auto'];

function Carousels() {
  const card =
    (width: number) =>
    ({ item }: { item: string }) => (
      <View style={[styles.card, { width, backgroundColor: newColors.GREYSCALE_0 }]}>
        <Text style={{ color: newColors.GREYSCALE_100 }}>{item}</Text>
      </View>
    );
  const wide = Math.floor(wp(89.6));
  return (
    <SVScrollView>
      <State name="one card">
        <SnapFlatList
          label="Indices"
          data={INDICES}
          renderItem={card(wide)}
          itemWidth={wide}
          gapBetweenItems={8}
          screenEdgeGap={16}
        />
      </State>
      <State name="three cards, dots below">
        <SnapFlatList
          data={INDICES}
          renderItem={card(120)}
          itemWidth={120}
          gapBetweenItems={8}
          screenEdgeGap={16}
          showIndicatorAtBottom
        />
      </State>
    </SVScrollView>
  );
}

interface Row {
  code: string;
  price: number;
  change: number;
}

const ROWS: Row[] = Array.from({ length: 500 }, (_, index) => ({
  code: `STOCK${index + 1}`,
  price: 100 + ((index * 37) % 900),
  change: ((index * 13) % 70) / 10 - 3.5,
}));

const drawRow = ({ item }: { item: Row }) => (
  <View style={[styles.stock, { backgroundColor: newColors.GREYSCALE_0 }]}>
    <View style={styles.row}>
      <Text style={[typographyStyles.medium[16], { color: newColors.GREYSCALE_100 }]}>
        {item.code}
      </Text>
      <ImageButton source={icons.watchlistAdd} accessibilityLabel="Add to watchlist" />
    </View>
    <View style={styles.row}>
      {['Price', 'Change', 'Volume', 'P/E', 'P/B', 'ROE'].map((label, column) => (
        <View key={label}>
          <Text style={[typographyStyles.medium[10], { color: newColors.GREYSCALE_80 }]}>
            {label}
          </Text>
          <Text style={[typographyStyles.medium[12], { color: newColors.GREYSCALE_100 }]}>
            {(column === 1 ? item.change : item.price / (column + 1)).toFixed(1)}
          </Text>
        </View>
      ))}
    </View>
  </View>
);

function LongList() {
  const list = useRef(null);
  const button = useRef<ScrollToTopView>(null);
  const [refreshing, setRefreshing] = useState(false);
  return (
    <View style={styles.fill}>
      <SVFlatList
        ref={list}
        testID="list"
        data={ROWS}
        renderItem={drawRow}
        onScroll={(event) => button.current?.updateIsVisible(event)}
        refreshControl={
          <WrappedRefreshControl
            refreshing={refreshing}
            onRefresh={() => {
              setRefreshing(true);
              setTimeout(() => setRefreshing(false), 1000);
            }}
          />
        }
      />
      <ScrollToTopView ref={button} listRef={list} />
    </View>
  );
}

function QuickMenu() {
  const [tab, setTab] = useState(8);
  const [log, setLog] = useState('');
  return (
    <View style={styles.fill}>
      <Text testID="log" style={styles.caption}>
        {log}
      </Text>
      <Lines count={15} />
      <FloatingMenuWithFocus
        navigation={{ navigate: setLog }}
        verticalData={stockTabScreenDefault}
        activeVerticalListItem={stockTabScreenDefault[tab]}
        activeVerticalListItemIndex={tab}
        handleVerticalListItemPress={(item) => {
          // The last tab never answers.
          const index = stockTabScreenDefault.findIndex(({ name }) => name === item.name);
          if (item.name !== 'About') setTimeout(() => setTab(index), 300);
        }}
        horizontalData={[
          { value: 'search', name: 'Search', icon: icons.search },
          { value: 'alert', name: 'Add Alert', icon: icons.alertAdd },
          { value: 'expandOrCollapseAll', customRenderer: ExpandOrCollapseAll },
        ]}
        handleActionPress={({ value }) => setLog(value)}
      />
    </View>
  );
}

const FOUND = [
  { NSEcode: 'SOLV', get_full_name: 'Solvantra Steel' },
  { BSEcode: '500123', get_full_name: LONG },
  {},
];

const widgets: GallerySection = {
  Toolbars,
  Tabs,
  Pills,
  Sheets,
  Cards,
  Carousels,
  LongList,
  QuickMenu,
  LoadingView,
  NetworkView,
  NetworkViewRetrying: () => <NetworkView isLoading offset />,
  EmptyView: () => (
    <EmptyView
      heading="No Holdings Available"
      message="Add your first stock and follow it here."
      button="Add stock"
    />
  ),
  NoMatchView: () => <NoMatchView heading="Nothing here" message="No Results found" />,
  SearchResults: () => <SearchStockResultsComponent stocks={FOUND} clickResult={() => {}} />,
  SearchWithoutResults: () => (
    <SearchStockResultsComponent stocks={[]} searchedResultsReady clickResult={() => {}} />
  ),
};
export default widgets;

const styles = StyleSheet.create({
  fill: { flex: 1 },
  button: { padding: 14 },
  state: { padding: 12 },
  caption: { color: '#8f9bb3', fontSize: 11, marginBottom: 6 },
  line: { padding: 10 },
  action: { width: 24, height: 24, marginLeft: 16 },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  gap: { height: 12 },
  padded: { paddingHorizontal: 16 },
  field: { margin: 16, padding: 10, borderWidth: 1, borderColor: '#8f9bb3' },
  card: { height: 100, borderRadius: 8, padding: 16 },
  stock: { marginHorizontal: 16, marginTop: 12, padding: 16, borderRadius: 8, gap: 12 },
});
