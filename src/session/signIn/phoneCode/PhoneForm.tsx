/*
 * Signs a user in by phone in two steps within one form: it sends a code to the number, then
 * passes the number and the typed code to `onCode`. `isCodeSent` selects the step and thereby the
 * visible fields, the button label and what a submit does. Sending, resending and verifying all
 * run as the 'otp' flow of the caller's action, which also carries the failure message.
 */
import { useState } from 'react';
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
import { useResendCountdown } from './useResendCountdown';

/** The state of a phone sign-in. The screen holds it, so that it survives a switch to another method. */
export function usePhoneSignIn() {
  const form = useForm({ defaultValues: { phoneNumber: '', code: '' } });
  const [isCodeSent, setIsCodeSent] = useState(false);
  const countdown = useResendCountdown();
  return { form, isCodeSent, setIsCodeSent, countdown };
}

type PhoneFormProps = {
  signIn: ReturnType<typeof usePhoneSignIn>;
  action: AuthAction;
  /**
   * Includes the texts of `ResendCode`, so the same object can be passed on to it.
   */
  copy: ResendCopy & {
    sendOtp: string;
    verifyOtp: string;
    /** Label of the link that makes the phone number editable again. Without a label there is no link. */
    changeNumber?: string;
  };
  /**
   * Receives both values in normalised form, with ASCII digits and no separators.
   */
  onCode: (phoneNumber: string, code: string) => Promise<void>;
};

export function PhoneForm({ signIn, action, copy, onCode }: PhoneFormProps) {
  const { sendPhoneOtp } = useMobileAuth();
  const { form, isCodeSent, setIsCodeSent, countdown } = signIn;

  // Serves both the first send and the resend. The form moves on only after the service has
  // replied, so a failed first send leaves the number editable.
  const sendCode = (phoneNumber: string) =>
    action.run('otp', async () => {
      const reply = await sendPhoneOtp(phoneNumber);
      // Replaces the typed text with the number that was used, for example '۰۹۱۲ ۳۴۵-۶۷۸۹' with
      // '09123456789'. The resend link reads the number from here.
      form.setValue('phoneNumber', phoneNumber, { shouldValidate: true });
      setIsCodeSent(true);
      countdown.start(reply);
    });

  // The code field has no rules in this form, so its check happens here and its error appears as
  // the action's message. For '12345' nothing is sent.
  function verifyCode(phoneNumber: string, code: string) {
    const problem = validateOtpCode(code);
    if (problem) return action.setMessage(problem);
    return action.run('otp', () => onCode(phoneNumber, normalizePhoneNumber(code)));
  }

  // Keeps the phone number for editing but clears the code, which the form would otherwise still
  // hold when the code field returns. Clearing the message removes a failure that belonged to the
  // old code.
  function changeNumber() {
    setIsCodeSent(false);
    form.setValue('code', '');
    countdown.start(undefined);
    action.setMessage(null);
  }

  // Both steps share this handler, and `handleSubmit` calls it only if the phone number passes its
  // rules.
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
          {copy.changeNumber && (
            <TextLink disabled={action.runningFlow !== null} label={copy.changeNumber} onPress={changeNumber} small />
          )}
        </>
      )}
      <FormSubmit action={action} label={isCodeSent ? copy.verifyOtp : copy.sendOtp} onPress={submit} />
    </AuthFormSection>
  );
}
