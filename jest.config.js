/* global __dirname */
const { readdirSync } = require('node:fs');
const path = require('node:path');

// Every test starts on the same Wednesday at noon in Iran, because the sample data depends on the weekday and the time.
process.env.TZ = 'Asia/Tehran';
const now = Date.parse('2026-12-23T08:30:00Z');

const facilities = readdirSync(path.join(__dirname, 'src/platform/testing')).map((file) => path.parse(file).name);

module.exports = {
  preset: 'jest-expo/android',
  testEnvironment: '<rootDir>/jest.environment.js',
  // The *.spec.ts files below e2e/ are Playwright's.
  testMatch: ['<rootDir>/src/**/*.test.{ts,tsx}', '<rootDir>/sample-service/**/*.test.ts'],
  // Replaces native interfaces with test versions. Tests in src/platform import the real ones by relative path.
  moduleNameMapper: { [`^@/platform/(${facilities.join('|')})$`]: '<rootDir>/src/platform/testing/$1' },
  fakeTimers: { now },
  globals: { startOfTest: now },
  clearMocks: true,
  setupFiles: ['<rootDir>/jest.setup.js'],
  setupFilesAfterEnv: ['<rootDir>/jest.patience.js'],
  testTimeout: 30_000,
  // Restarts larger workers, which exit slowly and fill the memory of a small machine.
  workerIdleMemoryLimit: '600MB',
};
