// Runs before anything is installed: Node.js built-ins only.
import { spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { accessSync, constants, existsSync, readFileSync, writeFileSync } from 'node:fs';
import path from 'node:path';
import { fileURLToPath } from 'node:url';

export const projectRoot = path.resolve(path.dirname(fileURLToPath(import.meta.url)), '..');
const stampFile = path.join(projectRoot, 'node_modules', '.korvanta-installed');

export class PlainFailure extends Error {}

/** Ends the process with one clear sentence for a failure that we know, and with the stack for one that we don't. */
export function endWith(error) {
  const isForbidden = ['EACCES', 'EPERM', 'EROFS'].includes(error.code) && error.path;
  if (isForbidden) console.error(`\n${error.path} cannot be written to. Korvanta needs a folder that belongs to you.`);
  else console.error(error instanceof PlainFailure ? `\n${error.message}` : error);
  process.exit(1);
}

/** For tools that would explain a read-only folder badly. */
export function requireWritableProject() {
  accessSync(projectRoot, constants.W_OK);
}

export function run(command, args, options = {}) {
  const result = spawnSync(command, args, {
    cwd: projectRoot,
    stdio: 'inherit',
    shell: process.platform === 'win32',
    ...options,
  });
  return result.status === 0;
}

export function ensureDependencies() {
  const [major, minor] = process.versions.node.split('.').map(Number);
  if (major < 20 || (major === 20 && minor < 19)) {
    throw new PlainFailure(`Korvanta needs Node.js 20.19 or newer; this is ${process.versions.node}.`);
  }
  const wanted = createHash('sha256')
    .update(readFileSync(path.join(projectRoot, 'package-lock.json')))
    .update(process.version)
    .digest('hex');
  if (existsSync(stampFile) && readFileSync(stampFile, 'utf8') === wanted) return;
  requireWritableProject();
  console.log('Installing the packages (a few minutes the first time) …');
  // `ci` would first throw away what is there already.
  const command = existsSync(path.join(projectRoot, 'node_modules')) ? 'install' : 'ci';
  // Another version of npm would write the lock file anew, and the next start would take that for a change.
  if (!run('npm', [command, '--no-save', '--no-fund', '--no-audit', '--loglevel=error'])) {
    throw new PlainFailure('The packages could not be installed. Is the npm registry reachable? Then run this again.');
  }
  writeFileSync(stampFile, wanted);
}
