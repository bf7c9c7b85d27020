/*
 * Uploads laboratory results through the file chooser and follows the number of listed documents:
 * one at the start, two after a valid upload, one after deletion. Refused and repeated files must
 * produce a message.
 */
import { type FileChooser } from '@playwright/test';
import path from 'node:path';
import { expect, test } from '../app';

const bloodTest = path.join(__dirname, '../../sample-service/nutrition-tracking/data/blood-test.pdf');

test('a laboratory result can be uploaded for a lab request, opened as a PDF and deleted', async ({
  page,
  signInAs,
}) => {
  await signInAs('waiting');
  await page.goto('/member/nutrition-labs');
  const documents = page.getByRole('button', { name: 'مشاهده امن' });
  await expect(documents).toHaveCount(1);
  await expect(page.getByRole('checkbox', { name: 'کراتینین، پتاسیم' })).toBeChecked();

  const choose = async (file: Parameters<FileChooser['setFiles']>[0]) => {
    const chooser = page.waitForEvent('filechooser');
    await page.getByRole('button', { name: 'انتخاب PDF' }).click();
    await (await chooser).setFiles(file);
  };
  // The name and the type both claim a PDF, so only a look at the content can refuse this file.
  await choose({ name: 'forged.pdf', mimeType: 'application/pdf', buffer: Buffer.from('MZ no PDF at all') });
  await expect(page.getByText('فرمت یا اندازه پرونده آزمایش مجاز نیست.')).toBeVisible();
  const newer = { name: 'new.pdf', mimeType: 'application/pdf', buffer: Buffer.from('%PDF-1.7 newer %%EOF') };
  await choose(newer);
  await expect(documents).toHaveCount(2);
  // The upload has answered the lab request, so its checkbox is gone.
  await expect(page.getByRole('checkbox')).toHaveCount(0);
  // This file is already on record, so it has to be recognised as a duplicate.
  await choose(bloodTest);
  await expect(page.getByText(/^این فایل قبلاً در پرونده سلامتت ثبت شده بود/)).toBeVisible();

  const tab = page.waitForEvent('popup');
  await documents.last().click();
  expect((await tab).url()).toMatch(/^blob:/);

  await page.getByRole('button', { name: 'حذف', exact: true }).first().click();
  // Deletion takes effect only after it is confirmed in the dialog.
  await page.getByRole('dialog').getByRole('button', { name: 'حذف پرونده' }).click();
  await expect(documents).toHaveCount(1);
});
