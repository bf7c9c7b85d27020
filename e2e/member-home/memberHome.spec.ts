import { expect, test } from '../app';

test('the home tells the day and leads on; progress shows it over time, by touch and by keyboard', async ({
  page,
  signInAs,
}) => {
  await signInAs('both');
  await expect(page.getByRole('heading', { name: 'سلام، مریم احمدی' })).toBeVisible();
  await expect(page.getByText('تمرین امروز').first()).toBeVisible();
  await page.getByRole('button', { name: 'نمایش جزئیات تغذیه' }).click();
  await expect(page).toHaveURL(/\/member\/nutrition$/);

  await page.getByRole('button', { name: 'پیشرفت' }).click();
  // This week may have but one day.
  await page.getByRole('button', { name: '۴ هفته اخیر' }).click();
  await page.getByRole('tab', { name: 'کالری' }).click();
  const chart = page.getByTestId('trend-chart');
  const format = { day: 'numeric', month: 'long', timeZone: 'Asia/Tehran' } as const;
  const date = new Date().toLocaleDateString('fa-IR-u-ca-persian', format);
  const today = page.getByText(/امروز · در حال ثبت/);
  await expect(today).toBeVisible();
  await chart.click({ position: { x: 52, y: 100 } });
  await expect(today).toBeHidden();
  await chart.getByRole('button', { name: new RegExp(`^${date}:`) }).press('Enter', { timeout: 10_000 });
  await expect(today).toBeVisible();

  await page.getByRole('button', { name: 'English' }).click();
  await page.reload();
  await expect(page.getByRole('heading', { name: 'My Progress' })).toBeVisible();
});

test('a request to the support is written, answered to, and found again', async ({ page, signInAs }) => {
  await signInAs('training');
  await page.getByRole('button', { name: 'بیشتر' }).click();
  await page.getByRole('button', { name: 'ارسال درخواست' }).click();
  await page.getByRole('textbox', { name: 'موضوع' }).fill('پرسش از برنامه');
  await page.getByRole('textbox', { name: 'توضیحات' }).fill('روز استراحت را جابه‌جا کنم؟');
  await page.getByRole('button', { name: 'ارسال درخواست' }).last().click();
  await expect(page.getByRole('heading', { name: 'پرسش از برنامه' })).toBeVisible();
  await page.getByRole('textbox', { name: 'متن پیام' }).fill('برای سفر می‌پرسم.');
  await page.getByRole('button', { name: 'ارسال پیام' }).click();
  await expect(page.getByText('برای سفر می‌پرسم.')).toBeVisible();
  await expect(page.getByRole('textbox', { name: 'متن پیام' })).toHaveValue('');
  await page.getByRole('button', { name: 'تیکت‌های من' }).last().click();
  await expect(page.getByRole('button', { name: /پرسش از برنامه/ })).toBeVisible();
});
