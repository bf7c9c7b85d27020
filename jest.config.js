/* global __dirname */
const { readdirSync } = require('node:fs');
const path = require('node:path');

// Every test begins in Iran on the same Wednesday at noon: the sample people's lives reach up to today, and a week that
// has just begun or a night looks different.
process.env.TZ = 'Asia/Tehran';
const now = Date.parse('2026-12-23T08:30:00Z');

const facilities = readdirSync(path.join(__dirname, 'src/platform/testing')).map((file) => path.parse(file).name);

module.exports = {
  preset: 'jest-expo/android',
  testEnvironment: '<rootDir>/jest.environment.js',
  // The *.spec.ts files below e2e/ are Playwright's.
  testMatch: ['<rootDir>/src/**/*.test.{ts,tsx}', '<rootDir>/sample-service/**/*.test.ts'],
  // The app meets these of the phone's facilities in their form for tests. Tests of src/platform import the real ones by
  // their place beside them.
  moduleNameMapper: { [`^@/platform/(${facilities.join('|')})$`]: '<rootDir>/src/platform/testing/$1' },
  fakeTimers: { now },
  globals: { startOfTest: now },
  // No test counts the calls of the one before it.
  clearMocks: true,
  setupFiles: ['<rootDir>/jest.setup.js'],
  setupFilesAfterEnv: ['<rootDir>/jest.patience.js'],
  testTimeout: 30_000,
  // A worker that has grown larger makes room for a new one: eight of them fit a small computer, and end in time.
  workerIdleMemoryLimit: '600MB',
};
