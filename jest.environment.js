const preset = require('jest-expo/android/jest-preset.js');

// Skips freeing the heap when a worker exits, because Jest reports a leak if that takes over half a second. A real leak
// is still reported: it keeps the worker from ever emitting "exit".
if (process.send) process.once('exit', () => process.exit());

module.exports = require(preset.testEnvironment);
