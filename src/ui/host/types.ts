import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import type { CountryScreenConfig } from '@/core/country';
import type { ActiveWatchlistMap, RouteOpener, SelectedStock, WatchlistEntry } from '@/core/types';

export type { PortfolioCreatedPayload } from '@/core/services/lists';
export type { SheetHandle, ToastHandle } from '@/ui/widgets';
export type { SelectedStock };

/**
 * The screen host as a screen reaches it through its `baseRef`. It also serves as the failure
 * handler of the screen's requests; its operations belong to the instance, so that a screen may
 * copy the host and put its own `showToast` in place.
 */
export interface ScreenHost {
  isLoading(): boolean;
  showLoading(): void;
  stopLoading(): void;
  showToast(text: string, duration?: number): void;
  /** Opens the login sheet and turns a user whose sign-in was refused into a guest. */
  showLogin(): void;
  showAlerts(stock?: SelectedStock): void;
  showWatchlist(stock?: SelectedStock): void;
  showPortfolio(stock?: SelectedStock): void;
  /** The three per-stock actions for the host's `currStock`. */
  showStockAddBottomSheet(): void;
  showBottomSheetWebview(page?: { webviewUrl?: string | null }): void;
  showCountrySwitchDropdown(): void;
  showPortfolioModal(): void;
  /** For callers that have already found the user to be a guest. */
  readonly login: { open(): void };
  /** On the page of a stock: the code of the country where it is listed. */
  readonly stockCountry?: string;
}

/** What a screen hands to its host or sheets and these pass on to every sheet. */
export interface StockSheetInputs {
  /** "MF" marks a fund page: its alert sheet offers target prices only. */
  pageType?: string;
  /** The screen's reload, run after a sign-in. */
  refreshScreen?: () => void;
  countryConfig?: CountryScreenConfig;
}

export interface BaseComponentProps extends StockSheetInputs {
  children?: ReactNode;
  /** The stock of a screen that is about one stock. */
  currStock?: SelectedStock;
  stockCountry?: string;
  styles?: StyleProp<ViewStyle>;
  navigation?: RouteOpener;
}

/** The per-stock sheets of one owner: the screen host, a table, a list screen. */
export interface StockSheetsHandle {
  showLogin(): void;
  showAlerts(stock?: SelectedStock): void;
  showWatchlist(stock?: SelectedStock): void;
  showPortfolio(stock?: SelectedStock): void;
  showPortfolioModal(): void;
}

export interface WatchlistCreatedPayload {
  newWatchlist: WatchlistEntry[];
  newActiveWatchlist: ActiveWatchlistMap;
}
