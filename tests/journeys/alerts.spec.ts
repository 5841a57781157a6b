/*
 * Follows alerts from the list where they are kept to what they lead to: a spreadsheet, a choice
 * of stocks, a stock's page. The tests sign in first and then use open to reach a tab by its
 * address. Changes are checked against what the server tells afterwards, by a message, a reload or
 * a new count, and refusals are set up with answer just before the press that meets them.
 */
import type { Page } from '@playwright/test';
import { answer, button, expect, follow, says, signIn, test } from './journey';

/**
 * Needs the home screen in view, after signIn or a reload: it waits for a text there before it
 * hands over the address.
 */
const open = async (page: Page, tab: string) => {
  await expect(page.getByText('Set alerts now')).toBeVisible();
  await follow(page, `/alerts/${tab}/`);
};

test('an e-mail alert stays on, and the spreadsheets behind it can be saved', async ({ page }) => {
  await signIn(page);
  await open(page, 'superstar');
  const weekly = page.getByRole('checkbox', { name: 'Superstar Alert, weekly' });
  await expect(weekly).not.toBeChecked();
  await weekly.click();
  await says(page, 'Alert has been set');
  await page.reload();
  await open(page, 'email');
  await page.getByRole('tab', { name: 'Superstar & Deals' }).click();
  await expect(weekly).toBeChecked();

  const sheet = button(page, /^Download daily superstar action/);
  // The wait starts before the press and is awaited after it; begun later, it could miss a quick
  // download.
  const saved = page.waitForEvent('download');
  await sheet.click();
  expect((await saved).suggestedFilename()).toMatch(/^superstars-\d+\.xlsx$/);
  await says(page, 'File Downloaded');
  answer({ path: '/files/', status: 1, statusDescription: 'This day has no spreadsheet' });
  await sheet.click();
  await says(page, 'This day has no spreadsheet');
});

test('one of the server’s own alerts, on stocks of one’s own choice', async ({ page }) => {
  await signIn(page);
  await open(page, 'alpha-alerts');
  await button(page, /^Choose Stock Universe/).click();
  await page.getByText('Indices', { exact: true }).click();
  await page.getByRole('checkbox', { name: 'Indus 50', exact: true }).click();
  // The choice has closed: a failure must not pass for a success.
  answer({ path: 'save-alphaalerts-stock-groups/', httpStatus: 500 });
  await button(page, 'Apply').click();
  await says(page, 'Network request failed');
  // The choice is made anew after the failure. Had the failed tick been kept, this second press on
  // the box would take it off again.
  await button(page, /^Choose Stock Universe/).click();
  await page.getByText('Indices', { exact: true }).click();
  await page.getByRole('checkbox', { name: 'Indus 50', exact: true }).click();
  await button(page, 'Apply').click();
  await says(page, 'Stock universes saved');
  await expect(button(page, 'Choose Stock Universe, 2 of 5')).toBeVisible();

  await button(page, 'Price and Volume, 2 active').click();
  await page.getByRole('checkbox', { name: 'Moves of the day, Losers' }).click();
  await expect(button(page, 'Price and Volume, 3 active')).toBeVisible();
  await page.getByRole('tab', { name: 'TRIGGERED' }).click();
  await expect(page.getByText('Top Losers', { exact: true }).first()).toBeVisible();
});

test('from a screener’s alert to a stock that it has found', async ({ page }) => {
  await signIn(page);
  await open(page, 'screener');
  await button(page, 'Near 52 Week High, alert history').click();
  await page
    .getByRole('button', { name: /Entries/ })
    .first()
    .click();
  const stock = page.getByRole('link').first();
  // Read before the press, because the link is left behind once the stock's page opens.
  const name = (await stock.getAttribute('aria-label')) ?? '';
  await stock.click();
  await expect(page.getByRole('heading', { name }).first()).toBeVisible();
});

test('a stock’s alert is taken back on its page, and is gone from the list behind', async ({
  page,
}) => {
  await signIn(page);
  await open(page, 'stock');
  await button(page, 'Price').click();
  const stock = page.getByRole('link', { name: 'Agnisara Petroleum' });
  await stock.click();
  await button(page, 'Action list').click();
  await button(page, 'Add Alert').click();
  await page.getByRole('checkbox', { name: 'Price Variations Day: +/-5%' }).click();
  await says(page, 'Alert removed');
  await button(page, 'Close').click();
  await button(page, 'Go Back').click();
  // The other stock comes first: a list not yet drawn has no links either, and the count of 0
  // below would pass too early.
  await expect(page.getByRole('link', { name: 'Dhvanitar Telecom' })).toBeVisible();
  await expect(stock).toHaveCount(0);
});
