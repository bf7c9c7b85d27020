/*
 * Runs a Google sign-in as the 'google' flow of the screen's action and hands the ID token to
 * `onCredential`.
 */
import { Button } from '@/design';
import { useMobileAuth } from '../../MobileAuthProvider';
import { type AuthAction } from '../useAuthAction';
import { GoogleBrandIcon } from './GoogleBrandIcon';
import { useGoogleSignIn } from './useGoogleSignIn';

type GoogleButtonProps = {
  action: AuthAction;
  label: string;
  onCredential: (idToken: string) => Promise<void>;
};

export function GoogleButton({ action, label, onCredential }: GoogleButtonProps) {
  const { busy, user, getSnapshot } = useMobileAuth();
  const google = useGoogleSignIn();

  async function signIn() {
    const idToken = await google.signIn();
    // `user` still has its value from the render in which the button was pressed, so the present
    // state must come from `getSnapshot`.
    const now = getSnapshot();
    // Discards the token if another sign-in has started or finished in the meantime.
    if (now.busy || now.user?.id !== user?.id) return;
    await onCredential(idToken);
  }

  // A missing configuration does not disable the button: `google.signIn` then rejects inside
  // `action.run`.
  return (
    <Button
      disabled={busy || (google.available && !google.ready)}
      label={label}
      leadingIcon={<GoogleBrandIcon />}
      loading={action.runningFlow === 'google'}
      onPress={() => action.run('google', signIn)}
      variant="secondary"
    />
  );
}
