/*
 * Drives the guided body capture in a browser and checks what leaves it: which photos are
 * uploaded, when, and with which pixels. Every test signs in and then opens the capture page
 * through `startCapture`. The pictures come from a film that poses as the webcam or from JPEGs
 * drawn in the page, and the uploads are read from the PUT requests. The drawn photos are red
 * above the privacy line and green below it, so the crop can be checked by counting pixels.
 */
import path from 'node:path';
import { type Page } from '@playwright/test';
import { expect, test } from '../app';

const film = path.join(__dirname, 'standing.mjpeg');
const CONFIRM = 'استفاده از این عکس';

test.use({
  permissions: ['camera'],
  launchOptions: async ({ launchOptions }, use) => {
    const webcam = ['--use-fake-ui-for-media-stream', '--use-fake-device-for-media-stream'];
    // The film plays as the camera, and the other flags answer the permission prompt. This list
    // replaces any `args` already in `launchOptions`.
    await use({ ...launchOptions, args: [...webcam, `--use-file-for-fake-video-capture=${film}`] });
  },
});

async function startCapture(page: Page) {
  await page.goto('/member/body-analysis-capture?fresh=1');
  await page.getByRole('switch').click();
  await page.getByRole('button', { name: 'ذخیره و ادامه' }).click();
}

test('the guided camera takes a photo, and a reload continues with the next one', async ({ page, signInAs }) => {
  await signInAs('training');
  await startCapture(page);
  await page.getByRole('button', { name: 'استفاده از دوربین راهنما' }).click();
  // Loading the large models can take long on a slow machine.
  await expect(page.getByText('راهنمای زنده فعال است.')).toBeVisible({ timeout: 60_000 });
  // Has to follow the wait above: a count of zero would pass at once while the models are still
  // loading.
  await expect(page.getByRole('alert')).toHaveCount(0);
  await page.getByRole('button', { name: 'شروع شمارش ۵ ثانیه‌ای' }).click();
  await page.getByRole('button', { name: CONFIRM }).click();
  await expect(page.getByText('عکس نیم‌رخ', { exact: true })).toBeVisible();

  // The next view's title shows that the first photo was accepted; an earlier reload could
  // interrupt that.
  await page.reload();
  await expect(page.getByText('عکس نیم‌رخ', { exact: true })).toBeVisible();
});

async function choosePhoto(page: Page, view: string, photo: Buffer) {
  // Starts listening before the click, or the chooser could open unnoticed. Awaiting it here would
  // hold up the click that opens it.
  const choosing = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: `بارگذاری عکس ${view}` }).click();
  await (await choosing).setFiles({ name: 'photo.jpg', mimeType: 'image/jpeg', buffer: photo });
}

/**
 * Both ways take the same arguments and end with a photo to accept or discard, so the same test
 * can run with either.
 */
const ways = {
  camera: async (page: Page) => {
    const start = page.getByRole('button', { name: 'شروع شمارش ۵ ثانیه‌ای' });
    const open = page.getByRole('button', { name: 'استفاده از دوربین راهنما' });
    // `isVisible` below doesn't wait, so one of the two buttons must have appeared first.
    await expect(start.or(open)).toBeVisible();
    // The camera may still be open from the last attempt.
    if (await open.isVisible()) await open.click();
    await start.click();
    await page.getByRole('button', { name: 'لغو شمارش' }).click();
    await start.click();
  },
  library: async (page: Page, view: string) => choosePhoto(page, view, await drawnPhoto(page, 0)),
};

for (const [source, takePhoto] of Object.entries(ways)) {
  test(`a capture session from the ${source} uploads exactly the accepted photos, as previewed`, async ({
    page,
    signInAs,
  }) => {
    // Filled by the listener in upload order. Base64 makes the entries comparable with the result
    // of `picturesIn`.
    const sent: string[] = [];
    page.on('request', (request) => {
      if (request.url().includes('/photos/') && request.method() === 'PUT') {
        sent.push(jpegIn(request.postDataBuffer()!).toString('base64'));
      }
    });
    await signInAs('training');
    await startCapture(page);
    for (const [taken, view] of ['روبه‌رو', 'نیم‌رخ', 'پشت'].entries()) {
      await expect(page.getByText(`عکس ${view}`, { exact: true })).toBeVisible();
      await takePhoto(page, view);
      // Discards the first attempt; if it were uploaded anyway, `sent` would be too long.
      await page.getByRole('button', { name: 'لغو ویرایش' }).click();
      await takePhoto(page, view);
      await expect(page.getByRole('button', { name: CONFIRM })).toBeVisible();
      // Nothing may leave before the confirmation: at the second view `taken` is 1, and only the
      // first photo has been sent.
      expect(sent).toHaveLength(taken);
      await page.getByRole('button', { name: CONFIRM }).click();
    }

    const previews = page.getByRole('img', { name: /^پیش‌نمایش استانداردشده/ });
    // `evaluateAll` doesn't wait, so all three previews must exist before their bytes are read.
    await expect(previews).toHaveCount(3);
    expect(await previews.evaluateAll(picturesIn)).toEqual(sent);

    await page.getByRole('link', { name: /حریم خصوصی/ }).press('Enter');
    await page.getByRole('dialog').getByRole('button', { name: 'بستن' }).last().click();
    await page.getByRole('switch').first().click();
    await page.getByRole('button', { name: 'ارسال عکس‌ها برای تحلیل' }).click();
    await page.getByRole('button', { name: 'مشاهده تحلیل' }).click();
    await expect(page.getByText(/وضعیت: تحلیل تکمیل شد/)).toBeVisible({ timeout: 30_000 });
    // Requesting the analysis must not upload any photo again.
    expect(sent).toHaveLength(3);
  });
}

test('a chosen photo scrolls fully into view, and can be dragged without scrolling the page', async ({
  page,
  signInAs,
}) => {
  await page.emulateMedia({ reducedMotion: 'reduce' });
  await signInAs('training');
  await startCapture(page);
  await choosePhoto(page, 'روبه‌رو', await drawnPhoto(page, 0));
  const stage = page.getByLabel('ویرایشگر کادر عکس');
  const photo = page.getByLabel('عکس در حال تنظیم برای نمای روبه‌رو');
  await expect(stage).toBeInViewport({ ratio: 1 });
  const tops = async () => [(await stage.boundingBox())!.y, (await photo.boundingBox())!.y] as const;
  const [stageBefore, photoBefore] = await tops();
  const phone = await page.context().newCDPSession(page);
  // Dragging with Playwright's mouse wouldn't scroll a page, so real touches are sent through the
  // DevTools protocol.
  const touch = (type: 'touchStart' | 'touchMove', y: number) =>
    phone.send('Input.dispatchTouchEvent', { type, touchPoints: [{ x: 195, y }] });
  await touch('touchStart', 500);
  // Ten moves, from 490 to 400, end 100 pixels above the start at 500, hence the -100 below.
  for (let y = 490; y >= 400; y -= 10) await touch('touchMove', y);
  await phone.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  await expect.poll(async () => Math.round((await tops())[1] - photoBefore)).toBe(-100);
  // Had the page scrolled, the stage would have moved too. This is read after the poll, once the
  // drag has taken effect.
  expect((await tops())[0]).toBe(stageBefore);
});

/** Maps the tested EXIF orientations to the rotation of the stored pixels in degrees. */
const storedTurns = { 1: 0, 3: 180, 6: -90, 8: 90 };

// These are the orientations that only rotate; the mirrored ones aren't covered.
for (const orientation of [1, 3, 6, 8] as const) {
  test(`nothing above the privacy line is uploaded from a photo with EXIF orientation ${orientation}`, async ({
    page,
    signInAs,
  }) => {
    await signInAs('training');
    await startCapture(page);
    // The turn and the tag cancel out: for orientation 6 the pixels are stored turned by -90
    // degrees, and the tag asks for 90. Each case therefore displays the same upright photo.
    const photo = withOrientation(await drawnPhoto(page, storedTurns[orientation]), orientation);
    await choosePhoto(page, 'روبه‌رو', photo);
    const sending = page.waitForRequest((request) => request.method() === 'PUT');
    await page.getByRole('button', { name: CONFIRM }).click();
    const { height, reds, greens } = await colours(page, jpegIn((await sending).postDataBuffer()!));
    // The upright photo has 1800 rows and the privacy line is at row 180, which leaves 1620.
    expect(height).toBe(1620);
    expect(reds).toBe(0);
    expect(greens).toBeGreaterThan(0.99);
  });
}

/** Extracts the JPEG from a multipart upload. */
const jpegIn = (upload: Buffer): Buffer =>
  upload.subarray(upload.indexOf(Buffer.from([0xff, 0xd8])), upload.lastIndexOf(Buffer.from([0xff, 0xd9])) + 2);

/** Runs in the page: returns the files of the displayed images in Base64. */
const picturesIn = (elements: Element[]) =>
  Promise.all(
    elements.map(async (element) => {
      // The image role can also belong to a wrapper, with the `img` inside it.
      const { src } = element.matches('img') ? (element as HTMLImageElement) : element.querySelector('img')!;
      const bytes = new Uint8Array(await (await fetch(src)).arrayBuffer());
      return btoa(Array.from(bytes, (byte) => String.fromCharCode(byte)).join(''));
    }),
  );

/** Draws a test photo, rotated by `degrees`: red above the front view's privacy line, green below it. */
async function drawnPhoto(page: Page, degrees: number): Promise<Buffer> {
  // This function runs in the browser: it can't reach the variables of this module, and the
  // picture has to come back as text.
  const base64 = await page.evaluate(async (turn) => {
    const isLying = turn % 180 !== 0;
    const canvas = new OffscreenCanvas(isLying ? 1800 : 1200, isLying ? 1200 : 1800);
    const context = canvas.getContext('2d')!;
    // With the origin at the centre, the same rectangles fit every turn; a quarter turn only swaps
    // the canvas's sides to 1800 × 1200.
    context.translate(canvas.width / 2, canvas.height / 2);
    context.rotate((turn * Math.PI) / 180);
    context.fillStyle = 'rgb(255 0 0)';
    context.fillRect(-600, -900, 1200, 1800);
    context.fillStyle = 'rgb(0 255 0)';
    // The red ends 20 rows above the privacy line, because JPEG compression blurs the edge.
    context.fillRect(-600, -900 + 160, 1200, 1640);
    const blob = await canvas.convertToBlob({ type: 'image/jpeg', quality: 1 });
    return btoa(Array.from(new Uint8Array(await blob.arrayBuffer()), (byte) => String.fromCharCode(byte)).join(''));
  }, degrees);
  return Buffer.from(base64, 'base64');
}

/**
 * Inserts an EXIF block directly after the JPEG's two-byte start marker and leaves the picture
 * data unchanged. The orientation is written into the block at offset 28.
 */
function withOrientation(jpeg: Buffer, orientation: number): Buffer {
  const exif = Buffer.from('ffe100224578696600004d4d002a00000008000101120003000000010000000000000000', 'hex');
  exif.writeUInt16BE(orientation, 28);
  return Buffer.concat([jpeg.subarray(0, 2), exif, jpeg.subarray(2)]);
}

/** Measures the picture's height and its shares of red and green pixels. */
function colours(page: Page, jpeg: Buffer) {
  return page.evaluate(async (base64) => {
    const bytes = Uint8Array.from(atob(base64), (character) => character.charCodeAt(0));
    const picture = await createImageBitmap(new Blob([bytes], { type: 'image/jpeg' }));
    const context = new OffscreenCanvas(picture.width, picture.height).getContext('2d')!;
    context.drawImage(picture, 0, 0);
    const { data } = context.getImageData(0, 0, picture.width, picture.height);
    let [reds, greens] = [0, 0];
    for (let pixel = 0; pixel < data.length; pixel += 4) {
      if (data[pixel]! > 128) reds += 1;
      // A pixel can count as neither: one with red 100 and green 150 fails both conditions.
      if (data[pixel + 1]! > 200 && data[pixel]! < 60) greens += 1;
    }
    const pixels = data.length / 4;
    return { height: picture.height, reds: reds / pixels, greens: greens / pixels };
  }, jpeg.toString('base64'));
}
