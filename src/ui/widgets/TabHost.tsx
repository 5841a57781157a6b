import { createRef, type ReactElement, type RefCallback, Suspense } from 'react';
import { StyleSheet, View } from 'react-native';
import { filterTabs } from '@/core/mapping';
import { colors, themed } from '@/core/theme';
import type { CountryScreenConfig, TabItem, TabRouteParams } from '@/core/types';
import { type FloatingMenuProps, FloatingMenuWithFocus } from './FloatingMenu';
import { LoadingView } from './LoadingView';
import { SVPureComponent, type WithToolbarState } from './SVPureComponent';
import { TabComponent, type TabComponentHandle, type TabComponentProps } from './TabComponent';
import type { ScrollEvent } from './types';

export interface TabHostProps {
  navigation?: FloatingMenuProps['navigation'];
  route?: { params?: TabRouteParams };
  countryConfig?: CountryScreenConfig;
}

/** What every tab screen is handed. */
export interface HostedTabProps {
  /** Through it the host reaches the tab's load method. */
  ref: RefCallback<object>;
  isSelected: boolean;
  /** Gets the tab's scroll events, to shrink the host's header. */
  toolbarStateHandler: (event: ScrollEvent) => void;
}

export interface WithSelectedTab extends WithToolbarState {
  /** The place among the shown tabs. */
  selectedTab: number;
  selectedTabTitle: string;
}

/** A tab screen has one of these; the host calls it when the tab is first shown. */
const LOAD_METHODS = ['getData', 'loadData', 'loadWebView', 'loadWebview', 'getSectorData'];

/**
 * A screen of tabs. It shows those that the country has, opens the one that the route names, loads
 * each when it is first shown and hands the list to the quick menu. A screen derived from it says
 * which tabs there are and draws them.
 */
export abstract class TabHost<
  Props extends TabHostProps = TabHostProps,
  State extends object = object,
> extends SVPureComponent<Props, State & WithSelectedTab> {
  /** The titles of the tabs that have been loaded. */
  protected isApiCalled: Record<string, boolean> = {};
  protected readonly pager = createRef<TabComponentHandle>();

  private readonly tabScreens = new Map<string, object>();
  /** The titles of the tabs that have been shown. */
  private readonly opened = new Set<string>();
  private readonly tabRefs = new Map<string, RefCallback<object>>();
  private lastTabs: TabItem[] = [];
  private lastShown: TabItem[] = [];

  /** The tabs in order, hidden ones included. A row to be renamed is a copy. */
  protected abstract getTabTable(): readonly TabItem[];

  /** Draws the screen of a tab, from its first showing on, and hands `page` on to it. */
  protected abstract drawTab(tab: TabItem, page: HostedTabProps): ReactElement | null;

  /** From a route's `namespace` to a tab title. */
  protected getNamespaces(): Record<string, string | undefined> {
    return {};
  }

  /** The first showing of a tab, as soon as its screen is mounted. */
  protected loadTab(_title: string, screen?: object): void {
    const methods = screen as Record<string, unknown> | undefined;
    const load = LOAD_METHODS.map((name) => methods?.[name]).find((it) => typeof it === 'function');
    load?.call(screen);
  }

  /** Titles that keep sideways swipes for themselves. */
  protected getTabsWithoutSwipe(): readonly string[] {
    return [];
  }

  protected getAnalyticsParams = (): object | null => null;

  /** The tab to open: that of the route, else the first. */
  protected getOpeningTab(titles: string[]): number {
    const { namespace } = this.props.route?.params ?? {};
    return Math.max(titles.indexOf(this.getNamespaces()[namespace ?? ''] ?? ''), 0);
  }

  /** To be put into the state of a derived screen. */
  protected getOpeningState(): WithSelectedTab {
    const titles = this.getTabTitles();
    const selectedTab = Math.min(this.getOpeningTab(titles), Math.max(titles.length - 1, 0));
    return { selectedTab, selectedTabTitle: titles[selectedTab] ?? '' };
  }

  override componentDidUpdate(before: Props): void {
    // A link or the side menu may name another tab of the screen that is already open.
    const { namespace } = this.props.route?.params ?? {};
    if (!namespace || namespace === before.route?.params?.namespace) return;
    const title = this.getNamespaces()[namespace];
    if (title) this.gotoPage(title);
  }

  /** Copies of the rows with their marks: two screens may show one list for two countries. */
  getTabs(): TabItem[] {
    const tabs = this.getTabTable().map((tab) => ({ ...tab }));
    const shown = filterTabs(tabs, this.props.countryConfig);
    const isSame =
      tabs.length === this.lastTabs.length &&
      tabs.every(({ name, showTab }, index) => {
        const last = this.lastTabs[index];
        return last.name === name && last.showTab === showTab;
      });
    if (!isSame) {
      this.lastTabs = tabs;
      this.lastShown = shown;
    }
    return this.lastTabs;
  }

  getShownTabs(): TabItem[] {
    this.getTabs();
    return this.lastShown;
  }

  getTabTitles(): string[] {
    return this.getShownTabs().map(({ name }) => name);
  }

  /** The mounted screen of a tab. */
  protected getTabScreen<Screen extends object>(title: string): Screen | undefined {
    return this.tabScreens.get(title) as Screen | undefined;
  }

  private refOf(title: string): RefCallback<object> {
    let ref = this.tabRefs.get(title);
    if (!ref) {
      ref = (screen: object | null) => {
        if (!screen) {
          this.tabScreens.delete(title);
          return;
        }
        this.tabScreens.set(title, screen);
        // The code of a tab may arrive after the tab was chosen. The host's own references, which a
        // tab is handed, are set a moment later.
        queueMicrotask(() => {
          if (title === this.state.selectedTabTitle) this.loadOnce(title);
        });
      };
      this.tabRefs.set(title, ref);
    }
    return ref;
  }

  private loadOnce(title: string): void {
    const screen = this.tabScreens.get(title);
    if (!screen || this.isApiCalled[title]) return;
    this.isApiCalled[title] = true;
    this.loadTab(title, screen);
  }

  setTabSelection = (selectedTab: number, selectedTabTitle: string): void => {
    this.opened.add(selectedTabTitle);
    this.setState({ selectedTab, selectedTabTitle } as State & WithSelectedTab, () =>
      this.loadOnce(selectedTabTitle),
    );
  };

  /** Turns to a tab by its title, to the first when it is not shown. */
  gotoPage = (title: string): void => {
    this.pager.current?.setPage(Math.max(this.getTabTitles().indexOf(title), 0));
  };

  handleTabPress = ({ name }: Pick<TabItem, 'name'>): void => this.gotoPage(name);

  /** Loads the current tab again, and every other one when it is next shown. */
  refreshScreen = (): void => {
    this.isApiCalled = {};
    const { selectedTab, selectedTabTitle } = this.state;
    if (selectedTabTitle) this.setTabSelection(selectedTab, selectedTabTitle);
  };

  protected drawTabs(more?: Partial<TabComponentProps>): ReactElement {
    const { selectedTab, selectedTabTitle } = this.state;
    const tabs = this.getTabs();
    return (
      <TabComponent
        ref={this.pager}
        tabsList={tabs}
        initialTab={selectedTab}
        onTabSelect={this.setTabSelection}
        analyticsParams={this.getAnalyticsParams}
        horizontalScroll={!this.getTabsWithoutSwipe().includes(selectedTabTitle)}
        {...more}
      >
        {tabs.map((tab) => {
          const isSelected = tab.name === selectedTabTitle;
          const isDrawn = tab.showTab && (isSelected || this.opened.has(tab.name));
          return (
            <View key={tab.name} style={styles().page}>
              {isDrawn && (
                <Suspense fallback={<LoadingView />}>
                  {this.drawTab(tab, {
                    ref: this.refOf(tab.name),
                    isSelected,
                    toolbarStateHandler: this.handleToolbarStateOnScroll,
                  })}
                </Suspense>
              )}
            </View>
          );
        })}
      </TabComponent>
    );
  }

  protected drawQuickMenu(
    more?: Pick<FloatingMenuProps, 'horizontalData' | 'handleActionPress'>,
  ): ReactElement | null {
    const shown = this.getShownTabs();
    const { selectedTab } = this.state;
    if (shown.length === 0) return null;
    return (
      <FloatingMenuWithFocus
        navigation={this.props.navigation}
        verticalData={shown}
        activeVerticalListItem={shown[selectedTab]}
        activeVerticalListItemIndex={selectedTab}
        handleVerticalListItemPress={this.handleTabPress}
        {...more}
      />
    );
  }
}

const styles = themed(() =>
  StyleSheet.create({ page: { flex: 1, backgroundColor: colors.whiteTwo } }),
);
