/*
 * Walks the ways into the app: as a guest, by password, by one-time code and through a new
 * account. The journeys start with the region choice in pickIndia and end in isInside, which looks
 * for the user before and after a reload. Refused or broken attempts come before the good one, so
 * an error must leave the form fit for another try.
 */
import type { Page } from '@playwright/test';
import { answer, button, expect, home, says, test } from './journey';

const pickIndia = async (page: Page) => {
  await page.goto('/');
  await button(page, 'India').click();
};

const GUEST = 'Get scores, price targets, realtime alerts, watchlists and more';

/** The side menu, there but still closed, tells whom the app takes the user for. */
const isInside = async (page: Page, user: string) => {
  await expect(home(page)).toBeVisible();
  await expect(page.getByText(user)).toBeAttached();
  // The reload drops what the page holds in memory, so the second look passes only if the entry
  // was stored.
  await page.reload();
  await expect(home(page)).toBeVisible();
  await expect(page.getByText(user)).toBeAttached();
};

test('a newcomer picks a region, sees what the app offers and goes on as a guest', async ({
  page,
}) => {
  await pickIndia(page);
  const slide = page.getByRole('heading');
  await expect(slide).toHaveText('JQX and SWOT Analysis');
  // A wheel turn lands where the pointer stands, so the pointer has to be over the slides before
  // the 390 pixels sideways bring the next one.
  await page.mouse.move(195, 180);
  await page.mouse.wheel(390, 0);
  await expect(slide).toHaveText('Superstars');

  await button(page, 'Continue as Guest').click();
  const sheet = page.getByRole('dialog');
  await expect(sheet.getByText('Free sign in has benefits')).toBeVisible();
  await sheet.getByText('Terms & Conditions').click();
  await expect(page.frameLocator('iframe').locator('h1')).toContainText('Terms');
  await button(page, 'Close').last().click();
  await expect(sheet).toHaveCount(0);

  // Closing the terms has taken the sheet away too, so it is opened again. The locator is
  // evaluated anew and finds the new dialog.
  await button(page, 'Continue as Guest').click();
  await sheet.getByRole('button', { name: 'Continue as Guest' }).click();
  await isInside(page, GUEST);
});

test('signs in with the right password only', async ({ page, context }) => {
  await pickIndia(page);
  await button(page, 'Sign In').click();
  await button(page, 'LogIn').click();
  await says(page, 'Please enter email');

  await page.getByPlaceholder('Email ID').fill('demo@solvantra.example');
  const password = page.getByPlaceholder('Password');
  await password.fill('practice-2');
  await button(page, 'LogIn').click();
  await says(page, 'Unable to log in with provided credentials.');

  await password.fill('practice-1');
  await context.setOffline(true);
  await button(page, 'LogIn').click();
  await says(page, 'email or password is incorrect. Try forgot password.');
  await context.setOffline(false);
  await button(page, 'LogIn').click();
  await isInside(page, 'demo@solvantra.example');
});

test('signs in with a one-time code that the server has sent', async ({ page }) => {
  // The clock has to be in place before the page loads, so that the wait for another code can be
  // skipped below.
  await page.clock.install();
  await pickIndia(page);
  await button(page, 'Sign In').click();
  await button(page, 'Login with Email OTP').click();
  const email = page.getByText('Email :').locator('..').getByPlaceholder('Email ID');
  await email.fill('nobody@solvantra.example');
  await button(page, 'Send email OTP').click();
  await says(page, 'There is no account with this email.');

  await button(page, 'Go Back').click();
  await email.fill('demo@solvantra.example');
  await button(page, 'Send email OTP').click();
  const code = page.getByLabel('One-time code');
  await code.fill('654321');
  await button(page, 'Verify email OTP').click();
  await says(page, 'Invalid OTP');
  // The touch lands near the left edge, yet typing must go on at the end: 654321 loses 2 and 1,
  // and 5 and 6 make it 654356.
  await code.click({ position: { x: 20, y: 20 } });
  for (const key of ['Backspace', 'Backspace', '5', '6']) await page.keyboard.press(key);
  await expect(code).toHaveValue('654356');

  // A second touch uses up neither another of the few codes nor the one that was right.
  await page.clock.fastForward(30_000);
  await button(page, 'Resend email OTP').dblclick();
  await expect(page.getByText(/resend email OTP in 01:/)).toBeVisible();
  await code.fill('123456');
  // The 300 ms keep the first check unanswered while the second touch lands, the moment in which a
  // repeat could slip out.
  answer({ path: 'login-validate-otp/', delayMs: 300 });
  await button(page, 'Verify email OTP').dblclick();
  await isInside(page, 'demo@solvantra.example');
});

test('a new account survives a lost connection between password and code', async ({ page }) => {
  const address = `reader.${Date.now()}@solvantra.example`;
  await pickIndia(page);
  await button(page, 'Create Account').click();
  await page.getByPlaceholder('Email ID').fill('demo@solvantra.example');
  await page.getByPlaceholder('New Password').fill('my-secret');
  await page.getByPlaceholder('Confirm Password').fill('my-secret');
  await button(page, 'Sign Up').click();
  await says(page, 'A user is already registered with this e-mail address.');
  await page.getByPlaceholder('Email ID').fill(address);
  await button(page, 'Sign Up').click();

  await page.getByLabel('One-time code').fill('123456');
  // Aborts one request before it reaches the server. The next press sends the same code again,
  // which must still be good.
  await page.route('**/signup-validate-otp/', (route) => route.abort(), { times: 1 });
  await button(page, 'Verify email OTP').click();
  await says(page, 'Network request failed');
  await button(page, 'Verify email OTP').click();
  await isInside(page, address);
});
