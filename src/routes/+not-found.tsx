import { Redirect } from 'expo-router';

/** Redirects unknown URLs to the start page. */
export default function UnknownAddressRoute() {
  return <Redirect href="/" />;
}
