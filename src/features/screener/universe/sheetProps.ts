import type { CountryScreenConfig, RouteOpener, StockGroupOption } from '@/core/types';
import type { StockGroupSelection, WantedUniverse } from '../types';

/** What the screen that opens the sheet hands to both of its panes. */
interface PaneProps {
  /** Closes the sheet, which its screen holds open. A second tap must not open it again. */
  toggle: () => void;
  navigation?: RouteOpener;
}

/**
 * The picker of stock universes. Alone it saves the choice for the results of all screeners; with an
 * `applyHandler` it picks for the screen that opened it; and with a `selectedDropdownType`, too, that
 * screen holds the choice itself and hears of every tap.
 */
export interface UniversePaneProps extends PaneProps {
  title?: string;
  /** Most universes that may be chosen, 5 by default; 1 makes a new choice replace the old one. */
  optionLimit?: number;
  /** The choice may become empty. */
  isOptional?: boolean;
  /** The screen's own catalogue; without it the server's is loaded. */
  stockGroupOptions?: Record<string, StockGroupOption[]>;
  stockGroupOrder?: readonly string[];
  disabledApiCall?: boolean;
  /** Chosen at first: this, else the screen's list, else the country's, else the default groups. */
  subSelectedOptions?: readonly StockGroupOption[];
  screenerTabStockGroupsList?: readonly StockGroupOption[];
  /** Chosen by Reset. */
  defaultActiveGroups?: readonly StockGroupOption[];
  /** Leaves out the choice that was saved for the country. */
  isDataDownload?: boolean;
  /** Count the choice as changed from the start, so that Apply hands it over. */
  isOptionChanged?: boolean;

  /** Names what is being picked: "STOCK_GROUP", "PARAMETER_LIST" or the screen's own kind. */
  selectedDropdownType?: string;
  onSelectHandler?: (selection: StockGroupSelection) => void;
  /** The screen closes the sheet itself if it holds the choice and is no events calendar. */
  applyHandler?: (choice: readonly StockGroupOption[]) => void;
  resetHandler?: (kind: string) => void;
  eventsCalendar?: boolean;
  /** Offered when the picker opens with nothing chosen. */
  defaultOptions?: WantedUniverse;
  /** The default is the screen's own matter. */
  noStockGroupOptions?: boolean;
  /** Set where the parameter lists belong to a screener. */
  screenerId?: unknown;
}

/** One filter over a list of stocks. */
export interface FilterPaneProps extends PaneProps {
  currentFilter?: string;
  currentFilterId?: number;
  /** Takes the chosen filter, or 0 and no text, closes the sheet and loads the list anew. */
  setFilter?: (id: number, label: string) => void;
  /** That of the user's country unless given. */
  countryConfig?: CountryScreenConfig;
}
