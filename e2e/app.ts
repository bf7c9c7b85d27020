import { type Page, test as base } from '@playwright/test';
import { people, samplePassword } from '../sample-service/people';
import { startSampleServer } from '../sample-service/server';

type SampleServer = Awaited<ReturnType<typeof startSampleServer>>;
export type SamplePersonKey = keyof typeof people;

/** Each test gets a new sample service, which also serves the app at `baseURL`. */
export const test = base.extend<{
  /** How far the service's clock is ahead, in milliseconds. */
  serviceClock: { ahead: number };
  /** The text messages and e-mails that the service would have sent, oldest first. */
  sentMessages: string[];
  server: SampleServer;
  signInAs: (person: SamplePersonKey, page?: Page) => Promise<void>;
}>({
  serviceClock: async ({}, use) => use({ ahead: 0 }),
  sentMessages: async ({}, use) => use([]),
  server: async ({ sentMessages, serviceClock }, use) => {
    const log = (line: string) => sentMessages.push(line);
    const now = () => Date.now() + serviceClock.ahead;
    const server = await startSampleServer({ port: 0, staticDirectory: 'build/browser', log, now });
    await use(server);
    await server.close();
  },
  baseURL: async ({ server }, use) => use(server.url),
  signInAs: async ({ page: ownPage }, use) => {
    await use(async (person, page = ownPage) => {
      await page.goto('/auth/sign-in');
      await page.getByRole('textbox', { name: 'ایمیل' }).fill(people[person].email);
      await page.getByRole('textbox', { name: 'رمز عبور' }).fill(samplePassword);
      await page.keyboard.press('Enter');
      await page.waitForURL((url) => !url.pathname.startsWith('/auth'));
    });
  },
});

export { expect } from '@playwright/test';
