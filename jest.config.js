module.exports = {
  preset: 'jest-expo/android',
  // The *.spec.ts files below e2e/ are Playwright's.
  testMatch: ['<rootDir>/src/**/*.test.{ts,tsx}', '<rootDir>/sample-service/**/*.test.ts'],
  // No test counts the calls of the one before it.
  clearMocks: true,
  setupFiles: ['<rootDir>/jest.setup.js'],
  setupFilesAfterEnv: ['<rootDir>/jest.patience.js'],
  testTimeout: 30_000,
};
