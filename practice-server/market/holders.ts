// Who owns what. Investors, funds and the shareholding of a company tell the same story.
import { quarterEnds } from './calendar.ts';
import { everything, HOME, type Instrument } from './market.ts';
import { type CountryRow, INVESTORS, type InvestorRow } from './names.ts';
import { bell, between, randomFrom, round } from './random.ts';

/** Reported quarters that the market remembers. */
export const QUARTERS = 8;

export interface Investor extends InvestorRow {
  id: number;
}

/**
 * Ids follow from the place in the table (7101, 7114, 7127), so a row inserted in the middle
 * shifts the ids of all after it.
 */
export const investors: readonly Investor[] = INVESTORS.map((row, i) => ({
  ...row,
  id: 7101 + i * 13,
}));

/**
 * Takes the id as text or number; whatever does not convert to a known id finds nobody and gives
 * undefined.
 */
export const investor = (id: unknown): Investor | undefined =>
  investors.find((one) => one.id === Number(id));

/**
 * Investors of the segment 'fii' may hold shares in every country, the rest only in their own,
 * which is the home country when the row names none.
 */
const investsIn = (one: Investor, country: CountryRow): boolean =>
  one.segment === 'fii' || (one.country ?? HOME.code) === country.code;

export const investorsIn = (country: CountryRow): Investor[] =>
  investors.filter((one) => investsIn(one, country));

export interface Holding {
  id: number;
  stock: Instrument;
  /** Percent of the company, by quarter, newest first; 0 while below the reporting limit. */
  percent: number[];
}

interface Stake extends Holding {
  investor: Investor;
}

/**
 * Built once at load. Each investor has a series of their own, and the second filter makes all its
 * draws before the first percentage is drawn, so merging or reordering these steps would change
 * the stakes.
 */
const stakes: Stake[] = investors.flatMap((one) => {
  const random = randomFrom(`stakes of ${one.name}`);
  const wide = one.segment === 'individual' ? 0.13 : 0.3;
  // Elsewhere there are few companies to choose from.
  const chance = (country: CountryRow) => (country === HOME ? wide : 0.4);
  return everything
    .filter((stock) => stock.kind === 'Equity' && investsIn(one, stock.country))
    .filter((stock) => random() < chance(stock.country))
    .map((stock) => {
      let percent = between(random, 1.05, one.segment === 'individual' ? 3.6 : 5.2);
      return {
        id: one.id * 10_000 + stock.id,
        investor: one,
        stock,
        percent: Array.from({ length: QUARTERS }, () => {
          // Only the reported figure drops to 0 below one percent. The walk itself goes on, so a
          // stake may leave the report and come back in another quarter.
          const now = percent >= 1 ? round(percent) : 0;
          // Each step goes one quarter further into the past. The constant -0.06 therefore makes
          // older stakes tend to be smaller, and 0.4 is the floor.
          percent = Math.max(0.4, percent + 0.22 * bell(random) - 0.06);
          return now;
        }),
      };
    });
});

/**
 * Compares objects, not ids, so it needs the very investor and country from the tables; a copy
 * would match nothing.
 */
export const stakesOf = (one: Investor, country: CountryRow): Stake[] =>
  stakes.filter((stake) => stake.investor === one && stake.stock.country === country);

const stakesIn = (stock: Instrument): Stake[] => stakes.filter((stake) => stake.stock === stock);

/**
 * Applies today's share count to every quarter: 2% of 5,000,000 shares is 100,000. A quarter
 * outside the list counts as 0.
 */
export const shares = ({ percent, stock }: Holding, quarter = 0): number =>
  Math.round(((percent[quarter] ?? 0) / 100) * stock.shares);

/** What a quarter's shares are worth today, in the country's money. */
export const value = (holding: Holding, quarter = 0): number =>
  Math.round(shares(holding, quarter) * holding.stock.price);

/**
 * Adds plain amounts without converting money, so the holdings should belong to one country, as
 * those from stakesOf do.
 */
export const worthOf = (holdings: readonly Holding[], quarter = 0): number =>
  holdings.reduce((sum, holding) => sum + value(holding, quarter), 0);

export const CATEGORIES = [
  'Promoter',
  'FII',
  'Mutual Funds',
  'Other Institutions',
  'Public',
] as const;
export type Category = (typeof CATEGORIES)[number];

export interface Ownership {
  end: string;
  percent: Record<Category, number>;
}

const known = new Map<number, Ownership[]>();

/** Percent of a company by kind of holder, newest quarter first; each quarter adds up to 100. */
export const ownership = (stock: Instrument): Ownership[] => {
  const stored = known.get(stock.id);
  const ends = quarterEnds(QUARTERS);
  // A stored result holds only while its newest quarter is still the latest; after that all
  // quarters are made again.
  if (stored?.[0]?.end === ends[0]) return stored;
  const random = randomFrom(`owners of ${stock.name}`);
  let promoter = between(random, 38, 66);
  let fund = between(random, 3, 9);
  const result = ends.map((end, quarter) => {
    const named = (segment: InvestorRow['segment']) =>
      stakesIn(stock)
        .filter((stake) => stake.investor.segment === segment)
        .reduce((sum, stake) => sum + (stake.percent[quarter] ?? 0), 0);
    // The fixed additions to FII and to the other institutions leave room for holders without a
    // name, so a category is larger than its named investors together. Public is filled in below,
    // once the rest is settled.
    const percent: Record<Category, number> = {
      Promoter: round(promoter),
      FII: round(named('fii') + 2.4),
      'Mutual Funds': round(fund),
      'Other Institutions': round(named('institutional') + 1.1),
      Public: 0,
    };
    const institutions = percent.FII + percent['Mutual Funds'] + percent['Other Institutions'];
    // Named private investors are part of the public, which therefore cannot be smaller than they.
    const leastPublic = named('individual') + 1.5;
    // The promoter gives way when there is too little room. With 60 drawn, 38 for institutions and
    // at least 4 for the public, it becomes 58 and the public gets 4.
    percent.Promoter = round(Math.min(percent.Promoter, 100 - institutions - leastPublic));
    percent.Public = round(100 - institutions - percent.Promoter);
    // Walks on from the drawn share, not from the limited one, so a tight quarter does not pull
    // down the older ones.
    promoter += 0.2 * bell(random);
    fund = Math.max(1, fund + 0.3 * bell(random));
    return { end, percent };
  });
  known.set(stock.id, result);
  return result;
};

/** Promoters alone have pledged shares, and few of them: percent of what they hold. */
export const pledged = (stock: Instrument, category?: string): number => {
  // The series depends on the company alone, so all its promoters show the same pledge and
  // repeated calls agree.
  const random = randomFrom(`pledges of ${stock.name}`);
  return category === 'Promoter' && random() < 0.3 ? round(1 + random() * 8) : 0;
};

export interface Holder extends Holding {
  name: string;
  category: Category;
  investor?: Investor;
}

const CATEGORY_OF: Record<InvestorRow['segment'], Category> = {
  individual: 'Public',
  institutional: 'Other Institutions',
  fii: 'FII',
};

/** The holders that a company names, per category, the largest first. */
export const holders = (stock: Instrument): Holder[] => {
  const quarters = ownership(stock);
  const family = stock.name.split(' ')[0];
  // Places 1 to 4 keep the ids of one company's holders apart. Each share is a fixed part of its
  // category in every quarter: a promoter category of 50 splits into 35 and 15, while the two fund
  // houses cover only 65% of theirs.
  const part = (place: number, name: string, category: Category, share: number): Holder => ({
    id: stock.id * 10 + place,
    name,
    stock,
    category,
    percent: quarters.map((quarter) => round(quarter.percent[category] * share)),
  });
  return [
    part(1, `${family} Holdings`, 'Promoter', 0.7),
    part(2, `${family} Family Trust`, 'Promoter', 0.3),
    ...stock.country.fundHouses
      .slice(0, 2)
      .map((name, i) => part(3 + i, name, 'Mutual Funds', i ? 0.25 : 0.4)),
    ...stakesIn(stock).map((stake) => ({
      ...stake,
      name: stake.investor.name,
      category: CATEGORY_OF[stake.investor.segment],
    })),
  ].sort((a, b) => (b.percent[0] ?? 0) - (a.percent[0] ?? 0));
};
