import { POST_METHOD } from '@/core/constants';
import { mapHeadersData } from '@/core/mapping';
import { GET_MY_ALERTS_URL, GET_MY_NOTIFICATIONS_URL } from '@/core/request/endpoints';
import { service } from '@/core/request/service';
import type { StockIdentity, TableColumn, TableRow } from '@/core/types';

export interface StockAlertRow extends StockIdentity {
  d_color?: string;
  v_color?: string;
  m_color?: string;
  /** "price", "sma", "volume" or "research_report". */
  alertType?: string | null;
  alertPeriod?: string;
  threshold?: string | number;
  triggered?: string;
  insights?: string;
  dayTypeValue?: string | number;
  periodCloseValue?: string | number;
  /** "ABOVE" or "BELOW" in either case, or a signed number. */
  periodChangeValue?: string | number;
  /** Of research-report alerts. */
  metadata?: null | {
    reco_type?: string;
    /** Text is shown as it comes. */
    target_price?: number | string;
    page_url?: string;
    pdf_url?: string;
    /** Against the broker's report before. */
    priceUpgrade?: boolean;
    priceDowngrade?: boolean;
  };
}

export interface StockAlertPage {
  stock: StockAlertRow[];
  isNextPage?: boolean;
  pageNumber?: number;
  perPageCount?: number;
}

interface StockAlertBody extends Omit<StockAlertPage, 'stock'> {
  tableHeaders?: TableColumn[];
  tableData?: TableRow[];
}

/** One page of the alerts that the user has set or that have fired; pages count from 0. */
export const getStockAlert = service<
  [alertType: string, pageNumber: number, perPageCount: number],
  StockAlertBody,
  [page: StockAlertPage | false, message?: string]
>({
  path: GET_MY_ALERTS_URL,
  method: POST_METHOD,
  fields: (alertType, pageNumber, perPageCount) => ({ alertType, pageNumber, perPageCount }),
  result: ({ body: { tableHeaders, tableData, isNextPage, pageNumber, perPageCount } }) => {
    if (!tableHeaders || !tableData) throw new Error('The alerts have no table');
    const stock = mapHeadersData(tableHeaders, tableData);
    return [{ stock, isNextPage, pageNumber, perPageCount }];
  },
  failure: () => [false, 'Please try again'],
});

export interface NotificationItem {
  screenRedirectUrl?: string;
  /** As it is shown. */
  timeStamp?: string;
  notification?: string;
  stockName?: string;
  label?: string;
  /** Colour word of the label. */
  nColor?: string;
}

/** No fields at all after a failure. */
export interface NotificationPage {
  notifications?: NotificationItem[];
  isNextPage?: boolean;
}

export const getNotificationAlert = service<
  [notificationType: string],
  { notificationsList?: NotificationItem[] },
  [page: NotificationPage, failed?: boolean]
>({
  path: GET_MY_NOTIFICATIONS_URL,
  method: POST_METHOD,
  fields: (notificationType) => ({ notificationType }),
  result: ({ head, body }) => [
    { notifications: body.notificationsList, isNextPage: head.isNextPage },
  ],
  failure: () => [{}, true],
});
