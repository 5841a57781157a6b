import { fieldSetter, sliceReducer } from '../sliceReducer';
import type { UserState } from '../types';
import { SVUserInfo } from '../userInfo';

const initialState: UserState = {
  token: null,
  cookie: '',
  appToken: null,
  isLoggedIn: false,
  isGuestUser: false,
  fullName: '',
  email: '',
  profilePhoto: '',
  isSuperUser: false,
  dashboard: {},
  ratingModalClosedTime: null,
  showRatingModal: false,
  popupList: [],
  holdingsSortingDetails: { order: false, pillName: '' },
};

/** Until the server has told of him, nobody may pass for the user before him, nor see what he owns. */
const UNKNOWN_USER = {
  fullName: '',
  email: '',
  profilePhoto: '',
  isSuperUser: false,
  portfolio: undefined,
  watchlist: undefined,
  activeWatchlist: undefined,
  portfolioPnL: undefined,
} satisfies Partial<UserState>;

const set = fieldSetter<UserState>();

export const userReducer = sliceReducer(initialState, {
  USER_LOGIN: (state, token) => ({
    ...state,
    ...UNKNOWN_USER,
    token,
    isLoggedIn: true,
    isGuestUser: false,
  }),
  GUEST_USER: (state) => ({ ...initialState, isGuestUser: true, token: state.appToken }),
  USER_DETAILS: (state, userInfo) => {
    SVUserInfo.userInfoLoaded = true;
    return { ...state, ...userInfo };
  },
  USER_DASHBOARD: set('dashboard'),
  USER_LOGOUT: () => initialState,
  RATING_MODAL_CLOSE: (state, ratingModalClosedTime) => ({
    ...state,
    ratingModalClosedTime,
    showRatingModal: false,
  }),
  SHOW_RATING_MODAL: (state) => ({ ...state, showRatingModal: true }),
  UPDATE_SERVER_POPUP_STATUS: (state, closingTimes) => ({ ...state, ...closingTimes }),
  UPDATE_COOKIE: (state, payload) => ({ ...state, cookie: payload.cookie || '' }),
  DASHBOARD_COMBINED_USER_STUFFS: (state, payload) => ({
    ...state,
    portfolio: payload.portfolio || [],
    watchlist: payload.watchlist || [],
    activeWatchlist: payload.activeWatchlist || {},
    portfolioPnL: payload.portfolioPnL || {},
  }),
  SAVE_HOLDINGS_SORTING_DETAILS: set('holdingsSortingDetails'),
  RESET_USER_DETAILS: ({ token, appToken, fullName, email, profilePhoto }) => ({
    ...initialState,
    isLoggedIn: true,
    token,
    appToken,
    fullName,
    email,
    profilePhoto,
  }),
});
