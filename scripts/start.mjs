/*
 * Installs packages if needed, then ensures the browser build, and only then loads the server.
 */
import { ensureBrowserBuild } from './browserBuild.mjs';
import { endWith } from './command.mjs';
import { ensureDependencies } from './dependencies.mjs';

try {
  ensureDependencies();
  ensureBrowserBuild();
  // Lets Node.js import TypeScript.
  await import('tsx');
  await import('./serve.ts');
} catch (error) {
  endWith(error);
}
