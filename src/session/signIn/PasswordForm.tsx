import { Link } from 'expo-router';
import { type UseFormReturn } from 'react-hook-form';
import { Text, View } from 'react-native';
import { useMobileAuth } from '../MobileAuthProvider';
import { authCopy } from './authCopy';
import { AuthFormSection } from './form/AuthFormSection';
import { authStyles } from './form/authStyles';
import { emailField, passwordField } from './form/fields';
import { FormSubmit } from './form/FormSubmit';
import { FormTextField } from './form/FormTextField';
import { returnKey } from './form/returnKey';
import { useSignInRoutes } from './onboardingSource';
import { type AuthAction } from './useAuthAction';

const { common, login } = authCopy;

type PasswordFormProps = {
  form: UseFormReturn<{ email: string; password: string }>;
  action: AuthAction;
};

export function PasswordForm({ form, action }: PasswordFormProps) {
  const { signInWithPassword } = useMobileAuth();
  const { openOnboarding, signInScreen } = useSignInRoutes();
  const { control, handleSubmit, setFocus } = form;

  const submit = handleSubmit(({ email, password }) =>
    action.run('credentials', async () => {
      await signInWithPassword({ email: email.trim(), password });
      openOnboarding();
    }),
  );

  return (
    <AuthFormSection onSubmit={submit}>
      <FormTextField
        {...emailField}
        {...returnKey(submit, () => setFocus('password'))}
        control={control}
        name="email"
      />
      <View>
        <View style={authStyles.fieldHeading}>
          <Text style={authStyles.fieldLabel}>{common.password}</Text>
          <Link href={signInScreen('forgot-password')} push style={authStyles.inlineLink}>
            {login.forgotPassword}
          </Link>
        </View>
        <FormTextField
          {...passwordField}
          {...returnKey(submit)}
          autoComplete="current-password"
          control={control}
          name="password"
        />
      </View>
      <FormSubmit action={action} label={login.submit} onPress={submit} />
    </AuthFormSection>
  );
}
