import { filterChosen } from '../../universes';
import { fieldSetter, sliceReducer } from '../sliceReducer';
import type { AppPreferences, AppState } from '../types';

const initialState: AppState = {
  firebase: {},
  appToken: null,
  preferences: {
    showPortfolioAddMFSuggestion: true,
    showPortfolioAddStocksSuggestion: true,
    showCountrySpecificResults: false,
  },
  cachedServerData: {},
  screenerTabStockGroups: [],
  buyonPinnacoveCounterScreener: 0,
  isTableViewSelected: true,
  testUrl: null,
  activeStockCountry: null,
  screenerTabStockGroupsByCountry: {},
};

const set = fieldSetter<AppState>();

const prefer = (state: AppState, preferences: Partial<AppPreferences>): AppState => ({
  ...state,
  preferences: { ...state.preferences, ...preferences },
});

/** Of the universes chosen for screeners those of the market stay: the others were a user's own lists. */
const forgetOwnUniverses = (state: AppState): AppState => ({
  ...state,
  screenerTabStockGroupsByCountry: filterChosen(
    state.screenerTabStockGroupsByCountry,
    ({ groupType }) => groupType !== 'user',
  ),
});

export const appReducer = sliceReducer(initialState, {
  GUEST_USER: forgetOwnUniverses,
  USER_LOGIN: forgetOwnUniverses,
  APP_TOKEN: (state, appToken) => ({ ...state, appToken: appToken ?? null }),
  UPDATE_FIREBASE_SETTINGS: set('firebase'),
  CLEAR_FIREBASE_SETTINGS: (state) => ({ ...state, firebase: {} }),
  ADD_MF_IN_PORTFOLIO_SUGGESTION: (state, showPortfolioAddMFSuggestion) =>
    prefer(state, { showPortfolioAddMFSuggestion }),
  ADD_STOCKS_IN_PORTFOLIO_SUGGESTION: (state, showPortfolioAddStocksSuggestion) =>
    prefer(state, { showPortfolioAddStocksSuggestion }),
  SET_STATUS_BAR_WRAPPER_COLOR: (state, statusBarWrapperColor) =>
    prefer(state, { statusBarWrapperColor }),
  SET_SHOW_STOCK_BY_COUNTRY_SPECIFIC: (state, { showCountrySpecificResults }) =>
    prefer(state, { showCountrySpecificResults }),
  UPDATE_SERVER_CACHE_DATA: set('cachedServerData'),
  SET_SCREENER_TAB_STOCK_GROUPS: set('screenerTabStockGroups'),
  SET_SCREENER_TAB_STOCK_GROUPS_BY_COUNTRY: set('screenerTabStockGroupsByCountry'),
  INCREASE_PINNACOVE_COUNTER_SCREENER: set('buyonPinnacoveCounterScreener'),
  SET_SELECTED_SCREENER_VIEW_TABLE_OR_CARD: set('isTableViewSelected'),
  SET_TEST_URL: set('testUrl'),
  SET_STOCK_COUNTRY: set('activeStockCountry'),
});
