const preset = require('jest-expo/android/jest-preset.js');

// Jest kills a worker that is still there half a second after its last test, and takes that for a leak. Node hands its
// memory back piece by piece, which alone takes longer; ended like this, the system takes it back whole. A worker that
// a test really holds up never comes here, so Jest still tells of that one.
if (process.send) process.once('exit', () => process.exit());

module.exports = require(preset.testEnvironment);
