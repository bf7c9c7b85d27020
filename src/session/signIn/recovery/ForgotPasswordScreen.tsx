/*
 * Asks for an email address and requests a password recovery link for it. The button, the return
 * key and the form section share one submit handler, which validates the form and then sends the
 * request through the auth action, so a second submit during a request is ignored. Success is a
 * flag of this screen, while the error message belongs to the action.
 */
import { useRouter } from 'expo-router';
import { useState } from 'react';
import { useForm } from 'react-hook-form';
import { Button, FormTextField, Outcome } from '@/design';
import { useMobileAuth } from '../../MobileAuthProvider';
import { authCopy } from '../authCopy';
import { AuthFormSection } from '../form/AuthFormSection';
import { AuthScaffold } from '../form/AuthScaffold';
import { emailField } from '../form/fields';
import { FormSubmit } from '../form/FormSubmit';
import { returnKey } from '../form/returnKey';
import { useSignInRoutes } from '../onboardingSource';
import { useAuthAction } from '../useAuthAction';

const copy = authCopy.passwordRecovery;

export function ForgotPasswordScreen() {
  const { forgotPassword } = useMobileAuth();
  const router = useRouter();
  const { signInScreen } = useSignInRoutes();
  const action = useAuthAction();
  const [isSent, setIsSent] = useState(false);
  const { control, handleSubmit } = useForm({ defaultValues: { email: '' } });

  const submit = handleSubmit(({ email }) =>
    action.run('recovery', async () => {
      // Cleared first, because a request that throws skips the last line: the earlier success
      // message would otherwise stay beside the new error.
      setIsSent(false);
      await forgotPassword(email.trim());
      setIsSent(true);
    }),
  );

  return (
    <AuthScaffold eyebrow={copy.eyebrow} subtitle={copy.forgotSubtitle} title={copy.forgotTitle}>
      {isSent && <Outcome message={copy.forgotSuccess} variant="success" />}
      <AuthFormSection onSubmit={submit}>
        <FormTextField {...emailField} {...returnKey(submit)} control={control} name="email" />
        <FormSubmit action={action} label={copy.forgotSubmit} onPress={submit} />
        <Button label={copy.backToLogin} onPress={() => router.replace(signInScreen('sign-in'))} variant="ghost" />
      </AuthFormSection>
    </AuthScaffold>
  );
}
