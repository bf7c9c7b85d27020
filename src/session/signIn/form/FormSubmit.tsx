/*
 * Ends a form with the failure of its action, if there is one, above the submit button.
 */
import { Button } from '@/design';
import { useMobileAuth } from '../../MobileAuthProvider';
import { type AuthAction } from '../useAuthAction';
import { FailureNotice } from './FailureNotice';

type FormSubmitProps = { action: AuthAction; label: string; onPress: () => void; disabled?: boolean };

/** The end of a form: the last failure and the submit button. */
export function FormSubmit({ action, label, onPress, disabled = false }: FormSubmitProps) {
  // `busy` belongs to the whole session and shows as loading, whereas a Google flow of this
  // screen's own action disables the button.
  const { busy } = useMobileAuth();
  return (
    <>
      <FailureNotice action={action} />
      <Button disabled={disabled || action.runningFlow === 'google'} label={label} loading={busy} onPress={onPress} />
    </>
  );
}
