/** Returns the environment variables that may affect a build, sorted. A change of them needs another build. */
module.exports = function buildSettings(environment) {
  return Object.entries(environment)
    .filter(([name]) => /^(KORVANTA|EXPO_PUBLIC)_/.test(name))
    .sort();
};
