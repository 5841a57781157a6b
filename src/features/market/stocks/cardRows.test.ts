/*
 * Checks how own cards and invitations are added to rows, by comparing each row as a short string
 * of its card names.
 */
import type { FiiDiiCard, MarketCard } from '@/core/types';
import { type CardRow, joinOwnCards, withInvitations } from './cardRows';

/**
 * The empty screen has no key, so joinOwnCards matches these rows by position and not by screener.
 */
const card = (cardName: string) => ({ cardName, screen: {}, stocks: [] }) as unknown as MarketCard;
const row = (...names: string[]): CardRow => names.map(card);
const flows: CardRow = [{ type: 'fiiDii', cardTitle: 'FII & DII' } as FiiDiiCard];
/**
 * Institutions' cards have no card name and appear as '*'.
 */
const named = (rows: CardRow[]) =>
  rows.map((one) => one.map((it) => ('cardName' in it ? it.cardName : '*')).join(''));

test.each<[string, CardRow[], CardRow[], string[]]>([
  [
    'in their own rows, wherever the institutions stand',
    [flows, row('A'), row('B'), row('C')],
    [row('a'), row('b'), flows],
    ['*', 'Aa', 'Bb', 'C'],
  ],
  ['alone when there are no others', [], [row('a'), flows], ['a']],
  ['not at all when there are none', [row('A'), flows], [], ['A', '*']],
])('own cards stand %s', (_where, rows, own, expected) => {
  expect(named(joinOwnCards(rows, own))).toEqual(expected);
});

// With a single card, both invitations are copies of it.
test('a guest is invited in each row, also in one with a single card', () => {
  expect(named([row('A', 'B'), row('A'), flows].map(withInvitations))).toEqual([
    'ABWatchlistPortfolio',
    'AWatchlistPortfolio',
    '*',
  ]);
});
