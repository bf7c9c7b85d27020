/*
 * Offers email, phone and Google as ways into an account and reports to the parent once the user
 * is in. The three share one action object, and with it one message. The state of the email and
 * phone forms is created here rather than inside the forms, because only one of them is mounted at
 * a time. Email and phone submissions go through `enter`, which skips the sign-in for a user who
 * already has a session. Storing the answers is left to the parent.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { AppIcon, PageHeading, SegmentedControl, TextLink } from '@/design';
import { LTR_TEXT, RTL_CENTER_TEXT, RTL_ROW } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { EmailForm, useEmailForm } from '@/session/signIn/form/EmailForm';
import { GoogleButton } from '@/session/signIn/google/GoogleButton';
import { PhoneForm, usePhoneSignIn } from '@/session/signIn/phoneCode/PhoneForm';
import { useAuthAction } from '@/session/signIn/useAuthAction';
import { COMPACT_WIDTH } from './compactWidth';

/**
 * `as const` keeps the values as literals, so that the chosen one fits the type of the `method`
 * state.
 */
const methods = [
  { label: 'ایمیل', value: 'email' },
  { label: 'شماره تلفن', value: 'phone' },
] as const;

const phoneCopy = {
  sendOtp: 'ارسال کد ورود',
  verifyOtp: 'تأیید و ذخیره پاسخ‌ها',
  resend: 'ارسال دوباره کد',
  resendCountdown: 'ارسال دوباره تا {{seconds}} ثانیه',
  changeNumber: 'تغییر شماره',
};

type PublicAccountStepProps = {
  /** Called after the sign-in, or when a user who is already signed in submits the email or phone form. */
  onAuthenticated: () => void;
  /**
   * Called by the link that leads back to the answers.
   */
  onEdit: () => void;
};

/** The end of the public questionnaire: a sign-up or sign-in, so that an account can receive the answers. */
export function PublicAccountStep({ onAuthenticated, onEdit }: PublicAccountStepProps) {
  const { user, register, signInWithPassword, verifyPhoneOtp, signInWithGoogle } = useMobileAuth();
  // A width of exactly `COMPACT_WIDTH` still counts as compact.
  const isCompact = useWindowDimensions().width <= COMPACT_WIDTH;
  const action = useAuthAction();
  const [method, setMethod] = useState<'email' | 'phone'>('email');
  // Only matters for email, where it picks the request and the texts. The phone and Google paths
  // use the same call for new and existing users. Being held here, the choice survives a switch to
  // the phone form and back.
  const [purpose, setPurpose] = useState<'registration' | 'signIn'>('registration');
  // These hooks run in this component because the effect below listens to both forms, including
  // the one that isn't displayed. Moving them into the forms would tie their state to the selected
  // method.
  const emailForm = useEmailForm();
  const phoneSignIn = usePhoneSignIn();
  // Taken out of the object so that the effect can depend on this function alone. With the whole
  // `action` as a dependency, a new object would be enough to end and restart the subscriptions.
  const { setMessage } = action;
  // Extracted for the same reason: the effect depends on the two subscribe functions, not on the
  // form objects around them.
  const [emailTyping, phoneTyping] = [emailForm.subscribe, phoneSignIn.form.subscribe];
  useEffect(() => {
    // Hides the message as soon as a field changes.
    const typing = { formState: { values: true }, callback: () => setMessage(null) } as const;
    // Each call returns the function that ends its subscription. The cleanup runs both, otherwise
    // the callbacks would pile up whenever the effect runs again.
    const ends = [emailTyping(typing), phoneTyping(typing)];
    return () => ends.forEach((end) => end());
  }, [emailTyping, phoneTyping, setMessage]);

  // One element for two places: above the heading in the compact layout, below it in the wide one.
  // The two conditions exclude each other, so the link appears once.
  const edit = <TextLink label="بازگشت و ویرایش پاسخ‌ها" onPress={onEdit} />;
  const isRegistration = purpose === 'registration';

  // A user who is already signed in goes straight to `onAuthenticated`, so submitting again
  // doesn't register or verify a second time. If the sign-in rejects, `onAuthenticated` isn't
  // called and the rejection reaches the caller. Keep the `await`: without it, the parent would be
  // told before the session exists.
  async function enter(signIn: () => Promise<unknown>) {
    if (!user) await signIn();
    onAuthenticated();
  }

  // The email form and the phone form replace each other here, while the Google button stays in
  // place for both methods. The Apple entry is a plain view marked as disabled, with no press
  // handler.
  return (
    <View style={styles.surface} testID="public-account-surface">
      <View style={[styles.card, isCompact && styles.compactCard]} testID="public-account-card">
        <View style={styles.step} testID="public-account-step">
          {isCompact && <View style={styles.edit}>{edit}</View>}
          <PageHeading
            compact={false}
            eyebrow="آخرین قدم"
            supportingText="پاسخ‌ها بعد از ورود امن به حساب کروانتا منتقل می‌شوند."
            title="حالا حسابت را بساز"
          />
          {!isCompact && <View style={styles.edit}>{edit}</View>}
          <View style={styles.security}>
            <AppIcon color={colors.aqua} name="shield" size={24} />
            <View style={styles.securityText}>
              <Text style={textStyles.name}>مسیر امن انتقال اطلاعات</Text>
              <Text style={textStyles.label}>پاسخ‌ها تا لحظه‌ی ساخت حساب در همین تب می‌مانند.</Text>
              <Text style={textStyles.label}>اگر حسابت از قبل پاسخ دارد، پاسخ‌های قبلی می‌مانند.</Text>
            </View>
          </View>
          <SegmentedControl
            accessibilityLabel="روش ورود"
            onChange={(chosen) => {
              // A message about one method would make no sense above the other, and choosing a
              // method isn't typing, so the subscriptions don't clear it.
              action.setMessage(null);
              setMethod(chosen);
            }}
            options={methods}
            selectedValue={method}
          />
          <View
            accessibilityLabel="روش‌های ورود"
            role="group"
            style={styles.providers}
            testID="public-account-providers"
          >
            <View style={styles.provider}>
              <GoogleButton
                action={action}
                label="Google"
                onCredential={async (idToken) => {
                  // Doesn't go through `enter`: each credential from Google is used to sign in,
                  // even if a user is already present. A rejection here also keeps
                  // `onAuthenticated` from being called.
                  await signInWithGoogle(idToken);
                  onAuthenticated();
                }}
              />
            </View>
            <View accessible accessibilityLabel="Apple به‌زودی" aria-disabled style={[styles.provider, styles.apple]}>
              <Text style={[textStyles.name, LTR_TEXT]}>Apple</Text>
              <Text style={textStyles.label}>به‌زودی</Text>
            </View>
          </View>
          <View style={styles.divider}>
            <View style={styles.line} />
            <Text style={textStyles.label}>یا با ایمیل ادامه بده</Text>
            <View style={styles.line} />
          </View>
          {method === 'email' ? (
            <View>
              <EmailForm
                action={action}
                form={emailForm}
                mismatchMessage="تکرار رمز عبور با رمز عبور یکسان نیست."
                onSubmit={(credentials) => enter(() => (isRegistration ? register : signInWithPassword)(credentials))}
                purpose={purpose}
                submitLabel={isRegistration ? 'ساخت حساب و ذخیره پاسخ‌ها' : 'ورود و ذخیره پاسخ‌ها'}
              />
              <TextLink
                label={isRegistration ? 'قبلاً حساب ساخته‌ام' : 'حساب جدید می‌سازم'}
                onPress={() => setPurpose(isRegistration ? 'signIn' : 'registration')}
              />
            </View>
          ) : (
            <View style={styles.phone}>
              <Text style={textStyles.mutedText}>
                {phoneSignIn.isCodeSent
                  ? 'کد شش‌رقمی ارسال‌شده را وارد کن.'
                  : 'شماره موبایلت را وارد کن تا کد ورود برایت ارسال شود.'}
              </Text>
              <PhoneForm
                action={action}
                copy={phoneCopy}
                onCode={(phoneNumber, code) => enter(() => verifyPhoneOtp(phoneNumber, code))}
                signIn={phoneSignIn}
              />
            </View>
          )}
        </View>
      </View>
    </View>
  );
}

const { colors, layout, radii, spacing } = korvantaTokens;

/**
 * `compactCard` comes after `card` in the style array and takes away its background, border and
 * padding, so that on a narrow screen the content uses the full width. The maximum width drops
 * from 832 to 520.
 */
const styles = StyleSheet.create({
  surface: { alignItems: 'center', flexGrow: 1, paddingVertical: spacing[5] },
  card: {
    backgroundColor: colors.surface,
    borderColor: colors.line,
    borderRadius: radii.extraLarge,
    borderWidth: 1,
    maxWidth: 832,
    padding: spacing[6],
    width: '100%',
  },
  compactCard: { backgroundColor: 'transparent', borderWidth: 0, maxWidth: 520, padding: 0 },
  step: { gap: spacing[4] },
  edit: { alignItems: 'flex-start' },
  security: {
    ...RTL_ROW,
    alignItems: 'center',
    backgroundColor: colors.infoSurface,
    borderRadius: radii.medium,
    gap: spacing[3],
    padding: spacing[3],
  },
  securityText: { flex: 1 },
  providers: { ...RTL_ROW, gap: spacing[3] },
  provider: { flex: 1 },
  apple: {
    ...RTL_CENTER_TEXT,
    ...RTL_ROW,
    alignItems: 'center',
    borderColor: colors.line,
    borderRadius: radii.pill,
    borderWidth: 1,
    gap: spacing[2],
    justifyContent: 'center',
    minHeight: layout.minimumTouchTarget,
    opacity: 0.5,
  },
  divider: { ...RTL_ROW, alignItems: 'center', gap: spacing[3] },
  line: { backgroundColor: colors.line, flex: 1, height: 1 },
  phone: { gap: spacing[4] },
});
