/** The environment variables that a build writes into the app, in a lasting order: other values need another build. */
module.exports = function buildSettings(environment) {
  return Object.entries(environment)
    .filter(([name]) => /^(KORVANTA|EXPO_PUBLIC)_/.test(name))
    .sort();
};
