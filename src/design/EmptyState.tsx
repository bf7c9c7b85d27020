/*
 * Fills the place of missing content with a centred title, an optional explanation and an optional
 * button, in the text styles of `Notice`.
 */
import { type ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Button } from './Button';
import { RTL_CENTER_TEXT, RTL_LAYOUT } from './direction';
import { noticeText } from './Notice';
import { korvantaTokens } from './tokens';

type EmptyStateProps = {
  title: string;
  /** A sentence, or elements of the screen's own. */
  children?: ReactNode;
  /**
   * The button appears only when both this and `onAction` are given.
   */
  actionLabel?: string;
  onAction?: () => void;
};

export function EmptyState({ title, children, actionLabel, onAction }: EmptyStateProps) {
  // React Native needs a bare string inside a `Text`, so one is wrapped and styled here, while
  // elements are placed as they come.
  return (
    <View style={styles.emptyState}>
      <Text style={[noticeText.title, RTL_CENTER_TEXT]}>{title}</Text>
      {typeof children === 'string' ? <Text style={[noticeText.message, RTL_CENTER_TEXT]}>{children}</Text> : children}
      {actionLabel && onAction ? <Button label={actionLabel} onPress={onAction} variant="secondary" /> : null}
    </View>
  );
}

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({
  emptyState: {
    ...RTL_LAYOUT,
    alignItems: 'center',
    gap: spacing[3],
    justifyContent: 'center',
    padding: spacing[6],
  },
});
