// Companies on their way to the exchange, and those that have just arrived.
import { everything } from './market.ts';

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
  // Whoever came to the exchange in the last two years had an offer before.
  ...everything
    .filter((one) => one.kind === 'Equity' && one.country.code === 'IND' && one.age < 520)
    .map((one) =>
      offer(one.id, one.name, Math.round(one.price * 0.7), Math.round(one.price * 0.74), 'Listed'),
    ),
];
