/*
 * Registers the account routes on one context, sign-in first, then registration.
 */
import { type Subject } from '../serviceContext';
import { registrationPaths } from './registration';
import { signInPaths } from './signIn';

export const accountPaths: Subject = (context) => {
  signInPaths(context);
  registrationPaths(context);
};
