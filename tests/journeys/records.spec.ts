/*
 * Drives the portfolio screens: shares are sold and the sale is corrected and undone, a slow sale
 * is awaited from another screen, a first holding is bought, and the price format is changed. The
 * two selling tests begin with openIdeas and derive the quantities they expect later from the
 * count it returns. Cards are read by their label through cells and figure. A reply that is to be
 * slow or refused is arranged with answer before the press that sends the request.
 */
import type { Page } from '@playwright/test';
import { answer, button, expect, says, signIn, test } from './journey';

const tab = (page: Page, name: string) => page.getByRole('tab', { name }).click();

/** The cells of cards that have a figure above this label. */
const cells = (page: Page, label: string) => page.getByText(new RegExp(`\\S\\s${label}$`));

/** The figure above a label, on the first card that has one. */
const figure = (page: Page, label: string) => cells(page, label).first().locator('xpath=child::*');

/** Opens the holdings of the portfolio "Ideas", and tells how many shares the first one has. */
async function openIdeas(page: Page): Promise<number> {
  await signIn(page);
  await button(page, /Invested.*Total P&L/).click();
  await tab(page, 'Holdings');
  await button(page, 'All Accounts').click();
  await button(page, 'Ideas').click();
  // Waits until the list has settled on the two holdings of this portfolio. The next line reads
  // the text once, without retrying, so it could otherwise pick up a figure from the view of all
  // accounts.
  await expect(cells(page, 'Quantity')).toHaveCount(2);
  // Number turns text with a thousands separator into NaN, so the first holding has to be small
  // enough to be shown as plain digits.
  return Number(await figure(page, 'Quantity').innerText());
}

test('shares are sold once, and the sale can be corrected and taken back', async ({ page }) => {
  // Keeps the body of each FIFO sale request. The listener has to be there before the first press,
  // as it reports only requests sent after it was added.
  const sales: unknown[] = [];
  page.on('request', (request) => {
    if (request.url().endsWith('portfolio/sellFIFO/')) sales.push(request.postDataJSON());
  });
  const held = await openIdeas(page);

  await button(page, '- Sell FIFO').click();
  // One share more than is held has to be refused. If 40 are held, 41 brings the message, and the
  // 10 entered next leave 30.
  await page.getByLabel('Quantity').fill(String(held + 1));
  await page.getByLabel('Sell Price').fill('300');
  await button(page, 'SELL').click();
  await expect(page.getByText('* exceeding than available.')).toBeVisible();
  await page.getByLabel('Quantity').fill('10');
  // The delay keeps the first request open while the second click of the double click lands, which
  // is when a form could send the sale twice.
  answer({ path: 'portfolio/sellFIFO/', delayMs: 300 });
  await button(page, 'SELL').dblclick();
  await says(page, 'Successfully sold 10 @ 300 using FIFO approach from this account.');
  await expect(figure(page, 'Quantity')).toHaveText(String(held - 10));
  // This check looks once and does not retry, so it comes after the message and the new quantity:
  // a second request would be in the array by then.
  expect(sales).toHaveLength(1);

  await tab(page, 'Realized P&L');
  // 10 shares at 300 make 3,000. After the price is corrected to 310, the same 10 make 3,100.
  await expect(figure(page, 'Sell Value')).toHaveText('₹3,000');
  await button(page, 'Edit').click();
  await page.getByRole('textbox', { name: 'Sell Price' }).fill('310');
  await button(page, 'Save Changes').click();
  await says(page, 'Transaction updated');
  await expect(figure(page, 'Sell Value')).toHaveText('₹3,100');
  await button(page, 'Undo Sell').click();
  await button(page, 'Yes, delete').click();
  await says(page, 'transaction has deleted.');
  // Its card has gone, and no other sale lies open in its place.
  await expect(cells(page, 'Sell Value')).toHaveCount(0);

  // The list of holdings knows without being asked to look again.
  await tab(page, 'Holdings');
  // Undoing the sale gives the 10 shares back, so the figure is again the one read at the start.
  await expect(figure(page, 'Quantity')).toHaveText(String(held));
});

test('a sale that is answered after its screen was left shows in the holdings', async ({
  page,
}) => {
  const held = await openIdeas(page);
  await button(page, 'Details').click();
  await button(page, 'Sell').click();
  await page.getByLabel('Quantity').fill('10');
  await page.getByLabel('Sell Price').fill('300');
  // Four seconds leave time to go back and open the details again, so that the reply finds another
  // screen than the one that sent the sale.
  answer({ path: 'portfolio/sellHolding/', delayMs: 4000 });
  await button(page, 'SELL').click();
  await button(page, 'Go Back').click();
  await button(page, 'Details').click();
  // The entry in the details is sought as the last match in the document, whereas figure reads the
  // first one, as it does in the list at the end.
  const entry = cells(page, 'Quantity').last();
  await expect(entry.locator('xpath=child::*')).toHaveText(String(held - 10));
  await button(page, 'Go Back').click();
  await expect(figure(page, 'Quantity')).toHaveText(String(held - 10));
});

test('a first purchase goes into a portfolio made on the way', async ({ page }) => {
  await signIn(page, 'popup@solvantra.example');
  await button(page, 'Close').click();
  await button(page, 'Portfolio').click();
  await tab(page, 'Holdings');
  await button(page, 'Add a holding').click();
  // Pressed with nothing chosen, to see that the form asks for a stock before anything else.
  await button(page, 'Add to Portfolio').click();
  await expect(page.getByText('* Please select any stock.')).toBeVisible();

  await button(page, 'Enter Stock Name').click();
  await page.getByLabel('Search Stock or MF').fill('tarang');
  await button(page, /^Tarangini Housing Finance/).click();
  await page.getByLabel('Quantity').fill('12');
  await button(page, 'Select a Portfolio').click();
  await button(page, 'Create new portfolio').click();
  await page.getByLabel('Enter Portfolio Title').fill('First steps');
  await button(page, 'Create Portfolio').click();
  await says(page, 'First steps created successfully.');
  await button(page, 'First steps').click();

  await button(page, 'Transaction Date').click();
  await button(page, 'OK').click();
  // Labels match by part of their text unless exact is set, so a longer label containing this word
  // could match as well.
  await page.getByLabel('Price', { exact: true }).fill('410.5');
  // The refusal must leave the form filled in: the second press below succeeds without a field
  // being entered again.
  answer({ path: 'portfolio/addHolding/', status: 1, statusDescription: 'The books are closed' });
  await button(page, 'Add to Portfolio').click();
  await says(page, 'The books are closed,Please try again');
  await button(page, 'Add to Portfolio').click();
  await says(page, 'Tarangini Housing Finance added to First steps');
  await expect(figure(page, 'Quantity')).toHaveText('12');
});

test('sales follow the price format at once', async ({ page }) => {
  await signIn(page);
  await button(page, /Invested.*Total P&L/).click();
  await tab(page, 'Realized P&L');
  // A space and a bracket must follow the digits directly, so "₹1,250.50 (" fits and "₹1.25K ("
  // does not. That proves the figure is still unshortened before the format changes.
  await expect(figure(page, 'Realized Gain')).toHaveText(/^₹-?[\d,.]+\s+\(/);
  await button(page, 'Price Format').click();
  await page.getByRole('radio', { name: 'Thousands (K)' }).click();
  await expect(figure(page, 'Realized Gain')).toHaveText(/^₹-?[\d,.]+K/);
});
