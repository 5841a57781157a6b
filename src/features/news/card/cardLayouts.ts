import {
  type NewsCardType,
  NewsCardTypes,
  NewsDescriptionTypes,
  NewsHeaderTypes,
  NewsTitleTypes,
} from '@/core/constants';
import { toNumber } from '@/core/format/numbers';

type ValueOf<Table> = Table[keyof Table];

export interface CardLayout {
  header: ValueOf<typeof NewsHeaderTypes>;
  mediaCover?: boolean;
  title: ValueOf<typeof NewsTitleTypes>;
  description: ValueOf<typeof NewsDescriptionTypes>;
  reportTag?: boolean;
}

const { PUBLISH_DATE_AND_SOURCE, PUBLISH_DATE_AND_SOURCE_WITH_TAG } = NewsHeaderTypes;
const { WITH_SOLVANTRA_LOGO, REPORT } = NewsHeaderTypes;
const { ONE_LINE_TITLE, TWO_LINE_TITLE } = NewsTitleTypes;
const { DESCRIPTION, INSIGHT } = NewsDescriptionTypes;

/** What each kind of card shows besides the stock line and the link icons, which all have. */
export const cardLayoutConfig: Record<NewsCardType, CardLayout> = {
  [NewsCardTypes.CORPORATE_ANNOUNCEMENT]: {
    header: PUBLISH_DATE_AND_SOURCE_WITH_TAG,
    title: TWO_LINE_TITLE,
    description: DESCRIPTION,
  },
  [NewsCardTypes.EXTERNAL_NEWS]: {
    header: PUBLISH_DATE_AND_SOURCE,
    title: TWO_LINE_TITLE,
    description: INSIGHT,
  },
  [NewsCardTypes.SOLVANTRA_NEWS]: {
    header: WITH_SOLVANTRA_LOGO,
    mediaCover: true,
    title: TWO_LINE_TITLE,
    description: DESCRIPTION,
  },
  [NewsCardTypes.RESEARCH_REPORTS]: {
    header: REPORT,
    title: ONE_LINE_TITLE,
    description: DESCRIPTION,
    reportTag: true,
  },
  [NewsCardTypes.RAPID_RESULTS]: {
    header: WITH_SOLVANTRA_LOGO,
    mediaCover: true,
    title: TWO_LINE_TITLE,
    description: DESCRIPTION,
  },
  [NewsCardTypes.DEFAULT]: {
    header: PUBLISH_DATE_AND_SOURCE_WITH_TAG,
    mediaCover: true,
    title: TWO_LINE_TITLE,
    description: DESCRIPTION,
  },
};

/**
 * The card for a kind of post: the first one under which the remote settings list it. They may name
 * cards that this version does not know.
 */
export function getCardType(
  postTypeNumber: number | null | undefined,
  postTypes: Record<string, number[]> | null | undefined,
): NewsCardType {
  if (!postTypeNumber || !postTypes) return NewsCardTypes.DEFAULT;
  const name = Object.keys(postTypes).find(
    (key) => key in cardLayoutConfig && postTypes[key]?.includes?.(toNumber(postTypeNumber)),
  );
  return (name as NewsCardType | undefined) ?? NewsCardTypes.DEFAULT;
}
