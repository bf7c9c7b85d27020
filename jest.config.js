module.exports = {
  preset: 'jest-expo/android',
  // The *.spec.ts files below e2e/ are Playwright's.
  testMatch: ['<rootDir>/src/**/*.test.{ts,tsx}', '<rootDir>/sample-service/**/*.test.ts'],
  setupFiles: ['<rootDir>/jest.setup.js'],
};
