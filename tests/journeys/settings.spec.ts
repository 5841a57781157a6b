/*
 * Checks that settings last and that failures change nothing: theme and text size hold through a
 * restart of the app, a refused switch and a failed message keep their state, and a deleted
 * account leaves no trace in local storage. Failures are arranged with answer just before the
 * press they are meant for, and the same press is then repeated to succeed.
 */
import { answer, button, expect, follow, says, signIn, test } from './journey';

test('dark mode and a text size stay, also after a new start', async ({ page }) => {
  await signIn(page);
  const drawer = button(page, /menu/i);
  await drawer.click();
  await page.getByText('Settings', { exact: true }).click();
  await page.getByText('Theme', { exact: true }).click();
  const heading = page.getByText('Font Settings').last();
  // The computed size is text such as "18px", from which parseFloat takes 18. The heading is
  // looked up at each call, so this also works after the app has started again.
  const sizeNow = () => heading.evaluate((it) => Number.parseFloat(getComputedStyle(it).fontSize));
  const before = await sizeNow();
  await page.getByRole('switch', { name: 'Dark Mode' }).click();
  // The app starts anew, at its first screen.
  await expect(drawer).toBeVisible();
  await follow(page, '/settings/theme/');
  await expect(page.getByRole('switch', { name: 'Dark Mode' })).toBeChecked();
  await page.getByRole('radio', { name: 'Extra Large' }).click();
  await expect(drawer).toBeVisible();
  await follow(page, '/settings/theme/');
  await expect(page.getByRole('radio', { name: 'Extra Large' })).toBeChecked();
  expect(await sizeNow()).toBeGreaterThan(before);
});

test('a refused switch stays as it is, and feedback that fails keeps its text', async ({
  page,
}) => {
  await signIn(page);
  await follow(page, '/settings/notifications/');
  await page.getByRole('tab', { name: 'email' }).click();
  const letter = page.getByRole('switch', { name: 'Weekly letter' });
  await expect(letter).toBeChecked();
  // This refusal is a status in the reply, while the feedback below fails with an HTTP error. Both
  // ways have to end in a message.
  answer({ path: 'notification/detail/', status: 1 });
  await letter.click();
  await says(page, 'Error while update');
  await expect(letter).toBeChecked();
  await letter.click();
  await expect(letter).not.toBeChecked();

  await follow(page, '/feedback/');
  const message = page.getByLabel('Message');
  await message.fill('The charts are clear.');
  answer({ path: 'contact/', httpStatus: 500 });
  await button(page, 'Submit').click();
  await says(page, 'Please try again');
  await expect(message).toHaveValue('The charts are clear.');
  await button(page, 'Submit').click();
  // The field is emptied only once the message has been accepted, which is also the sign that the
  // second attempt worked.
  await expect(message).toHaveValue('');
});

test('a deleted account leaves the app, and nothing behind', async ({ page }) => {
  await signIn(page);
  await follow(page, '/settings/delete-account/');
  await page.frameLocator('iframe').getByRole('button', { name: 'Delete my account' }).click();
  // The storage is read once below, so the first screen has to be there before it. Deletion and
  // return get up to 15 seconds.
  await expect(page.getByText('Create Account')).toBeVisible({ timeout: 15_000 });
  const stored = await page.evaluate(() => JSON.stringify({ ...localStorage }));
  expect(stored).not.toContain('demo@solvantra.example');
});
