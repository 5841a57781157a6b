/*
 * Opens a stock's overview as a guest and tries what a reader does there: looking at figures,
 * touching the chart, scrolling, searching and coming back. The long test is one visit, so later
 * steps depend on where the earlier ones left the page. The loop at the end runs one check of a
 * two-finger gesture on two kinds of chart.
 */
import { button, enterAsGuest, expect, follow, test } from './journey';

test('a company at a glance, from its price to what it does', async ({ page }) => {
  await enterAsGuest(page);
  await follow(page, '/stock/1148/ANNARASA/overview/');
  await expect(page.getByText(/^NSE : ANNARASA \| BSE : /)).toBeVisible();

  await page.getByRole('button', { name: 'Returns over other periods' }).click();
  await expect(page.getByText('10 Year')).toBeVisible();
  await page.goBack();
  await expect(page.getByText('10 Year')).toBeHidden();

  // The figures above the chart follow the thumb, and return to the newest day when it leaves.
  const volume = page.getByText('Day Volume').locator('xpath=following-sibling::*');
  const chart = page.locator('.highcharts-root').first();
  // Waits for a figure, or newest could be read while the field is still empty.
  await expect(volume).toHaveText(/\d/);
  const newest = (await volume.textContent()) ?? '';
  // The second place makes the pointer move within the chart, not merely arrive on it.
  for (const x of [120, 130]) await chart.hover({ position: { x, y: 80 } });
  await expect(volume).not.toHaveText(newest);
  await page.mouse.move(5, 5);
  await expect(volume).toHaveText(newest);

  // Half-way down the page the reader looks something up, and goes on where he was.
  const about = page.getByText('What does Annarasa Foods do?');
  // Measured against the screen, so scrolling down makes it smaller; the same number after the
  // search means the same place.
  const top = () => chart.evaluate((it) => it.getBoundingClientRect().top);
  const atStart = await top();
  await page.mouse.move(195, 500);
  await page.mouse.wheel(0, 150);
  await expect.poll(top).toBeLessThan(atStart);
  await expect(chart).toBeVisible();
  const before = await top();
  await button(page, 'Search').click();
  await page.getByPlaceholder('Search stock').fill('suvarna');
  await expect(button(page, 'Suvarnagiri Bank')).toBeVisible();
  await page.goBack();
  await expect(chart).toBeVisible();
  expect(await top()).toBe(before);

  // Each section is drawn as the reader comes near.
  await expect(about).toHaveCount(0);
  await page.mouse.move(195, 500);
  await expect(async () => {
    // Sections are added on the way, so the full length is not there to be scrolled at once. The
    // short wait of 300 ms lets the next scroll follow soon.
    await page.mouse.wheel(0, 700);
    await expect(about).toBeInViewport({ timeout: 300 });
  }).toPass();

  await page.getByRole('button', { name: /^Strengths: / }).click();
  await expect(page.getByRole('tab', { name: 'Weakness' })).toBeVisible();
});

test('forecasts are for users: a guest is asked to sign in', async ({ page }) => {
  await enterAsGuest(page);
  await follow(page, '/stock/1148/ANNARASA/overview/');
  const eps = page.getByText('Earnings were');
  await expect(eps).toBeAttached();
  await page.getByRole('button', { name: 'View All' }).first().click();
  await expect(page.getByText('Log in or Sign up to Continue:')).toBeVisible();
});

for (const [what, address] of [
  ['a price', '/stock/1148/ANNARASA/overview/'],
  ["a sector's stocks", '/sector/300/banking-and-finance/'],
]) {
  test(`two fingers leave the chart of ${what} as it is`, async ({ page }) => {
    await enterAsGuest(page);
    await follow(page, address);
    const chart = page.locator('.highcharts-root').first();
    await chart.hover();
    const { x, y, width, height } = (await chart.boundingBox())!;
    const screen = await page.context().newCDPSession(page);
    // Playwright's touchscreen offers just taps, so the gesture is sent over the browser's own
    // protocol. Places are parts of the chart's width: 0.4 and 0.6 of 300 pixels are 120 and 180
    // from its left edge.
    const touch = (type: string, ...places: number[]) =>
      screen.send('Input.dispatchTouchEvent', {
        type: type as 'touchStart',
        touchPoints: places.map((at, id) => ({ x: x + at * width, y: y + height / 2, id })),
      });
    await touch('touchStart', 0.4, 0.6);
    // The fingers part from 0.4 and 0.6 to 0.3 and 0.7, and at last to 0.2 and 0.8.
    for (const way of [0.1, 0.15, 0.2]) await touch('touchMove', 0.4 - way, 0.6 + way);
    await touch('touchEnd');
    // Highcharts shows this button once a chart is zoomed.
    expect(await chart.textContent()).not.toContain('Reset zoom');
  });
}
