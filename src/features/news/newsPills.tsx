import type { Ref } from 'react';
import { type ListPill, PillHost, type PillHostProps } from '@/ui/host';
import { MyCorpAnnouncementScreen, MyNewsFeedScreen } from './personalFeeds';
import { CORP_ANNOUNCEMENT_TYPES, NEWS_TYPES } from './scopes';

export const STOCK_NEWS = 'Stock News';
export const ANNOUNCEMENTS = 'Corporate Announcements';

const myPills: ListPill[] = [
  { title: STOCK_NEWS, draw: (list) => <MyNewsFeedScreen {...list} type={NEWS_TYPES.NEWS} /> },
  { title: ANNOUNCEMENTS, draw: (list) => <MyCorpAnnouncementScreen {...list} /> },
];

const portfolioPills: ListPill[] = [
  {
    title: 'Portfolio News',
    draw: (list) => <MyNewsFeedScreen {...list} type={NEWS_TYPES.PORTFOLIO} />,
  },
  {
    title: ANNOUNCEMENTS,
    draw: (list) => <MyCorpAnnouncementScreen {...list} type={CORP_ANNOUNCEMENT_TYPES.PORTFOLIO} />,
  },
];

type Props = Omit<PillHostProps, 'pills'> & { ref?: Ref<PillHost> };

/** News and announcements about all that the user follows. */
export const MyNewsScreen = (props: Props) => <PillHost {...props} pills={myPills} />;

/** The same about what he owns. */
export const PortfolioNewsScreen = (props: Props) => <PillHost {...props} pills={portfolioPills} />;
