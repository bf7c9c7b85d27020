/*
 * Shows an error text as an alert for screen readers, with a ghost button beside it that retries.
 * The text and the retry action both come from the caller, and `isRetrying` puts the button in its
 * loading state.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Button } from '@/design';
import { useTextDirection } from '@/design/text/pageDirection';
import { korvantaTokens } from '@/design/tokens';
import { conversationLanguage } from './conversationLanguage';

type ConversationFailureProps = { text: string; isRetrying?: boolean; onRetry: () => void };

export function ConversationFailure({ text, isRetrying, onRetry }: ConversationFailureProps) {
  const { copy } = conversationLanguage();
  return (
    <View style={styles.failure}>
      <Text accessibilityRole="alert" style={[styles.text, useTextDirection()]}>
        {text}
      </Text>
      <Button label={copy.retry} loading={isRetrying} onPress={onRetry} variant="ghost" />
    </View>
  );
}

const { colors, spacing, typography } = korvantaTokens;

/**
 * The row may wrap: the text asks for a width of 100 and grows into free space, so the button
 * moves to a second line only if it doesn't fit beside that.
 */
const styles = StyleSheet.create({
  failure: { alignItems: 'center', flexDirection: 'row', flexWrap: 'wrap', gap: spacing[3] },
  text: {
    color: colors.danger,
    flexBasis: 100,
    flexGrow: 1,
    flexShrink: 1,
    fontFamily: typography.fontFamily.bodyPersian,
    fontSize: typography.fontSize.sm,
    lineHeight: 22,
  },
});
