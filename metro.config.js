const { createHash } = require('node:crypto');
const { readFileSync } = require('node:fs');
const http = require('node:http');
const { pipeline } = require('node:stream');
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

// `npx expo start` serves the app alone, so what it asks of the service goes on to that of `npm start`.
const service = `http://127.0.0.1:${process.env.PORT || '4280'}`;
config.server.enhanceMiddleware = (serveApp) => (request, response, next) => {
  // The browser gives its SQLite database shared memory only to isolated pages.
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

// The build settings are written into transformed modules, so modules kept from other settings are of no use.
config.cacheVersion = createHash('sha256')
  .update(readFileSync(`${__dirname}/app.config.ts`))
  .update(JSON.stringify(buildSettings(process.env)))
  .digest('hex');

module.exports = config;
