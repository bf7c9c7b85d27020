import { endWith, ensureDependencies } from './dependencies.mjs';
import { ensureBrowserBuild } from './browserBuild.mjs';

try {
  ensureDependencies();
  ensureBrowserBuild();
  // From here on Node.js reads TypeScript too.
  await import('tsx');
  await import('./serve.ts');
} catch (error) {
  endWith(error);
}
