/*
 * Tests what surrounds the single screens: starting with and without a connection, links that open
 * the app or arrive in it, documents and framed pages, the way back and out, and signing out. Most
 * tests enter as a guest or sign in, follow a link and then go back, because what remains in the
 * history is what they check. Leaving the app is recognised by an address that is no longer on
 * localhost.
 */
import { answer, button, enterAsGuest, expect, follow, signIn, test } from './journey';

test('a first start without a connection says so, and goes on with one', async ({ page }) => {
  // Set before the first visit, so that the very first request for the settings already fails.
  await page.route('**/remote-config', (route) => route.abort());
  await page.goto('/');
  await expect(page.getByText('Choose primary stock markets?')).toBeVisible();
  await expect(page.getByLabel('Loading')).toBeVisible();
  await page.context().setOffline(true);
  await expect(page.getByText('Wake up your connection!')).toBeVisible();
  // The block is lifted before the connection returns. In the other order, a new attempt made at
  // once could still be aborted.
  await page.unroute('**/remote-config');
  await page.context().setOffline(false);
  await page.getByText('India').click();
  await expect(page.getByText('Create Account')).toBeVisible();
});

test('a link that opens a new app waits for its settings and until a region is picked', async ({
  page,
}) => {
  // The navigator is ready before them.
  answer({ path: '/remote-config', delayMs: 1500 });
  await follow(page, '/stock-search/');
  // The link's screen must appear after this choice without the link being followed again, so the
  // app has to remember it while it waits.
  await page.getByText('India').click();
  await expect(page.getByPlaceholder(/search/i)).toBeVisible();
});

test('a link that comes while the app starts takes the place of the one that started it', async ({
  page,
}) => {
  await enterAsGuest(page);
  // Leaving for an empty page unloads the running app, so that the next link starts it anew
  // instead of arriving in it.
  await page.goto('about:blank');
  await follow(page, '/stock-search/');
  // Waits only for the starting app to show itself, so that the second link arrives before the
  // first one's screen is reached.
  await expect(page.getByLabel('Solvantra')).toBeVisible();
  await follow(page, '/mapp/webview/help/');
  await expect(page.frameLocator('iframe').locator('h1')).toContainText('Help');
  // One step leads to the home screen and not to the stock search: the second link has replaced
  // the first instead of lying on top of it.
  await page.goBack();
  await expect(page.getByText('Search for Stock')).toBeVisible();
  await expect(page.locator('iframe')).toHaveCount(0);
});

test('a link to another country asks first, leads on, and leaves the old one behind', async ({
  page,
}) => {
  await enterAsGuest(page);
  await follow(page, '/stock/1001/AGNISARA/overview/');
  await expect(page.getByText('Agnisara Petroleum').last()).toBeVisible();
  await follow(page, '/USA/stock-search/');
  await expect(page.getByText('Please Switch country to do the action')).toBeVisible();
  await page.getByRole('radio', { name: 'United States' }).last().click();
  await expect(page.getByPlaceholder(/search/i)).toBeVisible();
  // The way back must end at the home screen, not at the stock page that was opened for the former
  // country.
  await page.goBack();
  await expect(page.getByText('Search for Stock')).toBeVisible();
});

test('a link to a document leaves nothing else behind', async ({ page }) => {
  await enterAsGuest(page);
  await follow(page, '/files/stock-1001.pdf');
  await expect(page.getByTitle('PDF')).toBeVisible();
  await page.goBack();
  await expect(page.getByText('Search for Stock')).toBeVisible();
});

test('a document opens from a page, and is saved', async ({ page }) => {
  await enterAsGuest(page);
  await follow(page, '/mapp/webview/messages/');
  await page.frameLocator('iframe').getByRole('link', { name: 'A PDF document' }).click();
  await expect(page.getByTitle('PDF')).toBeVisible();
  // The wait for the download is set up before the press, so that a quick one is not missed.
  const saved = page.waitForEvent('download');
  await page.getByRole('button', { name: 'Download' }).click();
  expect((await saved).suggestedFilename()).toMatch(/\.pdf$/);

  // The page is still there, and a message of its own closes it.
  await page.getByRole('button', { name: 'Go Back' }).click();
  await page.frameLocator('iframe').getByRole('button', { name: 'Close the page' }).click();
  await expect(page.locator('iframe')).toBeHidden();
});

test('a link in a page leads on again after each way back', async ({ page }) => {
  await enterAsGuest(page);
  await follow(page, '/mapp/webview/messages/');
  const frame = page.frameLocator('iframe');
  const heading = frame.getByRole('heading', { level: 1 });
  // The second round is the one that matters: it shows that the link still works after the frame
  // has gone forward and back once.
  for (let round = 0; round < 2; round += 1) {
    await frame.getByRole('link', { name: 'Another page of this site' }).click();
    await expect(heading).toContainText('Help');
    // Runs inside the frame, whose steps belong to the same history as those of the page around
    // it. It takes back the frame's own last step and leaves the app's screen where it is.
    await heading.evaluate(() => history.back());
    await expect(heading).toContainText('What a page can ask for');
  }
});

test('the back button leaves the app on its second press, however often one went home', async ({
  page,
}) => {
  await enterAsGuest(page);
  // What lies beside the screen is out of the keyboard's reach.
  await page.keyboard.press('Tab');
  // The first press of Tab has to reach the menu button directly; the entries of the closed drawer
  // must be skipped.
  await expect(button(page, 'Drawer Menu')).toBeFocused();
  await page.keyboard.press('Enter');
  await expect(button(page, 'Research Reports')).toBeVisible();
  await page.keyboard.press('Tab');
  await expect(page.getByLabel('Close drawer')).toBeFocused();
  await page.keyboard.press('Escape');
  await expect(button(page, 'Research Reports')).toBeHidden();
  // So is what the quick menu covers.
  await follow(page, '/stock/1148/ANNARASA/overview/');
  const menu = button(page, 'Floating menu');
  // Beside another app, half the screen is left.
  await page.setViewportSize({ width: 390, height: 422 });
  // The window is now 422 pixels high instead of 844, and the first entry of the menu must still
  // be within it.
  await menu.click();
  await expect(page.getByRole('menuitem').first()).toBeInViewport();
  await page.setViewportSize({ width: 390, height: 844 });
  await page.keyboard.press('Tab');
  await page.keyboard.press('Tab');
  // Two steps from the menu button lead to its closing button, so nothing on the covered page has
  // taken the focus in between.
  await expect(page.getByLabel('Close', { exact: true }).last()).toBeFocused();
  await page.keyboard.press('Escape');
  await expect(menu).toHaveAttribute('aria-expanded', 'false');
  // Goes home from a stock page twice. If each visit left an entry behind, the two steps back
  // below would lead to old pages and not out of the app.
  for (let round = 0; round < 2; round += 1) {
    await follow(page, '/stock/1148/ANNARASA/overview/');
    await button(page, 'Floating menu').click();
    await button(page, 'Home').click();
    await expect(page.getByText('Search for Stock')).toBeVisible();
  }
  await page.goBack();
  await expect(page.getByText('Press back again to exit')).toBeVisible();
  await page.goBack();
  await expect(page).not.toHaveURL(/localhost/);
});

test('a user who is asked for stars on the way out still leaves with two more presses', async ({
  page,
}) => {
  await signIn(page);
  await expect(page.getByText('Search for Stock')).toBeVisible();
  const question = page.getByText('Please rate us!');
  // The first step back from the home screen brings the question up instead of the note about
  // leaving.
  await page.goBack();
  await expect(question).toBeVisible();
  // A link's page is not covered by it, and not left with it.
  await follow(page, '/stock-search/');
  await expect(question).toBeHidden();
  await expect(page.getByPlaceholder(/search/i)).toBeVisible();
  await page.goBack();
  await expect(page.getByText('Search for Stock')).toBeVisible();
  // Three steps from here: the first asks again, the second closes the question and shows the
  // note, the third leaves.
  await page.goBack();
  await expect(question).toBeVisible();
  await page.goBack();
  await expect(question).toBeHidden();
  await expect(page.getByText('Press back again to exit')).toBeVisible();
  await page.goBack();
  await expect(page).not.toHaveURL(/localhost/);
});

test('says so while the device is offline', async ({ page, context }) => {
  await enterAsGuest(page);
  await context.setOffline(true);
  await expect(page.getByText('No Internet Connection')).toBeVisible();
  await context.setOffline(false);
  await expect(page.getByText('No Internet Connection')).toBeHidden();
});

test('signs out from the menu, and keeps nothing of the user', async ({ page }) => {
  await signIn(page);
  await expect(page.getByText('Search for Stock')).toBeVisible();
  await follow(page, '/mapp/webview/help/');
  await expect(page.frameLocator('iframe').locator('h1')).toContainText('Help');
  const cookies = () => page.evaluate(() => document.cookie);
  // Waits until the framed page has brought cookies. Without that, finding none after signing out
  // would prove nothing.
  await expect.poll(cookies).not.toBe('');
  await page.goBack();
  await button(page, /menu/i).click();
  await button(page, 'Settings').click();
  await button(page, 'Logout').click();
  // Storage and cookies are each read once below, so the sign-out has to be finished first.
  await expect(button(page, 'Create Account')).toBeVisible();
  const kept = await page.evaluate(() => JSON.stringify(localStorage));
  expect(kept).not.toContain('demo@solvantra.example');
  expect(kept).not.toContain('user.token');
  expect(await cookies()).toBe('');
  // A fresh start must not find a session again, which a check of the current screen alone could
  // not tell.
  await page.reload();
  await expect(button(page, 'Create Account')).toBeVisible();
});

test.describe('on an iPhone', () => {
  // The browser name applies to the tests of this group only and makes the app take them for an
  // iPhone.
  test.use({ userAgent: 'Mozilla/5.0 (iPhone; CPU iPhone OS 17_2 like Mac OS X) Safari/604.1' });

  test('the pages of the server know who is signed in', async ({ page }) => {
    await signIn(page);
    await expect(page.getByText('Search for Stock')).toBeVisible();
    await follow(page, '/mapp/webview/accounts/delete-account/');
    const content = page.frameLocator('iframe');
    // The address stands in the framed page itself, so the server has recognised the user there
    // and not just in the app around it.
    await expect(content.getByText('demo@solvantra.example')).toBeVisible();
  });
});
