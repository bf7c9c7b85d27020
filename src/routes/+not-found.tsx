import { Redirect } from 'expo-router';

/** Redirects unknown URLs to the start page. Unknown links from outside the app open the same page. */
export default function UnknownAddressRoute() {
  return <Redirect href="/" />;
}
