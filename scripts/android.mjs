import { existsSync } from 'node:fs';
import path from 'node:path';
import { endWith, PlainFailure, run } from './command.mjs';
import { ensureDependencies } from './dependencies.mjs';

const port = process.env.PORT || '4280';
const service = `http://localhost:${port}`;

try {
  ensureDependencies();
  const sdk = process.env.ANDROID_HOME || process.env.ANDROID_SDK_ROOT;
  const tools = path.join(sdk ?? '', 'platform-tools');
  if (!sdk || !existsSync(tools)) {
    throw new PlainFailure(
      'A phone build needs the Android SDK. Install Android Studio and name its SDK in ANDROID_HOME.',
    );
  }
  process.env.PATH = [tools, process.env.PATH].join(path.delimiter);
  // Lets the phone reach this computer's sample service (`npm start`) at the same URL as the browser.
  if (!run('adb', ['reverse', `tcp:${port}`, `tcp:${port}`])) {
    throw new PlainFailure('No phone or emulator answers. Connect one with USB debugging on, or start an emulator.');
  }
  const env = { KORVANTA_API_BASE_URL: service, KORVANTA_FRONTEND_ORIGIN: service, ...process.env };
  // Applies changes of app.config.ts to an Android project that was generated before.
  const prepared = run('npx', ['expo', 'prebuild', '--platform', 'android', '--no-install'], { env });
  process.exitCode = prepared && run('npx', ['expo', 'run:android', ...process.argv.slice(2)], { env }) ? 0 : 1;
} catch (error) {
  endWith(error);
}
