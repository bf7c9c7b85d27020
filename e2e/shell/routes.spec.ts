/*
 * Opens each address of the app as each kind of visitor and checks that the page shown is either
 * the one asked for or the visitor's home. The addresses are grouped by the guard that protects
 * them, and each visitor lists the guards that let them in, so the expected page follows from
 * these two tables. On each page that appears, the direction of the Persian lines is checked too.
 * A new page needs only its address under the right guard.
 */
import { type Page } from '@playwright/test';
import { expect, type SamplePersonKey, test } from '../app';

type Guard =
  'open' | 'signed out' | 'account' | 'onboarding' | 'member' | 'training' | 'nutrition' | 'coach' | 'physician';

/**
 * The record type demands an entry for each guard. An address is compared with path and query
 * together, so it must be written exactly as the browser shows it.
 */
const addresses: Record<Guard, string[]> = {
  open: ['/auth/reset-password?token=abc', '/auth/verify-email?token=abc'],
  'signed out': [
    '/',
    '/public-onboarding',
    '/auth/sign-in',
    '/auth/register',
    '/auth/phone-otp?phoneNumber=09120000000',
    '/auth/forgot-password',
  ],
  account: ['/account-deletion', '/notifications', '/conversation?kind=workout&reviewId=unknown'],
  onboarding: ['/onboarding'],
  member: [
    '/member',
    '/member/progress',
    '/member/body-analysis',
    '/member/more',
    '/member/profile',
    '/member/body-analysis-capture',
    '/member/body-analysis-history',
    '/member/body-analysis-result/unknown',
    '/member/support',
    '/member/support-new',
    '/member/support-tickets',
    '/member/support-ticket/3f2504e0-4f89-41d3-9a0c-0305e82c3301',
  ],
  training: ['/member/workouts', '/member/exercises', '/member/exercises/squat'],
  nutrition: [
    '/member/nutrition',
    '/member/nutrition-plan',
    '/member/nutrition-tracking',
    '/member/food-catalogue',
    '/member/meal-catalogue',
    '/member/nutrition-labs',
    '/member/nutrition-supplements',
  ],
  coach: ['/coach'],
  physician: ['/physician'],
};

type Visitor = {
  name: string;
  /** Signed out if absent. */
  person?: SamplePersonKey;
  hasExpiredSession?: boolean;
  /** Where the visitor is redirected from pages that aren't allowed. */
  home: '/auth/sign-in' | '/auth/sign-in?reason=session-expired' | '/onboarding' | '/member';
  /** The guards that let the visitor in, besides `open`. */
  opens: Guard[];
};

const visitors: Visitor[] = [
  { name: 'somebody signed out', home: '/auth/sign-in', opens: ['signed out'] },
  {
    name: 'somebody whose session expired',
    hasExpiredSession: true,
    home: '/auth/sign-in?reason=session-expired',
    opens: ['signed out'],
  },
  { name: 'a newcomer', person: 'newcomer', home: '/onboarding', opens: ['account', 'onboarding'] },
  { name: 'a member for training', person: 'training', home: '/member', opens: ['account', 'member', 'training'] },
  { name: 'a member for nutrition', person: 'nutrition', home: '/member', opens: ['account', 'member', 'nutrition'] },
  { name: 'a member for both', person: 'both', home: '/member', opens: ['account', 'member', 'training', 'nutrition'] },
  // In the sample service, specialists are members too: the coach for training, the physician for nutrition.
  { name: 'a coach', person: 'coach', home: '/member', opens: ['account', 'member', 'training', 'coach'] },
  { name: 'a physician', person: 'physician', home: '/member', opens: ['account', 'member', 'nutrition', 'physician'] },
];

/** Returns the URL of the page on screen, or why there is none. */
const shownPage = (page: Page) =>
  page.evaluate(() => {
    // A progress bar without a value is one that runs endlessly, so the page isn't ready yet.
    if (document.querySelector('[role=progressbar]:not([aria-valuenow])')) return 'still loading';
    const content = document.querySelector<HTMLElement>('#root')?.innerText ?? '';
    const tabs = document.querySelector<HTMLElement>('[role=navigation], nav')?.innerText ?? '';
    // The text of the root includes that of the tabs. With 30 characters in the tabs, a root of 30
    // has no page beside them, and one of 200 does. Two empty texts also count as no page.
    return content.length > tabs.length ? location.pathname + location.search : 'no page';
  });

/** Finds Persian lines that Android would lay out from left to right, because they begin with a Latin letter. */
const turnedTexts = (page: Page) =>
  page.evaluate(() =>
    [...document.querySelectorAll('[dir=auto]')]
      .filter((text) => getComputedStyle(text).direction === 'rtl')
      .flatMap((text) => text.textContent.replace(/\u2066.*?\u2069/g, '').split('\n'))
      .filter((line) => /^[^\p{L}\u200f]*[A-Za-z\p{Co}].*(?=\p{L})\p{sc=Arabic}/u.test(line)),
  );

// Creates one test for each visitor while the file is loaded, so a failure names the visitor.
for (const { name, person, hasExpiredSession, home, opens } of visitors) {
  test(`${name} is redirected from forbidden pages, and sees Persian text from right to left`, async ({
    page,
    signInAs,
  }) => {
    if (person) await signInAs(person);
    if (hasExpiredSession) {
      // Runs before each page load and puts the token back, so each address is tried with an
      // expired session even if the app has removed the token.
      await page.addInitScript(() => localStorage.setItem('korvanta.auth.refresh-token', 'expired'));
    }
    for (const guard of Object.keys(addresses) as Guard[]) {
      for (const address of addresses[guard]) {
        await page.goto(address);
        // A member for training, for example, stays on /member/workouts, but is sent from /coach
        // to /member.
        const landing = guard === 'open' || opens.includes(guard) ? address : home;
        // Polled, because loading and redirects take time. The message names the address, since
        // one test goes through all of them.
        await expect.poll(() => shownPage(page), { message: address, intervals: [50] }).toBe(landing);
        // Looks only once, and so relies on the poll above to have waited for the finished page.
        expect(await turnedTexts(page), address).toEqual([]);
      }
    }
  });
}
