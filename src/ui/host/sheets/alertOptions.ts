import type { Id } from '@/core/types';
import type { ActiveStockAlerts, StockAlertSpec } from './stockAlertService';

type Period = 'Day' | 'Week' | 'Month';
export type StockAlertOptionKey = string;
/** The marked options by their key; an absent key is unmarked. */
export type AlertMarks = Record<StockAlertOptionKey, boolean | undefined>;

export interface AlertOption extends StockAlertSpec {
  key: StockAlertOptionKey;
  label: string;
}

export interface AlertRow {
  label?: string;
  /** Of these options at most one is marked: the server keeps one threshold for the row. */
  isExclusive: boolean;
  options: AlertOption[];
}

export interface AlertSection {
  title: string;
  rows: AlertRow[];
}

const priceRow = (letters: string, alertPeriod: Period, percentages: number[]): AlertRow => ({
  label: `${alertPeriod}:`,
  isExclusive: true,
  options: percentages.map((percentage) => ({
    key: letters + percentage,
    label: `+/-${percentage}%`,
    alertType: 'price',
    alertPeriod,
    threshold: String(percentage),
  })),
});

const volumeRow = (letters: string, alertPeriod: Period): AlertRow => ({
  label: `${alertPeriod}:`,
  isExclusive: true,
  options: [3, 4].map((multiple) => ({
    key: letters + multiple,
    label: `${multiple}x`,
    alertType: 'volume',
    alertPeriod,
    threshold: `${multiple}x`,
  })),
});

export const ALERT_SECTIONS: AlertSection[] = [
  {
    title: 'Price Variations',
    rows: [
      priceRow('pd', 'Day', [5, 10, 15]),
      priceRow('pw', 'Week', [10, 15, 20]),
      priceRow('pm', 'Month', [15, 20]),
    ],
  },
  {
    title: 'SMA Crossover',
    rows: [
      {
        isExclusive: false,
        options: [30, 50, 100, 150, 200].map((days) => ({
          key: `sma${days}`,
          label: `SMA ${days}`,
          alertType: 'sma',
          alertPeriod: String(days),
          threshold: '',
        })),
      },
    ],
  },
  { title: 'Volume', rows: [volumeRow('vw', 'Week'), volumeRow('vm', 'Month')] },
];

export const REPORT_SECTION: AlertSection = {
  title: 'Research Report',
  rows: [
    {
      isExclusive: false,
      options: [
        {
          key: 'report',
          label: 'New Research Report',
          alertType: 'research_report',
          alertPeriod: '',
          threshold: '',
        },
      ],
    },
  ],
};

/** The marks for what the server has on for a stock; a value that no option offers marks nothing. */
export function marksOf({ price, volume, sma, research_report }: ActiveStockAlerts): AlertMarks {
  const keys = [
    price?.Day && `pd${price.Day}`,
    price?.Week && `pw${price.Week}`,
    price?.Month && `pm${price.Month}`,
    volume?.Week?.[0] && `vw${volume.Week[0]}`,
    volume?.Month?.[0] && `vm${volume.Month[0]}`,
    ...(sma ?? []).map((days) => `sma${days}`),
    research_report && 'report',
  ];
  return Object.fromEntries(keys.filter(Boolean).map((key) => [key, true]));
}

/** A change that the user has made and the server may not have answered yet. */
export interface AlertTap {
  stockId: Id;
  row: AlertRow;
  option: AlertOption;
  isOn: boolean;
  isDone?: boolean;
}

/** The marks after a tap: in a row that excludes, the tapped option takes the place of the others. */
export function marksAfterTap(marks: AlertMarks, { row, option, isOn }: AlertTap): AlertMarks {
  const others = row.isExclusive
    ? Object.fromEntries(row.options.map(({ key }) => [key, false]))
    : {};
  return { ...marks, ...others, [option.key]: isOn };
}
