import { sliceReducer } from '../sliceReducer';
import type { SuperstarState } from '../types';

const initialState: SuperstarState = {
  allSuperstars: [],
  superstars: { individual: [], popular: [], institutional: [], fii: [] },
  superstarsCharts: { individual: null, institutional: null, fii: null },
};

export const superstarReducer = sliceReducer(initialState, {
  LOAD_ALL_SUPERSTAR: (state, { all, popular }) => ({
    ...state,
    allSuperstars: all,
    superstars: { ...state.superstars, popular },
  }),
  LOAD_SELECTED_SUPERSTAR: (state, { type, tableData, chartsData }) => ({
    ...state,
    superstars: { ...state.superstars, [type]: tableData },
    superstarsCharts: { ...state.superstarsCharts, [type]: chartsData },
  }),
  CLEAR_SUPERSTAR: (state) => ({ ...initialState, allSuperstars: state.allSuperstars }),
  RESET_SUPERSTAR_STATE: () => initialState,
});
