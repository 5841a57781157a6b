import type { NavigationProp, ParamListBase } from '@react-navigation/native';
import type { StorySubject } from '@/core/storySubject';
import type { Id, RouteOpener, UserDashboard } from '@/core/types';
import type { IndexQuote } from '@/ui/display';

export type HomeNavigation = RouteOpener &
  Pick<NavigationProp<ParamListBase>, 'addListener' | 'isFocused'> & { openDrawer?: () => void };

/** How many stocks of a group rose and fell. */
export interface MarketBreadthItem {
  title?: string;
  icon?: string;
  advance?: number | string;
  decline?: number | string;
}

export interface InsightItem {
  stockCode?: string;
  label?: string;
  screenRedirectUrl?: string;
}

/** What foreign and domestic institutions bought and sold, in crores of rupees. */
export interface FiiDiiSummary {
  fii_date?: string;
  fiiCardTitle?: string;
  diiCardTitle?: string;
  fii_val?: number | string;
  dii_val?: number | string;
  /** The length of the bar, in points. */
  fii_width?: number | string;
  dii_width?: number | string;
  fii_color?: string;
  dii_color?: string;
}

/** The value of a card of `renderType` "gainerLoser". */
export interface StandoutList {
  screenData?: { name?: string; value?: string | number }[];
  screen?: { url?: string };
}

export interface StandoutCard {
  heading?: string;
  title?: string;
  value?: string | number | StandoutList | null;
  unit?: string;
  color?: string;
  iconUrl?: string;
  renderType?: string;
  url?: string;
}

/** A story of the house or from elsewhere. */
export interface LatestUpdateItem extends Omit<StorySubject, 'stock_id'> {
  title?: string | null;
  pubDate?: string | null;
  thumbnailUrl?: string | null;
  imageUrl?: string | null;
  stockId?: Id | null;
}

/** The home document as the cards read it. Any part of it may be missing. */
export interface HomeDashboard extends UserDashboard {
  niftySensexData?: IndexQuote[];
  marketBreadth?: MarketBreadthItem[];
  recentInsights?: InsightItem[];
  fiiDiiData?: FiiDiiSummary;
  todayStandout?: StandoutCard[];
  newsBySolvantra?: LatestUpdateItem[];
  trendingNews?: LatestUpdateItem[];
}
