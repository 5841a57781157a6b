/*
 * Tries single widgets in the gallery, outside the app: tabs with a shrinking header, sheets, the
 * quick menu and pills. Each test opens its item with show and then works with real positions and
 * touches, since most of these checks depend on where and when a tap lands. For two taps at an
 * exact interval, placeOf supplies the points and tapTwice holds the page's clock.
 */
import type { Locator, Page } from '@playwright/test';
import { expect, GALLERY, test } from './journey';

const show = async (page: Page, item: string) => {
  await page.goto(`${GALLERY}/?section=widgets&item=${item}`);
  // It is built at the first visit: a busy machine takes longer for that than a press waits.
  await page.locator('#root').getByText(/\S/).first().waitFor({ timeout: 120_000 });
};

test('a tab follows its pager, and the header shrinks once', async ({ page }) => {
  await show(page, 'Tabs');
  await page.getByRole('tab', { name: 'Deals' }).click();
  await expect(page.getByTestId('chosen')).toHaveText('3 Deals');
  await expect(page.getByRole('tab', { name: 'Deals' })).toHaveAttribute('aria-selected', 'true');

  const title = page.getByRole('heading', { name: 'Solvantra Steel' });
  const height = async () => (await title.boundingBox())?.height ?? 0;
  const large = await height();
  const list = page.getByText('Deals page');
  // Starts at the text and climbs to the nearest ancestor whose content is taller than its box,
  // which is the one that scrolls. If there is none, nothing is moved.
  const scrollTo = (top: number) =>
    list.evaluate((line, y) => {
      let view = line.parentElement;
      while (view && view.scrollHeight <= view.clientHeight) view = view.parentElement;
      if (view) view.scrollTop = y;
    }, top);
  await scrollTo(150);
  // A fixed wait is needed here because the height must not change. A repeated check would pass at
  // its first look, before the header had any time to shrink.
  await page.waitForTimeout(300);
  expect(await height()).toBe(large);
  await scrollTo(600);
  await expect.poll(height).toBeLessThan(large);
  await scrollTo(0);
  await expect.poll(height).toBe(large);
});

test('a sheet closes by its cross, its backdrop, Escape and a drag at its top', async ({
  page,
}) => {
  await show(page, 'Sheets');
  const sheet = page.getByText('Add to watchlist');
  const { height } = page.viewportSize()!;
  const drag = async (way: number) => {
    // A point just below 40 percent of the window's height, where the top of the sheet can be
    // gripped. With a height of 800 that is 320 + 15 = 335, and a drag of 300 ends at 635.
    const top = height * 0.4 + 15;
    await page.mouse.move(100, top);
    await page.mouse.down();
    // The ten steps produce movements in between, as a finger would, instead of one jump to the
    // end.
    await page.mouse.move(100, top + way, { steps: 10 });
    await page.mouse.up();
  };
  const closings = {
    cross: () => page.getByRole('button', { name: 'Close' }).last().click(),
    backdrop: () => page.touchscreen.tap(100, 100),
    escape: () => page.keyboard.press('Escape'),
    drag: () => drag(300),
    'backdrop, also if a finger holds it then': async () => {
      // The tap starts the closing, and the short drag of 80 takes hold of the sheet while it is
      // on its way. It must still close and not stay open.
      await page.touchscreen.tap(100, 100);
      await drag(80);
    },
  };
  for (const [name, close] of Object.entries(closings)) {
    // The second click falls where the sheet is opening and must not close it. The name passed to
    // the checks tells which way of closing failed.
    await page.getByText('Bottom sheet', { exact: true }).dblclick();
    await expect(sheet, name).toBeInViewport();
    // The mouse gets there once it stands still.
    await sheet.hover();
    await close();
    await expect(sheet, name).toHaveCount(0);
    await expect(page.getByTestId('log')).toHaveText('closed');
  }
});

type Place = readonly [x: number, y: number];

const placeOf = async (locator: Locator): Promise<Place> => {
  const { x, y } = (await locator.boundingBox())!;
  // Five pixels in from the top left corner, so that the tap lands within the element and not on
  // its edge.
  return [x + 5, y + 5];
};

/** Time stands still in between, however busy the machine is. */
async function tapTwice(page: Page, first: Place, ms: number, second = first) {
  await page.clock.install();
  // The clock can only be paused at a time still to come, hence the extra second. From then on the
  // page's timers stand still until runFor moves them by exactly the given interval.
  await page.clock.pauseAt((await page.evaluate(() => Date.now())) + 1000);
  await page.touchscreen.tap(...first);
  await page.clock.runFor(ms);
  await page.touchscreen.tap(...second);
  await page.clock.resume();
}

test('the second tap on what opens or closes a sheet presses nothing in it', async ({ page }) => {
  await show(page, 'Sheets');
  const sheet = page.getByText('Add to watchlist');
  // Measured before the sheet opens, because this point is needed again for the second round.
  const opener = await placeOf(page.getByText('Bottom sheet', { exact: true }));
  await page.touchscreen.tap(...opener);
  await sheet.hover();
  const cross = await placeOf(page.getByRole('button', { name: 'Close' }).last());
  // The first tap closes the sheet. The second, 50 ms later, lands on the button for another sheet
  // behind it, which must not open.
  await tapTwice(page, cross, 50, await placeOf(page.getByText('Another sheet')));
  await expect(sheet).toHaveCount(0);
  await expect(page.getByText('Second')).toHaveCount(0);
  // Now the other way round: the first tap opens the sheet, and the second falls 200 ms later
  // where its cross will be. The sheet has to stay.
  await tapTwice(page, opener, 200, cross);
  await expect(sheet).toBeInViewport();
});

test('the second tap on an action of the quick menu takes nothing back', async ({ page }) => {
  await show(page, 'QuickMenu');
  await page.getByRole('button', { name: 'Floating menu' }).click();
  await tapTwice(page, await placeOf(page.getByRole('button', { name: 'Search' })), 100);
  await expect(page.getByTestId('log')).toHaveText('search');
});

test('a thumb that just misses a pill still hits it', async ({ page }) => {
  await show(page, 'Pills');
  for (const name of ['Nifty 50', 'bonus']) {
    const pill = page.getByRole('tab', { name, exact: true });
    // The pills move by themselves at first, so that the selected one is seen.
    await expect(async () => {
      await pill.scrollIntoViewIfNeeded();
      const { x, y, width } = (await pill.boundingBox())!;
      // Aims 5 pixels above the pill: one whose top is at 200 is tapped at 195, halfway along its
      // width.
      await page.touchscreen.tap(x + width / 2, y - 5);
      // The short limit ends a missed attempt soon. The whole block then runs again with a fresh
      // position, as the pill may have moved between measuring and tapping.
      await expect(pill).toHaveAttribute('aria-selected', 'true', { timeout: 500 });
    }).toPass();
  }
});
