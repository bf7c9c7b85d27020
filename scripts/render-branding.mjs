// Renders all brand images of the app from assets/branding/korvanta-brand.svg.
import { readFileSync } from 'node:fs';
import path from 'node:path';
import { chromium } from '@playwright/test';
import { ensureChromium } from './chromium.mjs';
import { projectRoot } from './command.mjs';

const folder = path.join(projectRoot, 'assets', 'branding');
/**
 * Embedded as base64, because a page filled by setContent has no address from which it could load
 * a relative file.
 */
const drawing = readFileSync(path.join(folder, 'korvanta-brand.svg')).toString('base64');

const night = '#0a1c1a';

// `share` is how much of the width the logo fills. It is small where Android crops the icon to its middle two thirds.
const pictures = [
  { file: 'korvanta-brand.png', size: 38, share: 1 },
  { file: 'korvanta-brand@2x.png', size: 76, share: 1 },
  { file: 'korvanta-brand@3x.png', size: 114, share: 1 },
  { file: 'korvanta-brand@4x.png', size: 152, share: 1 },
  { file: 'app-icon.png', size: 1024, share: 0.54, background: night },
  { file: 'adaptive-icon-foreground.png', size: 1024, share: 0.4 },
  { file: 'adaptive-icon-monochrome.png', size: 1024, share: 0.4, white: true },
  { file: 'splash.png', size: 1024, share: 0.6 },
  { file: 'notification-icon.png', size: 96, share: 0.92, white: true },
  { file: 'favicon.png', size: 48, share: 0.66, background: night },
];

const browser = await chromium.launch({ executablePath: ensureChromium() });
const page = await browser.newPage();
for (const { file, size, share, background = 'none', white = false } of pictures) {
  // The viewport is exactly the picture, so `vw` below means percent of the picture's width: size
  // 1024 with share 0.54 gives 54vw, a logo about 553 pixels wide.
  await page.setViewportSize({ width: size, height: size });
  // For white icons, brightness(0) first turns every color black and invert(1) then makes it
  // white; the transparent parts stay transparent.
  await page.setContent(
    `<body style="margin:0;height:100vh;display:grid;place-items:center;background:${background}">
       <img src="data:image/svg+xml;base64,${drawing}"
            style="width:${share * 100}vw;${white ? 'filter:brightness(0) invert(1)' : ''}">`,
  );
  // Where the background is `none`, omitBackground keeps the picture transparent instead of the
  // browser's default white. Pictures with the night background stay opaque.
  await page.screenshot({ path: path.join(folder, file), omitBackground: true });
}
await browser.close();
console.log(`${pictures.length} brand pictures are in assets/branding.`);
