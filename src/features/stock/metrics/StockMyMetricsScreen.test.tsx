/*
 * Draws one or more stock pages in a shared store against a fake server, and checks what they show
 * and what they send. Each test fills `replies` by path, renders the tabs, lets time run with
 * `pass()` and then reads the screen, the `asked` log or `askedToSignIn`. The open pages and the
 * running saves are held by the module of the screen, not by a page, so pages drawn in one test
 * act on each other as they would in the app.
 */
import { fireEvent, render, screen, within } from '@testing-library/react-native';
import { View } from 'react-native';
import { Provider } from 'react-redux';
import { store } from '@/core/store';
import { asked, pass, replies, serve } from '@/core/testServer';
import type { DragListProps } from '@/platform/dragList';
import { sendHttp } from '@/platform/http';
import type { StockTabProps } from '../types';
import StockMyMetricsScreen from './StockMyMetricsScreen';

// Tests cannot load a part of the app later.
jest.mock('react', () => ({
  ...jest.requireActual('react'),
  // The loader function given to `lazy` is ignored. EditScreen is required when it is first drawn
  // and called as a plain function, so its hooks belong to this wrapper and Suspense never has to
  // wait.
  lazy: () => (props: object) => jest.requireActual('./EditScreen').default(props),
}));
jest.mock('@/platform/http', () => ({ sendHttp: jest.fn() }));
jest.mock('@/platform/dragList', () => ({
  useDragScroll: () => ({ current: null }),
  // Draws all rows at once, without any dragging, so that the buttons in the rows can be pressed.
  // The key has to be added here because `renderItem` is called directly.
  DragList: ({ data, renderItem }: DragListProps<{ value: string }>) =>
    data.map((item) =>
      jest.requireActual('react').cloneElement(renderItem(item), { key: item.value }),
    ),
}));

const METRICS = 'stock/getStockMetricParameterListV2/';
const NOTE = 'stock/getNotes/';
const SAVE = 'stock/addEditParamsList/';
const TRY_AGAIN = 'Try Again';
const list_params = { pe: { title: 'Price to Earnings', value: 12 } };

/**
 * Stock ids of the pages that opened the login sheet, in the order in which they did.
 */
const askedToSignIn: number[] = [];

beforeEach(() => {
  serve();
  askedToSignIn.length = 0;
});
// An iPhone's sheet waits for the last one to be gone.
afterEach(() => pass());

/**
 * Does what the surrounding page does with the reference: it starts the load. As one function for
 * the whole file it is called on mounting and not after every render, which would load again. On
 * unmounting it gets null and does nothing.
 */
const hold = (held: { loadData: () => void } | null) => held?.loadData();
function drawTab(stockId: number, subTabName = 'MY_METRICS_SCREEN', stockCountry = 'IND') {
  const tab = {
    stockId,
    isSelected: true,
    userState: store.getState().user,
    baseRef: { stockCountry, showLogin: () => askedToSignIn.push(stockId) },
    route: { params: { subTabName } },
  };
  return <StockMyMetricsScreen {...(tab as unknown as StockTabProps)} ref={hold} />;
}

// What is taken for "none" here is what the next save leaves the user with.
it.each<[string, string, unknown, string]>([
  ['no metrics yet', METRICS, { list_params: null, list_name: 'Mine' }, 'Add metrics'],
  ['metrics', METRICS, { list_params, complete_param_list: ['pe'] }, 'Price to Earnings'],
  ['metrics without their order', METRICS, { list_params }, TRY_AGAIN],
  ['metrics in no order', METRICS, { list_params, complete_param_list: [] }, TRY_AGAIN],
  [
    'the usual metrics, for who has none of his own',
    METRICS,
    { list_params, complete_param_list: [], show_create_msg: true },
    'Price to Earnings',
  ],
  ['an empty list reply', METRICS, {}, TRY_AGAIN],
  ['no list reply', METRICS, null, TRY_AGAIN],
  ['no note yet', NOTE, { note: null }, 'ADD'],
  ['a note', NOTE, { note: 'Debt falls' }, 'EDIT'],
  ['an empty note reply', NOTE, {}, TRY_AGAIN],
])('%s', async (_name, path, body, shown) => {
  replies[path] = { body };
  // The screen shows the value or failure of the view that is open, so a note reply can only be
  // judged with the notes open. For metrics without their order, one metric arrives with no
  // `complete_param_list`, the reply counts as half a list, and the load fails with a retry
  // button.
  const view = path === NOTE ? 'MY_NOTES_SCREEN' : 'MY_METRICS_SCREEN';
  await render(<Provider store={store}>{drawTab(7, view)}</Provider>);
  await pass();
  expect(screen.getByText(shown)).toBeOnTheScreen();
});

test('lists that are saved from two pages do not undo each other', async () => {
  const names = ['PE', 'ROE', 'Beta'];
  // Stands for the list on the server: a save overwrites it and the next load reads it.
  let saved = names;
  // Value and label are equal here, so the labels that a save sends can come back unchanged as
  // `complete_param_list`.
  replies['stock/getAllSearchParameters/'] = {
    body: { allparameters: JSON.stringify(names.map((label) => ({ value: label, label }))) },
  };
  // A function, so that each load sees the list as it is by then and not the three names of the
  // start.
  replies[METRICS] = () => ({ body: { list_params, complete_param_list: saved } });
  replies[SAVE] = ({ list_params: labels }) => {
    saved = String(labels).split(',');
    return { ms: 1000 };
  };
  await render(
    <Provider store={store}>
      <View testID="first">{drawTab(7, undefined, 'USA')}</View>
      <View testID="second">{drawTab(8)}</View>
    </Provider>,
  );
  await pass();
  const on = (page: string) => within(screen.getByTestId(page));
  const press = (page: string, name: string) =>
    fireEvent.press(on(page).getByRole('button', { name }));
  for (const page of ['first', 'second']) {
    await press(page, 'Edit List');
    await pass();
  }
  // From here on each page holds an edit of its own on the same three metrics, and neither has
  // been sent.
  await press('first', 'Remove PE');
  await press('second', 'Remove ROE');

  // Forgets the loads so far, so that the log below holds only what the two presses cause.
  asked.length = 0;
  await press('second', 'Save');
  // Both pages have the same user, so this press meets the running save of the other page and
  // sends nothing. The first page shows that it is busy for the same reason.
  await press('first', 'Save');
  expect(on('first').getByLabelText('Loading')).toBeOnTheScreen();
  expect(asked.map(({ path }) => path)).toEqual([SAVE]);

  await pass(1100);
  expect(on('first').queryByLabelText('Loading')).toBeNull();
  // The second page saved PE and Beta, and the first one then loaded that list while keeping its
  // own edit. Without PE, Beta is left. Had it saved from its old list, ROE and Beta would be
  // there and the removal of ROE undone.
  await press('first', 'Save');
  await pass(1100);
  expect(saved).toEqual(['Beta']);
  // Reduces each call to its path and country header. The save for the IND stock carries no such
  // header, the other one carries USA.
  const countries = jest
    .mocked(sendHttp)
    .mock.calls.map(([url, options]) => [url.split('/v1/')[1], options?.headers?.countryCode]);
  expect(countries.filter(([path]) => path === SAVE)).toEqual([
    [SAVE, undefined],
    [SAVE, 'USA'],
  ]);
});

test('an old list is left nowhere, and no login sheet opens for a page that nobody sees', async () => {
  replies['stock/getAllSearchParameters/'] = {
    body: { allparameters: JSON.stringify([{ value: 'pe', label: 'PE' }]) },
  };
  replies[METRICS] = { body: { list_params, complete_param_list: ['pe'] } };
  replies[SAVE] = {};
  await render(
    <Provider store={store}>
      {drawTab(7)}
      {drawTab(8)}
    </Provider>,
  );
  await pass();
  await fireEvent.press(screen.getAllByRole('button', { name: 'Edit List' })[1]);
  await pass();
  // Set only after both pages have their list, so that the refusal meets the loads that follow the
  // save.
  replies[METRICS] = { status: 100, text: 'Please sign in' };
  await fireEvent.press(screen.getByRole('button', { name: 'Save' }));
  await pass();
  expect(screen.queryByText('Price to Earnings')).toBeNull();
  expect(screen.getAllByText(TRY_AGAIN)).toHaveLength(2);
  // Both pages drop their list and load again. Only page 8, where the user pressed Save, passes on
  // the means to open a login sheet; page 7 loads without it.
  expect(askedToSignIn).toEqual([8]);
});

test('a note is shown on every page of its stock', async () => {
  let note = '';
  replies[NOTE] = () => ({ body: { note } });
  replies['stock/addEditNotes/'] = ({ data }) => {
    note = (data as { add_notes: string }).add_notes;
    // What is asked for after that is refused: no page below may open a sheet.
    replies[NOTE] = { status: 100 };
    return {};
  };
  await render(
    <Provider store={store}>
      {drawTab(7, 'MY_NOTES_SCREEN')}
      {drawTab(7, 'MY_NOTES_SCREEN')}
      {drawTab(8, 'MY_NOTES_SCREEN')}
    </Provider>,
  );
  await pass();
  await fireEvent.press(screen.getAllByRole('button', { name: 'ADD' })[1]);
  await fireEvent.changeText(screen.getByPlaceholderText('Add your notes'), 'Debt falls');
  await fireEvent.press(screen.getByText('SAVE'));
  await pass();
  // Both pages of stock 7 have taken the new text, and keep it although the loads that follow are
  // refused. Stock 8 still offers ADD.
  expect(screen.getAllByRole('button', { name: 'EDIT' })).toHaveLength(2);
  expect(askedToSignIn).toEqual([7]);
});

test('a note that the server has taken without an answer shows, too', async () => {
  replies[NOTE] = { body: { note: 'Old' } };
  await render(<Provider store={store}>{drawTab(7, 'MY_NOTES_SCREEN')}</Provider>);
  await pass();
  await fireEvent.press(screen.getByRole('button', { name: 'EDIT' }));
  await fireEvent.changeText(screen.getByPlaceholderText('Add your notes'), 'New');
  replies[NOTE] = { body: { note: 'New' } };
  // Only the next request is lost, which is the save. The load that follows it gets the new note,
  // as if the server had stored the text before the connection broke.
  jest.mocked(sendHttp).mockRejectedValueOnce(new Error('Network request failed'));
  await fireEvent.press(screen.getByText('SAVE'));
  await pass();
  expect(screen.getAllByText('New')[0]).toBeOnTheScreen();
  expect(screen.queryByText('Old')).toBeNull();
});
