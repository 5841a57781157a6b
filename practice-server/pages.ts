// The server's own pages, as the app shows them in its web view.
import { type Account, closeAccount, endKey, findAccount } from './accounts.ts';
import type { Target } from './belongings.ts';
import { document, Html, html, lineChart, type PageOptions, tableOf } from './formats/html.ts';
import { netPurchases } from './home.ts';
import { ownOf } from './lists.ts';
import { latestSession, longDate, monthName, sessions } from './market/calendar.ts';
import {
  earnings,
  estimatesOf,
  factsOf,
  moodOf,
  peers,
  quarters,
  scoresOf,
} from './market/facts.ts';
import { ownership } from './market/holders.ts';
import {
  HOME,
  historyOf,
  type Instrument,
  instrument,
  listed,
  members,
  quote,
  size,
} from './market/market.ts';
import { INDICES, type IndexRow } from './market/names.ts';
import { type Story, type StoryKind, stories, storyById } from './market/news.ts';
import { OFFERS } from './market/offers.ts';
import { between, randomFrom, round } from './market/random.ts';
import { FIGURES } from './market/screens.ts';
import { reportById } from './reports.ts';
import { type Answer, type Call, type File, open, type Route, type Routes, text } from './route.ts';
import { type ScreenerForm, saveScreener } from './screeners.ts';
import { LINKS } from './settings.ts';
import { about, checklist, words } from './stock.ts';

/**
 * Besides title and body a page may set any option of `document`; show passes them on untouched.
 */
type Page = { title: string; body: Html } & Partial<PageOptions>;

/**
 * The page's own options are spread after `dark` and `inApp` and so win over what the request
 * suggests; welcome uses this to set `inApp` itself. A request counts as coming from the app when
 * it has a `source` field or a signed-in account.
 */
const show = (call: Call, { title, body, ...options }: Page, httpStatus = 200): File => ({
  type: 'text/html; charset=utf-8',
  content: document(title, body, {
    dark: call.dark,
    inApp: call.fields.source !== undefined || !!call.account,
    ...options,
  }),
  httpStatus,
});

/**
 * For pages that always succeed: the status stays 200. Handlers that may answer with lost, or
 * choose between several pages, use `open` directly and call show themselves.
 */
const page = (make: (call: Call) => Page): Route => open((call) => show(call, make(call)));

/**
 * Each string becomes a paragraph of its own. The text is fixed when the route is made and takes
 * nothing from the request.
 */
const note = (title: string, ...paragraphs: string[]): Route =>
  page(() => ({
    title,
    body: html`<h1>${title}</h1><div class="card">${paragraphs.map((one) => html`<p>${one}</p>`)}</div>`,
  }));

/**
 * Returns a File and not a Route, so a handler can fall back to it halfway through once its lookup
 * has failed.
 */
const lost = (call: Call): File =>
  show(
    call,
    { title: 'Not found', body: html`<h1>Not found</h1><p>There is nothing at this address.</p>` },
    404,
  );

// Figures are as exact as the app writes them: the same fact stands in both.

const signed = (value: number, unit = '%'): string =>
  `${value > 0 ? '+' : ''}${round(value, 1)}${unit}`;

/**
 * One decimal from 100 upwards and two below: 1312.44 becomes 1312.4 and 45.678 becomes 45.68. The
 * country's locale then sets the separators. Zeros aren't padded, so 45.5 stays as it is.
 */
const money = (one: Instrument, value: number): string =>
  `${one.country.symbol}${round(value, value >= 100 ? 1 : 2).toLocaleString(one.country.locale)}`;

/**
 * Shared top of the stock pages, and of the report page, so name, price and day change look alike
 * on all of them.
 */
const header = (one: Instrument, subtitle: string): Html => {
  const now = quote(one);
  // The result is used as a CSS class, so whatever moodOf returns needs a matching style.
  const color = moodOf(now.changeP, 0.01, 0);
  const price = html`<p><b>${money(one, now.price)}</b> <span class="${color}">${signed(now.changeP)}</span></p>`;
  // A company with no sessions behind it (age 0) gets its name and subtitle but no price line.
  return html`<h1>${one.name}</h1><p class="soft">${subtitle}</p>${one.age > 0 ? price : ''}`;
};

/** A page about the stock whose id ends the path; any further segments are of no interest. */
const stockPage = (make: (one: Instrument, call: Call) => Page): Route =>
  open((call) => {
    // Takes the first segment made up of three or more digits, wherever it stands. Both
    // 1001/AGNISARA and options/1001 give "1001", which lets the options route put a word in front
    // of the path. With no such segment, or no company for it, the answer is lost.
    const one = instrument(call.rest.find((segment) => /^\d{3,}$/.test(segment)));
    return one ? show(call, make(one, call)) : lost(call);
  });

// Stock pages

const financials = (one: Instrument): Page => {
  // The unit goes into the heading once, so the cells can hold bare whole numbers.
  const unit = one.country.sizeLabel;
  // The newest six quarters, newest first as the table shows them. The chart reverses its own
  // mapped copy, so time runs from left to right there. A profit of 12 on revenue of 80 is shown
  // as a margin of 15%.
  const list = quarters(one).slice(0, 6);
  return {
    title: `${one.name}: financials`,
    body: html`${header(one, 'Quarterly results')}
<div class="card"><h2>In ${one.country.symbol} ${unit}</h2>${tableOf([
      ['Quarter', 'Revenue', 'Profit', 'Margin'],
      ...list.map((quarter) => [
        monthName(quarter.end),
        Math.round(quarter.revenue).toLocaleString(one.country.locale),
        Math.round(quarter.profit).toLocaleString(one.country.locale),
        `${round((quarter.profit / quarter.revenue) * 100, 1)}%`,
      ]),
    ])}</div><div class="card"><h2>Profit</h2>${lineChart(list.map((quarter) => quarter.profit).reverse())}</div>`,
  };
};

/**
 * Either exchange code can be empty, and a dash then fills its cell.
 */
const aboutPage = (one: Instrument): Page => ({
  title: `About ${one.name}`,
  body: html`${header(one, `${one.sector} / ${one.industry}`)}<div class="card"><p>${about(one)}</p>${tableOf(
    [
      ['Registration', ''],
      ['NSE code', one.nse || '-'],
      ['BSE code', one.bse || '-'],
      ['ISIN', one.isin],
      ['Shares', one.shares.toLocaleString(one.country.locale)],
    ],
  )}</div>`,
});

/**
 * The company itself is the first row, so its peers are read against it. Links fall back to the
 * BSE code where there is no NSE code, which keeps the code segment of the address from being
 * empty.
 */
const compare = (one: Instrument, { origin }: Call): Page => ({
  title: `${one.name}: peers`,
  body: html`${header(one, 'Compared with its peers')}<div class="card">${tableOf([
    ['Company', 'Price', 'Day', 'PE', 'ROE'],
    ...[one, ...peers(one)].map((each) => [
      html`<a href="${origin}/stock/${each.id}/${each.nse || each.bse}/overview/">${each.name}</a>`,
      money(each, each.price),
      signed(quote(each).changeP),
      factsOf(each).pe,
      `${factsOf(each).roe}%`,
    ]),
  ])}</div>`,
});

const filings = (one: Instrument, { origin }: Call): Page => {
  // Compares the company by object identity, not by id. This works as long as `stories` and
  // `instrument` hand out the same object for a company; a copy on either side would leave the
  // list empty.
  const list = stories(one.country).filter(
    (story) =>
      story.stock === one && ['announcement', 'presentation', 'results'].includes(story.kind),
  );
  // Each link is built from the story's id, and the spreadsheet link below is the same for every
  // company.
  return {
    title: `${one.name}: documents`,
    body: html`${header(one, 'Annual reports, results and presentations')}<div class="card"><ul>${list.map(
      (story) => html`<li><a href="${origin}/files/post-${story.id}.pdf">${story.title}</a></li>`,
    )}</ul></div><a class="button" href="${origin}/files/stocks.xlsx">Figures as a spreadsheet</a>`,
  };
};

const delivery = (one: Instrument): Page => {
  // The traded volumes come from the price history; the delivered shares are drawn at random.
  const { volume } = historyOf(one);
  // Seeded with the name, so a reload shows the same figures. The draws follow the order of the
  // rows, so a percentage belongs to its row and not to its date: the newest day always gets the
  // first draw.
  const random = randomFrom(`deliveries of ${one.name}`);
  // Sessions and volumes are paired by index, both newest first. A company listed for fewer than
  // ten sessions shows 0 for the days before it.
  return {
    title: `${one.name}: delivery`,
    body: html`${header(one, 'Shares that really changed hands')}<div class="card">${tableOf([
      ['Day', 'Traded', 'Delivered'],
      ...sessions(one.country)
        .slice(0, 10)
        .map((day, i) => [
          longDate(day),
          (volume[i] ?? 0).toLocaleString(one.country.locale),
          `${round(between(random, 28, 66), 1)}%`,
        ]),
    ])}</div>`,
  };
};

/**
 * Trading sessions and not calendar days, since the numbers are used directly as a count of
 * closes. The keys double as the pills and as the accepted values of `period`.
 */
const SPANS: Record<string, number> = { '1M': 22, '3M': 64, '6M': 128, '1Y': 252, '5Y': 1290 };

const advancedChart = (one: Instrument, call: Call): Page => {
  // A period that isn't in the table, such as 2Y, falls back to 1Y, so the lookup below has a
  // number to work with.
  const chosen = text(call, 'period') in SPANS ? text(call, 'period') : '1Y';
  // subarray shares its memory with the history and reverse works in place, so the spread copies
  // first; without it the stored closes would be turned round. A company with a shorter history
  // gives fewer values, which is why the subtitle counts them.
  const values = [...historyOf(one).close.subarray(0, SPANS[chosen])].reverse();
  // A link starting with "?" replaces the whole query, so a dark page has to repeat its theme in
  // each pill or the next period would lose it.
  const theme = call.dark ? '&theme=dark' : '';
  return {
    title: `${one.name}: chart`,
    wide: true,
    body: html`<button class="plain mapp-back-button hidden" onclick="leave()">‹ Back</button>${header(one, `${values.length} trading days`)}
<nav class="pills">${Object.keys(SPANS).map(
      (name) =>
        html`<a class="${name === chosen ? 'chosen' : ''}" href="?period=${name}${theme}">${name}</a>`,
    )}</nav><div class="card">${lineChart(values, 900, 300)}</div>`,
  };
};

const forecaster = (one: Instrument): Page => {
  // All the figures of the first card come from this one call, so the target, the upside and the
  // consensus belong together.
  const { target, upside, consensus, analysts } = estimatesOf(one);
  // Years without a reported figure show a dash beside their estimates. Nullish coalescing is used
  // so that reported earnings of exactly 0 still appear as 0.
  return {
    title: `${one.name}: forecaster`,
    body: html`${header(one, `${analysts} analysts`)}<div class="card"><h2>${consensus}</h2><div class="figures"><div>Average target<b>${money(one, target.average)}</b></div><div>Upside<b class="${moodOf(upside, 0, 0)}">${signed(upside)}</b></div><div>Lowest<b>${money(one, target.low)}</b></div><div>Highest<b>${money(one, target.high)}</b></div></div></div><div class="card"><h2>Earnings per share</h2>${tableOf(
      [
        ['Year', 'Reported', 'Expected', 'Lowest', 'Highest'],
        ...earnings(one).map((year) => [
          monthName(year.end),
          year.actual ?? '-',
          year.average,
          year.low,
          year.high,
        ]),
      ],
    )}</div>`,
  };
};

/**
 * The answers are worked out by `checklist`; here each is only given its mark and colour.
 */
const checklistPage = (one: Instrument): Page => ({
  title: `${one.name}: checklist`,
  body: html`${header(one, 'Check before you buy')}<div class="card"><ul class="checks">${checklist(
    one,
  ).map(
    (check) =>
      html`<li><b class="${check.pass ? 'positive' : 'negative'}">${check.pass ? '✓' : '✕'}</b><span>${check.question}</span></li>`,
  )}</ul></div>`,
});

const zonePage = (one: Instrument): Page => {
  // The same ratio that other pages show, so the sentence agrees with them.
  const { pe } = factsOf(one);
  // The line divides up to 750 closes by today's earnings per share: a close of 300 with earnings
  // of 15 is drawn as 20. Its shape is therefore that of the price. As in the chart page, the
  // closes are copied before they are reversed.
  return {
    title: `${one.name}: buy sell zone`,
    body: html`${header(one, 'Price to earnings, today and before')}<div class="card"><p>The share trades at ${pe} times its earnings. The zone tells how much of its past the share has spent below that figure: little time means a low price by its own measure.</p>${lineChart([...historyOf(one).close.subarray(0, 750)].reverse().map((price) => price / factsOf(one).eps))}</div>`,
  };
};

/**
 * The text is the same for every company; just the header and the link depend on which one was
 * asked for.
 */
const asm = (one: Instrument, { origin }: Call): Page => ({
  title: 'Additional surveillance',
  body: html`${header(one, 'Additional surveillance measure, stage 1')}<div class="card"><p>The exchange watches shares whose price or volume moves unusually. In stage 1 buyers deposit the full amount of their trades.</p><p>The measure says nothing about the company itself.</p><a class="button" href="${origin}/stock/${one.id}/${one.nse || one.bse}/technicals/">See the price moves</a></div>`,
});

/**
 * One maker for two pages, futures and option chain, told apart by a word in the path.
 */
const derivative = (one: Instrument, call: Call): Page => {
  // Seeded with the name, so prices repeat between requests. Both kinds of page start the same row
  // of numbers but use them differently.
  const random = randomFrom(`derivatives of ${one.name}`);
  // The options route puts this word in front of the path before it hands the request over.
  const isOptions = call.rest.includes('options');
  // Two percent of the price, cut to one significant digit, makes round distances between strikes:
  // for 1312.4 that is 26.248, which becomes 30.
  const step = Number((one.price * 0.02).toPrecision(1));
  // Options give seven strikes around the price, with call and put on either side. Futures give
  // three contracts, each half a percent dearer than the one before: a price of 1000 leads to
  // 1005, 1010 and 1015.
  const rows = isOptions
    ? [-3, -2, -1, 0, 1, 2, 3].map((i) => {
        // Centres the chain on the multiple of the step nearest to the price. For 1312.4 and a
        // step of 30 that is 1320, so the strikes run from 1230 to 1410. The outer round removes
        // the stray digits that small fractional steps leave behind.
        const strike = round(Math.round(one.price / step) * step + i * step);
        // What an option costs beyond its value if used today. Drawn once per strike and added to
        // both sides, so call minus put equals price minus strike, apart from rounding.
        const spare = one.price * between(random, 0.012, 0.02);
        // With a price of 1312.4 the call at 1230 is worth 82.4 plus the extra and the put just
        // the extra. Math.max keeps the side that would lose from going below zero.
        return [
          round(Math.max(0, one.price - strike) + spare, 1),
          strike,
          round(Math.max(0, strike - one.price) + spare, 1),
        ];
      })
    : ['Near', 'Next', 'Far'].map((name, i) => [
        `${name} month`,
        round(one.price * (1 + 0.005 * (i + 1))),
        signed(round(between(random, -6, 9), 1)),
      ]);
  // The column names follow the same switch as the rows, so both have to change together.
  return {
    title: `${one.name}: ${isOptions ? 'options' : 'futures'}`,
    body: html`${header(one, isOptions ? 'Option chain' : 'Futures')}<div class="card">${tableOf([
      isOptions ? ['Call', 'Strike', 'Put'] : ['Contract', 'Price', 'Open interest'],
      ...rows,
    ])}</div>`,
  };
};

/** Whether new positions bet on a rise or on a fall. */
const buildUp = (one: Instrument): Page => {
  // Two numbers are drawn per contract, price first and interest second. Swapping the draws or
  // adding one between them changes every figure after it.
  const random = randomFrom(`build-up of ${one.name}`);
  // The sign of the price picks the pair and that of the interest the word in it. Price up with
  // interest up is Long, price up with interest down is Short covering, price down with interest
  // up is Short, and both down is Long unwinding. An exact 0 counts as down.
  return {
    title: `${one.name}: build-up`,
    body: html`${header(one, 'Build-up of positions')}<div class="card">${tableOf([
      ['Contract', 'Price', 'Open interest', 'Build-up'],
      ...['Near', 'Next', 'Far'].map((name) => {
        const [price, interest] = [between(random, -3, 3), between(random, -6, 9)];
        const kind = price > 0 ? ['Long', 'Short covering'] : ['Short', 'Long unwinding'];
        return [
          `${name} month`,
          signed(round(price, 1)),
          signed(round(interest, 1)),
          kind[interest > 0 ? 0 : 1] ?? '',
        ];
      }),
    ])}</div>`,
  };
};

// Stories and reports

const storyPage = (call: Call): File => {
  // The id has to be the first segment. A missing or non-numeric one turns into NaN, and a story
  // that isn't found ends in lost.
  const found = storyById(Number(call.rest[0]));
  return found ? show(call, storyBody(found, call)) : lost(call);
};

/**
 * The card about the company is built just for stories that have one; the rest of the page needs
 * no stock.
 */
const storyBody = (story: Story, { origin }: Call): Page => ({
  title: story.title,
  body: html`<p class="soft small">${story.label} | ${story.source}</p><h1>${story.title}</h1><img alt="" src="${origin}/pictures/cover/${story.id}.png" width="100%" style="border-radius:12px;margin:12px 0"><p>${story.description}</p>${
    story.stock &&
    html`<div class="card"><p>${about(story.stock)}</p><a href="${origin}/stock/${story.stock.id}/${story.stock.nse || story.stock.bse}/overview/">Open ${story.stock.name}</a></div>`
  }`,
});

const reportPage = (call: Call): File => {
  // Unlike the stock pages this looks at the first segment alone, since the number there is a
  // report's and the company comes from the report.
  const report = reportById(Number(call.rest[0]));
  if (!report) return lost(call);
  // `report.call`, the broker's advice, is left out here because `call` already names the request
  // in this function.
  const { stock, broker, target, title } = report;
  return show(call, {
    title: `${stock.name}: ${report.call}`,
    body: html`${header(stock, broker)}<div class="card"><h2>${title}</h2><p>${report.call} with a target of ${money(stock, target)}.</p><a class="button" href="${call.origin}/files/report-${report.id}.pdf">Read the report</a></div>`,
  });
};

// Market pages

const institutions = (): Page => {
  // The same figures as the home data uses, so the newest row agrees with it.
  const today = netPurchases();
  // A fixed seed gives the same past flows on each request. They hang on the row and not on the
  // date.
  const random = randomFrom('flows of the last days');
  const days = sessions(HOME).slice(0, 10);
  // Row 0 takes today's real figures and draws nothing, so the first random pair goes to row 1.
  // Foreign is drawn before domestic in each row. The empty unit makes signed leave out its
  // percent sign.
  return {
    title: 'FII and DII activity',
    body: html`<h1>FII and DII activity</h1><p class="soft">Net purchases in ₹ Cr</p><div class="card">${tableOf(
      [
        ['Day', 'Foreign', 'Domestic'],
        ...days.map((day, i) => [
          longDate(day),
          signed(i ? round(between(random, -3400, 2600), 1) : today.foreign, ''),
          signed(i ? round(between(random, -900, 3800), 1) : today.domestic, ''),
        ]),
      ],
    )}</div>`,
  };
};

/**
 * `order` gives the number to sort by, highest first; it doesn't appear in the table. The open
 * interest is seeded by company name alone, so a company shows the same figure in each of these
 * lists, whatever its place.
 */
const derivativeList = (title: string, order: (one: Instrument) => number): Route =>
  page(({ origin }) => ({
    title,
    body: html`<h1>${title}</h1><p class="soft">${longDate(latestSession(HOME))}</p><div class="card">${tableOf(
      [
        ['Stock', 'Price', 'Day', 'Open interest'],
        ...members(INDICES[0] as IndexRow)
          .sort((a, b) => order(b) - order(a))
          .map((one) => [
            html`<a href="${origin}/stock/${one.id}/${one.nse}/futures-options/">${one.nse}</a>`,
            one.price,
            signed(quote(one).changeP),
            signed(round(between(randomFrom(`interest in ${one.name}`), -9, 12), 1)),
          ]),
      ],
    )}</div>`,
  }));

/**
 * The companies are those of the first index, as in the derivative lists, and the cast tells the
 * compiler that this index exists. A change of exactly 0 takes the colour of a rise.
 */
const heatmap = page(({ origin }) => ({
  title: 'Futures heatmap',
  body: html`<h1>Futures heatmap</h1><div style="display:grid;grid-template-columns:repeat(3,1fr);gap:6px">${members(
    INDICES[0] as IndexRow,
  ).map((one) => {
    const change = quote(one).changeP;
    return html`<a href="${origin}/stock/${one.id}/${one.nse}/futures-options/" style="padding:12px 6px;border-radius:8px;text-align:center;color:#fff;font-size:12px;background:${change >= 0 ? '#0b7a49' : '#b3373c'}">${one.nse}<br><b>${signed(change)}</b></a>`;
  })}</div>`,
}));

/**
 * Each participant has a seed of its own, so adding or moving one leaves the others' figures
 * alone. A long of 300 and a short of 120 give a net of +180K.
 */
const participants = page(() => ({
  title: 'Open interest by participant',
  body: html`<h1>Open interest by participant</h1><div class="card">${tableOf([
    ['Participant', 'Long', 'Short', 'Net'],
    ...['Clients', 'Institutions', 'Foreign investors', 'Own account'].map((name) => {
      const random = randomFrom(`interest of ${name}`);
      const long = Math.round(between(random, 80, 420));
      const short = Math.round(between(random, 80, 420));
      return [name, `${long}K`, `${short}K`, signed(long - short, 'K')];
    }),
  ])}</div>`,
}));

/**
 * One card per stage, in the order the stages are passed. The offer id doubles as the company id,
 * which is how the price since listing is found; without a price the last cell stays empty. A
 * price of 230 against an upper band of 200 shows +15%.
 */
const offerList = (title: string, ...stages: string[]): Route =>
  page(({ origin }) => ({
    title,
    body: html`<h1>${title}</h1>${stages.map((stage) => {
      const offers = OFFERS.filter((offer) => offer.stage === stage);
      return html`<div class="card"><h2>${stage}</h2>${tableOf([
        ['Company', 'Price band', stage === 'Listed' ? 'Since then' : ''],
        ...offers.map((offer) => {
          const price = instrument(offer.ipo_id)?.price;
          return [
            html`<a href="${origin}/ipo/${offer.ipo_id}/${offer.ipo_slug_name}/">${offer.company_name}</a>`,
            `₹${offer.low} - ₹${offer.high}`,
            price ? signed(round((price / offer.high - 1) * 100, 1)) : '',
          ];
        }),
      ])}</div>`;
    })}`,
  }));

const offerPage = (call: Call): File => {
  // Compares as text, so the segment must match the id exactly: "61" finds an offer, "061"
  // doesn't.
  const offer = OFFERS.find((one) => String(one.ipo_id) === call.rest[0]);
  if (!offer) return lost(call);
  const { company_name: name, low, high, stage } = offer;
  // The lot is the fewest shares that cost at least 14500 at the upper price. For 328 that is
  // 44.2, rounded up to 45; rounding down would fall short of the sum.
  return show(call, {
    title: name,
    body: html`<h1>${name}</h1><p class="soft">${stage}</p><div class="card"><div class="figures"><div>Price band<b>₹${low} - ₹${high}</b></div><div>Smallest lot<b>${Math.ceil(14500 / high)} shares</b></div></div></div>`,
  });
};

// The user's own pages

const resetPassword = page((call) => {
  // Read on both methods, so an address may fill the field in beforehand and the answer to the
  // form can repeat it.
  const email = text(call, 'email');
  // GET shows the form and POST the confirmation. The confirmation reads the same for each address
  // and looks no account up, so it doesn't tell whether one exists.
  const done = call.method === 'POST';
  return {
    title: 'Reset password',
    body: done
      ? html`<h1>Check your mail</h1><div class="card"><p>If there is an account for ${email}, a letter with a link is on its way.</p><button onclick="tell({type:'goBack'})">Back to the app</button></div>`
      : html`<h1>Reset your password</h1><form class="card" method="post"><label for="email">Email</label><input id="email" name="email" type="email" required autocomplete="email" value="${email}"><button>Send the link</button></form>`,
  };
});

/**
 * Runs in steps over the same address: sign in, confirm with GET, delete with POST. That is why it
 * answers with show in several places and isn't built with page.
 */
const deleteAccount = (call: Call): Answer => {
  if (!call.account) {
    return show(call, {
      title: 'Sign in first',
      body: html`<h1>Sign in first</h1><button onclick="tell({eventCode:100})">Sign in</button>`,
    });
  }
  // Anything but a POST just shows the question, so following a link to this page deletes nothing.
  if (call.method !== 'POST') {
    return show(call, {
      title: 'Delete account',
      body: html`<h1>Delete your account</h1><form class="card" method="post"><p>Watchlists, portfolios, alerts and notes of ${call.account.email} will be gone for good.</p><button>Delete my account</button></form>`,
    });
  }
  // Fetches the stored account by its email, because closeAccount takes an Account. The cast
  // relies on a signed-in email still having one.
  const account = findAccount(call.account.email) as Account;
  closeAccount(account);
  // Ends the key that this very request came with, so it doesn't outlive the account.
  endKey(call.key);
  // The app watches the links that are followed, so the success page is reached by one.
  return show(call, {
    title: 'Deleted',
    body: html`<a id="next" href="${call.origin}/accounts/account-successfully-deleted/">Continue</a>`,
    script: "document.getElementById('next').click()",
  });
};

/**
 * A missing limit gets a default that an ordinary positive price can't reach: Infinity above, 0
 * below. With rises at 110 a price of 112 counts, and so does 110 itself; with just falls at 90 a
 * price of 95 doesn't. The defaults replace undefined but not null.
 */
const isReached = ({ rises = Number.POSITIVE_INFINITY, falls = 0 }: Target, price: number) =>
  price >= rises || price <= falls;

/**
 * Serves both alert pages; `isListed` decides which targets appear. The manage page passes a test
 * that is always true, the triggered page passes isReached.
 */
const priceTargets = (title: string, isListed: typeof isReached): Route =>
  page((call) => {
    // Has to come before ownOf, which reads what belongs to the signed-in account.
    if (!call.account) {
      return {
        title,
        body: html`<h1>${title}</h1><div class="card"><p>Sign in to see your alerts.</p><button onclick="tell({eventCode:100})">Sign in</button></div>`,
      };
    }
    // flatMap lets each target give one row or none: [[...]] adds a row and [] drops it. Targets
    // whose company can't be found are dropped too, so `one.price` is read just when there is a
    // company.
    const rows = [...ownOf(call).targets].flatMap(([id, target]) => {
      const one = instrument(id);
      return one && isListed(target, one.price)
        ? [[one.name, money(one, one.price), target.rises ?? '-', target.falls ?? '-']]
        : [];
    });
    // The heading row is added after the count, so an empty list shows the sentence and not a
    // table with nothing but headings.
    return {
      title,
      body: html`<h1>${title}</h1><div class="card">${
        rows.length
          ? tableOf([['Stock', 'Price', 'Above', 'Below'], ...rows])
          : html`<p>No alerts yet.</p>`
      }</div>`,
    };
  });

/**
 * Keyed by the first segment after the address of the alert e-mail. The kind must be one that
 * stories carry, or the letter comes out without entries.
 */
const LETTERS: Record<string, [title: string, kind: StoryKind]> = {
  rapid_results: ['Rapid results', 'results'],
  conference_earnings_calls: ['Conference and earnings calls', 'call'],
  events: ['Upcoming events', 'presentation'],
  corporate_announcements: ['Corporate announcements', 'announcement'],
};

/** What an alert e-mail looks like. */
const alertLetter = open((call) => {
  // The empty array lets the destructuring go through for an unknown or missing segment; `title`
  // is then undefined and the next line answers with lost.
  const [title, kind] = LETTERS[call.rest[0] ?? ''] ?? [];
  if (!title) return lost(call);
  return show(call, {
    title,
    body: html`<h1>${title}</h1><p class="soft">This is what the e-mail looks like.</p>${stories(
      call.country,
    )
      .filter((story) => story.kind === kind)
      .slice(0, 5)
      .map(
        (story) => html`<div class="card"><h2>${story.title}</h2><p>${story.description}</p></div>`,
      )}`,
  });
});

/**
 * Writes the UTF-8 bytes as decimal numbers with commas: "Hi" becomes "72,105". The page's own
 * `save` builds the same form from fetched files, so both kinds of download reach the app alike.
 */
const bytesOf = (content: string): string => [...Buffer.from(content)].join(',');

/** One button for each thing that a page may ask of the app. */
const messages = page(({ origin }) => ({
  title: 'Page messages',
  body: html`<button class="plain mapp-back-button hidden" onclick="leave()">‹ Back</button><h1>What a page can ask for</h1>
<div class="card"><h2>Messages</h2>
<button onclick="tell({eventType:'showmessage',message:'Hello from the page'})">Show a message</button>
<button onclick="tell({eventType:'download',fileType:'text/csv',fileName:'Prices',blob:csv})">Save a CSV file</button>
<button onclick="save('pdf','Report','/files/stock-1001.pdf')">Save a PDF file</button>
<button onclick="save('xlsx','Stocks','/files/stocks.xlsx')">Save a spreadsheet</button>
<button onclick="tell({eventType:'download',fileType:'text/csv'})">Save a file without content</button>
<button onclick="tell({eventCode:100})">Sign in</button>
<button onclick="tell({type:'goBack'})">Close the page</button>
<button onclick="ReactNativeWebView.postMessage('no JSON')">Send something unreadable</button></div>
<div class="card"><h2>Links</h2><ul>
<li><a href="${origin}/stock/1001/AGNISARA/overview/">A stock's page</a></li>
<li><a href="${origin}/files/stock-1001.pdf">A PDF document</a></li>
<li><a href="${origin}/files/stocks.xlsx">A spreadsheet</a></li>
<li><a href="${origin}/mapp/webview/help/">Another page of this site</a></li>
<li><a href="https://example.com/">Somebody else's site</a></li></ul></div><p class="soft small" id="app">Not told that the app is here.</p>`,
  script: `var csv='${bytesOf('Stock,Price\nAgnisara Petroleum,1312.4\n')}';
function save(kind,name,address){fetch(address).then(function(r){return r.arrayBuffer()}).then(function(b){tell({eventType:'download',fileType:kind,fileName:name,blob:Array.from(new Uint8Array(b)).join(',')})})}
window.mobileAppCallback=function(){document.getElementById('app').textContent='The app is here.'}`,
}));

/**
 * Each question is a pair in the list, and adding a pair is enough to get another card.
 */
const help = page(({ origin }) => ({
  title: 'Help',
  body: html`<h1>Help</h1>${[
    [
      'How do I follow a stock?',
      'Open its page and tap "+Watchlist". The stock then stands in your list with its change since that day.',
    ],
    [
      'When do prices change?',
      'Prices are those of the last trading day. The page of a stock tells the time.',
    ],
    [
      'What do the three scores mean?',
      'Durability tells how sound the company is, valuation how cheap its shares are, momentum where the price is heading. Each runs from 0 to 100.',
    ],
  ].map(
    ([question, answer]) => html`<div class="card"><h2>${question}</h2><p>${answer}</p></div>`,
  )}<a class="button" href="${origin}/feedback/">Write to us</a>`,
}));

const scoresHelp = page(() => {
  // The first listed company serves as the example. The cast asserts that the list isn't empty;
  // with no companies `one` would be undefined and the page would have nothing to show.
  const [one] = listed(HOME) as [Instrument];
  // Read once, so the three cards describe the same company at the same moment.
  const scores = scoresOf(one);
  return {
    title: 'The three scores',
    body: html`<h1>The three scores</h1>${[
      ['Durability', scores.d, scores.dColor, 'Profits, debts and how steady both have been.'],
      [
        'Valuation',
        scores.v,
        scores.vColor,
        'The price beside earnings and possessions, and beside other companies.',
      ],
      [
        'Momentum',
        scores.m,
        scores.mColor,
        'Where the price stands against its averages and its past.',
      ],
    ].map(
      ([name, value, color, meaning]) =>
        html`<div class="card"><h2>${name}</h2><p>${meaning}</p><p class="soft small">Example, ${one.name}: <b class="${color}">${value}/100</b>, ${words(scores.dColor, 'well above', 'around', 'below')} most others.</p></div>`,
    )}`,
  };
});

/**
 * Each entry is a title and a text. The key is the path segment itself, so renaming one breaks the
 * links that lead to it.
 */
const FAQ: Record<string, [string, string]> = {
  'buy-sell-zone': [
    'Buy sell zone',
    "It compares the price to earnings ratio of today with the share's own past. On the left the share has rarely been cheaper, on the right rarely dearer.",
  ],
  swot: [
    'SWOT analysis',
    'Strengths and weaknesses lie in the company, opportunities and threats in the market. Each point is a screener that this company has passed.',
  ],
  checklist: [
    'Checklist',
    'Ten questions on the business, its finances, the price and the trend. More answers with yes are better; no single one decides.',
  ],
  forecaster: [
    'Forecaster',
    'What the analysts who follow the company expect: earnings, a price within a year, and whether they would buy.',
  ],
};

const faq = open((call) => {
  // A missing segment looks up the empty string, which has no entry, and so ends in lost just like
  // an unknown one.
  const found = FAQ[call.rest[0] ?? ''];
  if (!found) return lost(call);
  return show(call, {
    title: found[0],
    body: html`<h1>${found[0]}</h1><div class="card"><p>${found[1]}</p></div>`,
  });
});

/**
 * Stands in for a real import: the button sends the app a message to show, and no holdings change.
 */
const importPage = (title: string, action: string): Route =>
  page(() => ({
    title,
    body: html`<h1>${title}</h1><div class="card"><p>${action}</p><button onclick="tell({eventType:'showmessage',message:'Nothing to import on the practice server'})">Continue</button></div>`,
  }));

/** One figure and a limit for it; the real page lets its users combine them. */
const screenerForm = (call: Call): Answer => {
  // Missing, non-numeric and 0 all become undefined, which means a new screener. The create and
  // edit routes can therefore share this function.
  const id = Number(call.rest[0]) || undefined;
  const title = id ? 'Edit screener' : 'New screener';
  // Checked before ownOf, and before anything posted is read, so a signed-out POST saves nothing.
  if (!call.account) {
    return show(call, {
      title,
      body: html`<h1>${title}</h1><button onclick="tell({eventCode:100})">Sign in</button>`,
    });
  }
  const mine = ownOf(call);
  // Searches the user's own screeners alone, so the id of a built-in screen or of somebody else's
  // finds nothing and saveScreener is then called without an id.
  const old = mine.screeners.find((one) => one.id === id);
  // The names must match both the form fields below and ScreenerForm. fromEntries forgets which
  // keys it was given, hence the cast by way of unknown.
  const form = Object.fromEntries(
    ['title', 'by', 'sign', 'value'].map((name) => [name, text(call, name)]),
  ) as unknown as ScreenerForm;
  // Three outcomes: '' when nothing was posted, null when the screener was saved, and a text when
  // it was refused. The next check compares with null strictly, because '' must lead to the form.
  const wrong = call.method === 'POST' ? saveScreener(mine, form, old?.id) : '';
  if (wrong === null) {
    return show(call, {
      title,
      body: html`<h1>${form.title}</h1><p>Your screener is saved. You find it among your screeners.</p>`,
    });
  }
  // Gets sign and limit back from the query's last two words: "Return on Equity % > 15" gives ">"
  // and "15". Labels contain spaces, so it counts from the end. A saved query that doesn't end in
  // sign and value would fill the form wrongly.
  const [sign = '', value = ''] = old?.query.split(' ').slice(-2) ?? [];
  // Marks the option whose key equals the chosen one. With nothing chosen no option is marked, and
  // the browser shows the first.
  const option = (key: string, label: string, chosen?: string) =>
    html`<option value="${key}"${key === chosen ? new Html(' selected') : ''}>${label}</option>`;
  // In each field what was posted wins over the saved screener, so a refused form keeps what the
  // user typed. Because this uses `||`, a field that was emptied falls back to its saved value.
  return show(call, {
    title,
    body: html`<h1>${title}</h1>${wrong && html`<p class="negative" role="alert">${wrong}</p>`}<form class="card" method="post">
<label for="title">Name</label><input id="title" name="title" value="${form.title || old?.title}">
<p></p><label for="by">Companies whose</label><select id="by" name="by">${Object.entries(FIGURES).map(([key, figure]) => option(key, figure.label, form.by || old?.by))}</select>
<select name="sign" aria-label="Side">${option('>', 'is above', form.sign || sign)}${option('<', 'is below', form.sign || sign)}</select>
<p></p><label for="value">Limit</label><input id="value" name="value" inputmode="decimal" value="${form.value || value}">
<button>Save</button></form>`,
  });
};

/** Of all portfolios or of those that its address names, which is how the app learns of the choice. */
const portfolioReport = page((call) => {
  // Signed-out visitors get an empty list, so the code below runs without an account and the page
  // ends with the sign-in card.
  const mine = call.account ? ownOf(call).portfolios : [];
  // Splitting an empty text gives one empty string, which the filter removes. No ids at all
  // therefore means all portfolios; "3,7" gives "3" and "7".
  const chosen = text(call, 'portfolioIds').split(',').filter(Boolean);
  const theme = call.dark ? '&theme=dark' : '';
  // The id of "All" is the empty string, which equals the joined choice when nothing is chosen.
  // With two ids chosen the joined text is "3,7" and no pill is marked.
  const choices = [['All', ''], ...mine.map((one) => [one.name, String(one.id)])];
  // The address holds text and the portfolios hold ids, so they are compared as strings. Ids that
  // aren't the user's own match nothing here.
  const shown = mine.filter((one) => !chosen.length || chosen.includes(String(one.id)));
  // Lots whose company can't be found are left out of the table. Values use today's price: 10
  // shares at 45.5 are worth 455.
  return {
    title: 'Portfolio report',
    body: html`<h1>Portfolio report</h1>${
      mine.length > 0 &&
      html`<nav class="pills">${choices.map(
        ([name, id]) =>
          html`<a class="${id === chosen.join() ? 'chosen' : ''}" href="?portfolioIds=${id}${theme}">${name}</a>`,
      )}</nav>`
    }${shown.map(
      (portfolio) =>
        html`<div class="card"><h2>${portfolio.name}</h2>${tableOf([
          ['Stock', 'Quantity', 'Value'],
          ...portfolio.lots.flatMap((lot) => {
            const one = instrument(lot.stock);
            return one ? [[one.name, lot.qty, money(one, round(lot.qty * one.price))]] : [];
          }),
        ])}</div>`,
    )}${!call.account && html`<div class="card"><p>Sign in to see your portfolios.</p><button onclick="tell({eventCode:100})">Sign in</button></div>`}`,
  };
});

const welcome = page(({ origin }) => {
  // Sorted by company size, largest first; the table below takes the first ten.
  const largest = listed(HOME).sort((a, b) => size(b) - size(a));
  // Sets `inApp` itself, which overrides what show would work out from the request.
  return {
    title: 'Solvantra practice server',
    inApp: true,
    body: html`<h1>Practice server</h1><p>An invented market for trying the app. Sign in there as <b>demo@solvantra.example</b> with <b>practice-1</b>; one-time codes are <b>123456</b>.</p><div class="card"><h2>Pages</h2><ul>${[
      ['messages', 'What a page can ask for'],
      ['help', 'Help'],
      ['terms', 'Terms'],
      ['privacy', 'Privacy'],
      ['accounts/password/reset', 'Password reset'],
      ['ipo-dashboard-loader', 'IPOs'],
      ['futures-options/heatmap', 'Futures heatmap'],
    ].map(
      ([path, name]) => html`<li><a href="${origin}/mapp/webview/${path}/">${name}</a></li>`,
    )}</ul></div><div class="card"><h2>Largest companies</h2>${tableOf([
      ['Company', 'Price', 'Day', 'Promoters'],
      ...largest
        .slice(0, 10)
        .map((one) => [
          html`<a href="${origin}/mapp/webview/about-the-stock-loader/${one.id}/">${one.name}</a>`,
          one.price,
          signed(quote(one).changeP),
          `${ownership(one)[0]?.percent.Promoter}%`,
        ]),
    ])}</div>`,
  };
});

/** Addresses that open a screen in the app; in a browser they can only say so. */
const inTheApp = note(
  'Open this in the app',
  'This address leads to a screen of the Solvantra app. Touch it on a phone that has the app.',
);

/** The first segments of the addresses in the remote settings. */
const APP_PATHS = [...new Set(LINKS.map((link) => link.exp.split('/')[1] ?? ''))];

/**
 * Used for both the terms and the privacy page, so a change here shows on both.
 */
const TERMS = [
  'This is an invented service for trying the app. Companies, prices and people are made up.',
  'Whatever you enter stays in the memory of this computer until the server stops.',
];

/**
 * Kept in a constant because it is a route of its own and `options` also calls its `answer`.
 */
const derivativePages = stockPage(derivative);
/**
 * Ordered by company size, since the open interest in the table is drawn at random.
 */
const optionScreener = derivativeList('Options screener', size);
/** With a stock's number in the path it is that stock's option chain, without one the screener. */
const options = open((call) =>
  call.rest.some((part) => /^\d+$/.test(part))
    ? derivativePages.answer({ ...call, rest: ['options', ...call.rest] })
    : optionScreener.answer(call),
);

/**
 * The app paths are spread in first, so an entry written out below replaces one with the same
 * address. Order matters for that reason alone; move the spread to the end and the app note would
 * win instead.
 */
export const pageRoutes: Routes = {
  ...Object.fromEntries(APP_PATHS.map((path) => [`/${path}/`, inTheApp])),
  '/not-found/': open(lost),
  '/': welcome,
  '/mapp/webview/messages/': messages,
  '/mapp/webview/help/': help,
  '/mapp/webview/faq/': faq,
  '/mapp/webview/terms/': note('Terms and conditions', ...TERMS),
  '/mapp/webview/privacy/': note('Privacy policy', ...TERMS),
  '/mapp/webview/accounts/password/reset/': resetPassword,
  '/mapp/webview/accounts/delete-account/': open(deleteAccount),
  '/accounts/account-successfully-deleted/': note(
    'Your account is deleted',
    'You will be signed out in a moment.',
  ),
  '/mapp/webview/asm/': stockPage(asm),
  '/mapp/webview/buy-sell-zone/': stockPage(zonePage),
  '/mapp/webview/checklist/': stockPage(checklistPage),
  '/mapp/webview/forecaster/': stockPage(forecaster),
  '/mapp/webview/advanced-chart/': stockPage(advancedChart),
  '/mapp/webview/financials-loader/': stockPage(financials),
  '/mapp/webview/about-the-stock-loader/': stockPage(aboutPage),
  '/fundamentals/peer-comparison-view/': stockPage(compare),
  '/fundamentals/annual-earnings-credit-webview/': stockPage(filings),
  '/equity/delivery-analysis-webview/': stockPage(delivery),
  '/mapp/webview/post/': open(storyPage),
  '/mapp/webview/report/': open(reportPage),
  '/macro-data/fii-dii-webview/mapp-default/': page(institutions),
  '/mapp/webview/futures-options/dashboard/futures/': derivativeList(
    'Futures',
    (one) => quote(one).volume,
  ),
  '/mapp/webview/futures-options/dashboard/options/': derivativeList('Options', size),
  '/mapp/webview/futures-options/heatmap/': heatmap,
  '/mapp/webview/futures-options/futures/': derivativeList(
    'Futures screener',
    (one) => quote(one).changeP,
  ),
  '/mapp/webview/futures-options/options/': options,
  '/mapp/webview/futures-options/derivative/': derivativePages,
  '/mapp/webview/futures-options/builtup/': stockPage(buildUp),
  '/mapp/webview/futures-options/reports/participants-wise-oi/': participants,
  '/mapp/webview/ipo-dashboard-loader/': offerList('IPOs', 'Open', 'Upcoming'),
  '/mapp/webview/ipo-screener-loader/': offerList('Best and worst IPOs', 'Listed'),
  '/mapp/webview/ipo-screener-loader/recently-listed/': offerList('Recently listed', 'Listed'),
  '/mapp/webview/ipo-detail-loader/': open(offerPage),
  '/mapp/webview/alert-email/': alertLetter,
  '/mapp/webview/price-target-alert-loader/manage/': priceTargets(
    'Price target alerts',
    () => true,
  ),
  '/mapp/webview/price-target-alert-loader/triggered/': priceTargets('Triggered alerts', isReached),
  '/mapp/webview/portfolio-report-loader/': portfolioReport,
  '/mapp/webview/portfolio/import-portfolio/via-broker/': importPage(
    'Import from a broker',
    'Choose your broker and allow it to share your holdings.',
  ),
  '/mapp/webview/portfolio/import-portfolio/via-excel/': importPage(
    'Import a spreadsheet',
    'Upload a sheet with stock, date, quantity and price.',
  ),
  '/mapp/webview/screener/create-screener/loader/': open(screenerForm),
  '/mapp/webview/screener/edit-screener-loader/': open(screenerForm),
  'jqx-help-webview/': scoresHelp,
  '/basket/': note('Basket', 'Here a basket with these stocks would be put together.'),
  '/store/': note('App store', 'This is where the app would be found in the store.'),
};
