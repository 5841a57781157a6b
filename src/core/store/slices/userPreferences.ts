import { DEFAULT_THEME } from '../../constants';
import { fieldSetter, sliceReducer } from '../sliceReducer';
import type { UserPreferencesState } from '../types';

const initialState: UserPreferencesState = {
  fontMode: {},
  colorTheme: {},
  defaultTheme: DEFAULT_THEME,
  expandMode: false,
  mfPurchaseType: [],
  countryCode: '',
};

const set = fieldSetter<UserPreferencesState>();

export const userPreferencesReducer = sliceReducer(initialState, {
  SAVE_FONT_MODE: set('fontMode'),
  SAVE_COLOR_THEME: set('colorTheme'),
  SET_EXPAND: set('expandMode'),
  SET_MF_PURCHASE_TYPE: set('mfPurchaseType'),
  SET_COUNTRY_CODE: set('countryCode'),
});
