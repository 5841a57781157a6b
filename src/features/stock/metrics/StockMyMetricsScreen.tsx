import { lazy, PureComponent, type ReactNode, Suspense } from 'react';
import { StyleSheet, View } from 'react-native';
import { PADDING_BOTTOM_FOR_FLOATING_MENU } from '@/core/constants';
import { Changes, Loader } from '@/core/load';
import type { Token } from '@/core/request/types';
import { hp, themed } from '@/core/theme';
import type { Id, ServerRecord, StockRouteParams } from '@/core/types';
import { type DragListProps, useDragScroll } from '@/platform/dragList';
import {
  CurrencyDisclaimer,
  EmptyView,
  LoadFailureView,
  LoadingView,
  OptionPills,
  OptionPillsBg,
  ROOM_UNDER_MENU,
  ScrollToTopView,
  SVScrollView,
  WrappedRefreshControl,
} from '@/ui/widgets';
import { getMetricsParamData, type METRICS_TABS, metricsChange } from '../stockService';
import type { StockTabProps } from '../types';
import { EditActionButtons } from './controls';
import { MetricScreen, type MetricValueRow } from './MetricScreen';
import {
  addMetric,
  groupMetrics,
  type MetricEdits,
  type MetricMap,
  type MetricParam,
  NO_EDITS,
  parseCatalogue,
  removeMetric,
  reorderMetrics,
  workingList,
} from './metricList';
import { StockMyNotesScreen } from './StockMyNotesScreen';

const EditScreen = lazy(() => import('./EditScreen'));

const VIEWS = { metrics: 'My Metrics', notes: 'My Notes' } as const;
const TOAST_MS = 1500;
const USUAL_SLOTS = 5;
/** Between the room for the floating menu and the button that leads to the top. */
const GAP_UNDER_BUTTON = 20;

/** The user's list as the server keeps it, with this stock's values. */
interface MetricList {
  metrics: MetricValueRow[];
  saved: string[];
  name: string;
  pk: unknown;
  slots: number;
  showCreateMsg: boolean;
}

/** How links call the views. */
const viewByRouteName: Record<string, State['view'] | undefined> = {
  MY_METRICS_SCREEN: VIEWS.metrics,
  MY_NOTES_SCREEN: VIEWS.notes,
};

const getLinkedView = (params: StockRouteParams | undefined) =>
  viewByRouteName[params?.subTabName ?? ''];

interface State {
  view: (typeof VIEWS)[keyof typeof VIEWS];
  isEditing: boolean;
  edits: MetricEdits;
  /** The page stands still while a metric is dragged. */
  isDragging: boolean;
}

interface Props extends StockTabProps {
  scroll: DragListProps<MetricParam>['scroll'];
}

/**
 * Nothing for half a reply: the next save keeps only what is known here, and would take the user's
 * other metrics away.
 */
function toList(body: ServerRecord, limit?: number | null): MetricList | undefined {
  const saved = body.complete_param_list as string[] | null | undefined;
  const metrics = Object.values((body.list_params as Record<string, MetricValueRow>) ?? {});
  const showCreateMsg = Boolean(body.show_create_msg);
  // Who has no list of his own may be shown the usual metrics, and must be able to begin.
  const isWhole = saved?.length || metrics.length === 0 || (saved && showCreateMsg);
  if (Object.keys(body).length === 0 || !isWhole) return undefined;
  return {
    metrics: metrics.filter(Boolean),
    saved: saved ?? [],
    name: String(body.list_name ?? ''),
    pk: body.list_pk ?? '',
    slots: limit ?? USUAL_SLOTS,
    showCreateMsg,
  };
}

/** Those that are open: all show the one list of the user. */
const pages = new Set<MyMetricsView>();

const saves = new Map<Token, Changes>();

/**
 * What a user saves, from whichever page: each time the whole list, so that the next one has to know
 * of it. Nobody waits for the user before him.
 */
function savesOf(userToken: Token): Changes {
  const known = saves.get(userToken);
  if (known) return known;
  const changes = new Changes(() => {
    for (const page of pages) page.forceUpdate();
  });
  saves.set(userToken, changes);
  return changes;
}

/** What a user himself watches and writes about a company. */
class MyMetricsView extends PureComponent<Props, State> {
  override state: State = {
    view: getLinkedView(this.props.route.params) ?? VIEWS.metrics,
    isEditing: false,
    edits: NO_EDITS,
    isDragging: false,
  };
  private toTop: ScrollToTopView | null = null;
  /** What nobody has asked for opens no sheet when it is refused: this page may lie below another. */
  private isUnasked = false;

  private makeLoader<Value>(
    tab: keyof typeof METRICS_TABS,
    read: (body: ServerRecord, limit?: number | null) => Value | undefined,
  ) {
    return new Loader<Id, Value>({
      request: ({ question, session, handler, answer, fail }) =>
        getMetricsParamData(
          session.baseURL,
          session.appToken,
          session.userToken,
          question,
          tab,
          (body, limit) => {
            const value = read(body, limit);
            if (value === undefined) fail();
            else answer(value);
          },
          handler,
          fail,
          session.stockCountry,
        ),
      host: () =>
        this.isUnasked ? { stockCountry: this.props.baseRef?.stockCountry } : this.props.baseRef,
      onChange: () => this.forceUpdate(),
    });
  }

  private readonly list = this.makeLoader('MY_METRICS_TAB', toList);
  private readonly note = this.makeLoader('MY_NOTES_SCREEN', (body) =>
    // Who has written nothing yet has the field, too.
    'note' in body ? String(body.note ?? '') : undefined,
  );
  private readonly catalogue = this.makeLoader('EDIT_METRICS_TAB', ({ allparameters }) => {
    const metrics = parseCatalogue(allparameters);
    // Saving with an empty one would keep none of the user's metrics.
    return metrics.size > 0 ? metrics : undefined;
  });

  override componentDidMount() {
    pages.add(this);
    this.askGuest();
    if (this.state.view === VIEWS.notes) this.getNotes();
  }

  override componentDidUpdate({ isSelected, route }: Props) {
    if (isSelected !== this.props.isSelected) this.askGuest();
    const { params } = this.props.route;
    const linked = params !== route.params && getLinkedView(params);
    if (linked) this.setView(linked);
    const { failure, value } = this.catalogue.getState();
    // There is nothing to edit with. The next try asks again.
    if (this.state.isEditing && failure && !value) {
      this.setState({ isEditing: false });
      this.props.baseRef?.showToast?.(failure.message || 'Please try again', TOAST_MS);
    }
  }

  override componentWillUnmount() {
    pages.delete(this);
    for (const loader of [this.list, this.note, this.catalogue]) loader.drop();
  }

  /** An older list must be neither read nor saved again, not even if the new one does not load. */
  private replaceList() {
    if (!this.list.question) return;
    this.list.clear();
    this.list.load(this.props.stockId);
  }

  private followSave() {
    this.isUnasked = true;
    this.replaceList();
    this.isUnasked = false;
  }

  private askGuest() {
    const { isSelected, userState, baseRef } = this.props;
    if (isSelected && userState.isGuestUser) baseRef?.showLogin?.();
  }

  loadData = () => {
    this.list.load(this.props.stockId);
    if (this.state.view === VIEWS.notes) this.getNotes();
  };

  private getNotes = () => this.note.load(this.props.stockId);

  /** A stock may be open twice: what is written on one page must not be undone from the other. */
  private takeNote = (note: string) => {
    const stockOf = ({ props }: MyMetricsView) => `${props.baseRef?.stockCountry} ${props.stockId}`;
    for (const page of pages) {
      if (stockOf(page) !== stockOf(this) || !page.note.question) continue;
      page.note.patch(() => note);
      if (page === this) page.note.refresh();
      else page.note.renew();
    }
  };

  private get current(): Loader<Id, unknown> {
    const { view, isEditing } = this.state;
    if (view === VIEWS.notes) return this.note as Loader<Id, unknown>;
    // What is to be edited may have to be loaded anew meanwhile.
    return (isEditing && this.list.value ? this.catalogue : this.list) as Loader<Id, unknown>;
  }

  private setView = (title: string) => {
    const view = title as State['view'];
    this.setState({ view });
    if (view === VIEWS.notes && this.note.value === undefined) this.getNotes();
  };

  // Editing

  private startEditing = () => {
    this.setState({ isEditing: true });
    if (!this.catalogue.value) this.catalogue.load(this.props.stockId);
  };

  private change = (change: (edits: MetricEdits) => MetricEdits) =>
    this.setState(({ edits }) => ({ edits: change(edits) }));

  private getWorkingList(): MetricMap {
    const saved = this.list.value?.saved ?? [];
    return workingList(saved, this.catalogue.value ?? NO_EDITS.moved, this.state.edits);
  }

  private openSearch = () =>
    this.props.navigation.navigate?.('MetricsSearchScreen', {
      data: groupMetrics(this.catalogue.value ?? NO_EDITS.moved),
      memoizedSelectParams: this.getWorkingList(),
      updateSelectParamHandler: ({ value }: { value: MetricParam }) =>
        this.change((edits) => addMetric(edits, value)),
      maxParamCount: this.list.value?.slots ?? USUAL_SLOTS,
    });

  private stopEditing = () => {
    this.setState({ isEditing: false, edits: NO_EDITS });
    this.props.scroll.current?.scrollTo({ y: 0, animated: true });
  };

  private save = () => {
    const { stockId, baseRef, userState } = this.props;
    const { value: list } = this.list;
    if (!list) return;
    const metrics = this.getWorkingList();
    const labels = [...metrics.values()].map(({ label }) => label);
    savesOf(userState.token).send({
      ...metricsChange({
        list_name: list.name,
        stock_id: stockId,
        list_pk: list.pk,
        list_params: labels.join(','),
      }),
      stockCountry: baseRef?.stockCountry,
      onEnd: () => {
        for (const page of pages) if (page !== this) page.followSave();
      },
      onDone: ({ head }) => {
        if (head.statusDescription) baseRef?.showToast?.(head.statusDescription, TOAST_MS);
        if (!pages.has(this)) return;
        this.setState({ isEditing: false, edits: NO_EDITS });
        this.replaceList();
      },
      onFailure: (_message, status) => {
        // The server may have taken it all the same.
        if (status === undefined && pages.has(this)) this.list.renew();
      },
    });
  };

  // Drawing

  private renderView(): ReactNode {
    const { view, isEditing, edits } = this.state;
    const loader = this.current;
    const { failure, value } = loader.getState();
    if (value === undefined) {
      return (
        failure && (
          <View style={styles().failure}>
            <LoadFailureView failure={failure} onRetry={this.loadData} />
          </View>
        )
      );
    }
    if (view === VIEWS.notes) {
      return (
        <StockMyNotesScreen
          {...this.props}
          note={this.note.value ?? ''}
          onSave={this.takeNote}
          onLost={this.note.renew}
        />
      );
    }
    const list = this.list.value;
    if (!isEditing) {
      return (
        list && (
          <MetricScreen
            metrics={list.metrics}
            maxParamCount={list.slots}
            showCreateMsg={list.showCreateMsg}
            editBtnHandler={this.startEditing}
          />
        )
      );
    }
    return (
      <Suspense fallback={null}>
        <EditScreen
          metrics={this.getWorkingList()}
          dragged={edits.dragged}
          maxParamCount={list?.slots ?? USUAL_SLOTS}
          scroll={this.props.scroll}
          openSearch={this.openSearch}
          removeMetric={(key) => this.change((now) => removeMetric(now, key))}
          onDragStart={() => this.setState({ isDragging: true })}
          onDragEnd={(ordered, at) => {
            this.setState({ isDragging: false });
            this.change((now) => reorderMetrics(now, ordered, at));
          }}
        />
      </Suspense>
    );
  }

  override render() {
    const { isSelected, userState, countryConfig, toolbarStateHandler, scroll } = this.props;
    const { view, isEditing, isDragging } = this.state;
    const loader = this.current;
    const { running } = loader.getState();
    const showsEditor = view === VIEWS.metrics && isEditing;
    const isLoading = running === 'load' || (showsEditor && savesOf(userState.token).isRunning);
    if (userState.isGuestUser) {
      return (
        <View style={isSelected ? styles().fill : styles().hidden}>
          <EmptyView
            imageSrc={require('@/assets/icons/closed-eye-grey.png')}
            heading="See the metrics you want"
            message="Save your metrics and see the ones your prefer. You have full control"
          />
        </View>
      );
    }
    return (
      // What the user is typing or moving stays while he looks at another tab.
      <View style={isSelected ? styles().fill : styles().hidden}>
        <SVScrollView
          ref={scroll}
          persistentScrollbar
          keyboardShouldPersistTaps="handled"
          scrollEnabled={!isDragging}
          scrollEventThrottle={16}
          contentContainerStyle={styles().content}
          refreshControl={
            <WrappedRefreshControl
              enabled={!isDragging}
              refreshing={running === 'refresh'}
              onRefresh={loader.refresh}
            />
          }
          onScroll={(event) => {
            toolbarStateHandler?.(event);
            this.toTop?.updateIsVisible(event);
          }}
        >
          <View style={styles().pills}>
            <OptionPillsBg height={hp(9)} />
            <OptionPills
              options={Object.values(VIEWS)}
              selectedOption={view}
              onOptionSelection={this.setView}
            />
          </View>
          {!isLoading && <CurrencyDisclaimer countryConfig={countryConfig} />}
          {this.renderView()}
        </SVScrollView>
        {showsEditor && this.list.value && this.catalogue.value && (
          <EditActionButtons
            underMenu
            onCancelHandler={this.stopEditing}
            onSuccessHandler={this.save}
          />
        )}
        <ScrollToTopView
          ref={(button) => {
            this.toTop = button;
          }}
          listRef={scroll}
          after={20}
          bottom={PADDING_BOTTOM_FOR_FLOATING_MENU + GAP_UNDER_BUTTON}
        />
        {isLoading && <LoadingView />}
      </View>
    );
  }
}

const styles = themed(() =>
  StyleSheet.create({
    fill: { flex: 1 },
    hidden: { display: 'none' },
    content: { flexGrow: 1, paddingBottom: ROOM_UNDER_MENU + GAP_UNDER_BUTTON },
    pills: { minHeight: hp(9), justifyContent: 'center' },
    failure: { minHeight: hp(60) },
  }),
);

/** The page calls the load method of what the reference holds. */
export default function StockMyMetricsScreen({
  ref,
  ...props
}: StockTabProps & { ref?: React.Ref<MyMetricsView> }) {
  const scroll = useDragScroll();
  return <MyMetricsView ref={ref} {...props} scroll={scroll} />;
}
