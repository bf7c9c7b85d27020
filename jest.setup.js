/* global jest */
// Nothing in a test may reach the network; a test that needs the service hands its own fetch to the transport.
global.fetch = async () => {
  throw new TypeError('Network request failed');
};

jest.mock('@react-native-community/netinfo', () => require('@react-native-community/netinfo/jest/netinfo-mock.js'));

// React Native offers it on the phone.
global.requestIdleCallback ??= (task) => setTimeout(task, 0);
global.cancelIdleCallback ??= clearTimeout;
