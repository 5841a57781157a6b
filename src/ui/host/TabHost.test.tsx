/*
 * Runs a small subclass of TabHost against the app's store and checks which tab is selected and
 * when its data is loaded. Presses, new props and fake time drive the host, while the pages report
 * each load by name to one shared mock. The recorded calls therefore give both the number and the
 * order of loads, and the page text shows which tab is selected.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Component, type ReactNode } from 'react';
import { Text } from 'react-native';
import { Provider } from 'react-redux';
import { store } from '@/core/store';
import type { TabItem } from '@/core/types';
import { type HostedTabProps, TabHost, type TabHostProps } from './TabHost';

jest.mock('@/platform/pager');

/**
 * The key is the upper-case name, so a countryConfig of { DEALS: false } hides the tab named
 * Deals.
 */
const TABLE: TabItem[] = ['Overview', 'Deals', 'Peers', 'News'].map((name) => ({
  name,
  countryKey: name.toUpperCase(),
}));

const getData = jest.fn();

class Tab extends Component<{ name: string; isSelected: boolean }> {
  /**
   * Inside the arrow function the bare name means the module's mock, not this field, so the call
   * does not recurse.
   */
  getData = () => getData(this.props.name);
  override render() {
    // An unselected page renders empty text, so finding "News page" proves that News is selected
    // and not merely mounted.
    return <Text>{this.props.isSelected ? `${this.props.name} page` : ''}</Text>;
  }
}

interface HostProps extends TabHostProps {
  hasDeals?: boolean;
  table?: TabItem[];
}

class Host extends TabHost<string, HostProps> {
  protected override namespaces = { deals: 'Deals', news: 'News', overview: 'Overview' };
  protected override getTabTable() {
    const { hasDeals, table = TABLE } = this.props;
    // Only an explicit false removes Deals, and filter returns a new array, so the table shared by
    // the tests keeps its four entries.
    return hasDeals === false ? table.filter(({ name }) => name !== 'Deals') : table;
  }
  protected override getToolbar() {
    return { title: 'Tabs' };
  }
  protected override drawTab(name: string, page: HostedTabProps) {
    return <Tab name={name} {...page} />;
  }
}

const wrapper = ({ children }: { children: ReactNode }) => (
  <Provider store={store}>{children}</Provider>
);
/**
 * Each call builds a new route object, even for the same namespace, so a repeated link differs by
 * identity alone.
 */
const at = (namespace?: string): TabHostProps => ({ route: { params: { namespace } } });
const press = (name: string) => fireEvent.press(screen.getByRole('tab', { name }));

beforeEach(() => {
  // queueMicrotask stays real, so work queued through it runs without the fake clock being
  // advanced.
  jest.useFakeTimers({ doNotFake: ['queueMicrotask'] });
  getData.mockClear();
});
afterEach(() => jest.useRealTimers());

it('loads the first tab once, and each other when it is first shown', async () => {
  await render(<Host />, { wrapper });
  expect(screen.getByText('Overview page')).toBeTruthy();
  await act(() => jest.advanceTimersByTime(500));
  await press('News');
  await press('Overview');
  await press('News');
  expect(getData.mock.calls).toEqual([['Overview'], ['News']]);
});

// The press comes before any fake time has passed, so a timer left over from mounting would show
// itself in the second that follows.
it('does not throw a quick user back to the first tab', async () => {
  await render(<Host />, { wrapper });
  await press('News');
  await act(() => jest.advanceTimersByTime(1000));
  expect(screen.getByText('News page')).toBeTruthy();
  expect(getData.mock.calls).toEqual([['Overview'], ['News']]);
});

// With Deals hidden, News is at index 2 of the shown tabs but at index 3 of TABLE.
it('counts shown tabs only, and leaves the shared table alone', async () => {
  await render(<Host {...at('news')} countryConfig={{ DEALS: false }} />, { wrapper });
  expect(screen.queryByRole('tab', { name: 'Deals' })).toBeNull();
  expect(screen.getByText('News page')).toBeTruthy();
  expect(TABLE.every((tab) => tab.showTab === undefined)).toBe(true);
});

it('opens the first tab for one that the country hides, and follows a new link', async () => {
  const countryConfig = { DEALS: false };
  const { rerender } = await render(<Host {...at('deals')} countryConfig={countryConfig} />, {
    wrapper,
  });
  expect(screen.getByText('Overview page')).toBeTruthy();
  await rerender(<Host {...at('news')} countryConfig={countryConfig} />);
  expect(screen.getByText('News page')).toBeTruthy();
});

// Peers moves from index 1 to index 2 when Deals appears, so a selection kept by index alone would
// land on Deals.
it('keeps the chosen tab when one before it comes or goes', async () => {
  const { rerender } = await render(<Host hasDeals={false} />, { wrapper });
  await press('Peers');
  await rerender(<Host />);
  expect(screen.getByRole('tab', { name: 'Deals' })).toBeTruthy();
  expect(screen.getByRole('tab', { selected: true }).props.accessibilityLabel).toBe('Peers');
  expect(screen.getByText('Peers page')).toBeTruthy();
});

// Once Deals has gone, its index 1 belongs to Peers, yet the first tab is expected.
it('leads from a tab that has gone to the first', async () => {
  const { rerender } = await render(<Host />, { wrapper });
  await press('Deals');
  await rerender(<Host hasDeals={false} />);
  expect(screen.getByRole('tab', { selected: true }).props.accessibilityLabel).toBe('Overview');
  expect(screen.getByText('Overview page')).toBeTruthy();
});

it('loads a tab anew that comes back, or that bears the title of one that has gone', async () => {
  const list = (id: string): TabItem[] => [...TABLE, { name: 'Ideas', id }];
  const { rerender } = await render(<Host table={list('watchlist')} />, { wrapper });
  await press('Ideas');
  await press('Deals');
  await press('Ideas');
  await rerender(<Host table={list('portfolio')} />);
  // The second visit to Ideas adds no call; the fourth call comes from the new id under the same
  // title, at once because that tab is selected.
  expect(getData.mock.calls).toEqual([['Overview'], ['Ideas'], ['Deals'], ['Ideas']]);
  await press('Overview');
  await rerender(<Host />);
  await rerender(<Host table={list('portfolio')} />);
  await press('Ideas');
  expect(getData.mock.calls.slice(4)).toEqual([['Ideas']]);
});

// The ids follow the place, so list-0 goes from Ideas to Dreams to Plans while list-1 takes over
// the title Ideas. Selection has to follow the id, and each new title of the selected tab loads it
// again.
it('stays on the chosen tab when it gets another title, and another tab its old one', async () => {
  const list = (...names: string[]): TabItem[] => [
    ...TABLE,
    ...names.map((name, place) => ({ name, id: `list-${place}` })),
  ];
  const { rerender } = await render(<Host table={list('Ideas', 'Ideas (2)')} />, { wrapper });
  await press('Ideas');
  getData.mockClear();
  for (const names of [
    ['Dreams', 'Ideas'],
    ['Plans', 'Ideas'],
  ]) {
    await rerender(<Host table={list(...names)} />);
    expect(screen.getByRole('tab', { selected: true }).props.accessibilityLabel).toBe(names[0]);
    expect(screen.getByText(`${names[0]} page`)).toBeTruthy();
  }
  await press('Ideas');
  await press('Plans');
  expect(getData.mock.calls).toEqual([['Dreams'], ['Plans'], ['Ideas']]);
});

it('follows a link to its tab each time', async () => {
  const { rerender } = await render(<Host {...at('news')} />, { wrapper });
  await press('Overview');
  await rerender(<Host {...at('news')} />);
  expect(screen.getByText('News page')).toBeTruthy();
});

it('after a refresh loads the current tab at once and the others when shown again', async () => {
  let host: Host | null = null;
  await render(
    <Host
      ref={(it) => {
        host = it;
      }}
    />,
    { wrapper },
  );
  await press('News');
  await press('Peers');
  getData.mockClear();
  // Peers is selected here and reloads at once, while News waits for its next press; Overview is
  // not shown again and so adds no call.
  await act(() => host?.refreshScreen());
  await press('News');
  expect(getData.mock.calls).toEqual([['Peers'], ['News']]);
});
