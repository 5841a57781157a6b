/*
 * Gives super users a way to force a crash, to look at what the app has stored, and to point the
 * app at another server. Other users are sent back on mount and see nothing in the meantime. The
 * stored entries are read once, on mount, and kept in the state for the list. A choice of server
 * goes into the store, is written to disk, and takes effect through a restart. The content of a
 * tab is drawn only while that tab is selected.
 */
import { StyleSheet, Text, View } from 'react-native';
import { connect } from 'react-redux';
import { recordError } from '@/core/analytics';
import { mapSession, type SessionProps } from '@/core/session';
import { persistor, type RootState, store } from '@/core/store';
import { SET_TEST_URL } from '@/core/store/types';
import { hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { crashLog } from '@/platform/crash';
import { keyValue } from '@/platform/keyValue';
import { restartApp } from '@/platform/restart';
import { SheetButton, TextField } from '@/ui/host/sheets/controls';
import {
  SVFlatList,
  SVPureComponent,
  SVScrollView,
  TabComponent,
  Toolbar,
  type ToolbarNavigation,
  type WithToolbarState,
} from '@/ui/widgets';
import { type StoredRow, storedRows } from './storedRows';

/**
 * render compares the selected index with 0, 1 and 2, so the order here must match the order of
 * the children there.
 */
const TABS = ['Crashlytics Test', 'Async Storage', 'Global Test'] as const;
/**
 * Only shown, as the placeholder and in the help text; the field itself starts empty.
 */
const EXAMPLE = 'http://192.168.1.10:8000';
const RESTART_AFTER_MS = 500;

/**
 * Defined once outside the class, so that TabComponent gets the same function at each redraw.
 */
const noParams = () => ({});

interface Props extends SessionProps {
  navigation: ToolbarNavigation;
  /**
   * The address the store holds now; null or undefined is shown as a dash.
   */
  testUrl: string | null | undefined;
}

interface State {
  selected: number;
  rows: StoredRow[];
  /**
   * What stands in the field. It has no effect until Connect is pressed.
   */
  typedUrl: string;
}

/** Tools of the maker's own staff. */
class DeveloperOptionsScreen extends SVPureComponent<Props, State> {
  override state: State & WithToolbarState = {
    selected: 0,
    rows: [],
    typedUrl: '',
  };

  /**
   * Decides once whether to read the storage or to leave. render makes its own check, because the
   * screen is drawn before this runs.
   */
  override componentDidMount() {
    // Links lead here, too.
    if (this.props.userState.isSuperUser) void this.readStorage();
    else this.props.navigation.goBack?.();
  }

  /**
   * Fetches the keys first and then their values in one call, which storedRows turns into rows for
   * the list. If either step fails, the list stays empty. What is stored later does not appear
   * until the screen is mounted anew.
   */
  private async readStorage() {
    try {
      const rows = storedRows(await keyValue.multiGet(await keyValue.getAllKeys()));
      this.setState({ rows });
    } catch {
      // Nothing to show.
    }
  }

  /**
   * The error is recorded first, as nothing after a crash would run.
   */
  private crash = () => {
    recordError('Dev Ops Error');
    crashLog.testCrash();
  };

  /**
   * Connect passes the typed address, RESET passes null.
   */
  private useServer = (payload: string | null) => {
    store.dispatch({ type: SET_TEST_URL, payload });
    // The store is saved with a delay of its own, so the flush must be awaited: a restart before
    // it could come up with the former address. The timer is not tied to the screen, and leaving
    // it does not stop the restart.
    setTimeout(async () => {
      await persistor.flush();
      restartApp();
    }, RESTART_AFTER_MS);
  };

  /**
   * A field and not a method, so the list gets the same function at each redraw and `this` needs
   * no binding.
   */
  private drawRow = ({ item: [name, value] }: { item: StoredRow }) => (
    <View style={styles().row}>
      <Text style={styles().name}>{name}</Text>
      <Text style={styles().value}>{value}</Text>
    </View>
  );

  /**
   * Shows two addresses side by side: the one being typed, from the state, and the current one,
   * from the store.
   */
  private renderServerChoice() {
    const { typedUrl } = this.state;
    const { testUrl } = this.props;
    return (
      <SVScrollView contentContainerStyle={styles().tab}>
        <TextField
          label="Test URL"
          value={typedUrl}
          placeholder={EXAMPLE}
          placeholderTextColor={newColors.GREYSCALE_60}
          autoCapitalize="none"
          autoCorrect={false}
          onChangeText={(text) => this.setState({ typedUrl: text })}
        />
        <Text style={styles().help}>
          {`The test URL must contain an IP address and a port number, such as ${EXAMPLE}`}
        </Text>
        <Text style={styles().help}>
          This IP address must be added to the allowed hosts in the development settings of the
          server project
        </Text>
        <Text style={styles().help}>{`Current test URl: ${testUrl ? `"${testUrl}"` : '-'}`}</Text>
        <SheetButton
          label="Connect"
          onPress={() => this.useServer(typedUrl)}
          style={styles().button}
        />
        <SheetButton
          isOutlined
          label="RESET"
          onPress={() => this.useServer(null)}
          style={styles().button}
        />
      </SVScrollView>
    );
  }

  override render() {
    const { navigation, userState } = this.props;
    const { toolbarState, selected, rows } = this.state;
    // Checked at each redraw, so the tools disappear at once if the user stops being a super user
    // while the screen is open.
    if (!userState.isSuperUser) return null;
    return (
      <View style={styles().screen}>
        <Toolbar
          drawerMenu
          hideBottomBorder
          title="Developer Options"
          navigation={navigation}
          toolbarState={toolbarState}
        />
        <TabComponent
          tabs={TABS}
          initialTab={0}
          onTabSelect={(index) => this.setState({ selected: index })}
          analyticsParams={noParams}
        >
          <View style={styles().tab}>
            {selected === 0 && <SheetButton label="Crash Test" onPress={this.crash} />}
          </View>
          <View style={styles().fill}>
            {selected === 1 && (
              <SVFlatList
                data={rows}
                renderItem={this.drawRow}
                scrollEventThrottle={16}
                onScroll={this.handleToolbarStateOnScroll}
              />
            )}
          </View>
          <View style={styles().fill}>{selected === 2 && this.renderServerChoice()}</View>
        </TabComponent>
      </View>
    );
  }
}

const styles = themed(() =>
  StyleSheet.create({
    screen: { flex: 1, backgroundColor: newColors.GREYSCALE_0 },
    fill: { flex: 1 },
    tab: { padding: wp(4.27) },
    row: { paddingHorizontal: wp(4.27), paddingVertical: hp(1) },
    name: { ...typographyStyles.semiBold[14], color: newColors.GREYSCALE_100 },
    value: { ...typographyStyles.regular[12], color: newColors.GREYSCALE_80 },
    help: { ...typographyStyles.regular[12], color: newColors.GREYSCALE_80, marginTop: hp(1.5) },
    button: { marginTop: hp(2) },
  }),
);

/**
 * Adds the address to the session props. Since it comes from the store, the line with the current
 * address changes as soon as a choice is dispatched, even before the restart.
 */
const mapStateToProps = (state: RootState) => ({
  ...mapSession(state),
  testUrl: state.app.testUrl,
});

export default connect(mapStateToProps)(DeveloperOptionsScreen);
