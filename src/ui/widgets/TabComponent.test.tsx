import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { PagerProps } from '@/platform/pager';
import { TabComponent } from './TabComponent';

let pager: PagerProps;

jest.mock('@/platform/pager', () => ({
  Pager: (props: PagerProps) => {
    pager = props;
    return null;
  },
}));

const TABS = ['Overview', 'Deals', 'Peers', 'News'];

const lit = () => TABS.filter((name) => screen.queryByRole('tab', { name, selected: true }));

// iPhones report the page first, Android phones when they are there.
it.each([
  ['before the pages move', true],
  ['after the pages have moved', false],
])('lights no title between when the page is reported %s', async (_when, isFirst) => {
  await render(<TabComponent tabs={TABS} onTabSelect={() => {}} analyticsParams={() => null} />);
  await fireEvent.press(screen.getByRole('tab', { name: 'News' }));
  const seen = new Set<string>();
  const step = async (happen: () => void) => {
    await act(async () => happen());
    for (const name of lit()) seen.add(name);
  };
  if (isFirst) await step(() => pager.onPageSelected?.(3));
  // Nor when it is pressed twice.
  await fireEvent.press(screen.getByRole('tab', { name: 'News' }));
  for (const position of [0.4, 1.2, 2.3, 3]) await step(() => pager.onPageScroll?.(position));
  if (!isFirst) await step(() => pager.onPageSelected?.(3));
  expect([...seen]).toEqual(isFirst ? ['News'] : ['Overview', 'News']);

  // A finger moves them again.
  await step(() => pager.onPageScroll?.(2.3));
  expect(lit()).toEqual(['Peers']);
});
