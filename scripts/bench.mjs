// npm run bench: measures start-up, interactions and bundle sizes, most of them compared with an empty app.
import { mkdtempSync, readdirSync, rmSync, statSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { ensureChromium } from './chromium.mjs';
import { endWith, exportApp, PlainFailure, projectRoot } from './command.mjs';
import { ensureDependencies } from './dependencies.mjs';
import { makeEmptyApp } from './emptyApp.mjs';

/**
 * An odd number, so the median is the start in the middle: seven are faster or equal, seven slower
 * or equal.
 */
const STARTS = 15;
const TAB_RUNS = 5;
const LIST_PAGES = 10;
const LETTERS = 40;

/** Builds an app for the browser and for Android. */
function build(app, output) {
  if (!exportApp(['--output-dir', output], { cwd: app })) {
    throw new PlainFailure('The apps could not be built; the lines above say why.');
  }
  return output;
}

/**
 * Adds up the files in the folder and its subfolders whose names end with the extension, so '.js'
 * leaves out '.js.map'. No match gives 0.
 */
function bytesBelow(folder, extension) {
  return readdirSync(folder, { recursive: true })
    .filter((file) => file.endsWith(extension))
    .reduce((total, file) => total + statSync(path.join(folder, file)).size, 0);
}

/**
 * Sorts the given array in place. An even count gives the upper of the two middle values: 1, 2, 3,
 * 4 gives 3. An empty array gives undefined.
 */
function median(values) {
  return values.sort((a, b) => a - b)[Math.floor(values.length / 2)];
}

/**
 * Starts a server for each build and describes how to drive each app. Our own app must come first,
 * because measure takes the list and draft steps from the first entry and the empty app has none.
 */
async function serve(ownBuild, emptyBuild) {
  // On a fresh clone, packages can be imported only after `ensureDependencies`.
  const { tsImport } = await import('tsx/esm/api');
  const { startSampleServer } = await tsImport('../sample-service/server.ts', import.meta.url);
  const { people, samplePassword } = await tsImport('../sample-service/people.ts', import.meta.url);
  // Port 0 asks the system for a free port, so both servers can run at once; their addresses are
  // read from url.
  const [own, empty] = await Promise.all(
    [ownBuild, emptyBuild].map((staticDirectory) => startSampleServer({ port: 0, staticDirectory })),
  );
  // Returns after the key press without waiting for the sign-in to finish, so whoever calls it has
  // to wait for the next screen.
  async function signIn(page, { email }) {
    await page.goto(`${own.url}/auth/sign-in`);
    await page.getByLabel('ایمیل').last().fill(email);
    await page.getByLabel('رمز عبور').last().fill(samplePassword);
    await page.keyboard.press('Enter');
  }
  const openTabs = (page) => signIn(page, people.both);
  return [
    {
      server: own,
      tabSelector: 'nav [role=button]',
      openTabs,
      nextButton: 'role=button[name="بعدی"]',
      async openList(page) {
        await openTabs(page);
        // The tabs show that the sign-in is done; going to the next address earlier could
        // interrupt it.
        await page.locator('nav [role=button]').first().waitFor();
        await page.goto(`${own.url}/member/food-catalogue`);
      },
      async openDraft(page) {
        await signIn(page, people.coach);
        await page.waitForURL(({ pathname }) => !pathname.startsWith('/auth'));
        await page.goto(`${own.url}/coach`);
        await page.getByRole('button', { name: 'این هفته' }).click();
        await page.getByRole('button', { name: 'شروع بازبینی' }).first().click();
        await page.getByText('پروندهٔ برنامه').waitFor();
        // Opens each listed day, matched by a label with a Persian digit, so that typing is
        // measured with the whole draft on the screen.
        for (const day of await page.getByRole('button', { name: /^روز [۰-۹]/ }).all()) await day.click();
        return page.getByLabel('عنوان روز فارسی').first();
      },
    },
    { server: empty, tabSelector: '[role=tab]', openTabs: (page) => page.goto(`${empty.url}/tabs`) },
  ];
}

/** Alternates between the apps, so that other load on the machine affects both. */
async function measure(apps) {
  const { launchBrowser, measureLetters, measureListPages, measureStart, measureTabs, SLOWDOWN } =
    await import('./cheapPhone.mjs');
  console.log(`Measuring on a processor slowed down ${SLOWDOWN} times (two minutes) …`);
  const browser = await launchBrowser(ensureChromium());
  // Has one entry for each app, in the order of apps, so an index fits both arrays.
  const runs = apps.map(() => ({ starts: [], tabs: [] }));
  for (const { server } of apps) await measureStart(browser, server.url); // warm-up: the servers compress their files
  for (let turn = 0; turn < STARTS; turn++) {
    for (const [index, { server }] of apps.entries()) {
      runs[index].starts.push(await measureStart(browser, server.url));
    }
  }
  for (let turn = 0; turn < TAB_RUNS; turn++) {
    for (const [index, app] of apps.entries()) runs[index].tabs.push(await measureTabs(browser, app));
  }
  const listPages = await measureListPages(browser, { ...apps[0], count: LIST_PAGES });
  const letters = await measureLetters(browser, { count: LETTERS, openField: apps[0].openDraft });
  await browser.close();
  // Pools the taps of all runs before taking the median. With four tabs, a run gives three first
  // times and four repeated ones, so five runs give 15 and 20 values. The sizes come from the
  // first start alone, because the starts load the same build.
  const [own, empty] = runs.map(({ starts, tabs }) => ({
    start: median(starts.map(({ milliseconds }) => milliseconds)),
    firstTab: median(tabs.flatMap(({ first }) => first)),
    tabAgain: median(tabs.flatMap(({ again }) => again)),
    scriptBytes: starts[0].scriptBytes,
    sentBytes: starts[0].sentBytes,
  }));
  return [{ ...own, listPage: median(listPages), letter: median(letters) }, empty];
}

const inMilliseconds = (value) => `${Math.round(value)} ms`;
/**
 * Counts 1000 bytes as a kilobyte, so 1,234,567 bytes print as 1235 kB.
 */
const inKilobytes = (value) => `${Math.round(value / 1000)} kB`;

/**
 * Leaves out the last two columns when there is no value for the empty app. Otherwise 1200 against
 * 400 prints 3.00 ×, so a ratio above 1 means that our app takes more.
 */
function print(title, unit, own, empty) {
  const comparison = empty === undefined ? [] : [unit(empty).padStart(10), `${(own / empty).toFixed(2)} ×`.padStart(9)];
  const cells = [unit(own).padStart(10), ...comparison];
  console.log(title.padEnd(50) + cells.join(''));
}

const folder = mkdtempSync(path.join(tmpdir(), 'korvanta-bench-'));
// Registered before the builds, so the temporary folder also goes when one of them fails. An exit
// handler can't wait for promises, hence the synchronous removal.
process.on('exit', () => rmSync(folder, { recursive: true, force: true }));

try {
  ensureDependencies();
  console.log('Building the app, and an empty one to compare it with (two minutes the first time) …');
  const ownBuild = build(projectRoot, path.join(folder, 'own-build'));
  const emptyApp = path.join(folder, 'empty');
  makeEmptyApp(emptyApp);
  const emptyBuild = build(emptyApp, path.join(folder, 'empty-build'));
  const apps = await serve(ownBuild, emptyBuild);
  const [own, empty] = await measure(apps);
  // A listening server would keep the process from ending.
  await Promise.all(apps.map(({ server }) => server.close()));

  console.log(`\n${''.padEnd(50)}${'Korvanta'.padStart(10)}${'empty app'.padStart(10)}`);
  print('Start, until the first text shows', inMilliseconds, own.start, empty.start);
  print('A tab, opened for the first time', inMilliseconds, own.firstTab, empty.firstTab);
  print('A tab, opened again', inMilliseconds, own.tabAgain, empty.tabAgain);
  print('The next page of the food catalogue', inMilliseconds, own.listPage);
  print('A letter typed at the coach’s desk, all days open', inMilliseconds, own.letter);
  print('JavaScript of the first screen', inKilobytes, own.scriptBytes, empty.scriptBytes);
  print('… as sent, compressed', inKilobytes, own.sentBytes, empty.sentBytes);
  // Counts the scripts of the whole build, whereas the two rows above count what was loaded by the
  // time the first text showed.
  print('JavaScript in all', inKilobytes, bytesBelow(ownBuild, '.js'), bytesBelow(emptyBuild, '.js'));
  print('Android bundle (Hermes bytecode)', inKilobytes, bytesBelow(ownBuild, '.hbc'), bytesBelow(emptyBuild, '.hbc'));
} catch (error) {
  endWith(error);
}
