import { APIDataFormatter } from '@/core/format';
import {
  BOARD_MEETING_TAB,
  BONUS_TAB,
  type CorporateAction,
  DIVIDEND_TAB,
  RIGHTS_TAB,
  SPLIT_TAB,
} from '@/core/tabTables';
import type { ServerRecord } from '@/core/types';
import { asSent, type HistoryColumn, shortDate } from './HistoryTable';

/** One kind of action as the server sends it. */
export interface CorporateActionSection {
  tableData?: ServerRecord[];
  /** A list of texts, or a record that holds them. */
  insights?: string[] | Record<string, string>;
}

export type StockCorporateActionsData = Record<string, CorporateActionSection | undefined>;

interface ActionKind {
  /** Where the record holds it. */
  key: string;
  heading: string;
  columns: (isIndian: boolean) => HistoryColumn[];
  isStriped?: boolean;
}

const day = (title: string, field: string, more?: Partial<HistoryColumn>): HistoryColumn => ({
  title,
  text: (row) => shortDate(row[field]),
  ...more,
});

const plain = (title: string, field: string, more?: Partial<HistoryColumn>): HistoryColumn => ({
  title,
  text: (row) => asSent(row[field]),
  ...more,
});

const centred = { align: 'center' } as const;

/** The old face value and the new one of a split such as "10:1". */
const splitPart =
  (place: 0 | 1): HistoryColumn['text'] =>
  ({ ratiotext }) =>
    String(ratiotext ?? '').split(':')[place] || '-';

const rightsDate = (name: string, value: unknown) => String(APIDataFormatter(name, value));

const rightsRatio: HistoryColumn['text'] = ({ ratioOffered, ratioExist }) =>
  ratioOffered && ratioExist ? `${ratioOffered}:${ratioExist}` : '-';

export const actionKinds: Record<CorporateAction, ActionKind> = {
  [DIVIDEND_TAB]: {
    key: 'dividend',
    heading: 'Dividends History',
    columns: () => [
      day('EX-DATE', 'exdate'),
      { title: 'DIVIDEND AMOUNT', text: ({ amount }) => String(amount || 'TBA'), ...centred },
      plain('DIVIDEND TYPE', 'dividend_type', centred),
      day('RECORD DATE', 'record_date', { align: 'right' }),
      plain('INSTRUMENT TYPE', 'instrument_type'),
    ],
  },
  [BONUS_TAB]: {
    key: 'bonus',
    heading: 'Bonus History',
    isStriped: true,
    columns: (isIndian) => [
      day('Ex-Date', 'exdate'),
      plain('Bonus Ratio', 'ratiotext', centred),
      ...(isIndian ? [day('Record Date', 'record_date')] : []),
    ],
  },
  [SPLIT_TAB]: {
    key: 'split',
    heading: 'Split History',
    isStriped: true,
    columns: (isIndian) =>
      isIndian
        ? [
            day('Ex-Date', 'exdate'),
            { title: ' Old FV ', text: splitPart(0), ...centred },
            { title: ' New FV ', text: splitPart(1), ...centred },
            day('Record Date', 'record_date'),
          ]
        : [day('Split Date', 'exdate'), plain(' Split Ratio ', 'ratiotext', centred)],
  },
  [RIGHTS_TAB]: {
    key: 'rights',
    heading: 'Rights History',
    columns: () => [
      { title: 'EX-Date', text: ({ exDate }) => rightsDate('exdate', exDate), ...centred },
      { title: 'Ratio', text: rightsRatio, ...centred },
      plain('Face Value', 'faceValueOffered', centred),
      plain('Premium', 'rightsPremium', centred),
      {
        title: 'Record Date',
        text: ({ recordDate }) => rightsDate('record_date', recordDate),
        ...centred,
      },
    ],
  },
  [BOARD_MEETING_TAB]: {
    key: 'boardMeeting',
    heading: 'Board Meetings History',
    columns: () => [
      day('Ex-Date', 'board_meet_date', { width: 1.2 }),
      plain('Purpose', 'purpose', { width: 3 }),
    ],
  },
};

/** The kind that a link names, by the event types of the calendar. */
const linkNames = new Map<string, CorporateAction>([
  ['dividend', DIVIDEND_TAB],
  ['bonus', BONUS_TAB],
  ['split', SPLIT_TAB],
  ['rights', RIGHTS_TAB],
  ['board_meetings', BOARD_MEETING_TAB],
  ['boardmeet', BOARD_MEETING_TAB],
  ['results', BOARD_MEETING_TAB],
]);

export const getLinkedAction = (subTabName: unknown): CorporateAction | undefined =>
  linkNames.get(String(subTabName ?? '').toLowerCase());

export const openingAction = (subTabName: unknown): CorporateAction =>
  getLinkedAction(subTabName) ?? SPLIT_TAB;
