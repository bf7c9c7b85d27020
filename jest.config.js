module.exports = {
  preset: 'jest-expo/android',
  // The *.spec.ts files below e2e/ are Playwright's.
  testMatch: ['<rootDir>/src/**/*.test.{ts,tsx}', '<rootDir>/sample-service/**/*.test.ts'],
  // No test counts the calls of the one before it.
  clearMocks: true,
  // The phone's facilities have a twin for tests; those of src/platform name the real ones, as they import them by "./".
  moduleNameMapper: {
    '^@/platform/(database|files|secureStore|urlOpener)$': '<rootDir>/src/platform/testing/$1',
    '^@/platform/pushNotifications$': '<rootDir>/src/platform/pushNotifications.web',
  },
  setupFiles: ['<rootDir>/jest.setup.js'],
  setupFilesAfterEnv: ['<rootDir>/jest.patience.js'],
  testTimeout: 30_000,
};
