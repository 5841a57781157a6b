import { createRef, type ReactElement, type ReactNode, type RefCallback } from 'react';
import { StyleSheet, View } from 'react-native';
import { filterTabs } from '@/core/mapping';
import { colors, themed } from '@/core/theme';
import type { CountryScreenConfig, RouteOpener, TabItem, TabRouteParams } from '@/core/types';
import {
  expandAction,
  type FloatingMenuAction,
  type FloatingMenuProps,
  FloatingMenuWithFocus,
  type ScrollEvent,
  SVPureComponent,
  TabComponent,
  type TabComponentHandle,
  type TabComponentProps,
  Toolbar,
  type ToolbarNavigation,
  type ToolbarProps,
  toggleExpandAll,
} from '@/ui/widgets';
import { BaseComponent } from './BaseComponent';
import type { BaseComponentProps, ScreenHost } from './types';

export interface TabHostProps {
  navigation?: RouteOpener & ToolbarNavigation & FloatingMenuProps['navigation'];
  route?: { params?: TabRouteParams };
  countryConfig?: CountryScreenConfig;
}

/** A tab has one of these; the host calls it when the tab is first shown. */
const LOAD_METHODS = [
  'getData',
  'loadData',
  'loadWebView',
  'loadWebview',
  'getSectorData',
  'checkLogin',
] as const;

type LoadMethod = (typeof LOAD_METHODS)[number];

/** The mounted screen of a tab, with one load method or more. */
export type LoadedTab = { [Name in LoadMethod]: Record<Name, () => void> }[LoadMethod];

/** What every tab is handed: `<SomeTab {...this.props} {...page} />`. */
export interface HostedTabProps {
  /** Through it the host reaches the tab's load method. */
  ref: RefCallback<LoadedTab>;
  isSelected: boolean;
  /** Answers refused requests and opens the shared sheets. */
  baseRef: ScreenHost;
  /** Takes every scroll event of the tab, so that the header can shrink. */
  toolbarStateHandler: (event: ScrollEvent) => void;
}

export interface TabHostState {
  /** None until the first tab is on screen. */
  selectedTabTitle?: string;
  /** That of its table, where it has one. */
  selectedTabId?: string;
  baseRef?: ScreenHost;
}

interface Page {
  /** That of its tab, where tabs have one. */
  id?: string;
  ref: RefCallback<LoadedTab>;
  screen: LoadedTab | null;
}

const noParams = () => null;

/**
 * A screen of tabs: a header, the tabs that the country has, and the quick menu with their list. It
 * opens the tab that the route names, loads each when it is first shown, and loads again after a
 * sign-in. A screen derived from it tells its table, its header and how each tab is drawn; the rest
 * it need only tell where it differs. `Title` lists the titles of a fixed table: the compiler then
 * refuses any other one and a `drawTab` that leaves one out. Where the server names tabs, it is `string`.
 */
export abstract class TabHost<
  Title extends string,
  Props extends TabHostProps = TabHostProps,
  State extends object = object,
> extends SVPureComponent<Props, State & TabHostState> {
  /** The tabs in order, those included that a country hides. None as long as they are not known. */
  protected abstract getTabTable(): readonly TabItem<Title>[];

  protected abstract getToolbar(): ToolbarProps;

  /** Draws a tab, from its first showing on. */
  protected abstract drawTab(title: Title, page: HostedTabProps): ReactElement | null;

  /** From a route's `namespace` to a tab title. */
  protected readonly namespaces: Record<string, Title | undefined> = {};

  /** More about the strip of titles: whether the selected tab may be swiped away, and so on. */
  protected getTabOptions(): Partial<TabComponentProps> {
    return {};
  }

  /** A screen of one tab has nothing to offer there. */
  protected readonly hasQuickMenu: boolean = true;

  /** The quick menu's own actions. */
  protected getActions(): FloatingMenuAction[] {
    return [];
  }

  protected handleActionPress({ value }: FloatingMenuAction): void {
    if (value === expandAction.value) toggleExpandAll();
  }

  /** Sheets and toasts of the screen's own. */
  protected drawSheets(): ReactNode {
    return null;
  }

  /** In place of the tabs, as long as there are none. */
  protected drawWithoutTabs(): ReactNode {
    return null;
  }

  /** More for the screen's host, such as the stock that it is about. */
  protected getHostOptions(): Partial<BaseComponentProps> {
    return {};
  }

  /** The tab that the route names, among these. */
  protected getNamedTab(_titles: Title[]): Title | undefined {
    return this.namespaces[this.props.route?.params?.namespace ?? ''];
  }

  /** The place of the tab to open with. */
  protected getOpeningTab(titles: Title[]): number {
    const named = this.getNamedTab(titles);
    return named === undefined ? -1 : titles.indexOf(named);
  }

  protected loadTab(_title: Title, screen: LoadedTab): void {
    const methods: { [Name in LoadMethod]?: () => void } = screen;
    const load = LOAD_METHODS.map((name) => methods[name]).find(Boolean);
    load?.call(screen);
  }

  /** The titles of the tabs that have been loaded. */
  protected isApiCalled: { [Tab in Title]?: boolean } = {};
  private readonly pages = new Map<Title, Page>();
  private readonly pager = createRef<TabComponentHandle>();
  private titles: Title[] = [];
  private lastTitle?: Title;

  private getShownTabs(): TabItem<Title>[] {
    return filterTabs(this.getTabTable(), this.props.countryConfig);
  }

  getTabTitles(): Title[] {
    return this.getShownTabs().map(({ name }) => name);
  }

  get selectedTabTitle(): Title {
    const tabs = this.getShownTabs();
    const { selectedTabTitle, selectedTabId } = this.state;
    const named = tabs.filter(({ name }) => name === selectedTabTitle);
    // The chosen tab may have a new title, or have gone.
    const chosen =
      named.find(({ id }) => id === selectedTabId) ??
      tabs.find(({ id }) => id && id === selectedTabId) ??
      named[0];
    if (chosen) return chosen.name;
    const titles = tabs.map(({ name }) => name);
    return titles[this.getOpeningTab(titles)] ?? titles[0] ?? '';
  }

  /** A derived screen with a method of this name calls this one too. */
  override componentDidUpdate(before: Props): void {
    const title = this.selectedTabTitle;
    const wasAt = this.titles.indexOf(title);
    this.titles = this.getTabTitles();
    // A link or the side menu may name another tab of the screen that is already open.
    const { params } = this.props.route ?? {};
    const isNewLink = params !== before.route?.params;
    const named = isNewLink && this.getNamedTab(this.titles);
    if (named && named !== title) this.gotoPage(named);
    // A tab that has come or gone has moved those after it.
    else if (wasAt >= 0 && wasAt !== this.titles.indexOf(title)) this.gotoPage(title);
    // The place of one that has gone is another's now.
    else if (this.lastTitle && !this.titles.includes(this.lastTitle)) this.gotoPage(title);
    this.lastTitle = title;
  }

  /** The mounted screen of a tab. */
  protected getTabScreen<Screen extends object>(title: Title): Screen | null {
    return (this.pages.get(title)?.screen ?? null) as Screen | null;
  }

  private pageOf({ name: title, id }: TabItem<Title>): Page {
    let page = this.pages.get(title);
    if (!page) {
      const made: Page = {
        id,
        screen: null,
        ref: (screen) => {
          made.screen = screen;
          // The code of a tab may arrive after the tab was chosen.
          if (screen && title === this.selectedTabTitle) this.loadOnce(title);
        },
      };
      page = made;
      this.pages.set(title, page);
    }
    return page;
  }

  /** A tab that comes back begins anew, and so does one that takes over the title of another. */
  private forgetGone(tabs: readonly TabItem<Title>[]): void {
    for (const [title, { id }] of this.pages) {
      if (tabs.some((tab) => tab.name === title && tab.id === id)) continue;
      this.pages.delete(title);
      delete this.isApiCalled[title];
    }
  }

  private loadOnce(title: Title): void {
    const screen = this.pages.get(title)?.screen;
    if (!screen || this.isApiCalled[title]) return;
    this.isApiCalled[title] = true;
    this.loadTab(title, screen);
  }

  /** The pager has reached a tab, or the arrow of the selected one was pressed. */
  protected setTabSelection = (_index: number, selectedTabTitle: string): void => {
    const selectedTabId = this.getShownTabs().find(({ name }) => name === selectedTabTitle)?.id;
    this.setState({ selectedTabTitle, selectedTabId } as State & TabHostState, () =>
      this.loadOnce(selectedTabTitle as Title),
    );
  };

  /** Turns to a tab by its title, to the first when it is not shown. */
  gotoPage = (title: Title): void => {
    this.pager.current?.setPage(Math.max(this.getTabTitles().indexOf(title), 0));
  };

  /** Loads the current tab again, and every other one when it is next shown. */
  refreshScreen = (): void => {
    this.isApiCalled = {};
    this.loadOnce(this.selectedTabTitle);
  };

  private setHost = (baseRef: ScreenHost | null): void => {
    if (baseRef) this.setState({ baseRef } as State & TabHostState);
  };

  private onActionPress = (action: FloatingMenuAction): void => this.handleActionPress(action);

  private handleTabPress = ({ name }: TabItem): void => this.gotoPage(name as Title);

  private drawPage(tab: TabItem<Title>, baseRef: ScreenHost): ReactElement | null {
    const { name: title } = tab;
    const isSelected = title === this.selectedTabTitle;
    if (!isSelected && !this.pages.has(title)) return null;
    const { ref } = this.pageOf(tab);
    const toolbarStateHandler = this.handleToolbarStateOnScroll;
    return this.drawTab(title, { ref, isSelected, baseRef, toolbarStateHandler });
  }

  override render() {
    const { navigation, countryConfig } = this.props;
    const { toolbarState, baseRef } = this.state;
    const tabs = this.getShownTabs();
    const selected = tabs.findIndex(({ name }) => name === this.selectedTabTitle);
    this.forgetGone(tabs);
    return (
      <BaseComponent
        ref={this.setHost}
        navigation={navigation}
        countryConfig={countryConfig}
        refreshScreen={this.refreshScreen}
        {...this.getHostOptions()}
      >
        <Toolbar
          hideBottomBorder
          navigation={navigation}
          toolbarState={toolbarState}
          {...this.getToolbar()}
        />
        {tabs.length === 0 && this.drawWithoutTabs()}
        {baseRef && tabs.length > 0 && (
          <TabComponent
            ref={this.pager}
            tabsList={tabs}
            initialTab={selected}
            onTabSelect={this.setTabSelection}
            analyticsParams={noParams}
            {...this.getTabOptions()}
          >
            {tabs.map((tab) => (
              <View key={`${tab.name} ${tab.id}`} style={styles().page}>
                {this.drawPage(tab, baseRef)}
              </View>
            ))}
          </TabComponent>
        )}
        {this.hasQuickMenu && tabs.length > 0 && (
          <FloatingMenuWithFocus
            navigation={navigation}
            verticalData={tabs}
            activeVerticalListItem={tabs[selected]}
            activeVerticalListItemIndex={selected}
            handleVerticalListItemPress={this.handleTabPress}
            horizontalData={this.getActions()}
            handleActionPress={this.onActionPress}
          />
        )}
        {this.drawSheets()}
      </BaseComponent>
    );
  }
}

const styles = themed(() =>
  StyleSheet.create({ page: { flex: 1, backgroundColor: colors.whiteTwo } }),
);
