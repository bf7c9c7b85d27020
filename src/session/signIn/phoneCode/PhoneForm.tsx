import { useEffect, useEffectEvent, useState } from 'react';
import { useForm } from 'react-hook-form';
import { FormTextField, TextLink } from '@/design';
import { useMobileAuth } from '../../MobileAuthProvider';
import { AuthFormSection } from '../form/AuthFormSection';
import { codeField, phoneNumberField } from '../form/fields';
import { FormSubmit } from '../form/FormSubmit';
import { returnKey } from '../form/returnKey';
import { normalizePhoneNumber, validateOtpCode } from '../form/signInInput';
import { type AuthAction } from '../useAuthAction';
import { ResendCode, type ResendCopy } from './ResendCode';
import { sentCode } from './sentCode';
import { useResendCountdown } from './useResendCountdown';

/**
 * What the screen remembers of a sign-in by phone while another method is shown. `onReturn` comes when the app was closed
 * while a code was on its way, and the screen goes on from there.
 */
export function usePhoneSignIn(onReturn: () => void) {
  const form = useForm({ defaultValues: { phoneNumber: '', code: '' } });
  const [isCodeSent, setIsCodeSent] = useState(false);
  const [hasReturned, setHasReturned] = useState(false);
  const countdown = useResendCountdown();

  const goOn = useEffectEvent((found: Awaited<ReturnType<typeof sentCode.read>>) => {
    if (!found || isCodeSent || form.getValues('phoneNumber')) return;
    form.setValue('phoneNumber', found.phoneNumber);
    countdown.start({ retry_after_seconds: found.retryAfterSeconds });
    setIsCodeSent(true);
    setHasReturned(true);
    onReturn();
  });
  useEffect(() => {
    let isShown = true;
    void sentCode.read().then((found) => isShown && goOn(found));
    return () => {
      isShown = false;
    };
  }, []);
  // Whoever leaves the screen begins anew; only with the app does the step stay behind.
  useEffect(() => (isCodeSent ? () => void sentCode.forget() : undefined), [isCodeSent]);

  return { form, isCodeSent, setIsCodeSent, hasReturned, countdown };
}

type PhoneFormProps = {
  signIn: ReturnType<typeof usePhoneSignIn>;
  action: AuthAction;
  copy: ResendCopy & { sendOtp: string; verifyOtp: string };
  /** Offers the way back to the number, where leaving the screen is none. */
  canChangeNumber?: boolean;
  onCode: (phoneNumber: string, code: string) => Promise<void>;
};

export function PhoneForm({ signIn, action, copy, canChangeNumber = false, onCode }: PhoneFormProps) {
  const { sendPhoneOtp } = useMobileAuth();
  const { form, isCodeSent, setIsCodeSent, hasReturned, countdown } = signIn;

  const sendCode = (phoneNumber: string) =>
    action.run('otp', async () => {
      const reply = await sendPhoneOtp(phoneNumber);
      form.setValue('phoneNumber', phoneNumber, { shouldValidate: true });
      setIsCodeSent(true);
      const retryAfterSeconds = countdown.start(reply);
      void sentCode.keep({ phoneNumber, sentAt: Date.now(), retryAfterSeconds });
    });

  function verifyCode(phoneNumber: string, code: string) {
    const problem = validateOtpCode(code);
    if (problem) return action.setMessage(problem);
    return action.run('otp', () => onCode(phoneNumber, normalizePhoneNumber(code)));
  }

  function changeNumber() {
    setIsCodeSent(false);
    form.setValue('code', '');
    countdown.start(undefined);
    action.setMessage(null);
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
            copy={copy}
            onPress={() => sendCode(form.getValues('phoneNumber'))}
            secondsLeft={countdown.seconds}
          />
          {/* Whoever mistyped the number may have started the app anew to get rid of it. */}
          {(canChangeNumber || hasReturned) && (
            <TextLink disabled={action.runningFlow !== null} label="تغییر شماره" onPress={changeNumber} small />
          )}
        </>
      )}
      <FormSubmit action={action} label={isCodeSent ? copy.verifyOtp : copy.sendOtp} onPress={submit} />
    </AuthFormSection>
  );
}
