// Companies on their way to the exchange, and those that have just arrived.
import { SESSIONS } from './calendar.ts';
import { HOME, historyOf, listed } from './market.ts';

export interface Offer {
  company_name: string;
  ipo_id: number;
  ipo_slug_name: string;
  low: number;
  high: number;
  stage: 'Open' | 'Upcoming' | 'Listed';
}

const offer = (
  id: number,
  name: string,
  low: number,
  high: number,
  stage: Offer['stage'],
): Offer => ({
  company_name: name,
  ipo_id: id,
  ipo_slug_name: name.toLowerCase().replaceAll(' ', '-'),
  low,
  high,
  stage,
});

export const OFFERS: readonly Offer[] = [
  offer(61, 'Tejasvana Batteries', 312, 328, 'Open'),
  offer(62, 'Phalahara Snacks', 148, 156, 'Open'),
  offer(63, 'Vyaparika Payments', 702, 742, 'Upcoming'),
  offer(64, 'Jaladharana Water Systems', 88, 93, 'Upcoming'),
  // Whoever came to the exchange last had an offer before.
  ...listed(HOME)
    .filter((one) => one.age < SESSIONS)
    .sort((a, b) => a.age - b.age)
    .slice(0, 8)
    .map((one) => {
      const high = Math.round((historyOf(one).close[one.age - 1] ?? one.price) * 0.94);
      return offer(one.id, one.name, Math.round(high * 0.95), high, 'Listed');
    }),
];
