/*
 * Tests the rule for a tap on a universe by itself, then the whole sheet with its stock universe
 * and filter panes. The sheet runs on the app's real store, while its requests are answered from
 * `replies` and noted in `asked`. A test that wants a failure swaps a reply before it opens the
 * sheet, and `pass` must follow each drawing or retry whose answers it wants to see. Store,
 * replies and mocks are shared by the tests, so they are set anew before each one.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { store } from '@/core/store';
import { doGuestLogin, setScreenerTabStockGroupsByCountry } from '@/core/store/actions';
import { asked, pass, replies, serve } from '@/core/testServer';
import type { StockGroupOption } from '@/core/types';
import { type ChoiceRules, chooseUniverse } from './choice';
import {
  ScreenerStockGroupAndFilter,
  type StockGroupAndFilterProps,
} from './ScreenerStockGroupAndFilter';

// Jest lifts this call above the imports, so the modules loaded there get the fake `sendHttp`
// already.
jest.mock('@/platform/http', () => ({ sendHttp: jest.fn() }));

const SYSTEM = 'screeners/system-stock-groups/';
const USER = 'screeners/user-sg-and-metrics/';

/**
 * The id equals the name, so one letter stands for a whole option: 'c' has the address index/c/.
 */
const named = (name: string): StockGroupOption => ({ id: name, name, groupUrl: `index/${name}/` });
/**
 * One option for each letter, so names in a list must be single letters. `write` turns options
 * back into such a string, which lets a test compare a choice and its order at once: 'bf' is b
 * before f.
 */
const list = (names: string) => names.split('').map(named);
const write = (options: readonly StockGroupOption[]) => options.map(({ name }) => name).join('');

const toggle = jest.fn();
const setFilter = jest.fn();

/**
 * The test's props are spread last and win over those above. Without them the sheet opens on the
 * universe pane with a and b chosen.
 */
const draw = (props: Partial<StockGroupAndFilterProps> = {}) => (
  <Provider store={store}>
    <ScreenerStockGroupAndFilter
      isVisible
      isStockGroupSelected
      toggle={toggle}
      setFilter={setFilter}
      defaultActiveGroups={list('ab')}
      {...props}
    />
  </Provider>
);

const open = async (props?: Partial<StockGroupAndFilterProps>) => {
  const view = await render(draw(props));
  await pass();
  return view;
};

/**
 * `getByLabelText` throws unless exactly one element matches, so each tap also checks that its
 * label is there once.
 */
const tap = (label: string) => fireEvent.press(screen.getByLabelText(label));
const chosen = () => store.getState().app.screenerTabStockGroupsByCountry.IND;

beforeEach(() => {
  serve({
    tableTopFilterMapping: {
      IND: [{ id: 'price', name: 'Price', options: [{ id: 31, label: 'Gainers' }] }],
    },
  });
  // Forgets the recorded calls but keeps the implementations, so it may come after `serve`.
  jest.clearAllMocks();
  // A choice saved by one test would otherwise be the first choice of the next.
  store.dispatch(setScreenerTabStockGroupsByCountry({}));
  replies[SYSTEM] = {
    body: {
      systemStockGroupOptions: { Indices: list('cd'), Shared: list('e') },
      systemStockGroupOrder: ['Indices', 'Shared'],
    },
  };
  // Both replies have a group named Shared, with e in one and f in the other, and only the first
  // reply puts it in its order. Tests can thus see whether the two catalogues are joined.
  replies[USER] = {
    body: {
      userStockGroupOptions: { Lists: list('w'), Shared: list('f') },
      userStockGroupOrder: ['Lists'],
      userMetrics: [{ id: 1, label: 'My set' }],
    },
  };
});
afterEach(() => pass(1000));

// A string from `chooseUniverse` is a refusal, anything else the new choice. The limit holds back
// additions only: seven chosen universes under a limit of 5 can still shrink to six.
test.each<[string, string, string, ChoiceRules, string]>([
  ['adds', 'ab', 'c', { limit: 5, isOptional: false }, 'abc'],
  ['removes', 'abc', 'b', { limit: 5, isOptional: false }, 'ac'],
  ['keeps the last one', 'a', 'a', { limit: 5, isOptional: false }, 'Atleast 1'],
  ['lets the last one go where that is allowed', 'a', 'a', { limit: 5, isOptional: true }, ''],
  ['adds none above the limit', 'ab', 'c', { limit: 2, isOptional: false }, 'Maximum 2 allowed'],
  ['removes above the limit', 'abcdefg', 'a', { limit: 5, isOptional: false }, 'bcdefg'],
  ['replaces a single one', 'a', 'b', { limit: 1, isOptional: false }, 'b'],
])('a tap %s', (_, before, tapped, rules, after) => {
  const next = chooseUniverse({ chosen: list(before), active: [] }, named(tapped), rules);
  // Only the start of a refusal is compared, as far as the expected text goes: 'Atleast 1' checks
  // nine characters.
  expect(typeof next === 'string' ? next.slice(0, after.length) : write(next.chosen)).toBe(after);
});

// The choice goes from ab over abf to bf, and reaches the store at Apply. Tapping f under Shared
// shows that the user's half was merged into that group.
test('saves what was picked from the server’s universes and the user’s own', async () => {
  const view = await open();
  screen.getByText('Stock Universes (2/5)');
  await tap('Shared');
  await tap('f');
  await tap('Active Groups');
  await tap('a');
  await tap('Apply');
  expect(write(chosen())).toBe('bf');
  expect(toggle).toHaveBeenCalledTimes(1);

  // The catalogue stays with the sheet, an unfinished choice does not.
  await view.rerender(draw({ isVisible: false }));
  await pass();
  await view.rerender(draw());
  await pass();
  // Still one request for each half, although the sheet was closed and opened again.
  expect(asked).toHaveLength(2);
  // Unticks b without Apply. Going to the filters and back drops that, so b is ticked again, and
  // Reset then saves the default ab with no Apply.
  await tap('b');
  await tap('Filter');
  await tap('Stock Universe');
  expect(screen.getByLabelText('b')).toBeChecked();
  await tap('Reset');
  expect(write(chosen())).toBe('ab');
});

// Indices comes from the reply that succeeds, yet must stay hidden while the user's half is
// missing.
test('offers no half of the catalogue, and loads it again when told to', async () => {
  const good = replies[USER];
  replies[USER] = { status: 500 };
  await open();
  expect(screen.queryByLabelText('Indices')).toBeNull();
  screen.getByText('Server error - Please try again');
  replies[USER] = good;
  await tap('Try Again');
  await pass();
  screen.getByLabelText('Indices');
});

// The catalogue holds d in two groups, but the default is handed over once.
test('a screen that holds the choice itself hears of every tap', async () => {
  const onSelectHandler = jest.fn();
  const applyHandler = jest.fn();
  const props: Partial<StockGroupAndFilterProps> = {
    hideOptionPill: true,
    disabledApiCall: true,
    selectedDropdownType: 'STOCK_GROUP',
    stockGroupOptions: { Indices: list('cd'), Others: list('d') },
    stockGroupOrder: ['Indices', 'Others'],
    defaultOptions: { displayname: 'd' },
    screenerTabStockGroupsList: [],
    onSelectHandler,
    applyHandler,
  };
  const view = await open(props);
  const [selection] = onSelectHandler.mock.calls.flat();
  expect(selection).toEqual({
    key: 'STOCK_GROUP',
    name: 'd',
    value: 'index/d/',
    option: named('d'),
  });
  expect(onSelectHandler).toHaveBeenCalledTimes(1);
  // The sheet does not keep this choice, so the test plays the screen and gives d back through the
  // props. Only then is the tap on d a removal of the last one.
  await view.rerender(draw({ ...props, screenerTabStockGroupsList: [named('d')] }));
  await tap('d');
  screen.getByText('Atleast 1 stock universe is required');
  await tap('Apply');
  expect(applyHandler).toHaveBeenCalledTimes(1);
  // Closing is left to the screen here, so `toggle` is not called, and its own catalogue makes
  // requests needless.
  expect([toggle.mock.calls.length, asked.length]).toEqual([0, 0]);
});

test('hands over a filter at the tap; each opening begins where its screen wants', async () => {
  const view = await open({ isStockGroupSelected: false });
  await tap('My set');
  expect(setFilter).toHaveBeenLastCalledWith(1, 'My set');
  await tap('Price');
  await tap('Gainers');
  expect(setFilter).toHaveBeenLastCalledWith(31, 'Gainers');
  await tap('RESET');
  expect(setFilter).toHaveBeenLastCalledWith(0, '');
  // The catalogue of the system's universes is not asked for as long as only the filters have been
  // shown.
  expect(asked.map(({ path }) => path)).toEqual([USER]);

  await tap('Stock Universe');
  await view.rerender(draw({ isVisible: false, isStockGroupSelected: null }));
  await pass();
  await view.rerender(draw({ isStockGroupSelected: null, disableStockGroup: true }));
  await pass();
  // The sheet was closed on the universe pane but opens on the filters. RESET in capitals belongs
  // to the filter pane, so finding it after the tap proves that the pane did not change.
  await tap('Stock Universe');
  screen.getByText('You are not allowed to change the stock universe.');
  screen.getByLabelText('RESET');
});

// Unlike the universes, the filters do not need both sources: those of the country come from the
// configuration, and a retry adds the user's own.
test('the filters of the country are there although the user’s own did not come', async () => {
  const good = replies[USER];
  replies[USER] = { status: 500 };
  await open({ hideStockGroup: true });
  screen.getByLabelText('Gainers');
  replies[USER] = good;
  await tap('Try Again');
  await pass();
  screen.getByLabelText('My set');
});

test('a guest has the filters of the country, without a request', async () => {
  store.dispatch(doGuestLogin());
  await open({ hideStockGroup: true });
  screen.getByLabelText('Gainers');
  expect(screen.queryByLabelText('My Metrics')).toBeNull();
  expect(asked).toEqual([]);
});
