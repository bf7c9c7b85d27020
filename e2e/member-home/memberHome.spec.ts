/*
 * Runs a signed-in member through the home page, the progress chart, a support request and a
 * narrow screen with unbreakable texts. The first two tests work only through the page, as a
 * person would. The third first changes the stored profile by calling the service directly, then
 * compares positions on the screen. Steps within a test build on each other, since each press
 * leaves the page where the next one starts.
 */
import { serviceCalls } from '../../sample-service/testing/serviceCalls';
import { expect, test } from '../app';

test('the home page leads to nutrition, and the progress chart selects days by touch and by keyboard', async ({
  page,
  signInAs,
}) => {
  await signInAs('both');
  await expect(page.getByRole('heading', { name: 'سلام، مریم احمدی' })).toBeVisible();
  await expect(page.getByText('تمرین امروز').first()).toBeVisible();
  await page.getByRole('button', { name: 'نمایش جزئیات تغذیه' }).click();
  await expect(page).toHaveURL(/\/member\/nutrition$/);

  await page.getByRole('button', { name: 'پیشرفت' }).click();
  // Shows four weeks, because the test selects a day before today and the current week may begin today.
  await page.getByRole('button', { name: '۴ هفته اخیر' }).click();
  await page.getByRole('tab', { name: 'کالری' }).click();
  const chart = page.getByTestId('trend-chart');
  const format = { day: 'numeric', month: 'long', timeZone: 'Asia/Tehran' } as const;
  // The label is built in the Persian calendar and in Tehran time, so that it names the same day
  // as the chart whatever time zone the test machine uses.
  const date = new Date().toLocaleDateString('fa-IR-u-ca-persian', format);
  const today = page.getByText(/امروز · در حال ثبت/);
  await expect(today).toBeVisible();
  // Touches a fixed point of the chart that belongs to an earlier day, so the note about today has
  // to disappear.
  await chart.click({ position: { x: 52, y: 100 } });
  await expect(today).toBeHidden();
  // The leading anchor and the colon make the day match as a whole: without the anchor, day ۱ of a
  // month would also match ۱۱ and ۲۱. Pressing a key focuses the element first, so this also
  // covers selection without a pointer.
  await chart.getByRole('button', { name: new RegExp(`^${date}:`) }).press('Enter', { timeout: 10_000 });
  await expect(today).toBeVisible();

  await page.getByRole('button', { name: 'English' }).click();
  // The English heading after a reload shows that the chosen language outlives the page.
  await page.reload();
  await expect(page.getByRole('heading', { name: 'My Progress' })).toBeVisible();
});

test('a support request can be sent, followed up and found in the list', async ({ page, signInAs }) => {
  await signInAs('training');
  await page.getByRole('button', { name: 'بیشتر' }).click();
  await page.getByRole('button', { name: 'ارسال درخواست' }).click();
  await page.getByRole('textbox', { name: 'موضوع' }).fill('پرسش از برنامه');
  await page.getByRole('textbox', { name: 'توضیحات' }).fill('روز استراحت را جابه‌جا کنم؟');
  // The button that opened the form has the same name, so the last match is the one that submits.
  await page.getByRole('button', { name: 'ارسال درخواست' }).last().click();
  await expect(page.getByRole('heading', { name: 'پرسش از برنامه' })).toBeVisible();
  await page.getByRole('textbox', { name: 'متن پیام' }).fill('برای سفر می‌پرسم.');
  await page.getByRole('button', { name: 'ارسال پیام' }).click();
  await expect(page.getByText('برای سفر می‌پرسم.')).toBeVisible();
  // An emptied field shows that the message was taken over and can't be sent twice by mistake.
  await expect(page.getByRole('textbox', { name: 'متن پیام' })).toHaveValue('');
  await page.getByRole('button', { name: 'تیکت‌های من' }).last().click();
  await expect(page.getByRole('button', { name: /پرسش از برنامه/ })).toBeVisible();
});

test('a long name and a URL as a subject wrap instead of overflowing the page', async ({ page, server, signInAs }) => {
  const name = 'محمدرضاعلیرضاپورمقدمنیشابوریاصلتهرانی';
  const subject = 'https://korvanta.example/member/exercises/barbell-back-squat-does-not-play';
  const { call } = serviceCalls(server.service, server.url);
  const { body: shared } = await call('/api/v1/profile/shared', { as: 'training' });
  // The update sends these values back as they were read, so that only the display name changes.
  const { birth_date, current_weight_kg, fitness_goal, height_cm, sex } = shared;
  const body = { birth_date, current_weight_kg, display_name: name, fitness_goal, height_cm, sex };
  await call('/api/v1/profile/shared', { as: 'training', method: 'PUT', body });

  await page.setViewportSize({ width: 390, height: 844 });
  await signInAs('training');
  // Passes if the text lies wholly within the 390 pixels set above. A box at 16 with a width of
  // 358 ends at 374 and passes; one that is 500 wide ends at 516 and fails.
  const shows = async (text: string) => {
    const box = await page.getByText(text).last().boundingBox();
    expect(box!.x).toBeGreaterThan(0);
    expect(box!.x + box!.width).toBeLessThan(390);
  };
  await shows(name);
  await page.getByRole('button', { name: 'باز کردن پروفایل' }).click();
  await expect(page.getByRole('heading', { name: 'پروفایل ورزشی' })).toBeVisible();
  await shows(name);
  await page.goto('/member/more');
  await shows(name);

  await page.getByRole('button', { name: 'ارسال درخواست' }).click();
  await page.getByRole('textbox', { name: 'موضوع' }).fill(subject);
  await page.getByRole('textbox', { name: 'توضیحات' }).fill('ویدیو باز نمی‌شود.');
  await page.getByRole('button', { name: 'ارسال درخواست' }).last().click();
  await expect(page.getByRole('heading', { name: subject })).toBeVisible();
  await shows(subject);
});
