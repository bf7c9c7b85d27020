/** Returns the environment variables that a build embeds in the app, sorted. Other values need another build. */
module.exports = function buildSettings(environment) {
  return Object.entries(environment)
    .filter(([name]) => /^(KORVANTA|EXPO_PUBLIC)_/.test(name))
    .sort();
};
