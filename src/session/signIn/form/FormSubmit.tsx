import { Button } from '@/design';
import { useMobileAuth } from '../../MobileAuthProvider';
import { type AuthAction } from '../useAuthAction';
import { OutcomeNotice } from './OutcomeNotice';

type FormSubmitProps = { action: AuthAction; label: string; onPress: () => void; disabled?: boolean };

/** The end of a form: what went wrong the last time, and the button that sends it. */
export function FormSubmit({ action, label, onPress, disabled = false }: FormSubmitProps) {
  const { busy } = useMobileAuth();
  return (
    <>
      {action.message ? <OutcomeNotice message={action.message} variant="danger" /> : null}
      <Button disabled={disabled || action.runningFlow === 'google'} label={label} loading={busy} onPress={onPress} />
    </>
  );
}
