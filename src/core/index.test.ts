import * as core from './index';

// The core must load without React Native. An empty `expo-crypto` is enough, because Node.js has its own `crypto`.
jest.mock('expo-crypto', () => ({}));
jest.mock('react-native', () => {
  throw new Error('The core has reached for React Native.');
});
jest.mock('expo-modules-core', () => {
  throw new Error('The core has reached for a native module.');
});

test("the core's exports load without React Native or native modules", () => {
  const offered = Object.entries(core);
  expect(offered.length).toBeGreaterThan(0);
  expect(offered.filter(([, value]) => value === undefined)).toEqual([]);
});
