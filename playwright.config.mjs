import { defineConfig } from '@playwright/test';
import { ensureChromium } from './scripts/chromium.mjs';

// The sample service needs the same time zone as the browser (`timezoneId` below).
process.env.TZ = 'Asia/Tehran';

export default defineConfig({
  testDir: 'e2e',
  outputDir: 'build/browser-tests',
  globalSetup: './e2e/buildPages.mjs',
  fullyParallel: true,
  forbidOnly: Boolean(process.env.CI),
  reporter: 'list',
  // Retries once, because a busy machine may stall for seconds. Tests that only pass on the retry are listed as flaky.
  retries: 1,
  // Enough for the tests that open dozens of pages, on a machine with two slow cores.
  timeout: 180_000,
  expect: { timeout: 10_000 },
  use: {
    viewport: { width: 390, height: 844 },
    deviceScaleFactor: 2,
    hasTouch: true,
    isMobile: true,
    locale: 'en-US', // the app must be Persian and right-to-left whatever the phone's language
    timezoneId: 'Asia/Tehran',
    screenshot: 'only-on-failure',
    launchOptions: { executablePath: ensureChromium() },
  },
});
