// What every command is made of. Runs before anything is installed: Node.js built-ins only.
import { spawnSync } from 'node:child_process';
import { accessSync, constants } from 'node:fs';
import path from 'node:path';
import { fileURLToPath } from 'node:url';

export const projectRoot = path.resolve(path.dirname(fileURLToPath(import.meta.url)), '..');

/** A failure that one sentence explains to the person at the keyboard. */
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

/** Runs a program to its end, and tells whether it succeeded. */
export function run(command, args, options = {}) {
  const result = spawnSync(command, args, {
    cwd: projectRoot,
    stdio: 'inherit',
    shell: process.platform === 'win32',
    ...options,
  });
  return result.status === 0;
}

/** Builds an app with Expo, which prints nothing but what goes wrong. */
export function exportApp(args, { cwd = projectRoot, environment = {} } = {}) {
  return run('npx', ['expo', 'export', ...args], {
    cwd,
    // With CI set, Expo neither asks questions nor watches the files.
    env: { ...process.env, EXPO_NO_TELEMETRY: '1', CI: '1', ...environment },
    stdio: ['ignore', 'ignore', 'inherit'],
  });
}
