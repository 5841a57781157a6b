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

/** A sheet on its way out still covers the page. */
const MOVING = '[data-moving], [data-testid=leaving]';

/** Runs in the page: what a press or a scroll has set in motion may still be on its way. */
function markMovement() {
  let rest: ReturnType<typeof setTimeout>;
  const mark = () => {
    const { dataset } = document.documentElement;
    dataset.moving = '';
    clearTimeout(rest);
    rest = setTimeout(() => delete dataset.moving, 100);
  };
  for (const type of ['click', 'scroll']) document.addEventListener(type, mark, true);
}

/** After that, in ms, what cannot be pressed is a fault. */
const PATIENCE = 30_000;

/**
 * Playwright presses right after it has scrolled, while a header that shrinks moves the page under
 * the mouse; and what is covered it scrolls to and fro, and the tabs with it. A person scrolls,
 * waits until all is at rest and free, and presses.
 */
function pressWithPatience(page: Page): () => void {
  const locators = Object.getPrototypeOf(page.locator('html')) as Locator;
  const { click, dblclick, hover } = locators;
  const patiently = (press: typeof click): typeof click =>
    async function (this: Locator, options) {
      if (options?.force) return press.call(this, options);
      const { timeout = PATIENCE } = options ?? {};
      const end = Date.now() + timeout;
      for (;;) {
        try {
          await this.scrollIntoViewIfNeeded({ timeout });
          // Tried first: a press that is given up may have been taken all the same.
          await press.call(this, { ...options, scroll: 'none', trial: true, timeout: 3000 });
          return await press.call(this, { ...options, scroll: 'none', timeout: 10_000 });
        } catch (error) {
          // It may have been drawn anew, or moved below something that stays, such as a round button.
          if (Date.now() > end || !/not attached|Timeout/.test(String(error))) throw error;
          const toMiddle = (it: Element) =>
            it.scrollIntoView({ block: 'center', inline: 'nearest' });
          await this.evaluate(toMiddle, undefined, { timeout });
        }
      }
    };
  Object.assign(locators, {
    click: patiently(click),
    dblclick: patiently(dblclick),
    hover: patiently(hover),
  });
  return () => Object.assign(locators, { click, dblclick, hover });
}

/** Journeys run side by side, each process of them with a practice server of its own. */
export const test = base.extend<{ freshServer: undefined }, { serverPort: number }>({
  page: async ({ page }, use) => {
    await page.addInitScript(markMovement);
    // Before each deed and expectation the runner waits until there is none.
    await page.addLocatorHandler(page.locator(MOVING).first(), async () => {});
    const restore = pressWithPatience(page);
    await use(page);
    restore();
  },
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

/** Nobody gets to it but a user or a guest. */
export const home = (page: Page): Locator => page.getByText('Search for Stock');

/** A newcomer's way to the home screen without an account. */
export async function enterAsGuest(page: Page): Promise<void> {
  await page.goto('/');
  await button(page, 'India').click();
  await button(page, 'Continue as Guest').click();
  const offer = page.getByRole('dialog');
  await offer.getByRole('button', { name: 'Continue as Guest' }).click();
  await expect(home(page)).toBeVisible();
}

/** An account of the practice server, right after its sign-in. */
export async function signIn(page: Page, email = 'demo@solvantra.example'): Promise<void> {
  await page.goto('/');
  await button(page, 'India').click();
  await button(page, 'Sign In').click();
  await page.getByPlaceholder('Email ID').fill(email);
  await page.getByPlaceholder('Password').fill('practice-1');
  await button(page, 'LogIn').click();
  await expect(home(page)).toBeVisible();
}
