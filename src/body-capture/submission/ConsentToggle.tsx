/*
 * Shows a consent as a switch whose sentence can end in a link. The sentence is made twice: as
 * plain text for the row's label and as nested text in which the link can be pressed.
 */
import { StyleSheet, Text } from 'react-native';
import { SwitchRow } from '@/design';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';

type ConsentToggleProps = {
  label: string;
  value: boolean;
  onChange: (value: boolean) => void;
  /** Continues the sentence of `label` as a link, which calls `onLinkPress`. */
  linkLabel?: string;
  /**
   * Needed together with `linkLabel`; if one of them is missing, the link is left out.
   */
  onLinkPress?: () => void;
};

export function ConsentToggle({ label, value, onChange, linkLabel, onLinkPress }: ConsentToggleProps) {
  // Uses the same condition as the link below, so that the label matches the visible text: 'I
  // accept' and 'the terms' give 'I accept the terms'.
  const sentence = linkLabel && onLinkPress ? `${label} ${linkLabel}` : label;
  return (
    <SwitchRow label={sentence} onValueChange={onChange} value={value}>
      <Text style={textStyles.text}>
        {label}
        {linkLabel && onLinkPress && (
          <>
            {' '}
            <Text accessibilityRole="link" onPress={onLinkPress} style={styles.link}>
              {linkLabel}
            </Text>
          </>
        )}
      </Text>
    </SwitchRow>
  );
}

const styles = StyleSheet.create({ link: { color: korvantaTokens.colors.aqua, textDecorationLine: 'underline' } });
