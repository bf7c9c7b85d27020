/*
 * Sets a new password with the single-use token of an emailed link. A submit passes the editable
 * check, then the form validation, then the auth action, and reaches the request through the link
 * token hook. An outcome is final: it locks the fields and removes the submit button, so the token
 * isn't sent again. Errors leave the outcome at null, and the user can try once more.
 */
import { useRouter } from 'expo-router';
import { useState } from 'react';
import { useForm } from 'react-hook-form';
import { Button, FormTextField, Notice, Outcome } from '@/design';
import { useMobileAuth } from '../../MobileAuthProvider';
import { authCopy, perhapsRedeemedCopy } from '../authCopy';
import { AuthFormSection } from '../form/AuthFormSection';
import { AuthScaffold } from '../form/AuthScaffold';
import { confirmationRules, passwordField } from '../form/fields';
import { FormSubmit } from '../form/FormSubmit';
import { returnKey } from '../form/returnKey';
import { useAuthAction } from '../useAuthAction';
import { useLinkToken } from '../useLinkToken';

const copy = authCopy.passwordRecovery;

export function ResetPasswordScreen({ token }: { token: string }) {
  const { resetPassword } = useMobileAuth();
  const router = useRouter();
  const action = useAuthAction();
  const redeem = useLinkToken();
  const [outcome, setOutcome] = useState<'redeemed' | 'perhaps redeemed' | null>(null);
  const { control, handleSubmit, setFocus } = useForm({ defaultValues: { password: '', confirmation: '' } });
  // False for an empty token, after an outcome and during a request. It holds for one render only:
  // a handler from an earlier render still sees the old value, and there the run counter in
  // `useAuthAction` stops the second request.
  const isEditable = token !== '' && outcome === null && action.runningFlow === null;
  const newPassword = { autoComplete: 'new-password', control, editable: isEditable, secureTextEntry: true } as const;

  const save = handleSubmit(({ password }) =>
    action.run('recovery', async () => {
      // `redeem` throws when the attempt failed without a final outcome. `setOutcome` is then
      // skipped and `run` turns the error into its message.
      setOutcome(await redeem(`/auth/reset-password?token=${token}`, () => resetPassword(token, password)));
    }),
  );
  // In the browser, Enter submits the form from read-only fields too.
  const submit = () => {
    if (isEditable) void save();
  };

  return (
    <AuthScaffold eyebrow={copy.eyebrow} subtitle={copy.resetSubtitle} title={copy.resetTitle}>
      {token === '' && <Notice message={copy.invalidToken} variant="danger" />}
      {outcome === 'redeemed' && <Outcome message={copy.resetSuccess} variant="success" />}
      {outcome === 'perhaps redeemed' && <Outcome message={perhapsRedeemedCopy.password} variant="warning" />}
      <AuthFormSection onSubmit={submit}>
        <FormTextField
          {...newPassword}
          {...returnKey(submit, () => setFocus('confirmation'))}
          label={copy.newPassword}
          name="password"
          rules={passwordField.rules}
        />
        <FormTextField
          {...newPassword}
          {...returnKey(submit)}
          label={copy.confirmPassword}
          name="confirmation"
          rules={confirmationRules}
        />
        {outcome === null && (
          <FormSubmit action={action} disabled={token === ''} label={copy.resetSubmit} onPress={submit} />
        )}
        <Button
          label={copy.backToLogin}
          onPress={() => router.replace('/auth/sign-in')}
          variant={outcome === 'perhaps redeemed' ? 'primary' : 'ghost'}
        />
      </AuthFormSection>
    </AuthScaffold>
  );
}
