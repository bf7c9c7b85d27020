const preset = require('jest-expo/android/jest-preset.js');

// Jest reports a leak if a worker still runs half a second after its last test, but Node takes longer to free its
// memory piece by piece. Exiting here lets the system free it at once; a worker that a test keeps alive never gets
// here, and is still reported.
if (process.send) process.once('exit', () => process.exit());

module.exports = require(preset.testEnvironment);
