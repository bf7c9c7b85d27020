/*
 * Shows one link that is a countdown while the user has to wait and a resend button afterwards.
 * The caller owns the countdown and the sending; this component only derives the label and whether
 * the link can be pressed.
 */
import { StyleSheet, View } from 'react-native';
import { fillPlaceholder } from '@/core/translations/fillPlaceholder';
import { TextLink } from '@/design';
import { formatPersianNumber } from '@/design/text/persianNumber';
import { korvantaTokens } from '@/design/tokens';
import { useMobileAuth } from '../../MobileAuthProvider';
import { type AuthAction } from '../useAuthAction';

export type ResendCopy = {
  resend: string;
  /** Contains the placeholder "{{seconds}}". */
  resendCountdown: string;
};

type ResendCodeProps = {
  action: AuthAction;
  copy: ResendCopy;
  secondsLeft: number;
  onPress: () => void;
  /**
   * Defaults to Persian formatting; `String` gives Latin digits instead.
   */
  formatSeconds?: (seconds: number) => string;
};

export function ResendCode({
  action,
  copy,
  secondsLeft,
  onPress,
  formatSeconds = formatPersianNumber,
}: ResendCodeProps) {
  const { busy } = useMobileAuth();
  const isWaiting = secondsLeft > 0;
  // The end of the wait is not enough: at 0 seconds the label already changes to `resend`, but the
  // link stays disabled while the session is busy or any flow of this action runs.
  const isDisabled = isWaiting || busy || action.runningFlow !== null;
  return (
    <View style={styles.control}>
      <TextLink
        disabled={isDisabled}
        label={isWaiting ? fillPlaceholder(copy.resendCountdown, 'seconds', formatSeconds(secondsLeft)) : copy.resend}
        onPress={onPress}
        small
      />
    </View>
  );
}

const styles = StyleSheet.create({
  // The negative margin offsets the height of the touch target, so that only the text sets the spacing.
  control: { alignSelf: 'center', marginVertical: -korvantaTokens.spacing[2] },
});
