import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentProps, ReactNode } from 'react';
import { Provider } from 'react-redux';
import { METHOD_POST_HOSTNAME } from '@/core/constants';
import { store } from '@/core/store';
import { doGuestLogin, doUserLogin, setExpand, updateFirebaseSettings } from '@/core/store/actions';
import { newColors } from '@/core/theme';
import { sendHttp } from '@/platform/http';
import { getPopularStocks } from './ReportSearchScreen';
import { ResearchReportCard } from './ResearchReportCard';
import ResearchReportScreen from './ResearchReportScreen';
import { getBarChartConfigs } from './reportChart';
import { getRecoChange, getUpside } from './reportFacts';
import { mapResearchReportData, type ResearchReport } from './reportServices';

jest.mock('@/platform/http', () => ({
  ...jest.requireActual('@/platform/http'),
  sendHttp: jest.fn(),
}));

const { ACCENT_GREEN: green, ACCENT_RED: red } = newColors;

it.each<[string, ResearchReport, string, string | undefined]>([
  ['a gain', { upsidePercent: 12.46, upsideColor: 'positive' }, '12.5%', green],
  ['a loss', { upsidePercent: -3, upsideColor: 'negative' }, '-3%', red],
  ['a gain without a colour word', { upsidePercent: 3 }, '3%', green],
  ['a word in its place', { upsidePercent: 3, upsideText: 'Target met' }, 'Target met', undefined],
  ['none', { upsidePercent: 0, upsideColor: 'negative' }, '0%', undefined],
  ['an unknown one', { upsideColor: 'negative' }, ' - ', undefined],
])('shows as the upside %s', (_name, report, text, color) => {
  expect(getUpside(report, 'plain')).toEqual({ text, color: color ?? 'plain' });
});

it('colours the change since the report by its number, and none without one', () => {
  const colorOf = (changeSinceReco?: number | null) => getRecoChange({ changeSinceReco }).color;
  expect([0, -0.4].map(colorOf)).toEqual([green, red]);
  expect([null, undefined].map(colorOf)).toEqual(Array(2).fill(newColors.GREYSCALE_100));
});

it('reads the charts that a reply brings, and lets no text of theirs become markup', () => {
  const rows: [string, string | number][] = [
    ['Stock', 'Reports'],
    ['<b>Salt & Co', 4],
  ];
  const { charts, reports, isNextPage } = mapResearchReportData({ chartData: { mostSells: rows } });
  expect({ charts, reports, isNextPage }).toEqual({
    charts: { 'Most Sells': rows },
    reports: [],
    isNextPage: false,
  });
  const { xAxis, series } = getBarChartConfigs(rows, false);
  expect(xAxis[0].categories).toEqual(['&lt;b&gt;Salt &amp; Co']);
  expect(series[0].data).toEqual([4]);
});

it('offers each company of the newest reports once', () => {
  const reports = ['A', 'A', 'B', 'C', 'D', 'E', 'F'].map((get_full_name) => ({
    get_full_name,
    page_type: get_full_name === 'B' ? 'Sector' : 'Equity',
  }));
  const names = getPopularStocks(reports).map(({ get_full_name }) => get_full_name);
  expect(names).toEqual(['A', 'C', 'D', 'E', 'F']);
});

const wrapper = ({ children }: { children: ReactNode }) => (
  <Provider store={store}>{children}</Provider>
);

describe('a report', () => {
  const sheets = { current: { showLogin: jest.fn() } } as unknown as ComponentProps<
    typeof ResearchReportCard
  >['sheets'];
  const navigation = { push: jest.fn(), navigate: jest.fn() };
  const card = (data: ResearchReport, index = 1) => (
    <ResearchReportCard data={data} index={index} navigation={navigation} sheets={sheets} />
  );
  const report = { page_type: 'Equity', get_full_name: 'Solv', reportTitle: 'Why', stock_id: 1 };
  const isOpen = () => screen.queryByText('Why') !== null;

  it('opens at a tap, and with all others', async () => {
    await render(card(report, 0), { wrapper });
    expect(isOpen()).toBe(true);
    await fireEvent.press(screen.getByText(/^\S+ Upside$/));
    expect(isOpen()).toBe(false);
    await act(async () => void store.dispatch(setExpand(true)));
    expect(isOpen()).toBe(true);
    await act(async () => void store.dispatch(setExpand(false)));
    expect(isOpen()).toBe(false);
  });

  it('opens when it is about no stock, and when its advice is a number', async () => {
    await render(card({ ...report, stock_id: 0, recoType: 3 }, 0), { wrapper });
    expect(isOpen()).toBe(true);
    expect(screen.getByText('3')).toBeTruthy();
  });

  it('shows its document to those who have signed in', async () => {
    store.dispatch(doGuestLogin());
    await render(card({ ...report, externalHTMLURL: 'https://a.example' }), { wrapper });
    await fireEvent.press(screen.getByLabelText('Open report'));
    expect(sheets.current?.showLogin).toHaveBeenCalledTimes(1);
    expect(navigation.navigate).not.toHaveBeenCalled();
    store.dispatch(doUserLogin('asha'));
    await fireEvent.press(screen.getByLabelText('Open report'));
    const page = { title: 'Solv', url: 'https://a.example' };
    expect(navigation.navigate.mock.calls).toEqual([['WebView', page]]);
  });
});

it('shows no reports under another type, and returns to their own when that cannot be loaded', async () => {
  const asked: string[] = [];
  let refuse = () => {};
  const refusal = new Promise<void>((resolve) => {
    refuse = resolve;
  });
  const answers = [
    {
      head: { status: 0 },
      body: { ...table('First'), chartData: { mostBuys: [['Stock', 'Reports']] } },
    },
    { head: { status: 1, statusDescription: 'Out of order' }, body: {} },
    { head: { status: 0 }, body: table('Second') },
  ];
  jest.mocked(sendHttp).mockImplementation(async (url) => {
    const answer = answers[asked.length];
    asked.push(new URL(url).search);
    if (asked.length === 2) await refusal;
    return { status: 200, header: () => null, text: async () => '', json: async () => answer };
  });
  store.dispatch(updateFirebaseSettings({ version: { baseUrl: `${METHOD_POST_HOSTNAME}/v1/` } }));
  store.dispatch(doUserLogin('asha'));
  await render(<ResearchReportScreen navigation={{}} />, { wrapper });
  expect(await screen.findByText('First')).toBeTruthy();
  await fireEvent.press(screen.getByText('Sector Updates'));
  expect(screen.queryByText('First')).toBeNull();
  expect(screen.getByText('Sector Updates')).toBeTruthy();
  refuse();
  expect(await screen.findByText('Out of order')).toBeTruthy();
  expect(screen.getByText('First')).toBeTruthy();
  await fireEvent.press(screen.getByText('Load More'));
  expect(await screen.findByText('Second')).toBeTruthy();
  expect(screen.getByText('First')).toBeTruthy();
  // The page had no charts of its own.
  expect(screen.getByText('Most Buys')).toBeTruthy();
  expect(asked).toEqual([
    '?rtype=new&pageNumber=0&perPageCount=20',
    '?rtype=sector%20updates&pageNumber=0&perPageCount=20',
    '?rtype=new&pageNumber=1&perPageCount=20',
  ]);
});

function table(name: string) {
  return {
    tableHeaders: [{ unique_name: 'get_full_name' }],
    tableData: [[name]],
    pageNumber: 0,
    isNextPage: true,
  };
}
