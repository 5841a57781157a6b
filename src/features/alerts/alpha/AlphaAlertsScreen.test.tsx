/*
 * Runs the alerts screen with the real store against a stubbed server and checks what is sent when
 * alerts, frequencies and universes change. The replies are set by path and asked collects the
 * requests; a test sets its replies, opens the Prices card, taps, and lets time go by with pass
 * before it looks. The store is one for the whole file, and the last test leaves another user
 * signed in, which a test added after it would start with.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { sendChange } from '@/core/load';
import { store } from '@/core/store';
import { doGuestLogin, doUserLogin } from '@/core/store/actions';
import { asked, pass, replies, serve } from '@/core/testServer';
import { useSession } from '@/ui/host/session';
import { Notice } from '@/ui/widgets';
import { AlphaAlertsScreen } from './AlphaAlertsScreen';

jest.mock('@/platform/http', () => ({ sendHttp: jest.fn() }));

const SETTINGS = 'alpha-alerts/get-modify-alert/';
const SAVE = 'save-alphaalerts-stock-groups/';
const GROUPS = 'get-alphaalerts-stock-groups/';

const showLogin = jest.fn();
const baseRef = { showLogin } as never;

/**
 * A universe as it is expected in a request. The settings below give only ctype and groupname, so
 * the other two fields have to be filled in on the way.
 */
const group = (ctype: string) => ({ ctype, groupname: 'x', slugname: '', customsguserid: '' });

/**
 * The box itself says 168, while alertCountDict gives it a defFreq of 24. The first two tests rely
 * on 24, daily, being the one in force.
 */
const settings = (activeAlerts: number[], ctype: string) => ({
  CATEGORY_SCREENERS: [
    {
      module_heading: 'Prices',
      module_slug: 'prices',
      level1_objs: [
        {
          id: 'moves',
          title: 'Moves',
          frequency: 168,
          max_frequency: 24,
          level2_objs: [
            [
              { pk: 1, title: 'Gainers' },
              { pk: 2, title: 'Losers' },
            ],
          ],
        },
      ],
    },
  ],
  FREQUENCY_CHOICES: [
    [24, 'daily'],
    [168, 'weekly'],
  ],
  activeAlerts,
  alertCountDict: { level1objs: { moves: { defFreq: 24, minFreq: 168, screen_pks: [1, 2] } } },
  active_groups: [{ ctype, groupname: 'x' }],
});

/**
 * Offers a universe of another kind than the user's "mine", so that nothing he has saved can be
 * matched to the catalogue.
 */
const ON_OFFER = {
  body: {
    stock_group_order: ['All'],
    stock_group_options: { All: [{ id: 1, groupType: 'everybody', groupName: 'x' }] },
  },
};

function Tab() {
  const { userState } = useSession();
  return (
    <AlphaAlertsScreen
      isSelected
      userState={userState}
      baseRef={baseRef}
      navigation={{} as never}
      route={{}}
      toolbarStateHandler={() => {}}
    />
  );
}

const open = async () => {
  await render(
    <Provider store={store}>
      <Tab />
      <Notice position="top" />
    </Provider>,
  );
  await pass();
  // The stocks on offer are asked for once the settings are there.
  await pass();
  await fireEvent.press(screen.getByLabelText(/^Prices/));
  // Comes last, so that asked holds only what the test itself brings about. It is emptied in place
  // because the stub shares this array.
  asked.length = 0;
};

/**
 * Finds the frequencies too, whose labels have the same form, as in "Moves, weekly".
 */
const alert = (name: string) => screen.getByLabelText(`Moves, ${name}`);
/** What was sent as changes; a question has no fields. */
const changes = () => asked.filter(({ path, fields }) => path === SETTINGS && fields.action);

beforeEach(() => {
  serve();
  jest.clearAllMocks();
  // Without an action the request asks for the settings; with one it is a change.
  replies[SETTINGS] = ({ action }) => ({ body: action ? {} : settings([1], 'mine') });
});
afterEach(() => pass());

test('turns an alert on once, and an alert that fails stays as it was', async () => {
  // Not what the user has chosen, which stays his choice all the same.
  replies[GROUPS] = ON_OFFER;
  await open();
  await fireEvent.press(alert('Losers'));
  // The first tap has no answer yet. Were this one taken as a change as well, a second entry would
  // turn up in the list below.
  await fireEvent.press(alert('Losers'));
  await pass();
  expect(changes().map(({ fields }) => fields)).toEqual([
    {
      postdata: [{ screen_pk: 2, frequency: 24 }],
      action: 'add',
      stock_group_list: [group('mine')],
    },
  ]);
  expect(alert('Losers')).toBeChecked();

  replies[SETTINGS] = { status: 1, text: 'Too many alerts' };
  // Gainers is on from the start, so this tap asks to turn it off, and the failure has to leave it
  // checked.
  await fireEvent.press(alert('Gainers'));
  await pass();
  expect(alert('Gainers')).toBeChecked();
  expect(screen.getByText('Too many alerts')).toBeOnTheScreen();
});

test('shows a frequency at once, and the one in force after a failure', async () => {
  await open();
  replies[SETTINGS] = { status: 1, text: 'Not now' };
  await fireEvent.press(alert('weekly'));
  expect(alert('weekly')).toBeChecked();
  await pass();
  expect(
    [alert('daily'), alert('weekly')].map((one) => one.props.accessibilityState.checked),
  ).toEqual([true, false]);
});

test('sends no universes along that were changed before the page was opened anew', async () => {
  let saved = 'mine';
  replies[SETTINGS] = ({ action }) => ({ body: action ? {} : settings([1], saved) });
  // Slow enough for the save to be still under way when the page opens and the first tap falls.
  replies[SAVE] = { ms: 5000 };
  sendChange({ path: SAVE, target: 'alphaAlerts', subject: 'alphaAlerts', method: 'POST' });
  await open();
  saved = 'new';
  // The new universes take three seconds to arrive. Until then the page holds "mine", which is out
  // of date, and a tap must not send it.
  replies[SETTINGS] = ({ action }) => ({ body: action ? {} : settings([1], saved), ms: 3000 });
  // The save is answered, and the page asks what it has changed.
  for (const ms of [4000, 2000]) {
    await fireEvent.press(alert('Losers'));
    expect(screen.getByLabelText('Loading')).toBeOnTheScreen();
    await pass(ms);
  }
  expect(changes()).toEqual([]);
  await pass(1000);
  expect(screen.queryByLabelText('Loading')).toBeNull();
  await fireEvent.press(alert('Losers'));
  await pass(3000);
  expect(changes().map(({ fields }) => fields.stock_group_list)).toEqual([[group('new')]]);
});

test('sends nothing of a guest’s for a user who has signed in', async () => {
  store.dispatch(doGuestLogin());
  replies[SETTINGS] = { body: settings([], 'everybody') };
  replies[GROUPS] = ON_OFFER;
  await open();
  // The tap leads to the login and is not kept for later: the list at the end holds only the
  // change made after signing in.
  await fireEvent.press(alert('Gainers'));
  expect(showLogin).toHaveBeenCalledTimes(1);
  expect(changes()).toEqual([]);

  replies[SETTINGS] = ({ action }) => ({ body: action ? {} : settings([1], 'mine') });
  delete replies[GROUPS];
  await act(async () => void store.dispatch(doUserLogin('another')));
  // Looked at before time goes by, since the guest's settings have to go at once and not only when
  // the new ones arrive.
  expect(screen.queryByLabelText('Moves, Gainers')).toBeNull();
  await pass();
  await fireEvent.press(alert('Gainers'));
  await pass();
  // Gainers is on for this user and was off for the guest, so "add" or "everybody" here would mean
  // that the guest's settings were still in use.
  expect(changes().map(({ fields }) => [fields.action, fields.stock_group_list])).toEqual([
    ['delete', [group('mine')]],
  ]);
});
