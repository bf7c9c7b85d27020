import { Link } from 'expo-router';
import { useState } from 'react';
import { Text, View } from 'react-native';
import { Outcome, TextLink } from '@/design';
import { useMobileAuth } from '../../MobileAuthProvider';
import { type PasswordCredentials } from '../../mobileAuthApi';
import { authCopy, mobileAuthCopy } from '../authCopy';
import { AuthScaffold } from '../form/AuthScaffold';
import { authStyles } from '../form/authStyles';
import { EmailForm, useEmailForm } from '../form/EmailForm';
import { useSignInRoutes } from '../onboardingSource';
import { useAuthAction } from '../useAuthAction';

const copy = authCopy.register;

export function RegisterScreen() {
  const { register } = useMobileAuth();
  const { openOnboarding, signInScreen } = useSignInRoutes();
  const action = useAuthAction();
  const form = useEmailForm();
  const [isRegistered, setIsRegistered] = useState(false);

  async function createAccount(credentials: PasswordCredentials) {
    await register(credentials);
    setIsRegistered(true);
    openOnboarding();
  }

  return (
    <AuthScaffold eyebrow={copy.eyebrow} subtitle={copy.subtitle} title={copy.title}>
      <Outcome message={isRegistered && mobileAuthCopy.registrationComplete} variant="success" />
      <EmailForm
        action={action}
        besidePassword={<Text style={authStyles.fieldNote}>{copy.passwordHint}</Text>}
        form={form}
        onSubmit={createAccount}
        purpose="registration"
        submitLabel={copy.submit}
      />
      <View style={authStyles.footer}>
        <Text style={authStyles.footerText}>{copy.hasAccount}</Text>
        <Link asChild href={signInScreen('sign-in')} replace>
          <TextLink label={copy.loginLink} />
        </Link>
      </View>
    </AuthScaffold>
  );
}
