/*
 * Checks that two quick touches on one spot count as a single tap: a form sends one request, a
 * link adds one history entry, and a picker, a question or a new page doesn't react to the second
 * touch. The tests for forms are generated from a table keyed by sample person, whose rows give
 * the address, the preparation, the button and a fragment of the request path. Most tests use
 * tapTwice, which takes a stable position from restingBox and sends raw touch events there. The
 * picker and onboarding tests time their second tap themselves.
 */
import { type Locator, type Page } from '@playwright/test';
import { sampleConversations } from '../../sample-service/lives/conversationSamples';
import { expect, type SamplePersonKey, test } from '../app';
import { asks, beforeAccount, press } from '../profile-onboarding/answers';

const { kind, reviewId } = sampleConversations.trainingWorkout;

/**
 * One row of the table. The button is given by its exact name. The request is recognised by
 * finding the sends text anywhere in its path, so an id works as well as an endpoint. The optional
 * prepare step runs before requests are counted.
 */
type Write = { address: string; button: string; sends: string; prepare?: (page: Page) => Promise<unknown> };

const write = (page: Page, field: string, text: string) =>
  page.getByRole('textbox', { name: field }).first().fill(text);

const writes: Partial<Record<SamplePersonKey, Write[]>> = {
  both: [
    {
      address: '/member/nutrition-tracking',
      prepare: async (page) => {
        await page.getByRole('button', { name: 'ثبت دستی' }).click();
        await write(page, 'کالری تقریبی', '۳۰۰');
      },
      button: 'ثبت تقریبی',
      sends: 'entries/quick',
    },
    { address: '/member/nutrition', button: 'ساخت نسخه جدید', sends: 'nutrition/plans' },
  ],
  training: [
    {
      address: '/member/support-new',
      prepare: async (page) => {
        await write(page, 'موضوع', 'روز استراحت');
        await write(page, 'توضیحات', 'کدام روز است؟');
      },
      button: 'ارسال درخواست',
      sends: 'support/tickets',
    },
    {
      address: `/conversation?kind=${kind}&reviewId=${reviewId}`,
      // This row has the review's id as its sends value, so any writing request with that id in
      // its path counts, apart from those ending in /read.
      prepare: (page) => write(page, 'متن پیام', 'جلسهٔ شنبه خوب بود.'),
      button: 'ارسال',
      sends: reviewId,
    },
  ],
  physician: [
    {
      address: '/physician',
      // The lab field exists only inside an opened case, so the steps go from the physician's own
      // cases through the week group to the first case and its lab section.
      prepare: async (page) => {
        await page.getByRole('radio', { name: 'در بررسی من' }).click();
        await page.getByRole('button', { name: 'این هفته' }).click();
        await page.getByRole('button', { name: 'باز کردن پرونده' }).first().click();
        await page.getByRole('radio', { name: 'آزمایش‌ها' }).click();
        await write(page, 'آزمایش‌های درخواستی', 'فریتین');
      },
      button: 'درخواست آزمایش',
      sends: 'lab',
    },
  ],
};

/** Waits until the button stops moving, because content above it may load late and push the button down. */
async function restingBox(button: Locator) {
  // Ends when a measurement equals the one taken 500 ms before. If y is 400, then 460, then 460
  // again, the third round returns. A button that never rests keeps the loop going until the test
  // times out.
  for (let known = ''; ;) {
    await button.scrollIntoViewIfNeeded();
    // Measured after scrolling, because the box is relative to the viewport and a touch can only
    // hit what lies inside it.
    const box = (await button.boundingBox())!;
    if (known === JSON.stringify(box)) return box;
    known = JSON.stringify(box);
    await new Promise((resolve) => setTimeout(resolve, 500));
  }
}

/** Dispatches two touches 80 ms apart on a throttled CPU, which may process them late. */
async function tapTwice(page: Page, name: string) {
  // Without exact, a short name such as ارسال would also match longer names that contain it.
  const button = page.getByRole('button', { name, exact: true }).first();
  const { x, y, width, height } = await restingBox(button);
  // Raw protocol events skip Playwright's own checks, so the second touch is sent even if the
  // button is disabled, covered or gone by then. This protocol needs a Chromium browser.
  const phone = await page.context().newCDPSession(page);
  // Start and end are sent together, so a slow reply to the start can't turn the tap into a long
  // press. The end has no touch points because the finger has left the screen.
  const tap = () =>
    Promise.all([
      phone.send('Input.dispatchTouchEvent', {
        type: 'touchStart',
        touchPoints: [{ x: x + width / 2, y: y + height / 2 }],
      }),
      phone.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] }),
    ]);
  // A rate of 4 makes the page's CPU four times slower. It is set after the measuring, which needs
  // no throttling.
  await phone.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  // Not awaited here, because the reply may come only after the busy page has handled the touch,
  // and the second tap would then start later than 80 ms after the first.
  const first = tap();
  await new Promise((resolve) => setTimeout(resolve, 80));
  await Promise.all([first, tap()]);
  await phone.detach();
}

// Makes one test for each person. All rows of a person run in the same test, one after another on
// the same page.
for (const [person, own] of Object.entries(writes)) {
  test(`a double tap sends one request on the pages of “${person}”`, async ({ page, server, signInAs }) => {
    await signInAs(person as SamplePersonKey);
    // Keeps the first request in flight until the second tap has come.
    server.service.fail({ replyDelay: 300 });
    for (const { address, button, prepare, sends } of own) {
      await page.goto(address, { waitUntil: 'networkidle' });
      await prepare?.(page);
      const sent: string[] = [];
      // Attached after the preparation, so that only requests from the double tap onwards count.
      // Requests ending in /read are left out, since they can contain the same id without coming
      // from the button.
      page.on('request', (request) => {
        const isWrite = request.method() !== 'GET' && new URL(request.url()).pathname.includes(sends);
        if (isWrite && !request.url().endsWith('/read')) sent.push(request.url());
      });
      await tapTwice(page, button);
      // First waits for at least one request, then leaves 500 ms for a second one to appear.
      // Checking the length at once could pass before the second request was sent.
      await expect.poll(() => sent.length, { message: button }).toBeGreaterThan(0);
      await page.waitForTimeout(500);
      expect(sent, button).toHaveLength(1);
      // The page is used again for the next row, which attaches its own listener with its own
      // list.
      page.removeAllListeners('request');
    }
  });
}

test('a double tap opens a support page once', async ({ page, signInAs }) => {
  await signInAs('training');
  await page.goto('/member/support', { waitUntil: 'networkidle' });
  await tapTwice(page, 'تیکت‌های من');
  await expect(page).toHaveURL(/support-tickets/);
  await page.waitForTimeout(500);
  // Going back once must be enough. If both touches had navigated, the first step back would still
  // show the tickets page, whose address doesn't end in support.
  await page.goBack();
  await expect(page).toHaveURL(/support$/);
});

test('a double tap on a picker opens it without choosing anything', async ({ page, signInAs }) => {
  await signInAs('coach');
  await page.goto('/coach');
  await page.getByRole('button', { name: /هفته/ }).first().click();
  await page.getByRole('button', { name: 'شروع بازبینی' }).first().click();
  await page.getByRole('button', { name: /^روز ۱/ }).click();
  await page
    .getByRole('button', { name: /^حرکت ۱/ })
    .first()
    .click();
  const picker = page.getByRole('button', { name: 'انتخاب حرکت' }).first();
  await picker.scrollIntoViewIfNeeded();
  // Measured before the dialog opens, so the second click goes to whatever then covers the
  // picker's old place.
  const { x, y, width, height } = (await picker.boundingBox())!;
  // Clicks from within the page, because a click by Playwright could come too late on a busy machine.
  const secondTap = page.evaluate(
    (box) =>
      new Promise<void>((resolve) => {
        // Reacts to added nodes until the dialog's close button exists. Disconnecting then ensures
        // that later changes don't trigger more clicks.
        const opening = new MutationObserver(() => {
          if (!document.querySelector('[aria-label="بستن انتخاب حرکت"]')) return;
          opening.disconnect();
          // Looks up the topmost element only after the 300 ms have passed, as a real second touch
          // would hit what is on the screen at that moment.
          setTimeout(() => resolve((document.elementFromPoint(box.x, box.y) as HTMLElement).click()), 300);
        });
        opening.observe(document.body, { childList: true, subtree: true });
      }),
    { x: x + width / 2, y: y + height / 2 },
  );
  // The observer is started before this click but awaited after it. Awaiting it first would never
  // end, because its promise resolves only once the dialog has opened.
  await picker.click();
  await secondTap;
  // If the second tap had chosen an exercise, the dialog would be closed.
  await expect(page.getByRole('dialog')).toBeVisible();
});

test('a double tap answers only one question, and a tap after a pause answers the next', async ({ page }) => {
  await page.goto('/public-onboarding');
  await press(page, 'تمرین و تغذیه');
  await beforeAccount.shared(page);
  await press(page, 'مبتدی (زیر ۶ ماه)');
  await press(page, 'ادامه');
  // The position is kept as plain coordinates, because the button disappears with its question
  // while the later touches must still go to the same place.
  const { x, y } = await restingBox(page.getByRole('button', { name: '۳ روز در هفته' }));
  const touch = () => page.touchscreen.tap(x + 100, y + 20);
  await touch();
  // After 250 ms the next question may already be on the screen, with an answer under the finger.
  // This touch must be ignored, so the question about the place is still open below. The third
  // touch, over 500 ms later, answers it.
  await page.waitForTimeout(250);
  await touch();
  await page.waitForTimeout(500);
  await asks(page, 'کجا تمرین می‌کنی؟');

  // After a pause, a tap in the same place counts again.
  await touch();
  await asks(page, 'برای هر جلسه چقدر زمان داری؟');
});

test('a double tap opens a page without also pressing the back button that appears there', async ({
  page,
  signInAs,
}) => {
  await signInAs('training');
  await page.goto('/member', { waitUntil: 'networkidle' });
  await tapTwice(page, 'اعلان‌ها و یادآوری‌ها');
  await page.waitForTimeout(500);
  // The Back button must still be there after the double tap, and pressing it once must lead to
  // the page with the notifications button.
  await page.getByRole('button', { name: 'بازگشت' }).click();
  await expect(page.getByRole('button', { name: 'اعلان‌ها و یادآوری‌ها' })).toBeVisible();
});
