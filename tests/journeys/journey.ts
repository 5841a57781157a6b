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
 * the finger; and what is covered it scrolls to and fro, and the tabs with it. A person scrolls,
 * waits until all is at rest and free, and presses: on a phone with a finger, which presses what lies
 * under it when it lifts, not what lay there when it came down.
 */
function pressWithPatience(page: Page, hasTouch: boolean): () => void {
  const locators = Object.getPrototypeOf(page.locator('html')) as Locator;
  const { click, dblclick, hover, tap } = locators;
  /** The second touch follows at once, on whatever the first has left there. */
  const tapTwice: typeof dblclick = async function (this: Locator) {
    const { x, y, width, height } = (await this.boundingBox())!;
    const touch = () => page.touchscreen.tap(x + width / 2, y + height / 2);
    await Promise.all([touch(), touch()]);
  };
  const patiently = (press: typeof click, attempt = press): typeof click =>
    async function (this: Locator, options) {
      if (options?.force) return press.call(this, options);
      const { timeout = PATIENCE } = options ?? {};
      const end = Date.now() + timeout;
      for (;;) {
        try {
          await this.scrollIntoViewIfNeeded({ timeout });
          // Tried first: a press that is given up may have been taken all the same.
          await attempt.call(this, { ...options, scroll: 'none', trial: true, timeout: 3000 });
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
  // The browser counts a finger's attempt too: the true touch would be the second of a double tap.
  Object.assign(locators, {
    click: patiently(hasTouch ? tap : click, click),
    dblclick: patiently(hasTouch ? tapTwice : dblclick, click),
    hover: patiently(hover),
  });
  return () => Object.assign(locators, { click, dblclick, hover });
}

/** Journeys run side by side, each process of them with a practice server of its own. */
export const test = base.extend<{ freshServer: undefined }, { serverPort: number }>({
  page: async ({ page, hasTouch }, use) => {
    await page.addInitScript(markMovement);
    // Before each deed and expectation the runner waits until there is none.
    await page.addLocatorHandler(page.locator(MOVING).first(), async () => {});
    const restore = pressWithPatience(page, hasTouch);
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
