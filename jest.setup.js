/* global jest, startOfTest */
// Tests have no network. Those that need the service replace `fetch` themselves.
global.fetch = async () => {
  throw new TypeError('Network request failed');
};

jest.mock('@react-native-community/netinfo', () => require('@react-native-community/netinfo/jest/netinfo-mock.js'));

// Without fake timers, `Date` starts at `startOfTest` too.
const RealDate = Date;
const ahead = startOfTest - RealDate.now();
global.Date = class Date extends RealDate {
  static now = () => RealDate.now() + ahead;
  constructor(...parts) {
    if (parts.length > 0) super(...parts);
    else super(RealDate.now() + ahead);
  }
};

// React Native provides these functions on a phone, but Jest's environment doesn't.
global.requestIdleCallback ??= (task) => setTimeout(task, 0);
global.cancelIdleCallback ??= clearTimeout;
