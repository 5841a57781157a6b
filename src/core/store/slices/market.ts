import { fieldSetter, sliceReducer } from '../sliceReducer';
import type { MarketState } from '../types';

const initialState: MarketState = { niftySensex: [], indices: [], userData: [] };

const set = fieldSetter<MarketState>();

export const marketReducer = sliceReducer(initialState, {
  LOAD_INDICES_CARDS: (state, { indicesData = {}, niftySensexData = [] }) => ({
    ...state,
    indices: indicesData,
    niftySensex: niftySensexData,
  }),
  LOAD_USERS_CARDS: set('userData'),
  CLEAR_MARKET: () => initialState,
  RESET_MARKET_STATE: () => initialState,
});
