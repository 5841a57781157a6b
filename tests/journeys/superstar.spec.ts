import { answer, button, expect, says, signIn, test } from './journey';

test('a user reads an investor’s holdings by quarter, and lets the app watch him', async ({
  page,
}) => {
  await signIn(page);
  const bell = button(page, 'Set Alert').locator('img').last();
  // What the bell has missed it learns at the next return.
  answer({ path: 'superstar/alert/get-active/', httpStatus: 500 });
  await button(page, 'Superstars').click();
  await expect(bell).toHaveAttribute('src', /alert-add\./);
  await button(page, 'Search').click();
  await page.goBack();
  await expect(bell).toHaveAttribute('src', /alert-added/);
  await button(page, 'Search').click();
  await page.getByPlaceholder('Search superstar or investor').fill('kelve');
  // He is there from the beginning, and once more when the server has found him.
  await expect(page.getByRole('button', { name: 'Harshavant Kelvekar' })).toHaveCount(2);
  await button(page, 'Harshavant Kelvekar').click();

  const quarters = page.getByRole('radio');
  await expect(quarters.first()).toBeChecked();
  // A quarter that does not come is not marked over the figures of another.
  answer({ path: 'superStarPortfolio/', httpStatus: 500 });
  await quarters.nth(1).click();
  await says(page, 'Network request failed');
  await expect(quarters.first()).toBeChecked();
  await quarters.nth(1).click();
  await says(page, 'Quarter changed');
  await expect(quarters.nth(1)).toBeChecked();

  // The bell tells at once whether the app still watches.
  await expect(bell).toHaveAttribute('src', /alert-added/);
  await bell.click();
  const alert = (name: string) => page.getByRole('checkbox', { name: `Superstar Alert, ${name}` });
  await alert('daily').click();
  await expect(alert('daily')).not.toBeChecked();
  await expect(bell).not.toHaveAttribute('src', /alert-added/);
  await alert('weekly').click();
  await expect(alert('weekly')).toBeChecked();
  await expect(bell).toHaveAttribute('src', /alert-added/);
});
