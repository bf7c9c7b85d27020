import { useState } from 'react';
import { useForm } from 'react-hook-form';
import { useMobileAuth } from '../../MobileAuthProvider';
import { authCopy } from '../authCopy';
import { AuthFormSection } from '../form/AuthFormSection';
import { codeField, phoneNumberField } from '../form/fields';
import { FormSubmit } from '../form/FormSubmit';
import { FormTextField } from '../form/FormTextField';
import { returnKey } from '../form/returnKey';
import { normalizePhoneNumber, validateOtpCode } from '../form/signInInput';
import { useSignInRoutes } from '../onboardingSource';
import { type AuthAction } from '../useAuthAction';
import { ResendCode } from './ResendCode';
import { useResendCountdown } from './useResendCountdown';

/** What the screen remembers of a sign-in by phone while another method is shown. */
export function usePhoneSignIn() {
  const form = useForm({ defaultValues: { phoneNumber: '', code: '' } });
  const [isCodeSent, setIsCodeSent] = useState(false);
  const countdown = useResendCountdown();
  return { form, isCodeSent, setIsCodeSent, countdown };
}

type PhoneFormProps = {
  signIn: ReturnType<typeof usePhoneSignIn>;
  action: AuthAction;
};

export function PhoneForm({ signIn, action }: PhoneFormProps) {
  const { sendPhoneOtp, verifyPhoneOtp } = useMobileAuth();
  const { openOnboarding } = useSignInRoutes();
  const { form, isCodeSent, setIsCodeSent, countdown } = signIn;

  const sendCode = (phoneNumber: string) =>
    action.run('otp', async () => {
      const reply = await sendPhoneOtp(phoneNumber);
      form.setValue('phoneNumber', phoneNumber, { shouldValidate: true });
      setIsCodeSent(true);
      countdown.start(reply);
    });

  function verifyCode(phoneNumber: string, code: string) {
    const problem = validateOtpCode(code);
    if (problem) return action.setMessage(problem);
    return action.run('otp', async () => {
      await verifyPhoneOtp(phoneNumber, normalizePhoneNumber(code));
      openOnboarding();
    });
  }

  const submit = form.handleSubmit(({ phoneNumber, code }) => {
    const number = normalizePhoneNumber(phoneNumber);
    return isCodeSent ? verifyCode(number, code) : sendCode(number);
  });

  return (
    <AuthFormSection onSubmit={submit}>
      <FormTextField
        {...phoneNumberField}
        {...returnKey(submit)}
        control={form.control}
        editable={!isCodeSent}
        name="phoneNumber"
      />
      {isCodeSent && (
        <>
          <FormTextField {...codeField} {...returnKey(submit)} control={form.control} name="code" />
          <ResendCode
            action={action}
            onPress={() => sendCode(form.getValues('phoneNumber'))}
            secondsLeft={countdown.seconds}
          />
        </>
      )}
      <FormSubmit
        action={action}
        label={isCodeSent ? authCopy.login.verifyOtp : authCopy.login.sendOtp}
        onPress={submit}
      />
    </AuthFormSection>
  );
}
