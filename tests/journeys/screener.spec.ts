/*
 * Runs a ready-made screener, reorders it, sets an alert, adds a universe and downloads the table;
 * then renames the lists a screener is narrowed to; then makes and deletes a screener. Each test
 * signs in and enters through the /screeners/ link. Where several elements carry the same name,
 * the last in the document is used, since an action needs exactly one match.
 */
import { answer, button, expect, follow, says, signIn, test } from './journey';

test('finds companies by rule, in other universes and orders, and takes them home', async ({
  page,
}) => {
  const tab = (name: string) => page.getByRole('tab', { name, exact: true }).last();
  await signIn(page);
  await follow(page, '/screeners/');
  await button(page, 'Fundamentals').click();
  await button(page, /^Company with low debt/).click();
  await button(page, 'TableView/CardView').click();

  await button(page, 'Current Price').click();
  // A locator is looked up anew at each use, so this means whichever card is first at that moment,
  // not one fixed card. That is how the same name can prove the order was kept after the failure.
  const dearest = page.getByRole('region').first();
  await expect(dearest).toHaveAccessibleName('Shilamaya Cement');
  // An order that does not come leaves the one before.
  answer({ path: 'v1/screener/', status: 500 });
  await button(page, 'Debt to Equity').click();
  await says(page, 'Server error - Please try again');
  await expect(dearest).toHaveAccessibleName('Shilamaya Cement');

  // Two quick taps count as one, on what opens a sheet and beside it.
  const sheet = page.getByRole('dialog');
  await button(page, 'Filter').dblclick();
  // Hovering waits until the sheet has stopped moving. It also shows that the second click of the
  // double click has not closed it again.
  await sheet.getByText('Reset').hover();
  // Both taps land at the same point near the top of the screen, beside the sheet. The first
  // closes it, and the second must not open it again or press what it uncovers.
  for (const y of [40, 40]) await page.touchscreen.tap(200, y);
  await expect(sheet).toHaveCount(0);

  await button(page, 'Set Alert').dblclick();
  await button(page, 'Submit').click();
  await says(page, 'Alert saved');
  await expect(button(page, 'Submit')).toHaveCount(0);

  // Another universe comes as a tab of the same page.
  await button(page, 'Add').click();
  await tab('Sectors').click();
  await page.getByRole('checkbox', { name: 'Healthcare' }).click();
  await button(page, 'Apply').click();
  await tab('Healthcare').click();
  const found = page.getByRole('region', { name: 'Swasthmitra Diagnostics' });
  // Being in the document is not enough here: the card must lie in the visible part of the page,
  // which tells the open tab from one that is merely built.
  await expect(found.last()).toBeInViewport();
  await button(page, 'Data Downloader').click();
  await expect(button(page, 'Remove Healthcare')).toBeVisible();
  // The wait begins before the press, because a download that starts sooner than the wait would be
  // missed.
  const download = page.waitForEvent('download');
  await button(page, 'DOWNLOAD').click();
  // The file name ends with the universe of the open tab in lower case, so a table of another
  // universe would not pass.
  expect((await download).suggestedFilename()).toMatch(/-healthcare\.xlsx$/);
  await says(page, 'File Downloaded');

  // Choosing a tab has added no step to the way back, so three presses undo the downloader, the
  // screener and the list of fundamentals.
  await button(page, 'Go Back').click();
  await button(page, 'Go Back').click();
  await button(page, 'Go Back').click();
  await expect(page.getByText('Viewed Recently')).toBeVisible();
});

test('a screener stays on the list that it is narrowed to when that is renamed', async ({
  page,
}) => {
  const tab = (name: string) => page.getByRole('tab', { name, exact: true }).last();
  // Finds the tab by its name before looking at its state, so after a renaming it passes only if
  // the tab bears the new name and is still the selected one.
  const isOpen = (name: string) => expect(tab(name)).toHaveAttribute('aria-selected', 'true');
  await signIn(page);
  await follow(page, '/screeners/');
  await button(page, 'Fundamentals').click();
  await button(page, /^Company with low debt/).click();
  await button(page, 'Add').click();
  await page.getByRole('checkbox', { name: 'Indus 500' }).click();
  // One portfolio and one watchlist are chosen, because each kind is renamed on a screen of its
  // own further down.
  for (const [kind, list] of [
    ['Portfolios', 'Long term'],
    ['Watchlists', 'Core holdings'],
  ]) {
    await tab(kind).click();
    await page.getByRole('checkbox', { name: list }).click();
  }
  await button(page, 'Apply').click();

  await tab('Long term').click();
  await isOpen('Long term');
  await follow(page, '/portfolio/manage/');
  await button(page, 'Edit Long term').click();
  await page.getByRole('textbox', { name: 'Title' }).fill('Pension ');
  await button(page, 'Edit Portfolio').click();
  await says(page, 'Portfolio updated');
  // The link was opened on top of the screener, so one step back returns to it with the tab that
  // was selected before.
  await page.goBack();
  await isOpen('Pension');

  await tab('Core holdings').click();
  await isOpen('Core holdings');
  await follow(page, '/watchlist/your_watchlist/');
  await button(page, /^Core holdings/).click();
  await button(page, 'More').click();
  await button(page, 'Change Title').click();
  await page.getByLabel('Enter Watchlist Title').fill('Anchors');
  await button(page, 'Save Changes').click();
  // Waits for the new title in the list before going back; leaving right after the press could
  // overtake the change.
  await expect(button(page, /^Anchors/)).toBeVisible();
  await page.goBack();
  await isOpen('Anchors');
});

test('makes a screener, runs it and deletes it', async ({ page }) => {
  await signIn(page);
  await follow(page, '/screeners/');
  await button(page, 'Your Screeners').click();
  await button(page, 'My Screeners').click();
  await button(page, 'Create Screener').click();
  // The form is a page inside a frame, which locators of the outer page do not reach into.
  const form = page.frameLocator('iframe');
  await form.getByLabel('Name').fill('Rising fast');
  await form.getByLabel('Companies whose').selectOption('Year Change %');
  await form.getByLabel('Limit').fill('20');
  await form.getByRole('button', { name: 'Save' }).click();
  await expect(form.getByText('Your screener is saved')).toBeVisible();
  // The page's heading leads back.
  await button(page, 'Create Screener').click();

  await button(page, /^Rising fast/).click();
  await expect(page.getByText('Year Change %').first()).toBeVisible();
  await page.getByRole('button', { name: 'Rising fast' }).last().click();
  await button(page, 'Delete').click();
  await button(page, 'Yes, delete').click();
  // Another screener has to appear first. A list that is still loading would also show no "Rising
  // fast", and the next check would pass without proving anything.
  await expect(button(page, /^Hardly any debt/)).toBeVisible();
  await expect(button(page, /^Rising fast/)).toHaveCount(0);
  await button(page, 'Go Back').click();
  await expect(button(page, 'Your Screeners')).toBeVisible();
});
