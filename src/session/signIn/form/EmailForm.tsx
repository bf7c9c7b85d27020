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

/** The form's state. The screen holds it, so that no input is lost when the form unmounts or changes its `purpose`. */
export const useEmailForm = () => useForm({ defaultValues: { email: '', password: '', confirmation: '' } });

type EmailFormProps = {
  purpose: 'signIn' | 'registration';
  form: ReturnType<typeof useEmailForm>;
  action: AuthAction;
  submitLabel: string;
  /** Rendered at the end of the password's label. */
  besidePassword?: ReactNode;
  /** Shown instead of the default message if the two typed passwords differ. */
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
  // Locks the fields while the account is being created, so that they keep showing its e-mail and password.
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
