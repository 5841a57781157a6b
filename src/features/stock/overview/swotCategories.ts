import { newColors } from '@/core/theme';
import { SWOT_KEYS, type Swot, type SwotItem, type SwotKey } from './overviewData';

export interface SwotCategory {
  label: string;
  color: string;
  /** Rows of the list alternate between these. */
  itemColors: { lighter: string; darker: string };
  /** Nothing where the server has no such category. */
  points?: SwotItem[];
}

export function getSwotCategories(swot: Swot, isDarkMode: boolean): SwotCategory[] {
  const c = newColors;
  const looks: Record<SwotKey, Omit<SwotCategory, 'points'>> = {
    strengths: {
      label: 'Strengths',
      color: c.ACCENT_GREEN,
      itemColors: { lighter: c.ACCENT_GREEN_0, darker: c.ACCENT_GREEN_10 },
    },
    weaknesses: {
      label: 'Weakness',
      color: c.ACCENT_YELLOW_30,
      itemColors: { lighter: c.ACCENT_YELLOW_0, darker: c.ACCENT_YELLOW_10 },
    },
    opportunities: {
      label: 'Opportunity',
      color: c.ACCENT_BLUE,
      itemColors: {
        lighter: isDarkMode ? '#1c2c3b' : c.ACCENT_BLUE_0,
        darker: c.ACCENT_BLUE_10,
      },
    },
    threats: {
      label: 'Threats',
      color: c.ACCENT_RED,
      itemColors: { lighter: c.ACCENT_RED_0, darker: c.ACCENT_RED_10 },
    },
  };
  return SWOT_KEYS.map((key) => ({ ...looks[key], points: swot[key] }));
}
