import { Pressable, StyleSheet, Text } from 'react-native';
import { fillPlaceholder } from '@/core/translations/fillPlaceholder';
import { announcedState } from '@/design/announcedState';
import { formatPersianNumber } from '@/design/persianNumber';
import { korvantaTokens } from '@/design/tokens';
import { useMobileAuth } from '../../MobileAuthProvider';
import { authCopy } from '../authCopy';
import { authStyles } from '../form/authStyles';
import { type AuthAction } from '../useAuthAction';

const { resend, resendCountdown } = authCopy.login;

type ResendCodeProps = {
  action: AuthAction;
  secondsLeft: number;
  onPress: () => void;
  formatSeconds?: (seconds: number) => string;
};

export function ResendCode({ action, secondsLeft, onPress, formatSeconds = formatPersianNumber }: ResendCodeProps) {
  const { busy } = useMobileAuth();
  const isWaiting = secondsLeft > 0;
  const isDisabled = isWaiting || busy || action.runningFlow !== null;
  return (
    <Pressable
      accessibilityRole="button"
      {...announcedState({ disabled: isDisabled })}
      disabled={isDisabled}
      onPress={onPress}
      style={[styles.control, isWaiting && styles.waiting]}
    >
      <Text style={authStyles.inlineLink}>
        {isWaiting ? fillPlaceholder(resendCountdown, 'seconds', formatSeconds(secondsLeft)) : resend}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  // The text alone sets the distance to its neighbours; the rest is room for the finger.
  control: { alignSelf: 'center', marginVertical: -korvantaTokens.spacing[2] },
  waiting: { opacity: 0.5 },
});
