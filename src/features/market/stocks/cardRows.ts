import type { FiiDiiCard, Id, MarketCard } from '@/core/types';

export type CardRow = (MarketCard | FiiDiiCard)[];

export const isFiiDii = (card: MarketCard | FiiDiiCard | undefined): card is FiiDiiCard =>
  card !== undefined && 'type' in card;

const screenOf = ([first]: CardRow): Id | undefined =>
  first && !isFiiDii(first) ? first.screen.pk : undefined;

/**
 * The user's own cards at the end of their screeners' rows. The row of institutional purchases may
 * stand anywhere in either list, so it is not counted.
 */
export function joinOwnCards(rows: readonly CardRow[], own: readonly CardRow[]): CardRow[] {
  const ownRows = own.filter(([first]) => !isFiiDii(first));
  if (rows.length === 0) return ownRows;
  let at = 0;
  return rows.map((row) => {
    if (isFiiDii(row[0])) return row;
    const inPlace = ownRows[at++];
    const screen = screenOf(row);
    const own = screen === undefined ? inPlace : ownRows.find((one) => screenOf(one) === screen);
    return [...row, ...(own ?? [])];
  });
}

/** What a guest sees in place of own cards: stocks of the row that invite him to keep a list. */
export function withInvitations(row: CardRow): CardRow {
  const [first, second = first] = row;
  if (!first || isFiiDii(first)) return row;
  const invitation = (card: MarketCard | FiiDiiCard, name: string) =>
    ({ ...card, cardName: name, fullName: name, groupType: 'user' }) as MarketCard;
  return [...row, invitation(first, 'Watchlist'), invitation(second, 'Portfolio')];
}

/** A row without a name is one that the server has no data for. */
export const isNamed = ([first]: CardRow): boolean =>
  Boolean(isFiiDii(first) ? first.cardTitle : first?.cardName);
