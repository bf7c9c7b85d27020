import { Redirect } from 'expo-router';

/**
 * Redirects unknown URLs to the start page. On phones, `normalizeNativeDeepLinkPath` does the same for links from
 * outside the app.
 */
export default function UnknownAddressRoute() {
  return <Redirect href="/" />;
}
