import { createRef, PureComponent } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { connect } from 'react-redux';
import { Loader, TypeAhead } from '@/core/load';
import { SUPERSTAR_SEARCH } from '@/core/request/endpoints';
import { loadSuperstar, type SuperstarSearchBody } from '@/core/services/superstar';
import { mapSession, type SessionProps } from '@/core/session';
import { type RootState, store } from '@/core/store';
import { newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { SuperstarRow } from '@/core/types';
import { Tappable } from '@/platform/tappable';
import { BaseComponent } from '@/ui/host';
import type { ScreenHost } from '@/ui/host/types';
import { LoadingView, RetryLine, SearchHeading, SVScrollView, Toolbar } from '@/ui/widgets';
import type { SuperstarNavigation } from './types';

type Hit = NonNullable<SuperstarSearchBody['searchData']>[number];

interface Props extends SessionProps {
  navigation: SuperstarNavigation;
  /** Every investor, as the last visit left them. */
  superstars: readonly SuperstarRow[];
}

interface State {
  expandSuperstars: boolean;
}

const SHOWN_AT_FIRST = 5;

/** Finds investors by name, among those that the app knows and on the server. */
class SuperstarSearch extends PureComponent<Props, State> {
  override state: State = { expandSuperstars: false };
  private readonly host = createRef<ScreenHost>();
  private readonly redraw = () => this.forceUpdate();
  /** The text whose answer is on the screen, also while the next one is looked for. */
  private searchQuery = '';

  private readonly everybody = new Loader<void, true>({
    request: ({ session, handler, answer, fail }) =>
      store.dispatch(
        loadSuperstar(
          session.baseURL,
          session.appToken,
          session.userToken,
          'all',
          handler,
          (failure) => (failure === undefined ? answer(true) : fail(failure)),
        ),
      ),
    host: () => this.host.current,
    onChange: this.redraw,
  });

  private readonly hits = new Loader<string, Hit[]>({
    request: ({ question, server }) =>
      server<SuperstarSearchBody>(
        { path: SUPERSTAR_SEARCH, fields: { term: question, searchType: 'superstar' } },
        ({ body }) => body.searchData ?? [],
      ),
    host: () => this.host.current,
    onChange: () => {
      const { running, question = '' } = this.hits.getState();
      if (!running) this.searchQuery = question;
      this.redraw();
    },
  });

  private readonly typing = new TypeAhead({
    least: 2,
    waitMs: 500,
    isRunning: () => this.hits.getState().running !== undefined,
    ask: this.hits.load,
    // What the last text found stays in reach.
    clear: () => {},
  });

  override componentDidMount() {
    this.everybody.load();
  }

  override componentWillUnmount() {
    this.typing.drop();
    this.everybody.drop();
    this.hits.drop();
  }

  private openSuperstar = ({ superstarId, ...investor }: SuperstarRow) =>
    this.props.navigation.push?.('SuperstarInfo', {
      superstarId,
      superstarName: investor['Superstar name'],
      superstarString: '',
    });

  private openHit = ({ id, label, owner_id, superstarId, categoryName }: Hit) => {
    if (id === 'custom') return;
    this.props.navigation.navigate?.('SuperstarInfo', {
      ownerId: owner_id,
      superstarId,
      superstarString: label,
      categoryName,
    });
  };

  /** The keyboard's own key looks for the name itself. */
  private search = () => {
    const query = this.searchQuery;
    if (!query) return;
    if (!this.props.userState.isLoggedIn) {
      this.host.current?.showLogin?.();
      return;
    }
    this.props.navigation.push?.('SuperstarInfo', {
      superstarId: -1,
      superstarName: query,
      superstarString: query,
    });
  };

  private renderKnown() {
    const query = this.searchQuery.trim().toLowerCase();
    const matching = this.props.superstars.filter((investor) =>
      (investor['Superstar name'] ?? '').toLowerCase().includes(query),
    );
    if (matching.length === 0) return null;
    const { expandSuperstars } = this.state;
    const shown = expandSuperstars ? matching : matching.slice(0, SHOWN_AT_FIRST);
    return (
      <View>
        <SearchHeading text="Superstar(s)" />
        {shown.map((investor, at) => (
          <Row
            key={at}
            text={investor['Superstar name']}
            onPress={() => this.openSuperstar(investor)}
          />
        ))}
        {shown.length < matching.length && (
          <Tappable
            style={styles().all}
            accessibilityRole="button"
            accessibilityLabel={`See all ${matching.length}`}
            onPress={() => this.setState({ expandSuperstars: true })}
          >
            <Text style={styles().allText}>{`See all ${matching.length}`}</Text>
          </Tappable>
        )}
      </View>
    );
  }

  override render() {
    const { navigation, superstars } = this.props;
    const { value: hits = [], running, failure } = this.hits.getState();
    const all = this.everybody.getState();
    const problem = failure ?? (superstars.length === 0 ? all.failure : undefined);
    return (
      <BaseComponent ref={this.host} navigation={navigation} styles={styles().screen}>
        <Toolbar
          showSearch
          hideSearch={() => navigation.goBack()}
          onChangeText={this.typing.type}
          search={this.search}
          searchPlaceholder="Search superstar or investor"
        />
        <View style={styles().screen}>
          <SVScrollView keyboardShouldPersistTaps="always">
            {problem && (
              <RetryLine
                message={problem.message}
                onRetry={failure ? this.hits.retry : this.everybody.retry}
              />
            )}
            {!running &&
              this.searchQuery !== '' &&
              hits.map((hit, at) => (
                <Row key={at} text={hit.label} onPress={() => this.openHit(hit)} />
              ))}
            {this.renderKnown()}
          </SVScrollView>
          {(running || (all.running && superstars.length === 0)) && (
            <LoadingView letsTouchesThrough />
          )}
        </View>
      </BaseComponent>
    );
  }
}

function Row({ text, onPress }: { text?: string; onPress: () => void }) {
  return (
    <Tappable
      style={({ pressed }) => [styles().row, pressed && styles().pressed]}
      accessibilityRole="button"
      accessibilityLabel={text}
      onPress={onPress}
    >
      <Text style={styles().name} numberOfLines={1}>
        {text}
      </Text>
    </Tappable>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    screen: { flex: 1, backgroundColor: newColors.GREYSCALE_0 },
    row: { minHeight: 48, justifyContent: 'center', paddingHorizontal: wp(4.27) },
    pressed: { backgroundColor: newColors.ACCENT_BLUE_0 },
    name: { ...typographyStyles.regular[14], color: newColors.GREYSCALE_100 },
    all: { minHeight: 48, justifyContent: 'center', alignItems: 'center' },
    allText: {
      ...typographyStyles.semiBold[12],
      color: newColors.ACCENT_BLUE,
      textTransform: 'uppercase',
    },
  }),
);

const NOBODY: SuperstarRow[] = [];

const mapStateToProps = (state: RootState) => ({
  ...mapSession(state),
  superstars: state.superstar.allSuperstars ?? NOBODY,
});

export default connect(mapStateToProps)(SuperstarSearch);
