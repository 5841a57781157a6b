/*
 * Runs the journeys against the built app in a phone-sized browser with Indian locale and time
 * zone. Playwright starts both servers and waits for their URLs; a gallery that already runs is
 * used again, whereas the app's port must be free. A test may take three minutes, an expectation
 * twenty seconds unless it sets its own limit.
 */
import { defineConfig } from '@playwright/test';
import { findBrowser } from '../../tools/browser.ts';
import { BUILT_PORT, GALLERY_PORT } from '../../tools/ports.ts';

const APP = `http://localhost:${BUILT_PORT}`;
const GALLERY = `http://localhost:${GALLERY_PORT}`;

export default defineConfig({
  testDir: '.',
  timeout: 180_000,
  expect: { timeout: 20_000 },
  fullyParallel: true,
  reporter: [['list']],
  outputDir: '../../test-results',
  use: {
    baseURL: APP,
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    isMobile: true,
    locale: 'en-IN',
    timezoneId: 'Asia/Kolkata',
    trace: 'retain-on-failure',
    launchOptions: {
      executablePath: findBrowser(),
      args: ['--disable-quic', '--disable-background-networking', '--disable-component-update'],
    },
  },
  webServer: [
    {
      command: `node ../../tools/serve.ts ../../dist/web ${BUILT_PORT}`,
      url: APP,
      // Whatever else answers there would be tested in the app's place.
      reuseExistingServer: false,
    },
    {
      command: 'node ../../tools/gallery.ts',
      url: GALLERY,
      reuseExistingServer: true,
    },
  ],
});
