import { Link } from 'expo-router';
import { useState } from 'react';
import { useForm } from 'react-hook-form';
import { Text, View } from 'react-native';
import { Button, Notice, SegmentedControl } from '@/design';
import { useMobileAuth } from '../MobileAuthProvider';
import { authCopy, mobileAuthCopy } from './authCopy';
import { AuthScaffold } from './form/AuthScaffold';
import { authStyles } from './form/authStyles';
import { GoogleBrandIcon } from './google/GoogleBrandIcon';
import { useGoogleSignIn } from './google/useGoogleSignIn';
import { useSignInRoutes } from './onboardingSource';
import { PasswordForm } from './PasswordForm';
import { PhoneForm, usePhoneSignIn } from './phoneCode/PhoneForm';
import { type AuthAction, useAuthAction } from './useAuthAction';

const { login } = authCopy;

type SignInMethod = 'email' | 'phone';

const methods: { label: string; value: SignInMethod }[] = [
  { label: login.emailTab, value: 'email' },
  { label: login.phoneTab, value: 'phone' },
];

export function SignInScreen({ reason }: { reason?: unknown }) {
  const { sessionExpired, startupError } = useMobileAuth();
  const { signInScreen } = useSignInRoutes();
  const action = useAuthAction();
  const [method, setMethod] = useState<SignInMethod>('email');
  // Both live here, so that changing the method loses nothing.
  const passwordForm = useForm({ defaultValues: { email: '', password: '' } });
  const phoneSignIn = usePhoneSignIn();

  function chooseMethod(chosen: SignInMethod) {
    action.setMessage(null);
    setMethod(chosen);
  }

  return (
    <AuthScaffold
      eyebrow={login.eyebrow}
      subtitle={method === 'email' ? login.subtitle : login.phoneSubtitle}
      title={login.title}
    >
      {(reason === 'session-expired' || sessionExpired) && (
        <Notice message={mobileAuthCopy.sessionExpired} variant="warning" />
      )}
      {startupError && <Notice message={mobileAuthCopy.startupFailed} variant="warning" />}
      <SegmentedControl
        accessibilityLabel={login.methodLabel}
        onChange={chooseMethod}
        options={methods}
        selectedValue={method}
      />
      {method === 'email' ? (
        <PasswordForm action={action} form={passwordForm} />
      ) : (
        <PhoneForm action={action} signIn={phoneSignIn} />
      )}
      <View style={authStyles.divider}>
        <View style={authStyles.dividerLine} />
        <Text style={authStyles.dividerText}>{login.or}</Text>
        <View style={authStyles.dividerLine} />
      </View>
      <GoogleButton action={action} />
      <View style={authStyles.footer}>
        <Text style={authStyles.footerText}>{login.noAccount}</Text>
        <Link href={signInScreen('register')} push style={authStyles.link}>
          {login.registerLink}
        </Link>
      </View>
    </AuthScaffold>
  );
}

function GoogleButton({ action }: { action: AuthAction }) {
  const { busy, signInWithGoogle } = useMobileAuth();
  const { openOnboarding } = useSignInRoutes();
  const google = useGoogleSignIn();

  const signIn = () =>
    action.run('google', async () => {
      await signInWithGoogle(await google.signIn());
      openOnboarding();
    });

  return (
    <Button
      disabled={busy || (google.available && !google.ready)}
      label="ادامه با گوگل"
      leadingIcon={<GoogleBrandIcon />}
      loading={action.runningFlow === 'google'}
      onPress={signIn}
      variant="secondary"
    />
  );
}
