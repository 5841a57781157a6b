// Pictures, PDF documents and spreadsheets, all drawn when they are asked for.

import { fileURLToPath } from 'node:url';
import { Resvg } from '@resvg/resvg-js';
import { LOOKS, type Look, text as letters, set, svg } from '../tools/pictures/art.ts';
import { type Block, pdf } from './formats/pdf.ts';
import { type Colour, png } from './formats/png.ts';
import { xlsx } from './formats/xlsx.ts';
import { ownOf } from './lists.ts';
import { latestSession, longDate, sessions } from './market/calendar.ts';
import { deals } from './market/deals.ts';
import { estimatesOf, factsOf, verdict } from './market/facts.ts';
import { changeP, type Instrument, instrument, listed, quote } from './market/market.ts';
import { type CountryRow, SECTORS } from './market/names.ts';
import { storyById } from './market/news.ts';
import { between, randomFrom, round } from './market/random.ts';
import { reportById } from './reports.ts';
import {
  type Answer,
  type Call,
  type File,
  ok,
  open,
  personal,
  type Routes,
  refuse,
  text,
} from './route.ts';
import { about, aboutStock, checklist } from './stock.ts';

/**
 * Shared by the picture and document handlers for a name they do not know.
 */
const missing: File = { type: 'text/plain', content: 'Not found', httpStatus: 404 };

// Pictures

const CLEAR: Colour = [0, 0, 0, 0];
/**
 * Takes a 24-bit number apart, eight bits a channel, and adds full opacity: 0x1a2f8f becomes 26,
 * 47, 143, 255.
 */
const rgb = (value: number): Colour => [(value >> 16) & 255, (value >> 8) & 255, value & 255, 255];

/**
 * Keyed by the file name without its ending. The pictures are 60 by 40, so sideways distances are
 * multiplied by 1.5 where they must match downward ones.
 */
const FLAGS: Record<string, (x: number, y: number) => Colour> = {
  IN: (x, y) => {
    // Tested before the bands because it lies over the white one. With x scaled by 1.5 the radius
    // comes to 5.2 pixels both ways.
    if (Math.hypot((x - 0.5) * 1.5, y - 0.5) < 0.13) return rgb(0x1a2f8f);
    if (y < 1 / 3) return rgb(0xff9933);
    return y < 2 / 3 ? rgb(0xffffff) : rgb(0x138808);
  },
  US: (x, y) => {
    if (x < 0.42 && y < 0.54) return rgb(0x3c3b6e);
    return Math.floor(y * 13) % 2 ? rgb(0xffffff) : rgb(0xb22234);
  },
  GB: (x, y) => {
    // Distances to the nearest arm of the upright cross and to the nearest diagonal. The tests go
    // from the top layer down: the cross and its white edge, then the diagonals and theirs, then
    // the ground. In another order the diagonals would cut through the cross.
    const across = Math.min(Math.abs(x - 0.5) * 1.5, Math.abs(y - 0.5));
    const slant = Math.min(Math.abs(x - y), Math.abs(x + y - 1));
    if (across < 0.09) return rgb(0xc8102e);
    if (across < 0.15) return rgb(0xffffff);
    if (slant < 0.05) return rgb(0xc8102e);
    return slant < 0.13 ? rgb(0xffffff) : rgb(0x012169);
  },
};

const INKS = [0x006cff, 0x00a25b, 0x7b4fd6, 0xe5484d, 0xd9822b, 0x0e9aa7, 0x9b2f6e];

/** A disc with three bars; names that say so have them rise or fall. */
const badge = (name: string): Buffer => {
  // The name is the seed. The ink is drawn before the bars, so changing the order of the calls to
  // random changes how badges look.
  const random = randomFrom(`badge ${name}`);
  const ink = rgb(INKS[Math.floor(random() * INKS.length)] as number);
  let bars = [0, 1, 2].map(() => between(random, 0.2, 0.5));
  if (name === 'up') bars = [0.18, 0.32, 0.48];
  if (name === 'down') bars = [0.48, 0.32, 0.18];
  return png(96, 96, (x, y) => {
    if (Math.hypot(x - 0.5, y - 0.5) > 0.49) return CLEAR;
    // Bars are 0.12 wide and start every 0.17 from 0.26 on. For x = 0.5, 0.24 / 0.17 gives bar 1,
    // and the remainder 0.07 is under 0.12, so the place is on the bar and not in the gap.
    const bar = Math.floor((x - 0.26) / 0.17);
    const inside = x > 0.26 && bar < 3 && (x - 0.26) % 0.17 < 0.12;
    // y grows downward, so the bars stand on 0.74 and reach up: one of 0.48 ends at 0.26.
    return inside && y < 0.74 && y > 0.74 - (bars[bar] ?? 0) ? rgb(0xffffff) : ink;
  });
};

const cover = (name: string): Buffer => {
  const random = randomFrom(`cover ${name}`);
  const [from, to] = [0, 1].map(() => rgb(INKS[Math.floor(random() * INKS.length)] as number));
  const waves = [0, 1, 2].map(() => [between(random, 2, 9), random() * 6, random() * 0.1] as const);
  // Height of the white line at x. Without the waves it climbs from 0.62 at the left edge to 0.37
  // at the right, since a smaller y is higher up; each wave moves it by at most 0.1.
  const line = (x: number) =>
    0.62 -
    x * 0.25 +
    waves.reduce((sum, [pace, start, height]) => sum + height * Math.sin(x * pace + start), 0);
  return png(320, 180, (x, y) => {
    if (Math.abs(y - line(x)) < 0.014) return rgb(0xffffff);
    // 0 in the top left corner, 1 in the bottom right. The blend is darkened more below the line
    // (0.72) than above it (0.9).
    const mix = (x + y) / 2;
    const shade = y > line(x) ? 0.72 : 0.9;
    return [0, 1, 2, 3].map((i) =>
      i === 3 ? 255 : ((from?.[i] ?? 0) * (1 - mix) + (to?.[i] ?? 0) * mix) * shade,
    ) as unknown as Colour;
  });
};

const plus = (): Buffer =>
  png(48, 48, (x, y) => {
    // True on an upright bar; asking again with x and y swapped gives the level one.
    const inside = (a: number, b: number) => Math.abs(a - 0.5) < 0.07 && Math.abs(b - 0.5) < 0.34;
    return inside(x, y) || inside(y, x) ? rgb(0x006cff) : CLEAR;
  });

const LETTERS = fileURLToPath(
  import.meta.resolve('@expo-google-fonts/figtree/700Bold/Figtree_700Bold.ttf'),
);

/** The banner of the stock report, in the colours of the app's theme. */
const reportLogo = (look: Look): Buffer => {
  const words = letters('Stock Report', 46, 29, 25, look.ink, 'start');
  const banner = svg([0, 0, 208, 40], set('file-chart', 22, 20, 36, look.blue) + words);
  // Only the bundled font is loaded, so the lettering does not depend on the fonts of the machine.
  return new Resvg(banner, {
    font: { fontFiles: [LETTERS], loadSystemFonts: false },
    fitTo: { mode: 'height', value: 96 },
  })
    .render()
    .asPng();
};

/**
 * Finished pictures, kept while the process runs. The key must name everything the drawing depends
 * on, or one picture would be served for another.
 */
const drawn = new Map<string, Buffer>();

const picture = (name: string, draw: () => Buffer): File => {
  let content = drawn.get(name);
  if (!content) {
    content = draw();
    drawn.set(name, content);
  }
  return { type: 'image/png', content, headers: { 'cache-control': 'max-age=86400' } };
};

/**
 * The path gives a kind and a file name. A flag needs an entry in FLAGS, and an unknown one falls
 * through to the 404; badges and covers are made for any name, since any name can be a seed.
 */
const pictures = ({ rest: [kind = '', file = ''] }: Call): Answer => {
  const name = file.replace('.png', '');
  const flag = FLAGS[name];
  if (kind === 'flag' && flag) return picture(`flag ${name}`, () => png(60, 40, flag));
  if (kind === 'badge') return picture(`badge ${name}`, () => badge(name));
  return kind === 'cover' ? picture(`cover ${name}`, () => cover(name)) : missing;
};

// Documents

const stockReport = (one: Instrument): Buffer => {
  const now = quote(one);
  const facts = factsOf(one);
  const { target, upside, consensus } = estimatesOf(one);
  const money = (value: number) => `${one.country.symbol}${value}`;
  const blocks: Block[] = [
    {
      text: `${one.nse || one.bse}  |  ${one.industry}  |  ${longDate(latestSession(one.country))}`,
    },
    { text: verdict(one).text },
    { heading: 'Price' },
    {
      rows: [
        ['Last price', 'Day', 'Month', 'Year'],
        [
          money(now.price),
          `${now.changeP}%`,
          `${changeP(one, 'month') ?? '-'}%`,
          `${changeP(one, 'year') ?? '-'}%`,
        ],
      ],
    },
    { heading: 'Key figures' },
    {
      rows: [
        ['Figure', 'Value'],
        ['Price to earnings', facts.pe],
        ['Price to book', facts.pb],
        ['Return on equity', `${facts.roe}%`],
        ['Debt to equity', facts.debtToEquity],
        ['Profit margin', `${facts.margin}%`],
      ],
    },
    { heading: 'What analysts expect' },
    {
      text: `${consensus}. Average target ${money(target.average)}, ${upside}% from today's price.`,
    },
    { heading: 'Check before you buy' },
    {
      rows: [
        ['Check', ''],
        ...checklist(one).map((check) => [check.question, check.pass ? 'Yes' : 'No']),
      ],
    },
    { heading: 'About' },
    { text: about(one) },
  ];
  return pdf(one.name, blocks);
};

/**
 * Keyed by the word at the start of the file name. Null means that nothing has this id, which
 * documents turns into a 404.
 */
const DOCUMENTS: Record<string, (id: number, call: Call) => Buffer | null> = {
  stock: (id) => {
    const one = instrument(id);
    return one ? stockReport(one) : null;
  },
  report: (id) => {
    const report = reportById(id);
    if (!report) return null;
    const { stock, broker, call, target, title } = report;
    return pdf(`${stock.name}: ${call}`, [
      { text: broker },
      { heading: title },
      {
        text: `We rate ${stock.name} "${call}" with a target of ${stock.country.symbol}${target}. The price on the day of this report was ${stock.country.symbol}${report.priceThen}.`,
      },
      { text: about(stock) },
    ]);
  },
  // The file stands alone, so it tells nothing of whose portfolios these are.
  portfolio: () =>
    pdf('Portfolio report', [{ text: 'How your portfolios have done, and what moved them.' }]),
  sector: (id) => {
    // The id is a position in SECTORS, so reordering that table changes what a link opens. A
    // position past the end gives an empty pair and so null.
    const [name, industries] = Object.entries(SECTORS)[id] ?? [];
    return name && industries
      ? pdf(name, [{ heading: 'In this sector' }, ...industries.map((text) => ({ text }))])
      : null;
  },
  post: (id) => {
    const story = storyById(id);
    return story ? pdf(story.title, [{ text: story.source }, { text: story.description }]) : null;
  },
};

const SHEET = 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet';

/**
 * The name serves for both the sheet and the downloaded file. It goes into the header as it
 * stands, so it must hold no quotes.
 */
export const sheet = (name: string, rows: readonly (readonly unknown[])[]): File => ({
  type: SHEET,
  content: xlsx(name, rows),
  headers: { 'content-disposition': `attachment; filename="${name}.xlsx"` },
});

const stockSheet = (stocks: readonly Instrument[]): File =>
  sheet('Stocks', [
    ['Stock', 'Code', 'Industry', 'Price', 'Day %', 'Month %', 'Year %', 'PE', 'ROE %'],
    ...stocks.map((one) => [
      one.name,
      one.nse || one.bse,
      one.industry,
      one.price,
      quote(one).changeP,
      changeP(one, 'month'),
      changeP(one, 'year'),
      factsOf(one).pe,
      factsOf(one).roe,
    ]),
  ]);

/**
 * Day counts sessions back, and only trades of that one session are listed, which is why one date
 * serves for all rows. With byInvestors the insider trades are left out.
 */
const dealSheet = (country: CountryRow, day: number, byInvestors: boolean): File => {
  const { bulk, insider } = deals(country);
  const date = longDate(sessions(country)[day] ?? latestSession(country));
  return sheet(byInvestors ? 'Superstars' : 'Deals', [
    ['Date', 'Stock', 'Name', 'Type', 'Action', 'Quantity', 'Price'],
    ...bulk
      .filter((deal) => deal.sessionsAgo === day)
      .map((deal) => [
        date,
        deal.stock.name,
        deal.client,
        deal.kind,
        deal.action,
        deal.quantity,
        deal.price,
      ]),
    ...(byInvestors ? [] : insider)
      .filter((trade) => trade.sessionsAgo === day)
      .map((trade) => [
        date,
        trade.stock.name,
        trade.actor,
        trade.substantial ? 'SAST' : 'Insider',
        trade.action,
        Math.abs(trade.change),
        trade.price,
      ]),
  ]);
};

const documents = (call: Call): Answer => {
  // stock-12.pdf gives kind stock, id 12 and type pdf; portfolio.pdf has an empty id, which Number
  // turns into 0. A name that does not fit leaves kind empty and ends in the 404.
  const [, kind = '', id = '', type] =
    /^([a-z]+)-?(\d*)\.(pdf|xlsx)$/.exec(call.rest[0] ?? '') ?? [];
  if (type === 'xlsx' && (kind === 'deals' || kind === 'superstars')) {
    return dealSheet(call.country, Number(id), kind === 'superstars');
  }
  // Must come after deals and superstars, because any other xlsx name that fits the pattern gets
  // the list of stocks.
  if (type === 'xlsx') return stockSheet(listed(call.country));
  const content = DOCUMENTS[kind]?.(Number(id), call);
  return content ? { type: 'application/pdf', content } : missing;
};

/** A list that came as JSON text, which the app encodes twice. */
const listOf = (call: Call, name: string): string[] => {
  // Besides text that is no JSON, the catch covers broken percent escapes and JSON that is not an
  // array, as that has no map. Numbers become strings, so 3 and "3" come out the same.
  try {
    return JSON.parse(decodeURIComponent(text(call, name))).map(String);
  } catch {
    return [];
  }
};

const portfolioSheet = (call: Call): Answer => {
  const asked = listOf(call, 'portfolioIds');
  const [kind = ''] = listOf(call, 'instrumentList');
  const isWanted = (one: Instrument): boolean => {
    // A kind that names neither stocks nor funds, or none at all, lets everything through.
    if (/stock/i.test(kind)) return one.kind !== 'Mutual Funds';
    return /mf/i.test(kind) ? one.kind === 'Mutual Funds' : true;
  };
  // An empty list of ids asks for all portfolios. Ids are compared as strings because listOf
  // returns strings.
  const portfolios = ownOf(call).portfolios.filter(
    (one) => !asked.length || asked.includes(String(one.id)),
  );
  return sheet('Portfolio', [
    ['Portfolio', 'Stock', 'Bought on', 'Quantity', 'Buy price', 'Price', 'Gain'],
    ...portfolios.flatMap((portfolio) =>
      portfolio.lots.flatMap((lot) => {
        const one = instrument(lot.stock);
        // An empty array drops the lot from the sheet; a kept lot is wrapped twice, because
        // flatMap takes off one layer.
        if (!one || !isWanted(one)) return [];
        const gain = round((one.price - lot.price) * lot.qty);
        return [[portfolio.name, one.name, lot.date, lot.qty, lot.price, one.price, gain]];
      }),
    ),
  ]);
};

/**
 * The stock report takes two steps: the download route answers with a link, for equities only, and
 * the link leads to /files/, where documents draws the PDF.
 */
export const fileRoutes: Routes = {
  '/pictures/': open(pictures),
  '/appasserts/icons/': open(() => picture('plus', plus)),
  '/static/img/stock-report/': open(({ rest: [file = ''] }) => {
    const look = file.includes('dark') ? LOOKS.dark : LOOKS.light;
    return picture(`report ${look.name}`, () => reportLogo(look));
  }),
  '/files/': open(documents),
  'download/stock-pdf-report/': personal(
    aboutStock((one, { origin }) =>
      one.kind === 'Equity'
        ? ok({ stockReportUrl: `${origin}/files/stock-${one.id}.pdf` })
        : refuse(1, 'There is no report on this'),
    ),
  ),
  'portfolio/portfolio-download/': personal(portfolioSheet),
};
