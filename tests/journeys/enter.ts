import { expect, type Page } from '@playwright/test';

/** A newcomer's way to the home screen without an account. */
export async function enterAsGuest(page: Page): Promise<void> {
  await page.goto('/');
  await page.getByText('India').click();
  await page.getByRole('button', { name: 'Continue as Guest' }).click();
  const offer = page.getByRole('dialog');
  await offer.getByRole('button', { name: 'Continue as Guest' }).click();
  await expect(page.getByText('CREATE ACCOUNT')).toHaveCount(0);
}
