// Measures the built app on a processor slowed 4 times, beside an empty app with the same toolkit,
// navigation and store (tests/empty). It prints figures and judges nothing.
import { type BrowserContext, type CDPSession, chromium, type Page } from '@playwright/test';
import { findBrowser } from './browser.ts';
import { build, startBundle } from './build.ts';
import { BUILT_PORT, EMPTY_PORT, GALLERY_PORT, PRACTICE_PORT, portIsFree } from './ports.ts';
import { start } from './run.ts';
import { serve } from './serve.ts';

const SLOWED = 4;
/** Each is looked up, opened and left again. */
const COMPANIES = [
  'Agnisara Petroleum',
  'Meghvarta Technologies',
  'Suvarnagiri Bank',
  'Dhvanitar Telecom',
  'Narmavati Bank',
  'Lokvikram Bank',
  'Sanketra Infosystems',
  'Swadvana Consumer Products',
  'Setubandhan Infrastructure',
  'Dhanvriksh Finance',
];
/** Lists of the app itself, by their link and a text that stands on them. */
const LISTS = {
  'Frames of a screener': ['/screener/1/top-gainers/', 'Current Price'],
  'Frames of 500 funds': ['/mutual-fund-screener/', 'Subcategories'],
};
/** Those of a user who owns and follows many stocks: the request, how many rows, the link, a text. */
const OWN_LISTS = {
  'Frames of 500 holdings': ['portfolio/holdings/v2/', 500, '/portfolio/holdings/', 'Sort by:'],
  'Frames of 200 watched stocks': [
    'watchlist/tabledata/global/',
    200,
    '/watchlist/your_watchlist/',
    'Core holdings',
  ],
} as const;
const ROUNDS = 3;
const MEMORY = `Memory after each ${COMPANIES.length} screens`;

type Figures = Record<string, string>;

async function slowed(page: Page): Promise<CDPSession> {
  const session = await page.context().newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate: SLOWED });
  return session;
}

async function secondsUntil(page: Page, address: string, text: string): Promise<string> {
  await slowed(page);
  const begin = Date.now();
  await page.goto(address, { waitUntil: 'commit' });
  await page.getByText(text).first().waitFor({ timeout: 60_000 });
  return `${((Date.now() - begin) / 1000).toFixed(2)} s`;
}

/** The longest frame and the one that 95 of 100 stay below, while the page scrolls 6,000 points. */
async function frames(page: Page, direction: 'down' | 'right'): Promise<string> {
  const session = await slowed(page);
  await page.evaluate(() => {
    const times: number[] = [];
    Object.assign(window, { frameTimes: times });
    const note = (time: number) => {
      times.push(time);
      requestAnimationFrame(note);
    };
    requestAnimationFrame(note);
  });
  for (let pull = 0; pull < 5; pull++) {
    await session.send('Input.synthesizeScrollGesture', {
      x: 250,
      y: 500,
      xDistance: direction === 'right' ? -1200 : 0,
      yDistance: direction === 'down' ? -1200 : 0,
      speed: 2000,
      // A made-up touch moves nothing in a browser without a window; a wheel does.
      gestureSourceType: 'mouse',
    });
  }
  const times = await page.evaluate(
    () => (window as unknown as { frameTimes: number[] }).frameTimes,
  );
  const lengths = times
    .slice(1)
    .map((time, index) => time - times[index])
    .sort((a, b) => a - b);
  const at = (share: number) => Math.round(lengths[Math.floor((lengths.length - 1) * share)]);
  return `${at(0.95)} ms, longest ${at(1)} ms`;
}

async function memory(page: Page): Promise<string> {
  const session = await page.context().newCDPSession(page);
  await session.send('HeapProfiler.collectGarbage');
  const { usedSize } = await session.send('Runtime.getHeapUsage');
  return `${Math.round(usedSize / 1_000_000)} MB`;
}

async function inNewPage<T>(context: BrowserContext, work: (page: Page) => Promise<T>): Promise<T> {
  const page = await context.newPage();
  try {
    return await work(page);
  } finally {
    await page.close();
  }
}

async function measureEmpty(context: BrowserContext): Promise<Figures> {
  const home = `http://localhost:${EMPTY_PORT}`;
  return {
    'First useful screen': await inNewPage(context, (page) => secondsUntil(page, home, 'Row 0')),
    'Frames of a long list': await inNewPage(context, async (page) => {
      await page.goto(home);
      await page.getByText('Row 0').waitFor();
      return frames(page, 'down');
    }),
    [MEMORY]: await inNewPage(context, async (page) => {
      await page.goto(home);
      for (const _ of COMPANIES) {
        await page.getByText('Another screen').last().click();
        await page.waitForTimeout(500);
        await page.getByRole('button', { name: 'Back', exact: true }).last().click();
      }
      return memory(page);
    }),
  };
}

/** Repeats the rows of a reply's table until there are that many, each a stock of its own. */
async function lengthen(context: BrowserContext, path: string, count: number): Promise<void> {
  await context.route(`**/${path}**`, async (route) => {
    const response = await route.fetch();
    const json = await response.json();
    const { tableHeaders, tableData } = json.body;
    const id = tableHeaders.findIndex(
      (column: { unique_name: string }) => column.unique_name === 'stock_id',
    );
    json.body.tableData = Array.from({ length: count }, (_, row) =>
      tableData[row % tableData.length].with(id, 100_000 + row),
    );
    await route.fulfill({ response, json });
  });
}

async function measureUser(context: BrowserContext): Promise<Figures> {
  const home = `http://localhost:${BUILT_PORT}`;
  await inNewPage(context, async (page) => {
    await page.goto(home);
    await page.getByText('India').click();
    await page.getByRole('button', { name: 'Sign In', exact: true }).click();
    await page.getByPlaceholder('Email ID').fill('demo@solvantra.example');
    await page.getByPlaceholder('Password').fill('practice-1');
    await page.getByRole('button', { name: 'LogIn', exact: true }).click();
    await page.getByText('Market breadth').waitFor();
  });
  const figures: Figures = {};
  for (const [name, [path, count, link, text]] of Object.entries(OWN_LISTS)) {
    await lengthen(context, path, count);
    figures[name] = await inNewPage(context, async (page) => {
      const address = `http://localhost:${PRACTICE_PORT}${link}`;
      await page.goto(`${home}/#open=${encodeURIComponent(address)}`);
      await page.getByText(text).last().click();
      await page.waitForTimeout(2000);
      return frames(page, 'down');
    });
  }
  return figures;
}

async function measureApp(context: BrowserContext): Promise<Figures> {
  const home = `http://localhost:${BUILT_PORT}`;
  const widgets = `http://localhost:${GALLERY_PORT}`;

  await inNewPage(context, async (page) => {
    await page.goto(home);
    await page.getByText('India').click();
    await page.getByRole('button', { name: 'Continue as Guest' }).click();
    await page.getByRole('dialog').getByRole('button', { name: 'Continue as Guest' }).click();
    await page.getByText('Market breadth').waitFor();
    await page.waitForTimeout(2000);
  });

  const lists: Figures = {};
  for (const [name, [link, text]] of Object.entries(LISTS)) {
    lists[name] = await inNewPage(context, async (page) => {
      const address = `http://localhost:${PRACTICE_PORT}${link}`;
      await page.goto(`${home}/#open=${encodeURIComponent(address)}`);
      await page.getByText(text).first().waitFor();
      await page.waitForTimeout(2000);
      return frames(page, 'down');
    });
  }
  const growth: string[] = [];

  return {
    ...lists,
    'First useful screen': await inNewPage(context, (page) =>
      secondsUntil(page, home, 'Market breadth'),
    ),
    'Frames of a long list': await inNewPage(context, async (page) => {
      await page.goto(`${widgets}/?section=widgets&item=LongList`);
      await page.waitForTimeout(2000);
      return frames(page, 'down');
    }),
    'Frames of a wide table': await inNewPage(context, async (page) => {
      await page.goto(`${widgets}/?section=display&item=Large%20table`);
      await page.getByText('Load 500 rows').click();
      await page.waitForTimeout(2000);
      return frames(page, 'right');
    }),
    [MEMORY]: await inNewPage(context, async (page) => {
      await page.goto(home);
      await page.getByText('Market breadth').waitFor();
      await page.getByText('Search for Stock').click();
      for (let round = 0; round < ROUNDS; round++) {
        for (const name of COMPANIES) {
          await page.getByPlaceholder('Search stock').fill(name);
          await page.getByRole('button', { name, exact: true }).click();
          await page.getByText('Last Updated').waitFor();
          await page.getByRole('button', { name: 'Go Back' }).last().click();
        }
        growth.push(await memory(page));
      }
      return growth.join(', ');
    }),
  };
}

await build(['web'], 'dist/web');
await build(['web'], 'dist/gallery', 'tests/gallery/index.tsx');
await build(['web'], 'dist/empty', 'tests/empty/index.tsx');

if (await portIsFree(PRACTICE_PORT)) start('node', ['practice-server/main.ts']);
await Promise.all([
  serve('dist/web', BUILT_PORT),
  serve('dist/gallery', GALLERY_PORT),
  serve('dist/empty', EMPTY_PORT),
]);
const browser = await chromium.launch({ executablePath: findBrowser() });
const phone = { viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true };
const kB = (folder: string) => `${Math.round(startBundle(folder).bytes / 1000)} kB`;

const app = {
  'Start bundle': kB('dist/web'),
  ...(await measureApp(await browser.newContext(phone))),
  ...(await measureUser(await browser.newContext(phone))),
};
const empty: Figures = {
  'Start bundle': kB('dist/empty'),
  ...(await measureEmpty(await browser.newContext(phone))),
};

const line = (name: string, ours: string, bare: string) =>
  console.log(`${name.padEnd(30)}${ours.padEnd(28)}${bare}`);
console.log(`\nProcessor slowed ${SLOWED} times`);
line('', 'Solvantra', 'empty app');
for (const [name, value] of Object.entries(app)) line(name, value, empty[name] ?? '-');

await browser.close();
// Its servers would keep it running.
process.exit();
