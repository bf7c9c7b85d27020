// npm test: all the checks that a change must pass, ordered to fail early.
import { spawn } from 'node:child_process';
import { ensureChromium } from './chromium.mjs';
import { endWith, PlainFailure, projectRoot } from './command.mjs';
import { ensureDependencies } from './dependencies.mjs';

/** Runs a package script. With `together`, it returns the output instead of printing it, so that outputs don't mix. */
function runScript(name, { together }) {
  const child = spawn('npm', ['run', '--silent', name], {
    cwd: projectRoot,
    shell: process.platform === 'win32',
    stdio: together ? ['ignore', 'pipe', 'pipe'] : 'inherit',
  });
  let output = '';
  for (const stream of [child.stdout, child.stderr]) stream?.on('data', (text) => (output += text));
  return new Promise((resolve, reject) => {
    child.on('error', reject);
    child.on('close', (code) => resolve({ hasPassed: code === 0, output: output.trim() }));
  });
}

async function step(title, name, { together = false } = {}) {
  const started = Date.now();
  if (!together) console.log(`\n── ${title}`);
  const { hasPassed, output } = await runScript(name, { together });
  if (together) console.log(`\n── ${title}`);
  if (output) console.log(output);
  if (!hasPassed) throw new PlainFailure(`npm test stopped: ${title} failed; the lines above say why.`);
  console.log(`   ${Math.round((Date.now() - started) / 1000)} s`);
}

try {
  ensureDependencies();
  // Checked before the long steps, so that a missing browser shows at once.
  ensureChromium();
  // These steps run in parallel, because none of them keeps the whole machine busy.
  await Promise.all([
    step('Types', 'types', { together: true }),
    step('Lint and formatting', 'lint', { together: true }),
    step('Pages for the browser tests', 'pages', { together: true }),
    step('Android bundle (Hermes bytecode)', 'bundle', { together: true }),
  ]);
  await step('Unit tests', 'unit');
  await step('Browser tests', 'browser');
  console.log('\nEverything passed.');
} catch (error) {
  endWith(error);
}
