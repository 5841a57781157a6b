import type { Id } from '@/core/types';

/** Something that a company has announced for a day. */
export interface CalendarEvent {
  stock_id?: Id;
  stock_name?: string;
  /** Names the kind of corporate action on the stock's page. */
  eventType?: string | null;
  /** "Bonus", "Split", "Dividend", "Rights", "BoardMeet" or "Results". */
  eventSubType?: string | null;
  /** Year-month-day. */
  uiDate?: string | null;
  /** What the day is, such as an ex-date. */
  uiDateLabel?: string;
  purpose?: string;
  remarks?: string;
  dColor?: string;
  vColor?: string;
  mColor?: string;
}
