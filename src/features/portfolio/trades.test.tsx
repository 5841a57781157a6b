import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { Provider } from 'react-redux';
import { store } from '@/core/store';
import { doUserLogin, updateFirebaseSettings } from '@/core/store/actions';
import type { StockCardRow } from '@/core/types';
import { sendHttp } from '@/platform/http';
import { Notice } from '@/ui/widgets';
import { AddHoldingFlow, type AddHoldingsHandle } from './AddHoldings';
import { EntrySheet, type EntrySheetHandle } from './holdings/EntrySheet';
import { SellFifoSheet, type SellFifoSheetHandle } from './holdings/SellFifoSheet';
import { SaleSheet, type SaleSheetHandle } from './transactions/SaleSheet';

jest.mock('@/platform/http', () => ({ sendHttp: jest.fn() }));

interface Reply {
  status?: number;
  text?: string;
  body?: unknown;
  ms?: number;
}

let sent: [path: string, fields: Record<string, unknown>][];
let reply: (path: string, fields: Record<string, unknown>) => Reply;

const showToast = jest.fn();
const reload = jest.fn();
const pass = (ms = 400) => act(async () => void (await jest.advanceTimersByTimeAsync(ms)));
const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));
const type = (label: string, text: string) =>
  fireEvent.changeText(screen.getByLabelText(label), text);

beforeEach(() => {
  jest.useFakeTimers({ now: new Date(2024, 2, 5) });
  jest.clearAllMocks();
  sent = [];
  reply = () => ({});
  jest.mocked(sendHttp).mockImplementation(async (url, options) => {
    const path = url.split('/v1/')[1];
    const fields = JSON.parse(String(options?.body ?? '{}'));
    sent.push([path, fields]);
    const {
      status = 0,
      text: statusDescription = '',
      body: replied = {},
      ms = 10,
    } = reply(path, fields);
    await new Promise((answer) => setTimeout(answer, ms));
    return {
      status: 200,
      header: () => null,
      text: async () => '',
      json: async () => ({ head: { status, statusDescription }, body: replied }),
    };
  });
  store.dispatch(updateFirebaseSettings({ version: { baseUrl: 'http://localhost:4700/v1/' } }));
  store.dispatch(doUserLogin('token'));
});

afterEach(() => pass(1000));

describe('a sale of the oldest shares', () => {
  const STEEL = { stock_id: 1, get_full_name: 'Solvantra Steel' };
  const MERU = { stock_id: 2, get_full_name: 'Meru Cement' };
  const sheet = createRef<SellFifoSheetHandle>();

  beforeEach(async () => {
    reply = (path, { stock_id }) =>
      path.endsWith('details/')
        ? {
            body: { sellFIFOData: [[7, 'Long term', stock_id === 1 ? 40 : 60]] },
            ms: stock_id === 1 ? 200 : 10,
          }
        : { ms: 100 };
    await render(
      <Provider store={store}>
        <SellFifoSheet ref={sheet} showToast={showToast} reload={reload} />
        <Notice position="top" />
      </Provider>,
    );
  });

  it('is booked once, however often it is pressed, and again only after a refusal', async () => {
    await act(() => sheet.current?.sell(STEEL));
    await pass();
    await type('Quantity', '12,5');
    await type('Sell Price', '120.50');
    await press('SELL');
    expect(screen.getByText('* Quantity must be a number')).toBeOnTheScreen();
    await type('Quantity', '40');

    reply = () => ({ status: 1, text: 'The market is closed', ms: 50 });
    await press('SELL');
    await press('SELL');
    await pass();
    expect(screen.getByText('The market is closed')).toBeOnTheScreen();
    reply = () => ({ ms: 50 });
    await press('SELL');
    await press('SELL');
    await pass();
    expect(reload).toHaveBeenCalledTimes(1);
    expect(sent.slice(1)).toEqual(
      Array(2).fill([
        'portfolio/sellFIFO/',
        {
          portfolioId: 7,
          stock_id: 1,
          qty: 40,
          sellPrice: 120.5,
          closeDate: '2024-03-5',
          notes: 'source:mobile app',
        },
      ]),
    );
    expect(showToast).toHaveBeenLastCalledWith(
      'Successfully sold 40 @ 120.50 using FIFO approach from this account.',
    );
  });

  it('is waited for, even in a form that was opened meanwhile', async () => {
    for (const quantity of ['10', '20']) {
      await act(() => sheet.current?.sell(MERU));
      await pass(50);
      await type('Quantity', quantity);
      await type('Sell Price', '5');
      await press('SELL');
    }
    await pass(100);
    const sales = () => sent.filter(([path]) => path === 'portfolio/sellFIFO/');
    expect(sales()).toHaveLength(1);
    // The first one has been booked, and leaves the second form alone.
    await press('SELL');
    await pass();
    expect(sales().map(([, { qty }]) => qty)).toEqual([10, 20]);
  });

  it('tells its refusal on the screen once the user has closed the form', async () => {
    await act(() => sheet.current?.sell(MERU));
    await pass();
    await type('Quantity', '10');
    await type('Sell Price', '5');
    reply = () => ({ status: 1, text: 'The market is closed', ms: 2000 });
    await press('SELL');
    await fireEvent.press(screen.getAllByRole('button', { name: 'Close' })[0]);
    await pass(2000);
    expect(screen.getByText('The market is closed')).toBeOnTheScreen();
  });

  it('is made of the holding that was chosen last', async () => {
    await act(() => sheet.current?.sell(STEEL));
    await act(() => sheet.current?.sell(MERU));
    await pass();
    expect(screen.getByText(/Sell FIFO of/)).toHaveTextContent('Sell FIFO of Meru Cement');
    expect(screen.getByPlaceholderText('Available : 60')).toBeOnTheScreen();
  });

  it('is offered in the portfolio on screen, if that holds the stock', async () => {
    const sellFIFOData = [
      [7, 'Long term', '1,040'],
      [8, 'Ideas', 15],
    ];
    reply = () => ({ body: { sellFIFOData } });
    for (const [shown, offered] of [
      ['8', 15],
      ['9', 1040],
      ['all', 1040],
    ] as const) {
      await act(() => sheet.current?.sell(STEEL, shown));
      await pass();
      expect(screen.getByPlaceholderText(`Available : ${offered}`)).toBeOnTheScreen();
    }
  });

  it('does not begin once the user has turned away', async () => {
    await act(() => sheet.current?.sell(STEEL));
    await act(() => sheet.current?.drop());
    await pass();
    expect(screen.queryByText(/Sell FIFO of/)).toBeNull();
  });
});

describe('one purchase', () => {
  const entry: StockCardRow = {
    obj: {
      holding_id: 31,
      portfolio_id: 7,
      portfolio_name: 'Long term',
      stock_id: 1,
      open_date: '2023-12-09',
      qty: 12,
      openprice: 99.5,
    },
    array: [],
  };
  const sheet = createRef<EntrySheetHandle>();
  const onDone = jest.fn();

  beforeEach(() =>
    render(
      <Provider store={store}>
        <EntrySheet
          ref={sheet}
          portfolios={[[8, 'Ideas', 0]]}
          onSending={() => {}}
          reload={reload}
          onDone={onDone}
        />
        <Notice position="top" />
      </Provider>,
    ),
  );

  it('keeps what was not corrected', async () => {
    await act(() => sheet.current?.open('edit', entry));
    await pass();
    await type('Buy Price', '');
    await press('SUBMIT');
    expect(screen.getByText('* Please enter buy price.')).toBeOnTheScreen();
    await type('Buy Price', '95');
    await press('SUBMIT');
    await press('SUBMIT');
    await pass();
    expect(sent).toEqual([
      [
        'portfolio/editHolding/',
        {
          portfolioId: 7,
          stock_id: 1,
          qty: 12,
          price: 95,
          holdingId: 31,
          transactionDate: '2023-12-9',
          notes: 'source:mobile app',
        },
      ],
    ]);
  });

  it.each([
    ['edit', 'SUBMIT', {}, { qty: 1200, price: 1099.5 }],
    [
      'sell',
      'SELL',
      { Quantity: '1,200', 'Sell Price': '5' },
      { qty: 1200, buyPrice: 1099.5, sellPrice: 5 },
    ],
  ] as const)('can be changed where its figures come as text: %s', async (...change) => {
    const [action, button, entries, fields] = change;
    const obj = { ...entry.obj, qty: '1,200', openprice: '1,099.50' };
    await act(() => sheet.current?.open(action, { ...entry, obj }));
    await pass();
    for (const [label, text] of Object.entries(entries)) await type(label, text);
    await press(button);
    await pass();
    expect(sent[0]?.[1]).toMatchObject(fields);
  });

  it('is deleted once, even from a sheet that was opened meanwhile', async () => {
    reply = () => ({ ms: 2000 });
    for (const _ of [1, 2]) {
      await act(() => sheet.current?.open('delete', entry));
      await pass();
      await press('Yes, delete');
      await fireEvent.press(screen.getAllByRole('button', { name: 'Close' })[0]);
      await pass();
    }
    await pass(3000);
    expect(sent).toEqual([['portfolio/holding/delete/', { holdingId: 31 }]]);
  });

  it('is looked up again when its deletion was not answered', async () => {
    await act(() => sheet.current?.open('delete', entry));
    await pass();
    jest.mocked(sendHttp).mockRejectedValueOnce(new Error('offline'));
    await press('Yes, delete');
    await press('Yes, delete');
    await pass();
    expect(sendHttp).toHaveBeenCalledTimes(1);
    expect(reload).toHaveBeenCalledTimes(1);
    expect(onDone).not.toHaveBeenCalled();
    expect(
      screen.getByText('No answer came. Check your portfolio before you try again'),
    ).toBeOnTheScreen();
  });
});

it('names the next portfolio while the last one is still being made', async () => {
  const sheet = createRef<AddHoldingsHandle>();
  await render(
    <Provider store={store}>
      <AddHoldingFlow ref={sheet} />
    </Provider>,
  );
  await act(async () => sheet.current?.handlePopup());
  await pass();
  await press('Select a Portfolio');
  const begin = async (title: string) => {
    await press('Create new portfolio');
    await type('Enter Portfolio Title', title);
  };
  reply = (path) =>
    path === 'portfolio/add/' ? { body: { portfolioId: 5, portfolioName: 'First' }, ms: 900 } : {};
  await begin('First');
  await press('Create Portfolio');
  await press('Cancel');
  await begin('Second');
  await pass(1000);
  expect(screen.getByLabelText('Enter Portfolio Title').props.value).toBe('Second');
});

it('corrects a sale whose figures come as text', async () => {
  const sheet = createRef<SaleSheetHandle>();
  await render(
    <Provider store={store}>
      <SaleSheet
        ref={sheet}
        portfolios={[]}
        onCorrected={() => {}}
        onUndone={() => {}}
        reload={reload}
        showToast={showToast}
      />
    </Provider>,
  );
  const [open_date, close_date] = ['2023-12-09', '2024-01-09'];
  const obj = { id: 5, open_date, close_date, openprice: '1,099.5', closeprice: 7, qty: '1,200' };
  await act(() => sheet.current?.open('edit', { obj, array: [] }));
  await pass();
  await type('Sell Price', '2,450.50');
  await press('Save Changes');
  await pass();
  expect(sent[0]?.[1]).toMatchObject({ buyPrice: '1099.5', sellPrice: '2450.50', qty: '1200' });
});
