import { mkdirSync, symlinkSync, writeFileSync } from 'node:fs';
import path from 'node:path';
import { projectRoot } from './command.mjs';

const page = (heading) => `
  import { Text } from 'react-native';
  export default function Page() {
    return <Text role="heading">${heading}</Text>;
  }`;

const layout = (navigator) => `
  import { ${navigator} } from 'expo-router';
  export default function Layout() {
    return <${navigator} />;
  }`;

const files = {
  'package.json': JSON.stringify({ name: 'empty', version: '1.0.0', main: 'expo-router/entry' }),
  'app.json': JSON.stringify({
    expo: {
      name: 'Empty',
      slug: 'empty',
      platforms: ['android', 'web'],
      android: { package: 'com.example.empty' },
      web: { bundler: 'metro', output: 'single' },
      plugins: ['expo-router'],
    },
  }),
  // Metro follows the `node_modules` link only with `watchFolders`. The cache is separate, because Metro's shared cache
  // may hold paths of an earlier app.
  'metro.config.js': `
    const { FileStore } = require('metro-cache');
    const config = require('expo/metro-config').getDefaultConfig(__dirname);
    config.cacheStores = [new FileStore({ root: __dirname + '/cache' })];
    config.watchFolders = [${JSON.stringify(path.join(projectRoot, 'node_modules'))}];
    module.exports = config;`,
  'app/_layout.js': layout('Stack'),
  'app/index.js': page('Start'),
  'app/tabs/_layout.js': layout('Tabs'),
  'app/tabs/index.js': page('First tab'),
  'app/tabs/second.js': page('Second tab'),
};

/** Creates an Expo Router app with one page and two tabs, on the packages installed for this project. */
export function makeEmptyApp(folder) {
  for (const [name, content] of Object.entries(files)) {
    mkdirSync(path.dirname(path.join(folder, name)), { recursive: true });
    writeFileSync(path.join(folder, name), content);
  }
  symlinkSync(path.join(projectRoot, 'node_modules'), path.join(folder, 'node_modules'), 'junction');
}
