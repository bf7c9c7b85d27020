/*
 * Shows the button for the next step and, if there is a handler for it, a button to go back.
 */
import { StyleSheet, View } from 'react-native';
import { Button } from '@/design';
import { RTL_ROW } from '@/design/text/direction';
import { korvantaTokens } from '@/design/tokens';

type ActionBarProps = { busy: boolean; nextLabel: string; onNext: () => void; onBack?: () => void };

/**
 * While busy, the next button shows that it is loading and the back button is disabled. The back
 * button takes only the width it needs; the other fills the rest.
 */
export function ActionBar({ busy, nextLabel, onNext, onBack }: ActionBarProps) {
  return (
    <View style={styles.bar}>
      <Button label={nextLabel} loading={busy} onPress={onNext} style={styles.next} />
      {onBack && <Button disabled={busy} label="قبلی" onPress={onBack} style={styles.back} variant="secondary" />}
    </View>
  );
}

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({
  bar: { ...RTL_ROW, gap: spacing[3] },
  next: { flex: 1 },
  back: { paddingHorizontal: spacing[5] },
});
