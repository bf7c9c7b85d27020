/*
 * Shows a centred title with an optional message and button, laid out in the page's direction.
 */
import { type ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDirection, useTextDirection } from '../text/pageDirection';
import { korvantaTokens } from '../tokens';
import { Button } from './Button';
import { noticeText } from './Notice';

type EmptyStateProps = {
  title: string;
  /** A string is styled as the message; elements are rendered as they are. */
  children?: ReactNode;
  actionLabel?: string;
  onAction?: () => void;
  actionLoading?: boolean;
};

/**
 * The button needs both `actionLabel` and `onAction`; with only one of them, nothing is shown and
 * `actionLoading` has no effect. Pass a message with a number in it as one template string: JSX
 * such as `{count} meals` arrives as an array and misses the message style.
 */
export function EmptyState({ title, children, actionLabel, onAction, actionLoading }: EmptyStateProps) {
  const direction = useDirection();
  const centred = useTextDirection(undefined, 'center');
  return (
    <View style={[styles.emptyState, { direction }]}>
      <Text style={[noticeText.title, centred]}>{title}</Text>
      {typeof children === 'string' ? <Text style={[noticeText.message, centred]}>{children}</Text> : children}
      {actionLabel && onAction ? (
        <Button label={actionLabel} loading={actionLoading} onPress={onAction} variant="secondary" />
      ) : null}
    </View>
  );
}

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({
  emptyState: {
    alignItems: 'center',
    gap: spacing[3],
    justifyContent: 'center',
    padding: spacing[6],
  },
});
