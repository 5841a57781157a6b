/*
 * Tries what a company's page and a page of the server ask of the app around them: sign-in,
 * watchlist, price alert, portfolio, downloads and messages. The company tests go through the
 * action list with ask, and a guest who picks an action there has to sign in first. Lost
 * connections and refusals are put before the successful try, which then uses the same form.
 * Results are checked by messages and, for the list and the alert, by opening them again.
 */
import type { Page } from '@playwright/test';
import { answer, button, enterAsGuest, expect, follow, says, test } from './journey';

const ask = async (page: Page, action: string) => {
  await button(page, 'Action list').click();
  await button(page, action).click();
};

/** On the page of a company, signed in with an account that has nothing in it yet. */
const openSignedIn = async (page: Page) => {
  await enterAsGuest(page);
  await follow(page, '/stock/1148/ANNARASA/overview/');
  // The alert is asked for just to bring up the sign-in; callers ask for their own action
  // afterwards.
  await ask(page, 'Add Alert');
  await button(page, 'Continue with Google').click();
  await expect(page.getByText('Log in or Sign up to Continue:')).toBeHidden();
};

test('a guest signs in on the way and files the stock in a list of his own', async ({
  page,
  context,
}) => {
  await enterAsGuest(page);
  await follow(page, '/stock/1148/ANNARASA/overview/');
  await ask(page, 'Add/Remove to/from Watchlist');
  await button(page, 'Continue with Google').click();
  await expect(page.getByText('Log in or Sign up to Continue:')).toBeHidden();

  await ask(page, 'Add/Remove to/from Watchlist');
  await button(page, '+ New Watchlist').click();
  await page.getByLabel('Enter Watchlist Title').fill('Breakfast');
  await context.setOffline(true);
  await button(page, 'Create & Add Stock to Watchlist').click();
  await says(page, 'Network request failed');
  await context.setOffline(false);
  // The list comes into being, but the stock does not get in at the first try.
  answer({ path: 'watchlist/push/', status: 1, statusDescription: 'Busy' });
  await button(page, 'Create & Add Stock to Watchlist').click();
  await says(page, 'Busy');
  // The third press has only the stock left to add, as the list was made by the one before. The
  // count of 1 in the button's name shows that it got in.
  await button(page, 'Create & Add Stock to Watchlist').click();
  await says(page, 'Added to watchlist');
  await expect(button(page, 'Remove from Breakfast, 1 stocks')).toBeVisible();

  await button(page, 'DONE').click();
  // The address differs from the current one in nothing but its hash at most, which would not load
  // the document anew. Leaving for a blank page first forces a fresh start.
  await page.goto('about:blank');
  await follow(page, '/stock/1148/ANNARASA/overview/');
  await ask(page, 'Add/Remove to/from Watchlist');
  await expect(button(page, /^Remove from Breakfast/)).toBeVisible();
});

test('a target price keeps to its limits and is there the next time', async ({ page, context }) => {
  await openSignedIn(page);
  await ask(page, 'Add Alert');
  const price = page.getByLabel('Price Rises Above: price');
  // The field shows 0.00 until a price is suggested; read too soon, it would give 0 as the
  // starting point.
  await expect(price).not.toHaveValue('0.00');
  const suggested = Number(await price.inputValue());
  await button(page, 'Raise the price: Price Rises Above').click();
  // One press adds 1 and keeps two decimals: 2415.50 would become 2416.50.
  await expect(price).toHaveValue((suggested + 1).toFixed(2));

  await price.fill('100');
  // There are several Save buttons, and the first belongs to this alert; the button helper would
  // take the last.
  await page.getByRole('button', { name: 'Save' }).first().click();
  await says(page, 'Alert price cannot be less than last price');

  await button(page, '+10 %').click();
  const chosen = await price.inputValue();
  await context.setOffline(true);
  await page.getByRole('button', { name: 'Save' }).first().click();
  await says(page, 'Please try again');
  const isOn = page.getByRole('switch', { name: 'Price Rises Above' });
  await expect(isOn).not.toBeChecked();
  await context.setOffline(false);

  // The price is moved by 1 and then set by +10 % again. It must come out as chosen, so the 10 %
  // may not be reckoned from what the field holds.
  await button(page, 'Raise the price: Price Rises Above').click();
  await button(page, '+10 %').click();
  await page.getByRole('button', { name: 'Save' }).first().click();
  await says(page, 'Price alert saved');
  await page.getByLabel('Price Variations Day: +/-10%').click();
  await says(page, 'Alert added');
  await button(page, 'Close').click();

  await ask(page, 'Add Alert');
  await expect(isOn).toBeChecked();
  // Passing through Number drops closing zeros: 2530.00 is expected as 2530 when the form opens
  // again.
  await expect(price).toHaveValue(String(Number(chosen)));
  await expect(page.getByLabel('Price Variations Day: +/-10%')).toBeChecked();

  // After a refusal the server still watches the price.
  answer({ path: 'stock/alert/setStockPriceAlert/', status: 1, statusDescription: 'Not now' });
  await isOn.click();
  await says(page, 'Not now');
  await expect(isOn).toBeChecked();
});

test('shares are bought once, into a portfolio made on the way', async ({ page }) => {
  await openSignedIn(page);
  await ask(page, 'Add to Portfolio');
  await button(page, 'Select a Portfolio').click();
  await button(page, 'Create New Portfolio').click();
  await page.getByLabel('Enter Portfolio Title').fill('For later');
  await button(page, 'Create Portfolio').click();
  await says(page, 'Portfolio added');

  // A new portfolio is not yet the chosen one, so it is picked from the list like an older one.
  await button(page, 'Select a Portfolio').click();
  await button(page, 'For later').click();
  await button(page, 'Transaction Date').click();
  await button(page, 'OK').click();
  await page.getByLabel('Quantity').fill('0');
  await page.getByLabel('Price', { exact: true }).fill('2300');
  await button(page, 'Add to Portfolio').click();
  await says(page, 'Enter valid quantity');

  await page.getByLabel('Quantity').fill('12');
  // A refusal says so; the stock is of the user's own country.
  answer({ path: 'portfolio/addHolding/', status: 500 });
  await button(page, 'Add to Portfolio').click();
  await says(page, 'Please try again');
  await expect(page.getByText('Please Switch country to do the action')).toHaveCount(0);

  // Waits from before the press for the server's own word: a head status of 0 means accepted,
  // where the refusals in these tests carry another number.
  const bought = page.waitForResponse('**/portfolio/addHolding/');
  await button(page, 'Add to Portfolio').click();
  expect((await (await bought).json()).head.status).toBe(0);
  await says(page, 'Added to');
  await expect(page.getByText('Add Annarasa Foods to:')).toBeHidden();
});

test('a page of the server saves files and asks for a sign-in', async ({ page }) => {
  await enterAsGuest(page);
  await follow(page, '/mapp/webview/messages/');
  const frame = page.frameLocator('iframe');
  for (const [name, saved] of [
    ['Save a CSV file', /^Prices_\d+\.csv$/],
    ['Save a spreadsheet', /^Stocks_\d+\.xlsx$/],
  ] as const) {
    const download = page.waitForEvent('download');
    await frame.getByRole('button', { name }).click();
    // The digits in the name change, so the name is read from the download and the message must
    // repeat it exactly.
    const file = (await download).suggestedFilename();
    expect(file).toMatch(saved);
    await says(page, `Downloaded: ${file}`);
  }
  await frame.getByRole('button', { name: 'Save a file without content' }).click();
  await says(page, 'Something went wrong');

  await frame.getByRole('button', { name: 'Sign in' }).click();
  await button(page, 'Continue with Google').click();
  await expect(page.getByText('Log in or Sign up to Continue:')).toBeHidden();
  await expect(frame.getByRole('heading', { name: 'What a page can ask for' })).toBeVisible();

  // A link to a file leaves the page as it is.
  const linked = page.waitForEvent('download');
  await frame.getByRole('link', { name: 'A spreadsheet' }).click();
  await linked;
  // The button lies inside the frame, so it can answer only if following the file link has not
  // replaced the page there.
  await frame.getByRole('button', { name: 'Show a message' }).click();
  await says(page, 'Hello from the page');
});
