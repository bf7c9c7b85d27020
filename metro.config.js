const { createHash } = require('node:crypto');
const { readFileSync } = require('node:fs');
const { getDefaultConfig } = require('expo/metro-config');
const buildSettings = require('./scripts/buildSettings');

const config = getDefaultConfig(__dirname);

// WebAssembly for the browser's SQLite and body vision, and the models that find a body in a picture.
config.resolver.assetExts.push('wasm', 'tflite', 'data');

// Start-up pays only for the modules that the first screen uses. Metro's experimental import support, which Expo turns
// on otherwise, makes every bundle four per cent larger.
config.transformer.getTransformOptions = async () => ({
  transform: { experimentalImportSupport: false, inlineRequires: true },
});

// Persian texts as they are, in a third of the room of their codes.
config.transformer.minifierConfig.output.ascii_only = false;

// The build settings are written into transformed modules, so modules kept from other settings are of no use.
config.cacheVersion = createHash('sha256')
  .update(readFileSync(`${__dirname}/app.config.ts`))
  .update(JSON.stringify(buildSettings(process.env)))
  .digest('hex');

module.exports = config;
