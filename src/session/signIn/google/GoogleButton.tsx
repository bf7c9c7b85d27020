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
  const { busy } = useMobileAuth();
  const google = useGoogleSignIn();
  return (
    <Button
      disabled={busy || (google.available && !google.ready)}
      label={label}
      leadingIcon={<GoogleBrandIcon />}
      loading={action.runningFlow === 'google'}
      onPress={() => action.run('google', async () => onCredential(await google.signIn()))}
      variant="secondary"
    />
  );
}
