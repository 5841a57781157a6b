import { icons } from '@/core/theme';
import type { CountryScreenConfig } from '@/core/types';
import type { SortOption } from '@/ui/widgets';
import type { CalendarEvent } from './types';

export interface EventPill extends SortOption {
  name: string;
  /** The subtypes that it shows; all of them without it. */
  subTypes?: readonly string[];
}

export const eventPills = ({ STOCK_BONUS }: CountryScreenConfig): EventPill[] => [
  { name: 'All Events', id: 'allEvents' },
  {
    name: STOCK_BONUS === true ? 'Bonus/Split' : 'Split',
    icon: icons.bonus,
    subTypes: ['Split', 'Bonus'],
  },
  { name: 'Dividends', icon: icons.dividend, subTypes: ['Dividend'] },
  { name: 'Rights', icon: icons.results, subTypes: ['Rights'] },
  { name: 'Results', icon: icons.results, subTypes: ['Results'] },
  { name: 'Board Meetings', icon: icons.boardMeeting, subTypes: ['BoardMeet'] },
];

/** Within a day; what else there is comes last. */
const ORDER = ['Bonus', 'Split', 'Dividend', 'Rights', 'BoardMeet'];

const placeOf = ({ eventSubType }: CalendarEvent): number => {
  const place = ORDER.indexOf(eventSubType ?? '');
  return place < 0 ? ORDER.length : place;
};

/** Day by day, the events that a pill shows; those without a day come last. */
export function getSortedData(
  events: readonly CalendarEvent[],
  { subTypes }: Pick<EventPill, 'subTypes'>,
): CalendarEvent[] {
  const dayOf = ({ uiDate }: CalendarEvent) => uiDate || '9999';
  return events
    .filter(({ eventSubType }) => !subTypes || subTypes.includes(eventSubType ?? ''))
    .sort((a, b) => dayOf(a).localeCompare(dayOf(b)) || placeOf(a) - placeOf(b));
}
