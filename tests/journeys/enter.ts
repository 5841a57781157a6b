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

/** An account of the practice server, right after its sign-in. */
export async function signIn(page: Page, email = 'demo@solvantra.example'): Promise<void> {
  const button = (name: string) => page.getByRole('button', { name, exact: true });
  await page.goto('/');
  await button('India').click();
  await button('Sign In').click();
  await page.getByPlaceholder('Email ID').fill(email);
  await page.getByPlaceholder('Password').fill('practice-1');
  await button('LogIn').click();
}
