module.exports = {
  preset: 'jest-expo/android',
  testMatch: ['<rootDir>/src/**/*.test.{ts,tsx}', '<rootDir>/sample-service/**/*.test.ts'],
  setupFiles: ['<rootDir>/jest.setup.js'],
};
