import type { Ref } from 'react';
import { CONFERENCE_CALLS_URL, INVESTOR_PRESENTATIONS_URL } from '@/core/request/endpoints';
import { PostCards } from '@/features/news';
import { type ListPill, PillHost } from '@/ui/host';
import type { MarketTabProps } from './types';

const pill = (title: string, endPointUrl: string): ListPill => ({
  title,
  draw: (list) => <PostCards {...list} endPointUrl={endPointUrl} showSearchBox />,
});

/** By the names that links have for them. */
const PILLS = {
  'conference-calls': pill('Conference Calls', CONFERENCE_CALLS_URL),
  'investor-presentations': pill('Investor Presentations', INVESTOR_PRESENTATIONS_URL),
};

/** What companies said about their results, and what they showed to investors. */
export default function EarningsCallScreen({
  ref,
  ...tab
}: MarketTabProps & { ref?: Ref<PillHost> }) {
  const named = PILLS[tab.route.params?.activepill as keyof typeof PILLS];
  return <PillHost {...tab} ref={ref} pills={Object.values(PILLS)} initialPill={named?.title} />;
}
