/** Returns the environment variables that a build embeds in the app, sorted. A change of them needs another build. */
module.exports = function buildSettings(environment) {
  return Object.entries(environment)
    .filter(([name]) => /^(KORVANTA|EXPO_PUBLIC)_/.test(name))
    .sort();
};
