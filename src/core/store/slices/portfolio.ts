import type { PortfolioEntry } from '../../types';
import { fieldSetter, sliceReducer } from '../sliceReducer';
import type { PortfolioState } from '../types';

const initialState: PortfolioState = {
  portfolio: [],
  buyonPinnacoveCounterPortfolio: 0,
  priceFormat: 'default',
};

const set = fieldSetter<PortfolioState>();
const know = (state: PortfolioState, portfolio: PortfolioEntry[]): PortfolioState => ({
  ...state,
  portfolio,
  isKnown: true,
});
const forget = (state: PortfolioState): PortfolioState => ({
  ...state,
  portfolio: [],
  isKnown: false,
});

export const portfolioReducer = sliceReducer(initialState, {
  LOAD_PORTFOLIO: know,
  // A portfolio made before the others were known doesn't make the list whole.
  UPDATE_PORTFOLIO: (state, portfolio) => ({
    ...state,
    portfolio,
    edits: (state.edits ?? 0) + 1,
  }),
  CLEAR_PORTFOLIO: forget,
  // A guest has none, and whoever signs in has others.
  GUEST_USER: forget,
  USER_LOGIN: forget,
  INCREASE_PINNACOVE_COUNTER_PORTFOLIO: set('buyonPinnacoveCounterPortfolio'),
  PRICE_FORMAT: set('priceFormat'),
  RESET_PORTFOLIO_STATE: () => initialState,
});
