// npm test: everything that has to hold before a change lands, in the order in which it fails fastest.
import { rmSync } from 'node:fs';
import path from 'node:path';
import { endWith, ensureDependencies, PlainFailure, projectRoot, run } from './dependencies.mjs';
import { ensureChromium } from './chromium.mjs';

function step(title, command, args, options) {
  console.log(`\n── ${title}`);
  const started = Date.now();
  if (!run(command, args, options))
    throw new PlainFailure(`npm test stopped: ${title} failed; the lines above say why.`);
  console.log(`   ${Math.round((Date.now() - started) / 1000)} s`);
}

try {
  ensureDependencies();
  // Asked for now, so that a missing browser shows before the long steps and not after them.
  ensureChromium();
  step('Types', 'npx', ['tsc', '--noEmit']);
  step('Lint', 'npx', ['eslint', '.', '--max-warnings', '0']);
  step('Formatting', 'npx', ['prettier', '--check', '--log-level', 'warn', '.']);
  step('Unit tests', 'npx', ['jest', '--ci']);
  const androidBundle = path.join('build', 'android');
  rmSync(path.join(projectRoot, androidBundle), { recursive: true, force: true });
  step(
    'Android bundle (Hermes bytecode)',
    'npx',
    ['expo', 'export', '--platform', 'android', '--output-dir', androidBundle],
    {
      stdio: ['ignore', 'ignore', 'inherit'],
      env: { ...process.env, EXPO_NO_TELEMETRY: '1', CI: '1' },
    },
  );
  step('Browser tests', 'npx', ['playwright', 'test']);
  console.log('\nEverything passed.');
} catch (error) {
  endWith(error);
}
