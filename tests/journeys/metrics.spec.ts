/*
 * Exercises a user's own metrics and notes on a stock page: changing the list, ordering it by a
 * drag, and keeping a note through failures. The tests start from openMyMetrics, which signs in
 * and opens the first stock found for steel, and they expect four metrics to be there at the
 * start. Pages opened later lie over earlier ones, which is why many locators take the last match.
 */
import type { Page } from '@playwright/test';
import { answer, button, expect, says, signIn, test } from './journey';

async function openMyMetrics(page: Page) {
  await signIn(page);
  await page.getByText('Search for Stock').click();
  await page.getByPlaceholder('Search stock').fill('steel');
  await page.getByRole('button', { name: /Steel/ }).first().click();
  await page.getByRole('tab', { name: 'My Metrics' }).click();
}

test('a list that is changed on one stock has changed on those open below', async ({ page }) => {
  await openMyMetrics(page);
  await expect(page.getByText('4/12 Metrics Added')).toBeVisible();
  await button(page, 'Search').click();
  await page.getByPlaceholder('Search stock').last().fill('bank');
  await page.getByRole('button', { name: /Bank/ }).first().click();
  await page.getByRole('tab', { name: 'My Metrics' }).last().click();
  await button(page, 'Edit List').click();
  await button(page, 'Remove PE TTM').click();
  await button(page, 'Save').click();
  await expect(page.getByText('3/12 Metrics Added').last()).toBeVisible();
  // Back twice: from the second stock to the search, then to the first stock, which must show 3
  // without being opened anew.
  await page.goBack();
  await expect(page.getByPlaceholder('Search stock').last()).toBeVisible();
  await page.goBack();
  await expect(page.getByRole('heading', { name: /Steel/ })).toBeVisible();
  await expect(page.getByText('3/12 Metrics Added')).toBeVisible();
});

test('a user puts his own metrics together and in order', async ({ page }) => {
  await openMyMetrics(page);
  await button(page, 'Edit List').click();
  await button(page, 'Search to add a new metric').click();
  await page.getByPlaceholder('Search to add a new metric').fill('book pri');
  await page.getByRole('checkbox', { name: 'Price to Book' }).click();
  await button(page, 'Done').click();

  // The newest is on top; a long press and a drag take it down.
  const removers = page.getByRole('button', { name: /^Remove / });
  // The labels come in document order, so a place in this array is a place in the list.
  const order = () => removers.evaluateAll((all) => all.map((it) => it.getAttribute('aria-label')));
  await expect(removers.first()).toHaveAccessibleName('Remove Price to Book');
  const newest = page.getByText('Price to Book').last();
  const row = newest.locator('..');
  // A row that has been picked up changes its colour, which tells the test that the long press was
  // taken.
  const look = () => row.evaluate((it) => getComputedStyle(it).backgroundColor);
  const atRest = await look();
  // A list that has just come back does not yet take a press.
  await expect(async () => {
    // Lets go of the press of a failed try, so that the next one starts afresh.
    await page.mouse.up();
    await newest.hover();
    await page.mouse.down();
    await expect.poll(look, { timeout: 3000 }).not.toBe(atRest);
  }).toPass();
  const to = await page.getByText('ROE Annual %').last().boundingBox();
  if (!to) throw new Error('The rows are not on the screen');
  // Small steps send many moves, as a finger would; a single jump could skip the rows between. The
  // last ten pixels carry the row past the top of its target.
  await page.mouse.move(to.x + 5, to.y, { steps: 10 });
  await page.mouse.move(to.x + 5, to.y + 10, { steps: 5 });
  await page.mouse.up();
  // The new metric starts at 0, and a lost one would give -1, so a number above 0 means that it is
  // both present and moved.
  await expect.poll(async () => (await order()).indexOf('Remove Price to Book')).toBeGreaterThan(0);

  await button(page, 'Save').click();
  await expect(page.getByText('5/12 Metrics Added')).toBeVisible();
  await expect(page.getByText('Price to Book')).toBeVisible();
});

test('a note that could not be saved is not lost', async ({ page }) => {
  await openMyMetrics(page);
  // The failure has to be in place before the tab asks for the note. The test counts on it being
  // spent by then, since Try Again must succeed.
  answer({ path: 'stock/getNotes/', status: 1 });
  await page.getByRole('tab', { name: 'My Notes' }).click();
  await expect(button(page, 'Try Again')).toBeVisible();
  // While the note could not be fetched, it is unknown whether there is one, so ADD must be
  // absent.
  await expect(button(page, 'ADD')).toHaveCount(0);
  await button(page, 'Try Again').click();

  await button(page, 'ADD').click();
  const field = page.getByPlaceholder('Add your notes');
  await field.fill('Debt falls, watch the margin.');
  // The draft has to outlive closing the form, and later a refused save followed by a change of
  // tab; the same words are looked for after both.
  await button(page, 'Close').click();
  await button(page, 'ADD').click();
  await expect(field).toHaveValue('Debt falls, watch the margin.');
  answer({ path: 'stock/addEditNotes/', status: 1, statusDescription: 'Notes are closed' });
  await button(page, 'SAVE').click();
  await says(page, 'Notes are closed');
  await page.getByRole('tab', { name: 'My Metrics' }).last().click();
  await page.getByRole('tab', { name: 'My Notes' }).click();
  await button(page, 'ADD').click();
  await expect(field).toHaveValue('Debt falls, watch the margin.');
  await button(page, 'SAVE').click();
  await expect(button(page, 'EDIT')).toBeVisible();
  await expect(page.getByText('Debt falls, watch the margin.').last()).toBeVisible();
});

test('the page of a long note ends below its button, which nothing covers', async ({ page }) => {
  await openMyMetrics(page);
  await page.getByRole('tab', { name: 'My Notes' }).click();
  await button(page, 'ADD').click();
  await page.getByPlaceholder('Add your notes').fill('Debt falls\n'.repeat(80));
  await button(page, 'SAVE').click();
  const gotoEnd = async () => {
    await page.getByRole('heading', { name: 'Your Notes', exact: true }).hover();
    await page.mouse.wheel(0, 5000);
  };
  await gotoEnd();
  await expect(button(page, 'MORE')).toBeInViewport();
  await button(page, 'MORE').click();
  await gotoEnd();
  // Pixels between the lower edge of HIDE and the upper edge of the other button: 760 - 700 - 40
  // gives 20, while a negative number means that they share some height. It is null while either
  // has no box, which does not pass as a gap.
  const gap = async () => {
    const hide = await button(page, 'HIDE').boundingBox();
    const toTop = await button(page, 'Scroll to top').boundingBox();
    return hide && toTop && toTop.y - hide.y - hide.height;
  };
  await expect.poll(gap).toBeGreaterThanOrEqual(0);
});
