/*
 * Takes mutual funds from the search by theme to their page, their calculator, their rivals and a
 * purchase. Screens below the topmost one stay in the document, which is why many locators end in
 * last(). Names and figures read from one screen are compared with the next, and rules given to
 * answer make loads and purchases fail on the way.
 */
import { answer, button, enterAsGuest, expect, follow, says, signIn, test } from './journey';

const BLUECHIP = '/mutual-fund/9001/pragyana-bluechip/';

test('finds a fund by rule, looks into it and works out what payments would have become', async ({
  page,
}) => {
  const tab = (name: string) => page.getByRole('tab', { name, exact: true }).last();
  const funds = page.getByRole('link', { name: /Plan - Growth$/ });
  await enterAsGuest(page);
  await button(page, 'MF').click();
  await page.getByRole('link', { name: 'Grow steadily' }).click();

  await expect(button(page, 'Remove Large Cap')).toBeVisible();
  await expect(funds.first()).toBeVisible();
  // Remembers which fund leads the list, so that a new leader proves that sorting by NAV has taken
  // effect.
  const best = await funds.first().textContent();
  await button(page, 'NAV').click();
  await expect(funds.first()).not.toHaveText(best ?? '');
  await button(page, 'Type').click();
  await page.getByRole('checkbox', { name: 'Regular' }).click();
  await page.getByRole('checkbox', { name: 'Direct' }).click();
  await button(page, 'DONE').click();
  await expect(button(page, 'Remove Regular Type')).toBeVisible();
  await page.getByRole('link', { name: 'Pragyana Bluechip Fund - Regular Plan - Growth' }).click();

  await expect(page.getByRole('radio', { name: 'Regular' }).last()).toBeChecked();
  await page.getByRole('radio', { name: 'Direct' }).last().click();
  await expect(
    page.getByText('Pragyana Bluechip Fund - Direct Plan - Growth').last(),
  ).toBeVisible();

  await tab('Return Calculator').click();
  await page.getByRole('slider', { name: 'Monthly Investment Amount' }).fill('10000');
  await page.getByRole('slider', { name: 'Investment Period (months)' }).fill('36');
  // The sentence repeats the input: 10000 comes back as ₹10,000 and 36 as 36 months. The outcome
  // is matched by shape alone, so ₹4,12,345 with 9.1% would do as well as other figures.
  const result = page.getByText(/^₹10,000 invested every month in this fund for 36 months/);
  await expect(result).toHaveText(/would now be ₹[\d,]+ \(Annualized returns [\d.]+%\)$/);
  await page.getByRole('radio', { name: 'LUMPSUM' }).click();
  await expect(page.getByText(/^₹10,000 invested once .*Absolute return/)).toBeVisible();
});

test('compares a fund with those like it, and looks into a better one', async ({ page }) => {
  const tab = (name: string) => page.getByRole('tab', { name, exact: true }).last();
  const links = page.getByRole('link', { name: /Plan - Growth$/ });
  await enterAsGuest(page);
  await follow(page, BLUECHIP);
  await tab('Similar Funds').click();
  await expect(links.filter({ hasText: 'Pragyana Bluechip' })).toBeVisible();
  // The name is kept for two checks: the page that opens must bear it, and the list must still
  // begin with it after going back.
  const better = (await links.first().textContent()) ?? '';
  await links.first().click();
  await expect(tab('Overview')).toHaveAttribute('aria-selected', 'true');
  await expect(page.getByText(better, { exact: true }).last()).toBeVisible();

  await page.goBack();
  await expect(tab('Similar Funds')).toHaveAttribute('aria-selected', 'true');
  await expect(links.first()).toHaveText(better);
});

test('says what could not be loaded, and keeps what is there', async ({ page }) => {
  const name = (plan: string) => page.getByText(`Pragyana Bluechip Fund - ${plan} Plan - Growth`);
  await enterAsGuest(page);
  // The test counts on the two overview rules being used in the order given: the first load fails,
  // the first Try Again gets the fund with two parts null, and the second Try Again brings the
  // chart.
  answer({ path: 'mutual-fund/overview/', times: 1, status: 500 });
  // What is not known of a fund does not take the rest away.
  answer({
    path: 'mutual-fund/overview/',
    times: 1,
    patch: { schemeInfo: null, similarFund: null },
  });
  answer({ path: 'mutual-fund/getMFEoD/', times: 1, status: 500 });
  await follow(page, BLUECHIP);
  await button(page, 'Try Again').click();
  await expect(name('Direct')).toBeVisible();
  // The chart alone is missing now.
  await button(page, 'Try Again').click();
  await expect(page.locator('.highcharts-area-series').first()).toBeVisible();

  answer({ path: 'mutual-fund/overview/', times: 1, status: 1, statusDescription: 'Not now' });
  await page.getByRole('radio', { name: 'Regular' }).click();
  // The refused switch must leave no mixture behind: the name and the chosen radio both still say
  // Direct.
  await expect(page.getByRole('alert').filter({ hasText: 'Not now' })).toBeVisible();
  await expect(name('Direct')).toBeVisible();
  await expect(page.getByRole('radio', { name: 'Direct' })).toBeChecked();
});

test('a refused purchase is told as one, and no other country is asked for', async ({ page }) => {
  // Buys the fund through the menu that the named button opens, first refused and then accepted.
  // It leaves with the form closed, but a sheet may remain open behind it, which the caller
  // closes.
  const buy = async (actions: string) => {
    await button(page, actions).click();
    await button(page, 'Add to Portfolio').click();
    await button(page, 'Select a Portfolio').click();
    await button(page, 'Ideas').click();
    await button(page, 'Transaction Date').click();
    await button(page, 'OK').click();
    await page.getByLabel('Quantity').fill('12.345');
    await page.getByLabel('Price', { exact: true }).fill('92.41');
    answer({ path: 'portfolio/addHolding/', status: 1, statusDescription: 'Not now' });
    await button(page, 'Add to Portfolio').click();
    await says(page, 'Please try again');
    // The form keeps its values after the refusal, so nothing is filled in again. The double press
    // must still send a single purchase, which the count at the end checks.
    await button(page, 'Add to Portfolio').dblclick();
    await says(page, 'Added to portfolio');
    await expect(page.getByLabel('Quantity')).toBeHidden();
  };
  const purchases: string[] = [];
  // Listens from before the sign-in, so that no purchase goes uncounted, refused ones included.
  page.on('request', (request) => {
    if (request.url().endsWith('portfolio/addHolding/')) purchases.push(request.url());
  });
  await signIn(page);
  await expect(button(page, 'MF')).toBeVisible();
  await follow(page, BLUECHIP);
  await buy('Action list');
  await button(page, 'Close').click();
  await page.getByRole('tab', { name: 'Similar Funds' }).click();
  // The server's table does not tell the country of a fund.
  await buy('Actions for Pragyana Bluechip Fund - Direct Plan - Growth');
  // Two runs of buy with one refused and one accepted request each make 4; a double press that
  // bought twice would make it 5 or 6.
  expect(purchases).toHaveLength(4);
});
