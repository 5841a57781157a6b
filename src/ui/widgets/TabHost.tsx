import { Component, createRef, type ReactNode, Suspense } from 'react';
import { StyleSheet, View } from 'react-native';
import { filterTabs } from '@/core/mapping';
import type { CountryScreenConfig, RouteOpener, TabItem } from '@/core/types';
import { type FloatingMenuAction, FloatingMenuWithFocus } from './FloatingMenu';
import { LoadingView } from './LoadingView';
import { TabComponent, type TabComponentHandle } from './TabComponent';

/** The entries that a country shows, as copies: the shared tables serve other countries too. */
export const getShownTabs = (
  tabs: readonly TabItem[],
  countryConfig: CountryScreenConfig | null | undefined,
): TabItem[] =>
  filterTabs(
    tabs.map((tab) => ({ ...tab })),
    countryConfig,
  );

export interface TabBodyInput {
  isSelected: boolean;
  /** For the body whose method `load` calls. */
  ref: (body: unknown) => void;
}

export interface HostedTab {
  /** The body is drawn from its tab's first selection on. */
  draw: (input: TabBodyInput) => ReactNode;
  /** Runs once the tab is selected and its body mounted, and again only after `reload`. */
  load?(body: never): void;
  /** The body itself is moved sideways, so a swipe does not change the tab. */
  takesSwipes?: boolean;
}

export interface TabHostProps {
  /** The shown entries of the screen's table. The selection is kept by name when they change. */
  tabs: readonly TabItem[];
  /** What each tab holds, by the tab's name. */
  bodies: Readonly<Record<string, HostedTab | undefined>>;
  /** Place of the tab to open with; the first one when there is no such place. */
  initialTab?: number;
  /** Called for the tab that it opens with, too. */
  onSelect?: (title: string, index: number) => void;
  analyticsParams?: () => object | null | undefined;
  navigation: RouteOpener;
  /** The screen's own actions in the quick menu. */
  actions?: FloatingMenuAction[];
  onAction?: (action: FloatingMenuAction) => void;
  /** The screen's toolbar. */
  children?: ReactNode;
}

interface State {
  selected: string;
  /** Names of the tabs whose bodies are mounted. */
  opened: readonly string[];
}

const noParams = () => null;

/**
 * A screen made of tabs: the pages under their titles, each loaded once on its first selection, and
 * the quick menu that leads to them.
 */
export class TabHost extends Component<TabHostProps, State> {
  private readonly pager = createRef<TabComponentHandle>();
  private readonly mounted = new Map<string, unknown>();
  private readonly refs = new Map<string, TabBodyInput['ref']>();
  private readonly loaded = new Set<string>();
  private readonly initialTab: number;

  constructor(props: TabHostProps) {
    super(props);
    const { tabs, initialTab = 0 } = props;
    this.initialTab = tabs[initialTab] ? initialTab : 0;
    const selected = tabs[this.initialTab]?.name ?? '';
    this.state = { selected, opened: [selected] };
  }

  override componentDidMount() {
    this.props.onSelect?.(this.state.selected, this.initialTab);
  }

  override componentDidUpdate({ tabs }: TabHostProps) {
    if (tabs === this.props.tabs) return;
    const index = this.indexOf(this.state.selected);
    if (index !== tabs.findIndex(({ name }) => name === this.state.selected)) {
      this.pager.current?.setPage(Math.max(index, 0));
    }
  }

  /** Turns to a tab; one that is not shown is not reached. */
  open = (title: string) => {
    const index = this.indexOf(title);
    if (index >= 0) this.pager.current?.setPage(index);
  };

  /** Loads the selected tab anew, and every other one when it is selected next. */
  reload = () => {
    this.loaded.clear();
    this.load(this.state.selected);
  };

  private indexOf = (title: string) => this.props.tabs.findIndex(({ name }) => name === title);

  private select = (index: number, title: string) => {
    if (title === this.state.selected) return;
    this.setState(
      ({ opened }) => ({
        selected: title,
        opened: opened.includes(title) ? opened : [...opened, title],
      }),
      () => this.load(title),
    );
    this.props.onSelect?.(title, index);
  };

  private load(title: string) {
    const body = this.mounted.get(title);
    // A body whose code is still on its way reports itself when it is mounted.
    if (!body || this.loaded.has(title)) return;
    this.loaded.add(title);
    this.props.bodies[title]?.load?.(body as never);
  }

  private refOf(title: string): TabBodyInput['ref'] {
    let ref = this.refs.get(title);
    if (!ref) {
      ref = (body) => {
        this.mounted.set(title, body);
        if (body && title === this.state.selected) this.load(title);
      };
      this.refs.set(title, ref);
    }
    return ref;
  }

  override render() {
    const { tabs, bodies, navigation, actions, onAction, children } = this.props;
    const { selected, opened } = this.state;
    const index = Math.max(this.indexOf(selected), 0);
    return (
      <View style={styles.fill}>
        {children}
        <TabComponent
          ref={this.pager}
          tabsList={tabs}
          initialTab={this.initialTab}
          onTabSelect={this.select}
          analyticsParams={this.props.analyticsParams ?? noParams}
          horizontalScroll={!bodies[selected]?.takesSwipes}
        >
          {tabs.map(({ name }) => (
            <View key={name} style={styles.fill}>
              {opened.includes(name) && (
                <Suspense fallback={<LoadingView />}>
                  {bodies[name]?.draw({ isSelected: name === selected, ref: this.refOf(name) })}
                </Suspense>
              )}
            </View>
          ))}
        </TabComponent>
        {tabs.length > 0 && (
          <FloatingMenuWithFocus
            navigation={navigation}
            verticalData={tabs}
            activeVerticalListItem={tabs[index]}
            activeVerticalListItemIndex={index}
            handleVerticalListItemPress={({ name }) => this.open(name)}
            horizontalData={actions}
            handleActionPress={onAction}
          />
        )}
      </View>
    );
  }
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
