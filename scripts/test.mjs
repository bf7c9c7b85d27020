// npm test: everything that has to hold before a change lands, in the order in which it fails fastest.
import { rmSync } from 'node:fs';
import path from 'node:path';
import { ensureChromium } from './chromium.mjs';
import { endWith, exportApp, PlainFailure, projectRoot, run } from './command.mjs';
import { ensureDependencies } from './dependencies.mjs';

function step(title, succeeds) {
  console.log(`\n── ${title}`);
  const started = Date.now();
  if (!succeeds()) throw new PlainFailure(`npm test stopped: ${title} failed; the lines above say why.`);
  console.log(`   ${Math.round((Date.now() - started) / 1000)} s`);
}

const script = (name) => () => run('npm', ['run', '--silent', name]);

function exportAndroidBundle() {
  const folder = path.join('build', 'android');
  rmSync(path.join(projectRoot, folder), { recursive: true, force: true });
  return exportApp(['--platform', 'android', '--output-dir', folder]);
}

try {
  ensureDependencies();
  // Asked for now, so that a missing browser shows before the long steps and not after them.
  ensureChromium();
  step('Types', script('types'));
  step('Lint and formatting', script('lint'));
  step('Unit tests', script('unit'));
  step('Android bundle (Hermes bytecode)', exportAndroidBundle);
  step('Browser tests', script('browser'));
  console.log('\nEverything passed.');
} catch (error) {
  endWith(error);
}
