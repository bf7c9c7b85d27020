/*
 * Returns the path of a Chromium-based browser for the browser tests. The search goes from the
 * KORVANTA_CHROMIUM variable through the PATH folders to the usual install places, and the first
 * executable file wins. If there is none, root on a system with apt-get installs Chromium and the
 * search runs again; otherwise a PlainFailure tells the user what to do.
 */
import { accessSync, constants, existsSync } from 'node:fs';
import path from 'node:path';
import { PlainFailure, run } from './command.mjs';

const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'microsoft-edge'];
const usualPlaces = [
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  '/Applications/Chromium.app/Contents/MacOS/Chromium',
  'C:\\Program Files\\Google\\Chrome\\Application\\chrome.exe',
  'C:\\Program Files (x86)\\Microsoft\\Edge\\Application\\msedge.exe',
];

function isExecutable(file) {
  try {
    accessSync(file, constants.X_OK);
    return true;
  } catch {
    return false;
  }
}

function findChromium() {
  const onPath = (process.env.PATH ?? '')
    .split(path.delimiter)
    .flatMap((folder) => names.map((name) => path.join(folder, name)));
  // An unset variable puts undefined first in the list, and the `file &&` test skips it.
  return [process.env.KORVANTA_CHROMIUM, ...onPath, ...usualPlaces].find((file) => file && isExecutable(file));
}

export function ensureChromium() {
  const found = findChromium();
  if (found) return found;
  if (process.getuid?.() === 0 && existsSync('/usr/bin/apt-get')) {
    console.log('Installing Chromium for the browser tests …');
    const quiet = {
      stdio: ['ignore', 'ignore', 'inherit'],
      env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
    };
    // The results of both runs are ignored, because the second search decides whether the install
    // worked.
    run('apt-get', ['update', '-qq'], quiet);
    run('apt-get', ['install', '-y', '-qq', 'chromium'], quiet);
  }
  const installed = findChromium();
  if (installed) return installed;
  throw new PlainFailure(
    'The browser tests need Chromium. Install it (Debian and Ubuntu: sudo apt-get install chromium), ' +
      'or name a Chrome or Edge that you have in KORVANTA_CHROMIUM.',
  );
}
