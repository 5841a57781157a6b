import type { StorySubject } from '@/core/storySubject';

export interface RelatedStory {
  title?: string | null;
  pubDate?: string | null;
  source?: string | null;
  url?: string | null;
}

/** One story, announcement, report summary or post of a feed. Any field may be missing. */
export interface NewsItem extends RelatedStory, StorySubject {
  /** The remote settings say which kind of card stands for it; 0 is no kind. */
  postTypeNumber?: number | null;
  /** The same as a label. */
  postType?: string | number | null;
  /** What a broker's report advises. */
  rType?: string | number | null;
  description?: string | null;
  insight?: { title?: string | null } | null;
  pdfUrl?: string | null;
  videoUrl?: string | null;
  thumbnailUrl?: string | null;
  imageUrl?: string | null;
  related?: RelatedStory[] | null;
  targetPrice?: number | string | null;
  upsideP?: number | null;
  isEarningsAiGenerated?: boolean | null;
  aiSummaryUrl?: string | null;
  currentPrice?: number | null;
  dayChangeP?: number | null;
  /** The stock's three scores as colour words; "invalid" is no score. */
  dColor?: string | null;
  vColor?: string | null;
  mColor?: string | null;
}

/** Opens a story, a document or a video. Without an address nothing happens. */
export type OpenLink = (
  title: string | null | undefined,
  url: string | null | undefined,
  isDocument?: boolean,
) => void;
