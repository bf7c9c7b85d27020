/* global jest, startOfTest */
// Tests have no network; one that needs the service passes its own `fetch` to the transport.
global.fetch = async () => {
  throw new TypeError('Network request failed');
};

jest.mock('@react-native-community/netinfo', () => require('@react-native-community/netinfo/jest/netinfo-mock.js'));

// Without fake timers, time starts at `startOfTest` too.
const RealDate = Date;
const ahead = startOfTest - RealDate.now();
global.Date = class Date extends RealDate {
  static now = () => RealDate.now() + ahead;
  constructor(...parts) {
    if (parts.length > 0) super(...parts);
    else super(RealDate.now() + ahead);
  }
};

// React Native provides these on a phone.
global.requestIdleCallback ??= (task) => setTimeout(task, 0);
global.cancelIdleCallback ??= clearTimeout;
