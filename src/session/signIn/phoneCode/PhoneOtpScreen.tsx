/*
 * Asks for a code that was already sent to a given number, verifies it and then opens the
 * onboarding route. Without a number it shows an error and a way back to sign-in instead.
 * Verifying and resending share one action, so either one's failure appears in the same notice.
 */
import { useRouter } from 'expo-router';
import { useForm } from 'react-hook-form';
import { Button, FormTextField, Notice } from '@/design';
import { useMobileAuth } from '../../MobileAuthProvider';
import { authCopy, requiredCopy } from '../authCopy';
import { AuthFormSection } from '../form/AuthFormSection';
import { AuthScaffold } from '../form/AuthScaffold';
import { FailureNotice } from '../form/FailureNotice';
import { codeField } from '../form/fields';
import { returnKey } from '../form/returnKey';
import { normalizePhoneNumber, validateOtpCode } from '../form/signInInput';
import { useSignInRoutes } from '../onboardingSource';
import { useAuthAction } from '../useAuthAction';
import { ResendCode } from './ResendCode';
import { useResendCountdown } from './useResendCountdown';

const { login, passwordRecovery } = authCopy;

/** Verifies a code that was sent before the screen was opened. */
export function PhoneOtpScreen({ phoneNumber }: { phoneNumber: string }) {
  // Only an empty result counts as missing, which also covers text made of separators alone, such
  // as ' - '.
  const number = normalizePhoneNumber(phoneNumber);
  return number ? <CodeCheck number={number} /> : <MissingNumber />;
}

/**
 * Replaces the route, so that going back does not return to this dead end.
 */
function MissingNumber() {
  const router = useRouter();
  return (
    <AuthScaffold eyebrow={login.eyebrow} title={login.title}>
      <Notice message="شماره موبایل برای این درخواست پیدا نشد." variant="danger" />
      <Button label={passwordRecovery.backToLogin} onPress={() => router.replace('/auth/sign-in')} />
    </AuthScaffold>
  );
}

/**
 * A component of its own, so that its hooks run only when there is a number to verify.
 */
function CodeCheck({ number }: { number: string }) {
  const { busy, sendPhoneOtp, verifyPhoneOtp } = useMobileAuth();
  const { openOnboarding } = useSignInRoutes();
  const action = useAuthAction();
  const countdown = useResendCountdown();
  const { control, handleSubmit } = useForm({ defaultValues: { code: '' } });

  // The field's rules run first: '12345' gets an error at the field and is not sent, while
  // '۱۲۳۴۵۶' is sent as '123456'. If the verification rejects, `openOnboarding` is not reached and
  // the screen stays open.
  const submit = handleSubmit(({ code }) =>
    action.run('otp', async () => {
      await verifyPhoneOtp(number, normalizePhoneNumber(code));
      openOnboarding();
    }),
  );
  // The countdown restarts from the service's reply, so a failed resend does not touch it.
  const resend = () => action.run('otp', async () => countdown.start(await sendPhoneOtp(number)));

  // Bidi isolates keep the number's plus sign in front of it within the Persian text.
  const subtitle = `${login.phoneSubtitle} \u2066${number}\u2069`;

  // The failure stands above the form here, so the form ends in a plain `Button`; `FormSubmit`
  // would show the message a second time.
  return (
    <AuthScaffold eyebrow={login.eyebrow} subtitle={subtitle} title={login.title}>
      <FailureNotice action={action} />
      <AuthFormSection onSubmit={submit}>
        <FormTextField
          {...codeField}
          {...returnKey(submit)}
          control={control}
          name="code"
          rules={{ required: requiredCopy.otpCode, validate: validateOtpCode }}
          style={{ textAlign: 'center' }}
        />
        <Button label={login.verifyOtp} loading={busy} onPress={submit} />
      </AuthFormSection>
      <ResendCode
        action={action}
        copy={login}
        formatSeconds={String}
        onPress={resend}
        secondsLeft={countdown.seconds}
      />
    </AuthScaffold>
  );
}
