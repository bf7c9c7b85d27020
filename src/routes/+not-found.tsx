import { Redirect } from 'expo-router';

/** An address that no page has opens the start page, like an unknown link from outside. */
export default function UnknownAddressRoute() {
  return <Redirect href="/" />;
}
