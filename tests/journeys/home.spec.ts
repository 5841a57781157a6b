/*
 * Checks what the home screen shows on a return visit and where its parts lead. Reloads play the
 * return: one with the server held back, one after a greeting has been answered.
 */
import { answer, button, expect, signIn, test } from './journey';

test('paints the last visit at once while the server takes its time', async ({ page }) => {
  await signIn(page, 'demo@solvantra.example');
  const portfolio = button(page, /Invested.*Total P&L/);
  // Waits for real amounts before the reload, since the later paint can show only what this visit
  // has received.
  await expect(portfolio).toContainText('₹');
  const breadth = button(page, /^Indus 50: \d+ up/);
  await expect(breadth).toBeVisible();

  // Half a minute is far more than this test waits for anything.
  answer({ path: 'dashboard-v2/', delayMs: 30_000 });
  await page.reload();
  await expect(breadth).toBeVisible();
  await expect(portfolio).toBeVisible();
  // Still loading means that the delayed answer is not in, so the figures above come from the last
  // visit.
  await expect(page.getByLabel('Loading')).toBeVisible();

  // What is there can be used meanwhile.
  await button(page, /^Indus 50 [\d,.]+ -?[\d.]+%/).click();
  await expect(page.getByRole('tab', { name: 'Constituents' })).toBeVisible();
});

test('a finding about a stock leads to that stock', async ({ page }) => {
  await signIn(page, 'demo@solvantra.example');
  const finding = page.getByRole('link', { name: /52 week high/ }).first();
  // innerText keeps the line breaks as drawn, and the first line holds the code that heads the
  // stock's page.
  const code = (await finding.innerText()).split('\n')[0];
  await finding.click();
  await expect(page.getByRole('heading', { name: code }).first()).toBeVisible();
});

test('greets a user once, and leads where the greeting says', async ({ page }) => {
  await signIn(page, 'popup@solvantra.example');
  await expect(page.getByText('Never miss a move')).toBeVisible();
  await button(page, 'SET AN ALERT').click();
  await expect(page.getByText('Never miss a move')).toHaveCount(0);
  // Set up before the reload so as not to miss the answer. The absence of the greeting counts for
  // something only once that answer and the screen are there.
  const greetings = page.waitForResponse('**/userinfo/');
  await page.reload();
  await greetings;
  await expect(page.getByText('Set alerts now')).toBeVisible();
  await expect(page.getByLabel('Loading')).toHaveCount(0);
  await expect(page.getByText('Never miss a move')).toHaveCount(0);
});
