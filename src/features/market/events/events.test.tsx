/*
 * Drives the real calendar screen with the shared store and canned replies, checking both the
 * cards it lists and the requests it sends. `open` renders the screen and starts its loading,
 * `press` taps something by role and name, and `questions` empties the log of requests, so a later
 * call reports only what came since. The replies are looked up by path and may be swapped in the
 * middle of a test, always before the step that is to meet them.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { Provider } from 'react-redux';
import { store } from '@/core/store';
import { updatePortfolio } from '@/core/store/actions';
import { asked, pass, replies, serve } from '@/core/testServer';
import type { DatePickerProps } from '@/platform/datePicker';
import type { MarketTabProps } from '../types';
import EventsCalenderScreen from './EventsCalenderScreen';

jest.mock('@/platform/http', () => ({
  ...jest.requireActual('@/platform/http'),
  sendHttp: jest.fn(),
}));

/** Stands for the phone's own dialog. */
let picker: DatePickerProps;
jest.mock('@/platform/datePicker', () => ({
  // Draws nothing and keeps the props of its latest render, so a test answers the dialog by
  // calling `onConfirm` or `onCancel` itself.
  DatePicker: (props: DatePickerProps) => {
    picker = props;
    return null;
  },
}));

const CALENDAR = 'events/calendar-v2/';
const OPTIONS = 'get-data-downloader-options/';

/**
 * Gives a list of one, because the reply holds a list of events under each key.
 */
const event = (stock_name: string, uiDate: string, eventSubType: string) => [
  { stock_name, uiDate, eventSubType },
];
/**
 * Listed as DCBAF: Dhan's day is the earliest; on 5 March Bonus (place 0) precedes Dividend (2)
 * and Results, which is not in `ORDER` and gets 5; Firoz has no day and sorts as "9999". The empty
 * list under `e` adds nothing.
 */
const eventsData = {
  a: event('Agni', '2026-03-05', 'Results'),
  b: event('Bela', '2026-03-05', 'Dividend'),
  c: event('Cira', '2026-03-05', 'Bonus'),
  d: event('Dhan', '2026-03-02', 'Split'),
  e: [],
  f: [{ stock_name: 'Firoz', uiDate: null, eventType: null, eventSubType: null }],
};
const universe = (name: string, value: string) => ({ name, value });
const options = {
  stock_group_option: {
    order: ['ALL', 'INDICES'],
    ALL: { label: 'Market', list: [universe('All', 'all/all/')] },
    INDICES: {
      label: 'Indices',
      list: [universe('Indus 50', 'index/fifty/'), universe('Bank', 'b/')],
    },
  },
};

const tab = createRef<EventsCalenderScreen>();
const open = async (params: object = {}) => {
  const props = {
    baseRef: null,
    navigation: {},
    route: { params },
    countryConfig: { STOCK_BONUS: true },
    isSelected: true,
  } as unknown as MarketTabProps;
  await render(
    <Provider store={store}>
      <EventsCalenderScreen ref={tab} {...props} />
    </Provider>,
  );
  // The ref is filled only by rendering, so loading has to be started after it; `act` lets the
  // resulting state changes settle.
  await act(async () => tab.current?.getData());
  await pass();
};

/**
 * Where several elements share a role and name, the first is pressed; where there is none,
 * `getAllByRole` throws and the test fails here.
 */
const press = async (role: 'button' | 'radio' | 'checkbox' | 'tab', name: string | RegExp) => {
  await fireEvent.press(screen.getAllByRole(role, { name })[0]);
  await pass();
};
/** What the calendar was asked for since the last look. */
const questions = () =>
  asked
    .splice(0)
    .filter(({ path }) => path === CALENDAR)
    .map(({ fields }) => fields);
/**
 * The first letter of each card's label in screen order. The fixtures all start with different
 * letters, so one string states both content and order, and no cards give an empty string.
 */
const names = () =>
  screen
    .queryAllByRole('link')
    .map((card) => card.props.accessibilityLabel[0])
    .join('');

beforeEach(() => {
  serve();
  // Months count from zero, so this is noon on 1 March 2026; the seven-day range then ends on "Mar
  // 08, 2026", a label that the tests press.
  jest.setSystemTime(new Date(2026, 2, 1, 12));
  replies[CALENDAR] = { body: { eventsData } };
  replies[OPTIONS] = { body: options };
});
afterEach(() => jest.useRealTimers());

test('events stand day by day, and a pill narrows them down without asking', async () => {
  await open();
  expect(questions()).toEqual([{ range_type: 'this-week' }]);
  expect(names()).toBe('DCBAF');
  await press('button', 'Bonus/Split');
  // The pill keeps the subtypes Split and Bonus, which are Dhan and Cira, still sorted by day.
  expect(names()).toBe('DC');
  await press('button', 'Rights');
  expect(screen.getByText('No Events Available')).toBeOnTheScreen();
  expect(questions()).toEqual([]);
});

test('a range of the user’s own is open until he picks its end, which follows its start', async () => {
  await open();
  questions();
  await press('button', 'Mar 08, 2026');
  // Opening the picker for the end already turns the range into an open one, before any date is
  // confirmed and without a request.
  expect(screen.getByRole('button', { name: 'Eternal' })).toBeOnTheScreen();
  expect(questions()).toEqual([]);

  await act(async () => picker.onConfirm(new Date(2026, 2, 20)));
  await pass();
  await press('button', 'Mar 01, 2026');
  await act(async () => picker.onConfirm(new Date(2026, 1, 9)));
  await pass();
  // Dates are sent as day-month-year. Confirming a new start drops the end chosen before, hence
  // the empty `end_date` in the second request.
  expect(questions()).toEqual([
    { start_date: '01-03-2026', end_date: '20-03-2026' },
    { start_date: '09-02-2026', end_date: '' },
  ]);
  await press('button', 'Eternal');
  expect(picker.minimumDate).toEqual(new Date(2026, 1, 9));
});

test('a picker that is closed without a date leaves the range that the list shows', async () => {
  await open();
  questions();
  await press('button', 'Mar 08, 2026');
  await act(async () => picker.onCancel());
  // Opening the picker had shown "Eternal"; cancelling brings back both the period and its end
  // date.
  expect(screen.getByRole('button', { name: '7 Days' })).toBeOnTheScreen();
  expect(screen.getByRole('button', { name: 'Mar 08, 2026' })).toBeOnTheScreen();
  expect(questions()).toEqual([]);
});

test('the days of a period are those of the newest answer', async () => {
  await open();
  jest.setSystemTime(new Date(2026, 2, 2, 12));
  // A new day and a fresh render are not enough to move the dates; they move once the events have
  // been fetched again.
  await act(async () => tab.current?.forceUpdate());
  expect(screen.getByRole('button', { name: 'Mar 01, 2026' })).toBeOnTheScreen();
  await act(async () => tab.current?.getEventsData());
  await pass();
  // `getByRole` throws when nothing matches, so the lookup is itself the check.
  for (const name of ['Mar 02, 2026', 'Mar 09, 2026']) screen.getByRole('button', { name });
});

test('a universe counts when its sheet closes, and one always stays', async () => {
  await open();
  questions();
  // The whole market is the only universe chosen, so `chooseUniverse` returns nothing for it and
  // the message appears instead.
  await press('button', 'Remove All');
  expect(screen.getByText('Atleast 1 stock universe is required')).toBeOnTheScreen();
  await press('button', 'Choose Watchlist/Portfolio etc');
  await press('tab', 'Indices');
  await press('checkbox', 'Bank');
  // This second tap replaces Bank instead of joining it, so applying the sheet sends a single
  // request, for "index/fifty/" alone.
  await press('checkbox', 'Indus 50');
  expect(questions()).toEqual([]);
  await press('button', 'Apply');
  expect(questions()).toEqual([{ range_type: 'this-week', stock_group: 'index/fifty/' }]);
  await press('button', 'Remove Indus 50');
  // Taking away the one chosen universe leaves the whole market, now named in the request, unlike
  // in the first request after opening.
  expect(questions()).toEqual([{ range_type: 'this-week', stock_group: 'all/all/' }]);
});

test('offers a list that was made while the calendar stood, follows its name, and ends it with it', async () => {
  await open();
  // The reply is changed before the store, so that whatever the store's change sets off already
  // meets the new list. The value stays "user/portfolio-1/" under either name, which makes the
  // second call a renaming.
  const have = (name: string) => {
    const MINE = { label: 'Mine', list: [universe(name, 'user/portfolio-1/')] };
    replies[OPTIONS] = { body: { stock_group_option: { order: ['MINE'], MINE } } };
    store.dispatch(updatePortfolio([[1, name]]));
  };
  have('Ideas');
  await press('button', 'Choose Watchlist/Portfolio etc');
  await press('tab', 'Mine');
  await press('checkbox', 'Ideas');
  await press('button', 'Apply');
  have('Plans');
  await press('button', 'Choose Watchlist/Portfolio etc');
  await press('button', 'Apply');
  expect(screen.getByRole('button', { name: 'Remove Plans' })).toBeOnTheScreen();
  questions();

  replies[OPTIONS] = { body: options };
  store.dispatch(updatePortfolio([]));
  await press('button', '7 Days');
  await press('radio', '30 days');
  // Only the last request counts here. The list is gone from the options, so the choice has fallen
  // back to the whole market.
  expect(questions().at(-1)).toEqual({ range_type: 'next-month', stock_group: 'all/all/' });
  expect(screen.getByRole('button', { name: 'Remove All' })).toBeOnTheScreen();
});

test('a link names the universe; without the list of them all events are shown', async () => {
  // The link gives only a display name; the value "index/fifty/" has to be found in the options,
  // so they must arrive before the events are asked for.
  const defaultStockGroup = { displayname: 'Indus 50' };
  await open({ defaultStockGroup });
  expect(questions()).toEqual([{ range_type: 'this-week', stock_group: 'index/fifty/' }]);
  screen.getByRole('button', { name: 'Remove Indus 50' });
  await screen.unmount();
  replies[OPTIONS] = { status: 1 };
  await open({ defaultStockGroup });
  expect(questions()).toEqual([{ range_type: 'this-week' }]);
  replies[OPTIONS] = { body: options };
  // Opening the sheet asks for the options again after the failure, and the groups appear.
  await press('button', 'Choose Watchlist/Portfolio etc');
  expect(screen.getByRole('tab', { name: 'Indices' })).toBeOnTheScreen();
});

test('no old events stand under a new range that failed', async () => {
  await open();
  replies[CALENDAR] = { status: 1, text: 'Busy' };
  await press('button', '7 Days');
  await press('radio', '30 days');
  expect(names()).toBe('');
  expect(screen.getByText('Busy')).toBeOnTheScreen();
  replies[CALENDAR] = { body: { eventsData } };
  await press('button', 'Try Again');
  expect(names()).toBe('DCBAF');
});
