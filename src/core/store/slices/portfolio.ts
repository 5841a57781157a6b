import { fieldSetter, sliceReducer } from '../sliceReducer';
import type { PortfolioState } from '../types';

const initialState: PortfolioState = {
  portfolio: [],
  buyonPinnacoveCounterPortfolio: 0,
  priceFormat: 'default',
};

const set = fieldSetter<PortfolioState>();

export const portfolioReducer = sliceReducer(initialState, {
  LOAD_PORTFOLIO: set('portfolio'),
  UPDATE_PORTFOLIO: set('portfolio'),
  CLEAR_PORTFOLIO: (state) => ({ ...state, portfolio: [] }),
  INCREASE_PINNACOVE_COUNTER_PORTFOLIO: set('buyonPinnacoveCounterPortfolio'),
  PRICE_FORMAT: set('priceFormat'),
  RESET_PORTFOLIO_STATE: () => initialState,
});
