/*
 * Goes from lists of news and broker reports to a single report, first as a user and then as a
 * guest. The user gets the document, while the guest may browse and search but is asked to sign in
 * on opening one. Pages underneath stay in the document, so first, last and has decide which of
 * several equal names is meant.
 */
import { button, enterAsGuest, expect, signIn, test } from './journey';

test('leads from the news of one’s own stocks to what brokers write about one', async ({
  page,
}) => {
  await signIn(page);
  await button(page, 'News').click();
  await page.getByRole('tab', { name: 'My Newsfeed' }).click();
  await expect(page.getByRole('tab', { name: 'Stock News' })).toBeVisible();
  const stock = page.getByRole('link', { name: /^[A-Z][\w ]+[\d,.]+ [+-][\d.]+%$/ }).first();
  // Cuts off price and change to keep the name: "Udayvan Bank 1,234.50 +1.20%" leaves "Udayvan
  // Bank ".
  const name = ((await stock.textContent()) ?? '').replace(/[\d,.]+ [+-].*/, '');
  // Two quick taps open one page.
  await stock.evaluate((link: HTMLElement) => {
    // Both clicks run in one go inside the page, without the checks and waits that Playwright puts
    // before a click of its own.
    link.click();
    link.click();
  });
  await expect(page.getByRole('heading', { name })).toBeVisible();
  // Hidden headings count too, so a second copy of the page underneath would be found.
  await expect(page.getByRole('heading', { name, includeHidden: true })).toHaveCount(1);

  // The page's own tab; a pill of the news has the same name.
  await page.getByRole('tab', { name: 'Reports' }).first().click();
  await expect(page.getByText('Avg Broker Target')).toBeVisible();
  await page.getByRole('button', { name: 'Open report' }).first().click();
  await expect(button(page, 'Download')).toBeVisible();
  await expect(page.getByRole('heading', { name }).last()).toBeVisible();
});

test('finds a broker’s reports, and keeps the documents for users', async ({ page }) => {
  await enterAsGuest(page);
  await button(page, 'Reports').click();
  const firstChart = page.getByText('Most Buys');
  await expect(firstChart).toBeVisible();
  await expect(page.getByRole('button', { name: 'Open report' }).first()).toBeAttached();
  await page.mouse.move(200, 600);
  await page.mouse.wheel(0, 3000);
  await button(page, 'Scroll to top').click();
  await expect(firstChart).toBeInViewport();
  await page.getByRole('button', { name: 'IPO', exact: true }).last().click();
  await expect(page.getByText('Tejasvana Batteries').first()).toBeVisible();

  await button(page, 'Search').click();
  await page.getByRole('tab', { name: 'Broker' }).click();
  await page.getByPlaceholder('Search reports by broker').fill('bluem');
  await button(page, 'Bluemarsh Partners').click();
  const heading = page.getByRole('heading', { name: 'Bluemarsh Partners' });
  await expect(heading).toBeVisible();
  // The screens below keep reports of their own.
  const reports = page.getByRole('button', { name: 'Open report' });
  // Of nested divs that hold both the heading and a report, the last in document order is the
  // innermost, which keeps out the reports of pages beneath.
  const brokersPage = page.locator('div', { has: heading }).filter({ has: reports }).last();
  await brokersPage.locator(reports).first().click();
  await expect(page.getByText('Log in or Sign up')).toBeVisible();
});
