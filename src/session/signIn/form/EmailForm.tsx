import { type ReactNode } from 'react';
import { useForm } from 'react-hook-form';
import { FormTextField } from '@/design';
import { type PasswordCredentials } from '../../mobileAuthApi';
import { authCopy } from '../authCopy';
import { type AuthAction } from '../useAuthAction';
import { AuthFormSection } from './AuthFormSection';
import { confirmationRules, emailField, passwordField } from './fields';
import { FormSubmit } from './FormSubmit';
import { returnKey } from './returnKey';
import { validateConfirmation } from './signInInput';

/** What was typed; whoever holds it can show the form again, or with the other purpose, and nothing is lost. */
export const useEmailForm = () => useForm({ defaultValues: { email: '', password: '', confirmation: '' } });

type EmailFormProps = {
  purpose: 'signIn' | 'registration';
  form: ReturnType<typeof useEmailForm>;
  action: AuthAction;
  submitLabel: string;
  /** Stands at the end of the password's label. */
  besidePassword?: ReactNode;
  /** What stands under a confirmation that differs from the password, in place of the usual words. */
  mismatchMessage?: string;
  onSubmit: (credentials: PasswordCredentials) => Promise<void>;
};

export function EmailForm({
  purpose,
  form,
  action,
  submitLabel,
  besidePassword,
  mismatchMessage,
  onSubmit,
}: EmailFormProps) {
  const { control, handleSubmit, setFocus } = form;
  const isRegistration = purpose === 'registration';
  // An account gets what the form shows.
  const editable = !isRegistration || action.runningFlow !== 'credentials';

  const submit = handleSubmit(({ email, password }) =>
    action.run('credentials', () => onSubmit({ email: email.trim(), password })),
  );

  return (
    <AuthFormSection onSubmit={submit}>
      <FormTextField
        {...emailField}
        {...returnKey(submit, () => setFocus('password'))}
        control={control}
        editable={editable}
        name="email"
        placeholder={isRegistration ? 'name@example.com' : undefined}
      />
      <FormTextField
        {...passwordField}
        {...returnKey(submit, isRegistration ? () => setFocus('confirmation') : undefined)}
        autoComplete={isRegistration ? 'new-password' : 'current-password'}
        control={control}
        editable={editable}
        labelEnd={besidePassword}
        name="password"
      />
      {isRegistration && (
        <FormTextField
          {...returnKey(submit)}
          autoComplete="new-password"
          control={control}
          editable={editable}
          label={authCopy.register.confirmPassword}
          maxLength={128}
          name="confirmation"
          rules={{
            ...confirmationRules,
            validate: (confirmation, { password }) => validateConfirmation(confirmation, password, mismatchMessage),
          }}
          secureTextEntry
        />
      )}
      <FormSubmit action={action} label={submitLabel} onPress={submit} />
    </AuthFormSection>
  );
}
