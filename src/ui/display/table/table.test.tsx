import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { Provider } from 'react-redux';
import { store } from '@/core/store';
import { newColors } from '@/core/theme';
import type { TableColumn, TableRow } from '@/core/types';
import { type CellInput, getRendererType, TableCellRenderers } from './renderers';
import { SVTableView, type SVTableViewProps } from './SVTableView';
import { convertTableDataArrtoObj, localSortColumn } from './tableData';

const identity: TableColumn[] = ['stock_id', 'full_name', 'NSEcode', 'm_color'].map(
  (unique_name) => ({ unique_name }),
);
const figure: TableColumn = { unique_name: 'pe', name: 'PE', type: 'number' };

const stocks = (count: number): TableRow[] =>
  Array.from({ length: count }, (_, row) => [row, `Company ${row}`, `C${row}`, 'positive', row]);

async function show(props: SVTableViewProps) {
  const shown = await render(
    <Provider store={store}>
      <SVTableView {...props} />
    </Provider>,
  );
  // The rows beyond the first picture follow a frame later.
  await act(() => new Promise((resolve) => setTimeout(resolve, 20)));
  return shown;
}

describe('rows and columns', () => {
  it('folds the identity of a stock into one column and adds its flags', () => {
    const flagData = [{ label: 'Strong' }];
    const { rows, columns } = convertTableDataArrtoObj([...identity, figure], stocks(2), true, {
      1: { flagData },
    });
    expect(columns.map(({ unique_name }) => unique_name)).toEqual(['stock', 'pe']);
    expect(rows[0]).toMatchObject({ pe: 0, stock: { full_name: 'Company 0' } });
    expect(rows[1].stock).toMatchObject({ insightData: flagData });
  });

  it('finds the identity also without its last column', () => {
    const headers = [...identity.slice(0, 3), figure];
    const { rows, columns } = convertTableDataArrtoObj(headers, [[5, 'Company', 'C', 12]]);
    expect(columns).toHaveLength(2);
    expect(rows).toMatchObject([{ pe: 12, stock: { stock_id: 5 } }]);
  });

  it('sorts numbers by value and rows without one last, in both directions', () => {
    const values = [5, '', '12', { value: 0 }, null, { value: 0, name: 'B' }, Number.NaN];
    const rows = values.map((pe) => ({ pe }));
    const sorted = (ascending: boolean) =>
      localSortColumn(figure, rows, ascending).map(({ pe }) => pe);
    expect(sorted(true)).toEqual([values[3], 5, '12', values[5], '', null, Number.NaN]);
    expect(sorted(false)).toEqual([values[5], '12', 5, values[3], '', null, Number.NaN]);
  });
});

describe('cells', () => {
  const draw = async (type: string, value: unknown, headerInfo: TableColumn = {}) => {
    const input: CellInput = { value, index: 0, headerInfo, style: {} };
    await render(TableCellRenderers[type]?.(input) as ReactElement);
  };

  it.each<[type: string, value: unknown, text: string, color?: string, column?: string]>([
    ['%', 12.5, '12.5%', newColors.ACCENT_GREEN],
    ['%', '-3', '-3%', newColors.ACCENT_RED],
    ['%', '4.2%', '4.2%', newColors.SQUASH_1],
    ['%', 0, '0%', newColors.SQUASH_1],
    ['%', undefined, '-%', newColors.GREYSCALE_100],
    ['number', 0, '0'],
    ['number', null, '-'],
    ['number', { a: 1 }, '-'],
    ['number', 1.99, '1.9'],
    ['number', 1.99, '1.99', undefined, 'currentPrice'],
    ['boolean', false, 'false'],
    ['date', '2024-01-05', "05 Jan, '24"],
    ['date', 'soon', 'soon'],
    ['price', 1234.9, '₹1,234', newColors.ACCENT_GREEN],
    ['price', 1.99, '₹1.99'],
    ['price', null, '-'],
    ['price', '1,234.5', '₹1,234'],
    ['price', 5e-7, '₹0'],
    ['quantity', '2500.7', '2,500'],
    ['cagr', 'null', '-'],
    ['cagr', 12.345, '12.3%', newColors.ACCENT_GREEN],
    ['cagr', '1,204.5', '1,204.5%'],
    ['default', 0, '-'],
    ['priceunit', 12.345, '12.3'],
    ['priceunit', 0, '0'],
    ['priceunit', 'Rs. 5', 'Rs. 5'],
    ['priceformatter', null, '-'],
    ['rs', 25_000_000, '2.5Cr'],
    ['rs', -250_000, '-2.5L'],
    ['rs', 99_999, '99,999'],
    ['rs', 'abc', '-'],
    ['checklistimg', null, '-'],
    ['rating', 0, '-'],
    ['rating', '0', '-'],
    ['rating', 5, '5', newColors.ACCENT_GREEN],
    ['rating', '5', '5', newColors.ACCENT_YELLOW],
    ['checklistscore', { score: '7.9', sstr: 'good', color: 'positive' }, '7'],
    ['checklistscore', { score: null }, 'NA'],
    ['checklistscore', undefined, '-'],
  ])('draws a "%s" cell of %j as %s', async (...[type, value, text, color, unique_name]) => {
    await draw(type, value, { unique_name });
    const cell = screen.getByText(text);
    if (color) expect(cell).toHaveStyle({ color });
  });

  it.each<[TableColumn & { value?: unknown }, string]>([
    [{ unique_name: 'qty' }, 'quantity'],
    [{ unique_name: 'qty', unit: '%' }, '%'],
    [{ unique_name: 'total_invested' }, 'default'],
    [{ unique_name: 'pe' }, 'priceunit'],
    [{ unique_name: 'pe', value: 3 }, 'number'],
    [{ unique_name: 'open_date' }, 'date'],
  ])('draws the column %j as "%s"', (column, type) => {
    expect(getRendererType(column)).toBe(type);
  });
});

describe('the table', () => {
  const headers = [...identity, figure, { unique_name: 'x', name: 'Secret', type: 'hidden' }];

  it('repeats its header between blocks of rows and hides hidden columns', async () => {
    await show({ headers, data: stocks(5), headerRepeatIndex: 2 });
    // At the top, before the third row and before the fifth.
    expect(screen.getAllByText('PE')).toHaveLength(3);
    expect(screen.queryByText('Secret')).toBeNull();
  });

  it('draws only the rows that show', async () => {
    await show({ headers, data: stocks(500) });
    expect(screen.getByText('Company 3')).toBeOnTheScreen();
    expect(screen.queryByText('Company 400')).toBeNull();
  });

  it('draws a plain table without rows as its header, and a stock table as nothing', async () => {
    const { rerender } = await show({
      headers: [figure, figure],
      data: [],
      makeStockHeaders: false,
    });
    expect(screen.getAllByText('PE')).toHaveLength(2);
    await rerender(
      <Provider store={store}>
        <SVTableView headers={headers} data={null} />
      </Provider>,
    );
    expect(screen.queryByText('PE')).toBeNull();
  });

  it('sorts by itself, each tap the other way round', async () => {
    const other = { unique_name: 'pb', name: 'PB', type: 'number' };
    const data = stocks(3).map((row) => [...row, -Number(row[0])]);
    await show({ headers: [...identity, figure, other], data, isSort: 'pe', headerRepeatIndex: 2 });
    const names = () => screen.getAllByText(/^Company/).map(({ props }) => props.children);
    // The first tap sorts upwards, the next one, on another column, downwards.
    await fireEvent.press(screen.getByRole('button', { name: 'PB' }));
    expect(names()).toEqual(['Company 2', 'Company 1', 'Company 0']);
    // The copy of the header between the rows marks the column, too.
    expect(screen.getAllByLabelText('PB')).toHaveLength(2);
    for (const header of screen.getAllByLabelText('PB')) expect(header).toBeSelected();
    for (const header of screen.getAllByLabelText('PE')) expect(header).not.toBeSelected();
    await fireEvent.press(screen.getByRole('button', { name: 'PE' }));
    expect(names()).toEqual(['Company 2', 'Company 1', 'Company 0']);
    await fireEvent.press(screen.getByRole('button', { name: 'PE' }));
    expect(names()).toEqual(['Company 0', 'Company 1', 'Company 2']);
  });

  it('leaves the sorting to a caller that offers it, and never sorts by a locked column', async () => {
    const sortColumn = jest.fn();
    const locked = { unique_name: 'l', name: 'Locked', sortable: true, sorting: false };
    const data = stocks(2);
    await show({ headers: [...identity, figure, locked], data, isSort: 'x', sortColumn });
    await fireEvent.press(screen.getByRole('button', { name: 'Locked' }));
    expect(sortColumn).not.toHaveBeenCalled();
    await fireEvent.press(screen.getByRole('button', { name: 'PE' }));
    expect(sortColumn).toHaveBeenCalledWith(figure, expect.any(Array), false);
    expect(screen.getAllByText(/^Company/)[0]).toHaveTextContent('Company 0');
  });

  it('follows a caller that sorts: in its pages, and back from an order that failed', async () => {
    const other = { unique_name: 'pb', name: 'PB', type: 'number' };
    const [props, rows] = [
      { headers: [...identity, figure, other], sortColumn: jest.fn() },
      stocks(4),
    ];
    const draw = (data: typeof rows, isSort: string) => (
      <Provider store={store}>
        <SVTableView {...props} data={data} isSort={isSort} />
      </Provider>
    );
    const names = () => screen.getAllByText(/^Company/).map((name) => name.props.children);
    const { rerender } = await render(draw(rows.slice(0, 2), 'pe'));
    await rerender(draw(rows, 'pe'));
    expect(names()).toEqual(['Company 0', 'Company 1', 'Company 2', 'Company 3']);
    await rerender(draw(rows, 'pb'));
    expect(screen.getByLabelText('PB')).toBeSelected();
    await rerender(draw(rows, 'pe'));
    expect(screen.getByLabelText('PE')).toBeSelected();
    await rerender(draw([rows[3], ...rows.slice(0, 3)], 'pe'));
    expect(names()).toEqual(['Company 3', 'Company 0', 'Company 1', 'Company 2']);
  });

  it('opens a stock from its name and its actions from the icon', async () => {
    const push = jest.fn();
    await show({ headers, data: stocks(1), navigation: { push } });
    await fireEvent.press(screen.getByRole('link', { name: 'Company 0' }));
    expect(push).toHaveBeenCalledWith('Stocks', expect.objectContaining({ stockId: 0 }));
    await fireEvent.press(screen.getByRole('button', { name: 'Actions for Company 0' }));
    expect(await screen.findByText('Select an action for C0')).toBeOnTheScreen();
  });
});
