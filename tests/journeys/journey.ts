import type { AddressInfo } from 'node:net';
import { test as base, expect, type Locator, type Page } from '@playwright/test';
import { resetAccounts } from '../../practice-server/accounts.ts';
import { addRule, dropRules } from '../../practice-server/controls.ts';
import { practiceServer } from '../../practice-server/server.ts';
import { GALLERY_PORT, PRACTICE_PORT } from '../../tools/ports.ts';

export { expect };

/** Where the built app looks for its server. */
const SITE = `localhost:${PRACTICE_PORT}`;
export const GALLERY = `http://localhost:${GALLERY_PORT}`;

/** Says how the next request to an address is answered. */
export const answer = addRule;

/** Journeys run side by side, each process of them with a practice server of its own. */
export const test = base.extend<{ freshServer: undefined }, { serverPort: number }>({
  serverPort: [
    // biome-ignore lint/correctness/noEmptyPattern: the runner reads here what a fixture needs
    async ({}, use) => {
      const server = practiceServer();
      await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
      await use((server.address() as AddressInfo).port);
      server.close();
    },
    { scope: 'worker' },
  ],
  launchOptions: [
    async ({ launchOptions, serverPort }, use) => {
      // The app has its server's port built in, so the browser is told where that leads.
      const ways = ['localhost', '127.0.0.1'].map(
        (host) => `MAP ${host}:${PRACTICE_PORT} 127.0.0.1:${serverPort}`,
      );
      const args = [...(launchOptions.args ?? []), `--host-resolver-rules=${ways.join(',')}`];
      await use({ ...launchOptions, args });
    },
    { scope: 'worker' },
  ],
  freshServer: [
    // biome-ignore lint/correctness/noEmptyPattern: as above
    async ({}, use) => {
      dropRules();
      resetAccounts();
      await use(undefined);
    },
    { auto: true },
  ],
});

/** On the topmost screen; those below keep theirs. */
export const button = (page: Page, name: string | RegExp): Locator =>
  page.getByRole('button', { name, exact: true }).last();

export const says = (page: Page, text: string): Promise<void> =>
  expect(page.getByRole('alert').filter({ hasText: text }).last()).toBeVisible();

/** As if another app had handed an address of the server to this one. */
export const follow = (page: Page, address: string) =>
  page.goto(`/#open=${encodeURIComponent(`http://${SITE}${address}`)}`);

/** A newcomer's way to the home screen without an account. */
export async function enterAsGuest(page: Page): Promise<void> {
  await page.goto('/');
  await button(page, 'India').click();
  await button(page, 'Continue as Guest').click();
  const offer = page.getByRole('dialog');
  await offer.getByRole('button', { name: 'Continue as Guest' }).click();
  await expect(button(page, 'Create Account')).toHaveCount(0);
}

/** An account of the practice server, right after its sign-in. */
export async function signIn(page: Page, email = 'demo@solvantra.example'): Promise<void> {
  await page.goto('/');
  await button(page, 'India').click();
  await button(page, 'Sign In').click();
  await page.getByPlaceholder('Email ID').fill(email);
  await page.getByPlaceholder('Password').fill('practice-1');
  await button(page, 'LogIn').click();
}
