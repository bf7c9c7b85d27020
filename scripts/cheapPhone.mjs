// Measures how long a user waits, in a browser throttled to the speed of a cheap phone.
import { chromium } from '@playwright/test';

/** Lighthouse simulates a phone with the same CPU throttling. */
export const SLOWDOWN = 4;

export function launchBrowser(executablePath) {
  return chromium.launch({ executablePath });
}

/** Opens a throttled page with an empty cache, like a cheap phone that has never opened the app. */
async function openPage(browser) {
  const context = await browser.newContext({
    viewport: { width: 390, height: 844 },
    deviceScaleFactor: 2,
    hasTouch: true,
    isMobile: true,
  });
  const page = await context.newPage();
  const devtools = await context.newCDPSession(page);
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
  return { page, devtools };
}

/** Touches for 80 ms, like a finger. The app renders the pressed state in this time, before the measured click. */
async function tap(devtools, point) {
  await devtools.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [point] });
  await new Promise((lift) => setTimeout(lift, 80));
  await devtools.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
}

async function valueOnceThere(page, name) {
  const handle = await page.waitForFunction((key) => window[key], name, { polling: 200 });
  return handle.jsonValue();
}

/** Measures the time until the first text shows (a spinner isn't one), and the size of the scripts loaded by then. */
export async function measureStart(browser, url) {
  const { page } = await openPage(browser);
  await page.addInitScript(() => {
    new PerformanceObserver((paints) => {
      // Only images have a `url`, so this finds the first text.
      const text = paints.getEntries().find((paint) => !paint.url);
      if (!text || window.start) return;
      const scripts = performance.getEntriesByType('resource').filter(({ name }) => name.endsWith('.js'));
      const sum = (size) => scripts.reduce((total, script) => total + script[size], 0);
      window.start = {
        milliseconds: text.startTime,
        scriptBytes: sum('decodedBodySize'),
        sentBytes: sum('encodedBodySize'),
      };
    }).observe({ type: 'largest-contentful-paint', buffered: true });
  });
  await page.goto(url);
  const start = await valueOnceThere(page, 'start');
  await page.context().close();
  return start;
}

/**
 * Opens each tab twice; returns the milliseconds as `first` and `again`. `first` omits the tab that was already open.
 */
export async function measureTabs(browser, { openTabs, tabSelector }) {
  const { page, devtools } = await openPage(browser);
  await openTabs(page);
  const tabs = page.locator(tabSelector);
  await tabs.first().waitFor();
  const count = await tabs.count();
  const otherTabsFirst = [...Array(count).keys()].map((index) => tabs.nth((index + 1) % count));

  const round = async () => {
    const times = [];
    for (const tab of otherTabsFirst) times.push(await measureTap(page, devtools, tab));
    return times;
  };
  const firstRound = await round();
  const opened = { first: firstRound.slice(0, -1), again: await round() };
  await page.context().close();
  return opened;
}

/** Pages through a long list; returns the milliseconds that each page took. */
export async function measureListPages(browser, { count, nextButton, openList }) {
  const { page, devtools } = await openPage(browser);
  await openList(page);
  const next = page.locator(nextButton);
  const times = [];
  while (times.length < count) {
    await next.waitFor();
    // Waits like a user, who reads the page first. Meanwhile, content above the button may load and move it.
    await page.waitForTimeout(700);
    await next.scrollIntoViewIfNeeded();
    times.push(await measureTap(page, devtools, next));
  }
  await page.context().close();
  return times;
}

/** Measures the time from the click until a new or changed heading is painted. */
async function measureTap(page, devtools, control) {
  // Lets earlier work finish, because a phone is usually idle when the user taps.
  await page.waitForTimeout(700);
  const { x, y, width, height } = await control.boundingBox();
  await page.evaluate(() => {
    const shownHeadings = () =>
      [...document.querySelectorAll('h1, h2, [role=heading]')].filter(
        (heading) => heading.checkVisibility() && !heading.closest('[aria-hidden=true]'),
      );
    const before = new Map(shownHeadings().map((heading) => [heading, heading.textContent]));
    window.tapMilliseconds = undefined;
    const listenOnce = { capture: true, once: true };
    addEventListener('click', ({ timeStamp }) => requestAnimationFrame(() => lookFrom(timeStamp)), listenOnce);

    function lookFrom(pressedAt) {
      if (shownHeadings().every((heading) => before.get(heading) === heading.textContent)) {
        requestAnimationFrame(() => lookFrom(pressedAt));
      } else {
        // Runs right after this frame is painted, because no other task has a higher priority.
        scheduler.postTask(() => (window.tapMilliseconds = performance.now() - pressedAt), {
          priority: 'user-blocking',
        });
      }
    }
  });
  await tap(devtools, { x: x + width / 2, y: y + height / 2 });
  return valueOnceThere(page, 'tapMilliseconds');
}

/** Types into a field; returns the milliseconds of work that each letter takes until its frame is ready. */
export async function measureLetters(browser, { count, openField }) {
  const { page } = await openPage(browser);
  const field = await openField(page);
  await field.focus();
  await page.evaluate(() => {
    window.letters = [];
    let startedAt;
    addEventListener('beforeinput', () => (startedAt = performance.now()), { capture: true });
    // Adds up React's render and the next frame, without the idle time between them.
    addEventListener('input', () => queueMicrotask(() => workForFrame(performance.now() - startedAt)));

    function workForFrame(handling) {
      requestAnimationFrame(() => {
        const frameAt = performance.now();
        setTimeout(() => window.letters.push(handling + performance.now() - frameAt));
      });
    }
  });
  for (let typed = 0; typed < count; typed++) {
    await page.keyboard.insertText('م');
    await page.waitForTimeout(100);
  }
  const letters = await valueOnceThere(page, 'letters');
  await page.context().close();
  return letters;
}
