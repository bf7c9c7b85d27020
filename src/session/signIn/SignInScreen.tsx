import { Link } from 'expo-router';
import { useState } from 'react';
import { Text, View } from 'react-native';
import { Notice, SegmentedControl, TextLink } from '@/design';
import { useMobileAuth } from '../MobileAuthProvider';
import { authCopy, mobileAuthCopy } from './authCopy';
import { AuthScaffold } from './form/AuthScaffold';
import { authStyles } from './form/authStyles';
import { EmailForm, useEmailForm } from './form/EmailForm';
import { GoogleButton } from './google/GoogleButton';
import { useSignInRoutes } from './onboardingSource';
import { PhoneForm, usePhoneSignIn } from './phoneCode/PhoneForm';
import { useAuthAction } from './useAuthAction';

const { login } = authCopy;

type SignInMethod = 'email' | 'phone';

const methods: { label: string; value: SignInMethod }[] = [
  { label: login.emailTab, value: 'email' },
  { label: login.phoneTab, value: 'phone' },
];

export function SignInScreen({ reason }: { reason?: unknown }) {
  const { sessionExpired, startupError, signInWithPassword, verifyPhoneOtp, signInWithGoogle } = useMobileAuth();
  const { openOnboarding, signInScreen } = useSignInRoutes();
  const action = useAuthAction();
  const [method, setMethod] = useState<SignInMethod>('email');
  // The state of both forms lives here, so that switching the method loses no input.
  const emailForm = useEmailForm();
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
      {startupError && <FailedStart />}
      <SegmentedControl
        accessibilityLabel={login.methodLabel}
        onChange={chooseMethod}
        options={methods}
        selectedValue={method}
      />
      {method === 'email' ? (
        <EmailForm
          action={action}
          besidePassword={
            <Link asChild href={signInScreen('forgot-password')} push>
              <TextLink label={login.forgotPassword} small />
            </Link>
          }
          form={emailForm}
          onSubmit={(credentials) => signInWithPassword(credentials).then(openOnboarding)}
          purpose="signIn"
          submitLabel={login.submit}
        />
      ) : (
        <PhoneForm
          action={action}
          copy={login}
          onCode={(phoneNumber, code) => verifyPhoneOtp(phoneNumber, code).then(openOnboarding)}
          signIn={phoneSignIn}
        />
      )}
      <View style={authStyles.divider}>
        <View style={authStyles.dividerLine} />
        <Text style={authStyles.dividerText}>{login.or}</Text>
        <View style={authStyles.dividerLine} />
      </View>
      <GoogleButton
        action={action}
        label="ادامه با گوگل"
        onCredential={(idToken) => signInWithGoogle(idToken).then(openOnboarding)}
      />
      <View style={authStyles.footer}>
        <Text style={authStyles.footerText}>{login.noAccount}</Text>
        <Link asChild href={signInScreen('register')} push>
          <TextLink label={login.registerLink} />
        </Link>
      </View>
    </AuthScaffold>
  );
}

function FailedStart() {
  const { retryStart } = useMobileAuth();
  const [isTrying, setIsTrying] = useState(false);

  async function tryAgain() {
    setIsTrying(true);
    await retryStart();
    setIsTrying(false);
  }

  return (
    <Notice
      actionLabel="تلاش دوباره"
      actionLoading={isTrying}
      message={mobileAuthCopy.startupFailed}
      onAction={tryAgain}
      variant="warning"
    />
  );
}
