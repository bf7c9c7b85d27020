import { type ReactNode, useContext, useRef } from 'react';
import { Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { type AppIconName } from './AppIcon';
import { Button } from './Button';
import { getRowDirectionStyle, withDirectionMark } from '../text/direction';
import { KeyboardAvoidingFrame } from './KeyboardAvoidingFrame';
import { Outcome } from './Outcome';
import { PageScroller } from './pageScroller';
import { PageWindow } from './PageWindow';
import { useDirection, useTextDirection } from '../text/pageDirection';
import { shadowStyle } from '../shadow';
import { textStyles } from '../text/textStyles';
import { Tile } from './Tile';
import { korvantaTokens } from '../tokens';

type DialogProps = {
  /** The owner hides the dialog; the dialog itself only asks for it. */
  visible: boolean;
  message: string;
  title?: string;
  /** What the question is about, above the title. */
  eyebrow?: string;
  /** Beside the title. */
  icon?: AppIconName;
  /** Stands below the message. */
  children?: ReactNode;
  cancelLabel?: string;
  confirmLabel?: string;
  /** Warns, by the colour of the confirm button, that something will be lost. */
  destructive?: boolean;
  onConfirm?: () => void;
  /** Left out, the cancel button closes the dialog. */
  onCancel?: () => void;
  onClose: () => void;
  closeLabel?: string;
  /** Makes the ground around the dialog a button of that name, which closes it. */
  groundLabel?: string;
  /** What was confirmed is under way: the confirm button spins, and the dialog waits for the outcome. */
  busy?: boolean;
  /** Why it failed the last time. The dialog stays, and the confirm button is the next try. */
  error?: string | null;
};

export function Dialog({
  visible,
  message,
  title,
  eyebrow,
  icon,
  children,
  cancelLabel = 'انصراف',
  confirmLabel = 'تأیید',
  destructive = false,
  onConfirm,
  onCancel,
  onClose,
  closeLabel = 'بستن',
  groundLabel,
  busy = false,
  error,
}: DialogProps) {
  const insets = useContext(SafeAreaInsetsContext);
  const direction = useDirection();
  const textDirection = useTextDirection();
  const scroller = useRef<ScrollView>(null);
  return (
    <PageWindow accessibilityLabel={title ?? closeLabel} onRequestClose={() => busy || onClose()} visible={visible}>
      <View style={[styles.overlay, { direction, paddingBottom: insets?.bottom, paddingTop: insets?.top }]}>
        <KeyboardAvoidingFrame style={styles.frame}>
          <View style={styles.box}>
            <ScrollView
              contentContainerStyle={[styles.content, { direction }]}
              keyboardShouldPersistTaps="handled"
              ref={scroller}
              style={styles.scroll}
            >
              {title ? (
                <View style={[styles.heading, getRowDirectionStyle(direction)]}>
                  <View style={styles.titles}>
                    {eyebrow ? <Text style={[textStyles.eyebrow, textDirection]}>{eyebrow}</Text> : null}
                    <Text accessibilityRole="header" aria-level={2} style={[textStyles.sectionTitle, textDirection]}>
                      {title}
                    </Text>
                  </View>
                  {icon && <Tile icon={icon} tone={destructive ? 'danger' : 'accent'} />}
                </View>
              ) : null}
              <Text style={[styles.message, textDirection]}>{withDirectionMark(message, direction)}</Text>
              <PageScroller value={scroller}>{children}</PageScroller>
            </ScrollView>
            {/* Beside the button that tries again, and in view however long the content is. */}
            {error ? (
              <View style={styles.error}>
                <PageScroller value={null}>
                  <Outcome compact message={error} variant="danger" />
                </PageScroller>
              </View>
            ) : null}
            <View style={[styles.actions, getRowDirectionStyle(direction)]}>
              <Button disabled={busy} label={cancelLabel} onPress={onCancel ?? onClose} variant="ghost" />
              {onConfirm && (
                <Button
                  label={confirmLabel}
                  loading={busy}
                  onPress={onConfirm}
                  variant={destructive ? 'danger' : 'primary'}
                />
              )}
            </View>
          </View>
          {groundLabel ? (
            // Last in the tree and lowest in the stack, so that focus and screen readers enter at the dialog.
            <Pressable
              accessibilityLabel={groundLabel}
              accessibilityRole="button"
              onPress={() => busy || onClose()}
              style={[StyleSheet.absoluteFill, styles.ground]}
              tabIndex={-1}
            />
          ) : null}
        </KeyboardAvoidingFrame>
      </View>
    </PageWindow>
  );
}

const { colors, radii, spacing, typography } = korvantaTokens;

const styles = StyleSheet.create({
  overlay: { backgroundColor: 'rgba(2,6,7,0.78)', flex: 1 },
  frame: { alignItems: 'center', flex: 1, justifyContent: 'center', padding: spacing[4] },
  box: {
    ...shadowStyle('focus'),
    backgroundColor: colors.surfaceRaised,
    borderColor: colors.lineStrong,
    borderRadius: radii.large,
    borderWidth: 1,
    flexShrink: 1,
    maxWidth: 520,
    padding: spacing[5],
    width: '100%',
    zIndex: 1,
  },
  ground: { zIndex: 0 },
  scroll: { flexGrow: 0, flexShrink: 1 },
  content: { gap: spacing[3] },
  heading: { alignItems: 'center', gap: spacing[3] },
  titles: { flex: 1 },
  message: {
    color: colors.muted,
    fontFamily: typography.fontFamily.bodyPersian,
    fontSize: typography.fontSize.body,
    lineHeight: 26,
  },
  error: { marginTop: spacing[4] },
  actions: { flexWrap: 'wrap', gap: spacing[2], justifyContent: 'flex-end', marginTop: spacing[5] },
});
