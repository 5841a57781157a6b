/*
 * Makes, fills, renames and deletes watchlists, and checks that a change made on one screen shows
 * on the others. Refusals and delays are arranged with answer, while sent records the requests
 * that really go out, so a test can tell one request from two and see the exact title that was
 * sent. Cards are found by the beginning of their name, since more text follows the title.
 */
import type { Page } from '@playwright/test';
import { answer, button, expect, follow, says, signIn, test } from './journey';

const title = (page: Page) => page.getByLabel('Enter Watchlist Title');
/**
 * The name goes into the pattern as it is, so it must not contain characters with a meaning there,
 * such as brackets or a plus sign.
 */
const card = (page: Page, name: string) =>
  page.getByRole('button', { name: new RegExp(`^${name}`) }).last();

/**
 * Returns the array at once and goes on filling it as requests are sent. It has to be called
 * before the action in question, because earlier requests are not included.
 */
const sent = (page: Page, path: string) => {
  const requests: Record<string, unknown>[] = [];
  page.on('request', (request) => {
    if (request.url().endsWith(path)) requests.push(request.postDataJSON());
  });
  return requests;
};

test('a list of one’s own is made once, filled, and gone again', async ({ page }) => {
  await signIn(page);
  await button(page, 'Watchlist').click();
  await button(page, 'Create Watchlist').click();
  await title(page).fill('Breakfast');
  // What was typed outlasts a refusal.
  answer({ path: 'watchlist/add/', status: 1, statusDescription: 'Ask again in a minute' });
  await button(page, 'Create Watchlist').click();
  await says(page, 'Ask again in a minute');
  // Recording starts after the refused attempt, so the single request expected below is the one
  // from the double click.
  const created = sent(page, 'watchlist/add/');
  // Keeps the reply away for 300 ms, so that the second click comes while the first request is
  // still open.
  answer({ path: 'watchlist/add/', delayMs: 300 });
  await button(page, 'Create Watchlist').dblclick();
  await says(page, 'Watchlist created');
  expect(created).toHaveLength(1);

  await card(page, 'Breakfast').click();
  await button(page, 'Add a Stock').click();
  await page.getByLabel('Search Stock or MF').fill('ta');
  answer({ path: 'watchlist/push/', status: 1, statusDescription: 'Only ten lists a day' });
  await button(page, /^Tarangini Housing Finance/).click();
  await says(page, 'Only ten lists a day');
  // The search is opened and typed in again after the refusal; only this second attempt puts the
  // stock on the list.
  await button(page, 'Add a Stock').click();
  await page.getByLabel('Search Stock or MF').fill('ta');
  await button(page, /^Tarangini Housing Finance/).click();
  await expect(button(page, /^Remove from Breakfast/)).toBeVisible();
  await button(page, 'DONE').click();
  await expect(page.getByText('Added @ ')).toHaveCount(1);

  await button(page, 'More').click();
  await button(page, 'Delete Watchlist').click();
  await button(page, 'Yes, delete').click();
  // The list that remains has to be visible first, as a screen still loading would have no
  // "Breakfast" either.
  await expect(card(page, 'Core holdings')).toBeVisible();
  await expect(card(page, 'Breakfast')).toHaveCount(0);
});

test('a new title keeps the description, also for a list that a link has opened', async ({
  page,
}) => {
  await signIn(page);
  await button(page, 'Watchlist').click();
  // The wait is set up before the press that causes the request. Its body supplies the list's id,
  // from which the link below is built.
  const opened = page.waitForRequest('**/watchlist/tabledata/global/');
  await card(page, 'Core holdings').click();
  const { watchlistId } = (await opened).postDataJSON();
  // Unloads the app, so that the link opens the list without anything the overview had loaded
  // before.
  await page.goto('about:blank');
  await follow(page, `/watchlists/${watchlistId}/core/`);
  await expect(page.getByText('Core holdings').last()).toBeVisible();

  await button(page, 'More').click();
  await button(page, 'Change Title').click();
  const renamed = sent(page, 'watchlist/edit/');
  await title(page).fill('Anchors ');
  await button(page, 'Save Changes').click();
  await says(page, 'Watchlist updated.');
  // An array has to match in length too, so exactly one request was sent. Its title has lost the
  // space typed after "Anchors".
  expect(renamed).toMatchObject([{ watchlistTitle: 'Anchors' }]);
  await expect(card(page, 'Anchors')).toContainText('Large companies I follow');
});

test('a stock that leaves a list on its own page is gone from the list behind', async ({
  page,
}) => {
  await signIn(page);
  await button(page, 'Watchlist').click();
  await page
    .getByRole('button', { name: /^To study/ })
    .last()
    .click();
  await expect(page.getByText('Added @ ')).toHaveCount(4);
  await page.getByText('LOHAGARH', { exact: true }).last().click();
  await button(page, 'Action list').click();
  await page
    .getByRole('button', { name: /watchlist/i })
    .last()
    .click();
  // The number in the name counts the stocks on the list, so taking one away turns 4 into 3 along
  // with the wording.
  await button(page, 'Remove from To study, 4 stocks').click();
  await expect(button(page, 'Add to To study, 3 stocks')).toBeVisible();
  await button(page, 'DONE').click();
  await button(page, 'Go Back').click();
  // The page behind showed four stocks when it was left; it has to show three without being loaded
  // again.
  await expect(page.getByText('Added @ ')).toHaveCount(3);
});
