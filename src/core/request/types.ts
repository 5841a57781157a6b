import type { GET_METHOD, POST_METHOD } from '@/core/constants';

export type RequestMethod = typeof GET_METHOD | typeof POST_METHOD;

/** The fields of a request: a query string for GET, a JSON body otherwise. */
export type RequestFields = object;

/** What every endpoint replies with. */
export interface ResponseEnvelope<Body = unknown> {
  head: {
    /** 0 is success. Some endpoints send it as text. */
    status: number | string;
    statusDescription?: string;
    /** The page to show with status 5. */
    webviewUrl?: string | null;
    isNextPage?: boolean;
    thisPageNumber?: number;
    pageNumber?: number;
    perPageCount?: number;
  };
  body: Body;
}

/** The standard answers to a failed status, as the screen host gives them. */
export interface FetchErrorHandler {
  showLogin?: () => void;
  showToast?: (message: string, duration?: number) => void;
  showCountrySwitchDropdown?: () => void;
  showBottomSheetWebview?: (page: { webviewUrl: string }) => void;
}

/**
 * Receives the server's description, the status and the whole reply, or "failed" alone when no
 * proper reply came.
 */
export type FailureCallback = (message: string, status?: number, reply?: ResponseEnvelope) => void;

export interface RequestOptions {
  method: string;
  headers: Record<string, string>;
  body?: string;
  signal?: AbortSignal;
  redirect?: 'manual';
}

export interface BuiltRequest {
  url: string;
  options: RequestOptions;
}

export interface ExtraOptions {
  /** Follow the country of the stock on screen in place of the user's own. */
  useStockCountry?: boolean;
  /** The country that is asked, whatever page is on screen. */
  country?: string;
  /**
   * For an address that did not come from the app itself: the tokens follow no redirect. Where the
   * answer leads is told here, in place of a success or a failure.
   */
  onRedirect?: (address: string) => void;
  /**
   * Tells before the failure that the server was not reached or is in trouble: it may well have what
   * was asked for.
   */
  onNoAnswer?: () => void;
}

/** A token as the store holds it: null as long as there is none. */
export type Token = string | null | undefined;
