/* global jest, startOfTest */
// Nothing in a test may reach the network; a test that needs the service hands its own fetch to the transport.
global.fetch = async () => {
  throw new TypeError('Network request failed');
};

jest.mock('@react-native-community/netinfo', () => require('@react-native-community/netinfo/jest/netinfo-mock.js'));

// Where time isn't faked, it runs from that moment on too.
const RealDate = Date;
const ahead = startOfTest - RealDate.now();
global.Date = class Date extends RealDate {
  static now = () => RealDate.now() + ahead;
  constructor(...parts) {
    if (parts.length > 0) super(...parts);
    else super(RealDate.now() + ahead);
  }
};

// React Native offers it on the phone.
global.requestIdleCallback ??= (task) => setTimeout(task, 0);
global.cancelIdleCallback ??= clearTimeout;
