const { createHash } = require('node:crypto');
const { readFileSync } = require('node:fs');
const http = require('node:http');
const { pipeline } = require('node:stream');
const { getDefaultConfig } = require('expo/metro-config');
const buildSettings = require('./scripts/buildSettings');

const config = getDefaultConfig(__dirname);

// WebAssembly for SQLite and body vision in the browser, and the models that detect a body in a picture.
config.resolver.assetExts.push('wasm', 'tflite', 'data');

// With `inlineRequires`, start-up evaluates only the modules that the first screen uses. `experimentalImportSupport`,
// Expo's default, makes the bundles larger.
config.transformer.getTransformOptions = async () => ({
  transform: { experimentalImportSupport: false, inlineRequires: true },
});

// Keeps Persian letters as they are. As escape sequences they would take three times the bytes.
config.transformer.minifierConfig.output.ascii_only = false;

// Forwards API and media requests to the sample service of `npm start`, because `npx expo start` serves only the app.
const service = `http://127.0.0.1:${process.env.PORT || '4280'}`;
config.server.enhanceMiddleware = (serveApp) => (request, response, next) => {
  // SQLite in the browser needs shared memory, which only cross-origin isolated pages get.
  response.setHeader('Cross-Origin-Opener-Policy', 'same-origin');
  response.setHeader('Cross-Origin-Embedder-Policy', 'credentialless');
  if (!/^\/(api|media|sample)\//.test(request.url)) return serveApp(request, response, next);
  const headers = { ...request.headers, origin: service };
  const passedOn = http.request(service + request.url, { method: request.method, headers }, (reply) => {
    response.writeHead(reply.statusCode, reply.headers);
    pipeline(reply, response, () => {});
  });
  passedOn.on('error', () => {
    if (response.headersSent) return response.destroy();
    response.statusCode = 502;
    response.end(`No service answers at ${service}. Run "npm start" beside this, with the same PORT.`);
  });
  request.pipe(passedOn);
};

// Transformed modules contain the build settings, so a cache from other settings can't be reused.
config.cacheVersion = createHash('sha256')
  .update(readFileSync(`${__dirname}/app.config.ts`))
  .update(JSON.stringify(buildSettings(process.env)))
  .digest('hex');

module.exports = config;
