import { store } from '@/core/store';
import type { PortfolioEntry } from '@/core/types';
import { chosenAmong } from './ChoiceList';

const all: PortfolioEntry = [0, 'All Accounts'];
const chosen: PortfolioEntry = [7, 'Ideas'];

test('a choice of portfolio follows the user’s portfolios once these are known', () => {
  const now = (portfolios: PortfolioEntry[]) => chosenAmong(portfolios, chosen, all);
  const know = (payload: PortfolioEntry[]) => store.dispatch({ type: 'LOAD_PORTFOLIO', payload });
  expect(now([])).toBe(chosen);
  know([]);
  expect(now([])).toBe(all);
  expect(now([[7, 'Ideas']])).toBe(chosen);
  expect(now([[7, 'Dreams']])).toEqual([7, 'Dreams']);
  expect(now([[8, 'Ideas']])).toBe(all);
});
