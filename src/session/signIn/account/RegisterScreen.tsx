import { Link } from 'expo-router';
import { useState } from 'react';
import { useForm } from 'react-hook-form';
import { Text, View } from 'react-native';
import { Notice } from '@/design';
import { useMobileAuth } from '../../MobileAuthProvider';
import { authCopy, mobileAuthCopy } from '../authCopy';
import { AuthFormSection } from '../form/AuthFormSection';
import { AuthScaffold } from '../form/AuthScaffold';
import { authStyles } from '../form/authStyles';
import { confirmationRules, emailField, passwordField } from '../form/fields';
import { FormSubmit } from '../form/FormSubmit';
import { FormTextField } from '../form/FormTextField';
import { returnKey } from '../form/returnKey';
import { useSignInRoutes } from '../onboardingSource';
import { useAuthAction } from '../useAuthAction';

const { common, register: copy } = authCopy;

export function RegisterScreen() {
  const { register } = useMobileAuth();
  const { openOnboarding, signInScreen } = useSignInRoutes();
  const action = useAuthAction();
  const [isRegistered, setIsRegistered] = useState(false);
  const { control, handleSubmit, setFocus } = useForm({
    defaultValues: { email: '', password: '', confirmation: '' },
  });

  const submit = handleSubmit(({ email, password }) =>
    action.run('credentials', async () => {
      await register({ email: email.trim(), password });
      setIsRegistered(true);
      openOnboarding();
    }),
  );

  return (
    <AuthScaffold eyebrow={copy.eyebrow} subtitle={copy.subtitle} title={copy.title}>
      {isRegistered && <Notice message={mobileAuthCopy.registrationComplete} variant="success" />}
      <AuthFormSection onSubmit={submit}>
        <FormTextField
          {...emailField}
          {...returnKey(submit, () => setFocus('password'))}
          control={control}
          name="email"
          placeholder="name@example.com"
        />
        <View>
          <View style={authStyles.fieldHeading}>
            <Text style={authStyles.fieldLabel}>{common.password}</Text>
            <Text style={authStyles.inlineLink}>{copy.passwordHint}</Text>
          </View>
          <FormTextField
            {...passwordField}
            {...returnKey(submit, () => setFocus('confirmation'))}
            autoComplete="new-password"
            control={control}
            name="password"
          />
        </View>
        <FormTextField
          {...returnKey(submit)}
          autoComplete="new-password"
          control={control}
          label={copy.confirmPassword}
          maxLength={128}
          name="confirmation"
          rules={confirmationRules}
          secureTextEntry
        />
        <FormSubmit action={action} label={copy.submit} onPress={submit} />
      </AuthFormSection>
      <View style={authStyles.footer}>
        <Text style={authStyles.footerText}>{copy.hasAccount}</Text>
        <Link href={signInScreen('sign-in')} replace style={authStyles.link}>
          {copy.loginLink}
        </Link>
      </View>
    </AuthScaffold>
  );
}
