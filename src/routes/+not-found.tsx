import { Redirect } from 'expo-router';

/** Redirects unknown URLs to the start page, like unknown links from outside the app. */
export default function UnknownAddressRoute() {
  return <Redirect href="/" />;
}
