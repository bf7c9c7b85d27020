import { endWith, ensureDependencies, projectRoot, run } from './dependencies.mjs';
import { ensureBrowserBuild } from './browserBuild.mjs';

try {
  ensureDependencies();
  const staticDirectory = ensureBrowserBuild();
  const served = run(process.execPath, ['--import', 'tsx', 'scripts/serve.ts', staticDirectory], {
    cwd: projectRoot,
    shell: false,
  });
  process.exitCode = served ? 0 : 1;
} catch (error) {
  endWith(error);
}
