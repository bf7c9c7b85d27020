/*
 * Builds the app for the browser only when something that goes into the build has changed. It
 * hashes the settings and input files, compares the result with a stamp file beside the build
 * folder, and writes a new stamp after a successful export.
 */
import { createHash } from 'node:crypto';
import { existsSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import path from 'node:path';
import buildSettings from './buildSettings.js';
import { exportApp, PlainFailure, projectRoot, requireWritableProject } from './command.mjs';

const inputs = [
  'app.config.ts',
  'babel.config.js',
  'metro.config.js',
  'package-lock.json',
  'tsconfig.json',
  'assets',
  'src',
];

function filesBelow(folder) {
  // Leaves out tests, so editing one causes no rebuild, and sorts the paths, so the hash doesn't
  // depend on the order of reading.
  return readdirSync(path.join(projectRoot, folder), { withFileTypes: true, recursive: true })
    .filter((child) => child.isFile() && !/\.test\.tsx?$/.test(child.name))
    .map((child) => path.join(child.parentPath, child.name))
    .sort();
}

function fingerprint(extraInputs, environment) {
  const hash = createHash('sha256').update(JSON.stringify(buildSettings({ ...process.env, ...environment })));
  for (const entry of [...inputs, ...extraInputs]) {
    // An extension marks a single file: 'tsconfig.json' is read directly, 'src' is searched as a
    // folder.
    const files = path.extname(entry) ? [path.join(projectRoot, entry)] : filesBelow(entry);
    // The path is hashed as well, so renaming a file also causes a rebuild.
    for (const file of files) hash.update(path.relative(projectRoot, file)).update(readFileSync(file));
  }
  return hash.digest('hex');
}

/** Builds the app for the browser into build/NAME unless that build is up to date, and returns its folder. */
export function ensureBrowserBuild({ name = 'browser', extraInputs = [], environment = {} } = {}) {
  const folder = path.join(projectRoot, 'build', name);
  const stampFile = path.join(projectRoot, 'build', `${name}.stamp`);
  const wanted = fingerprint(extraInputs, environment);
  const isBuilt = existsSync(stampFile) && existsSync(path.join(folder, 'index.html'));
  if (isBuilt && readFileSync(stampFile, 'utf8') === wanted) return folder;
  requireWritableProject();
  const subject = name === 'browser' ? 'app' : name;
  console.log(`Building the ${subject} for the browser (a minute the first time) …`);
  // Goes before the export, so a failed build leaves no stamp and the next call tries again.
  rmSync(stampFile, { force: true });
  const exported = exportApp(['--platform', 'web', '--output-dir', path.join('build', name)], { environment });
  if (!exported) throw new PlainFailure(`The ${subject} could not be built for the browser; the lines above say why.`);
  writeFileSync(stampFile, wanted);
  return folder;
}
