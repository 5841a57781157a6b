import type { UserDashboard } from '@/core/types';
import type { NewsItem } from '@/features/news';
import type { LatestUpdateItem } from '../types';

export type OlderNewsItem = LatestUpdateItem & NewsItem;

/** What the older home screen shows, besides the menu. */
export interface OlderDashboard extends UserDashboard {
  insight?: { notification?: string };
  newsList?: OlderNewsItem[];
}
