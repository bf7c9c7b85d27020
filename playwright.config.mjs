import { defineConfig } from '@playwright/test';
import { ensureChromium } from './scripts/chromium.mjs';

export default defineConfig({
  testDir: 'e2e',
  outputDir: 'build/browser-tests',
  globalSetup: './e2e/buildPages.mjs',
  fullyParallel: true,
  workers: 4,
  forbidOnly: Boolean(process.env.CI),
  reporter: [['list']],
  expect: { timeout: 10_000 },
  use: {
    viewport: { width: 390, height: 844 },
    deviceScaleFactor: 2,
    hasTouch: true,
    isMobile: true,
    locale: 'en-US',
    timezoneId: 'Asia/Tehran',
    screenshot: 'only-on-failure',
    launchOptions: { executablePath: ensureChromium() },
  },
});
