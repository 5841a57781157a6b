/*
 * Follows a guest from the search to a company's price, chart and fundamentals and back to the
 * search, where the typed text must still stand. The chosen chart period has to survive a visit to
 * another tab.
 */
import { button, enterAsGuest, expect, test } from './journey';

test('finds a company, reads its price and chart, looks elsewhere and comes back', async ({
  page,
}) => {
  const tab = (name: string) => page.getByRole('tab', { name, exact: true });
  await enterAsGuest(page);
  await page.getByText('Search for Stock').click();
  await page.getByPlaceholder('Search stock').fill('suvarna');
  await button(page, 'Suvarnagiri Bank').click();

  await expect(page.getByText('Last Updated')).toBeVisible();
  await expect(page.getByText('3M High')).toBeVisible();
  const line = page.locator('.highcharts-area-series path.highcharts-graph').first();
  const threeMonths = await line.getAttribute('d');
  await button(page, '1Y').click();
  await expect(page.getByText('1Y High')).toBeVisible();
  // The chart redraws some time after the press, so the path of its line is read repeatedly until
  // it differs from the three-month one.
  await expect.poll(() => line.getAttribute('d')).not.toBe(threeMonths);

  await tab('Fundamentals').click();
  await expect(page.frameLocator('iframe').locator('h1')).toHaveText('Suvarnagiri Bank');
  await tab('Overview').click();
  await expect(page.getByText('1Y High')).toBeVisible();

  await button(page, 'Go Back').click();
  await expect(page.getByPlaceholder('Search stock')).toBeVisible();
  await expect(page.getByPlaceholder('Search stock')).toHaveValue('suvarna');
  await button(page, 'Clear').click();
  await expect(page.getByText('Recent searches')).toBeVisible();
});
