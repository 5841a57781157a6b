/*
 * Reads two analysis tabs of a stock and makes a request fail in each. The two differ in what must
 * remain: a quarter that fails clears the old figures and offers another try, while failed candles
 * leave the former ones on screen.
 */
import { answer, button, enterAsGuest, expect, follow, says, test } from './journey';

test('who owns a company, quarter by quarter', async ({ page }) => {
  await enterAsGuest(page);
  await follow(page, '/stock/1008/MEGHVARTA/shareholding/');
  await expect(page.getByText('Holding Pattern')).toBeVisible();
  const promoterHistory = page.getByRole('button', { name: 'Holding history of Promoter' });
  // The figure has no name of its own, so it is found as the nearest element before the history
  // button.
  const promoter = promoterHistory.locator('xpath=preceding-sibling::*[1]');
  const newest = await promoter.textContent();

  // A quarter that does not load shows no other one's figures, and can be tried again.
  answer({ path: 'share-holding', status: 500 });
  await button(page, 'Show More').click();
  // Counting starts at 0, so this is the fourth quarter offered. Its figure has to differ from the
  // one in newest, or the check below could not tell them apart.
  await page.getByRole('radio').nth(3).click();
  await expect(button(page, 'Try Again')).toBeVisible();
  await expect(promoter).toHaveCount(0);
  await button(page, 'Try Again').click();
  await expect(promoter).toBeVisible();
  await expect(promoter).not.toHaveText(newest ?? '');

  await promoterHistory.click();
  const history = page.getByRole('dialog');
  await expect(history.getByText('Historical shareholding details for Meghvarta')).toBeVisible();
  await expect(history.getByText(newest ?? '')).toBeVisible();
});

test("what the price says, in candles of one's choice", async ({ page }) => {
  await enterAsGuest(page);
  await follow(page, '/stock/1302/ATALIKA/technicals/');
  await expect(page.getByText('Day RSI')).toBeVisible();
  await button(page, '1 Week').click();
  await expect(page.getByText('Week RSI')).toBeVisible();

  // Without an answer the mark goes back to what is on screen.
  answer({ path: 'technical-analysis', status: 500 });
  await button(page, '15 Min').click();
  await says(page, 'Server error');
  await expect(page.getByText('Week RSI')).toBeVisible();

  await page.getByRole('tab', { name: 'Delivery' }).click();
  const delivery = page.frameLocator('iframe').last();
  await expect(delivery.getByText('Shares that really changed hands')).toBeVisible();
});
