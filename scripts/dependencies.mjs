// Runs before the packages are installed, so it may only use Node.js built-ins.
import { createHash } from 'node:crypto';
import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import path from 'node:path';
import { PlainFailure, projectRoot, requireWritableProject, run } from './command.mjs';

const stampFile = path.join(projectRoot, 'node_modules', '.korvanta-installed');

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
  // `ci` would first delete the installed packages.
  const command = existsSync(path.join(projectRoot, 'node_modules')) ? 'install' : 'ci';
  // Without `--no-save`, another npm version could rewrite the lock file, and the next start would install again.
  if (!run('npm', [command, '--no-save', '--no-fund', '--no-audit', '--loglevel=error'])) {
    throw new PlainFailure('The packages could not be installed. Is the npm registry reachable? Then run this again.');
  }
  writeFileSync(stampFile, wanted);
}
