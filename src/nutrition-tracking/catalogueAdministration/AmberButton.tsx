/*
 * Draws the shared ghost button in amber, outlined by default or filled. `isFilled` switches the
 * button's style and the label's colour together, and the remaining props go to `Button`
 * unchanged.
 */
import { StyleSheet, Text } from 'react-native';
import { Button } from '@/design';
import { korvantaTokens } from '@/design/tokens';

type AmberButtonProps = { label: string; onPress: () => void; disabled?: boolean; isFilled?: boolean };

/** For actions that only administrators have. */
export function AmberButton({ label, isFilled = false, ...pressable }: AmberButtonProps) {
  return (
    <Button
      {...pressable}
      label={label}
      quiet={!isFilled}
      style={isFilled ? styles.filled : styles.outlined}
      variant="ghost"
    >
      <Text style={isFilled ? styles.darkLabel : styles.amberLabel}>{label}</Text>
    </Button>
  );
}

const { colors } = korvantaTokens;

/**
 * The filled button needs the dark label, because an amber one would vanish on its amber
 * background.
 */
const styles = StyleSheet.create({
  filled: { backgroundColor: colors.amber, borderColor: colors.amber },
  outlined: { borderColor: colors.amber },
  amberLabel: { color: colors.amber },
  darkLabel: { color: colors.canvas },
});
