// Runs before the packages are installed, so it may only use Node.js built-ins.
import { spawnSync } from 'node:child_process';
import { accessSync, constants } from 'node:fs';
import path from 'node:path';
import { fileURLToPath } from 'node:url';

export const projectRoot = path.resolve(path.dirname(fileURLToPath(import.meta.url)), '..');

/** An expected failure, reported by its message alone. */
export class PlainFailure extends Error {}

/** Exits with a short message for expected failures and with the stack trace for all others. */
export function endWith(error) {
  const isForbidden = ['EACCES', 'EPERM', 'EROFS'].includes(error.code) && error.path;
  if (isForbidden) console.error(`\n${error.path} cannot be written to. Korvanta needs a folder that belongs to you.`);
  else console.error(error instanceof PlainFailure ? `\n${error.message}` : error);
  process.exit(1);
}

/** Throws if the folder is read-only, because the errors of npm and Expo would be hard to understand. */
export function requireWritableProject() {
  accessSync(projectRoot, constants.W_OK);
}

/** Runs a program to its end, and returns whether it succeeded. */
export function run(command, args, options = {}) {
  const result = spawnSync(command, args, {
    cwd: projectRoot,
    stdio: 'inherit',
    shell: process.platform === 'win32',
    ...options,
  });
  return result.status === 0;
}

/** Builds an app with Expo, and prints only errors and warnings. */
export function exportApp(args, { cwd = projectRoot, environment = {} } = {}) {
  return run('npx', ['expo', 'export', ...args], {
    cwd,
    // With CI set, Expo neither prompts nor watches the files.
    env: { ...process.env, EXPO_NO_TELEMETRY: '1', CI: '1', ...environment },
    stdio: ['ignore', 'ignore', 'inherit'],
  });
}
