/*
 * Follows a visitor through the market pages, from lists of gainers, sectors and calendar entries
 * to the stock, industry or company behind them. The first test signs in because it ends in a
 * watchlist; the other two run as a guest. Where a tab should already be chosen on arrival, its
 * aria-selected is checked.
 */
import { answer, button, enterAsGuest, expect, says, signIn, test } from './journey';

test('from the day’s gainers to all of them, and one into the watchlist', async ({ page }) => {
  await signIn(page);
  await button(page, 'Ziruzav').click();
  await page.getByRole('link', { name: 'View all Top Gainers in Indus 500' }).click();
  await expect(page.getByRole('tab', { name: 'Indus 500' })).toHaveAttribute(
    'aria-selected',
    'true',
  );

  await button(page, 'Watch Gramodya National Bank').click();
  await button(page, /^Add to Core holdings, \d+ stocks$/).click();
  await expect(button(page, 'Gramodya National Bank is watched')).toBeAttached();
});

test('from the sectors to an industry, and no figure stands under a period that failed', async ({
  page,
}) => {
  await enterAsGuest(page);
  await button(page, 'Ziruzav').click();
  await page.getByRole('tab', { name: 'Sectors' }).click();
  await expect(page.locator('.highcharts-treemap-series').first()).toBeVisible();
  await expect(page.getByText('Banking and Fin...')).toBeVisible();

  // Prepared before the period is chosen, so that the request for the week meets it. The button
  // must then name the day, as the week has brought no figures.
  answer({ path: 'dashboard/v2/week/', status: 500 });
  await button(page, '% Day Change').click();
  await page.getByRole('radio', { name: '% Week Change' }).click();
  await says(page, 'Server error');
  await expect(button(page, '% Day Change')).toBeVisible();

  await page.getByRole('tab', { name: 'industries' }).click();
  await button(page, 'Search in this list').click();
  await page.getByPlaceholder('Search for industries').fill('private');
  await page.getByRole('link', { name: 'Private Banks' }).click();
  await expect(page.getByRole('heading', { name: 'Industry / Private Banks' })).toBeVisible();
  await expect(page.getByRole('link', { name: 'Udayvan Bank' })).toBeAttached();
});

test('a dividend on the calendar leads to the company’s dividends', async ({ page }) => {
  await enterAsGuest(page);
  await button(page, 'Calendar').click();
  await button(page, '7 Days').click();
  await page.getByRole('radio', { name: '1 Year' }).click();
  await button(page, 'Dividends').click();
  const first = page.getByRole('link', { name: /, Dividend, Ex Date, / }).first();
  // The label starts with the company: "Udayvan Bank, Dividend, Ex Date, ..." gives "Udayvan
  // Bank". It is read before the click, which leaves this page.
  const [name = ''] = (await first.getAttribute('aria-label'))?.split(',') ?? [];
  await first.click();
  await expect(page.getByRole('heading', { name })).toBeVisible();
  await expect(page.getByRole('tab', { name: 'Corporate Actions' })).toHaveAttribute(
    'aria-selected',
    'true',
  );
});
