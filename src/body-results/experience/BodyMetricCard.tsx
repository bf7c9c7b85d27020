/*
 * Shows one metric as a card with a name, a large value, a bar and a hint. The caller supplies
 * texts that are ready to display and a bar position that is already scaled, so the card does no
 * arithmetic. Its own state is whether the explanation is open, which the info button toggles.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { AppIcon, Badge, Card, Figure, ProgressBar } from '@/design';
import { announcedState } from '@/design/accessibility/announcedState';
import { RTL_ROW } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';

type BodyMetricCardProps = {
  label: string;
  /** Not shown if empty. */
  badge: string;
  /** Explains how the value is determined; shows after a tap on the info button. */
  info: string;
  /** From 0 to 1. */
  progress: number;
  /**
   * Stays visible under the bar, whether or not the explanation is open.
   */
  trackHint: string;
  /**
   * Shown as it is, so it must already contain its unit.
   */
  value: string;
};

export function BodyMetricCard({ label, badge, info, progress, trackHint, value }: BodyMetricCardProps) {
  // Kept per card, so opening one explanation leaves those of other cards alone. It is also
  // announced as the button's expanded state.
  const [isInfoOpen, setIsInfoOpen] = useState(false);
  return (
    <Card style={styles.card}>
      <View style={[RTL_ROW, styles.heading]}>
        <View style={[RTL_ROW, styles.name]}>
          <Text style={textStyles.name}>{label}</Text>
          <Pressable
            accessibilityLabel={`اطلاعات ${label}`}
            accessibilityRole="button"
            {...announcedState({ expanded: isInfoOpen })}
            onPress={() => setIsInfoOpen(!isInfoOpen)}
            style={({ pressed }) => [styles.info, pressed && styles.pressed]}
          >
            <AppIcon color={colors.muted} name="info" size={20} />
          </Pressable>
        </View>
        {badge !== '' && <Badge label={badge} style={styles.badge} />}
      </View>
      <Figure size="large" value={value} />
      {isInfoOpen && <Text style={textStyles.mutedText}>{info}</Text>}
      <ProgressBar label={`پیشرفت ${label}`} progress={progress} />
      <Text style={textStyles.label}>{trackHint}</Text>
    </Card>
  );
}

const { colors, layout, spacing } = korvantaTokens;

/**
 * The info button is as large as the minimum touch target although its icon measures only 20, so
 * shrinking it to fit the icon would make it harder to hit.
 */
const styles = StyleSheet.create({
  card: { gap: spacing[2], paddingTop: spacing[1] },
  heading: { alignItems: 'center', flexWrap: 'wrap', justifyContent: 'space-between' },
  name: { alignItems: 'center' },
  info: {
    alignItems: 'center',
    height: layout.minimumTouchTarget,
    justifyContent: 'center',
    width: layout.minimumTouchTarget,
  },
  badge: { alignSelf: 'center' },
  pressed: { opacity: 0.6 },
});
