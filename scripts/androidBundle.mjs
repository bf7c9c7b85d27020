// Compiles the app to Hermes bytecode, as it runs on phones.
import { rmSync } from 'node:fs';
import path from 'node:path';
import { endWith, exportApp, PlainFailure, projectRoot } from './command.mjs';

const folder = path.join('build', 'android');

try {
  rmSync(path.join(projectRoot, folder), { recursive: true, force: true });
  if (!exportApp(['--platform', 'android', '--output-dir', folder])) {
    throw new PlainFailure('The app could not be compiled for Android; the lines above say why.');
  }
} catch (error) {
  endWith(error);
}
