import { type ReactNode, useContext, useRef } from 'react';
import { Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { getRowDirectionStyle, withDirectionMark } from '../text/direction';
import { useDirection, useTextDirection } from '../text/pageDirection';
import { shadowStyle } from '../shadow';
import { textStyles } from '../text/textStyles';
import { korvantaTokens } from '../tokens';
import { type AppIconName } from './AppIcon';
import { Button } from './Button';
import { KeyboardAvoidingFrame } from './KeyboardAvoidingFrame';
import { Outcome } from './Outcome';
import { PageScroller } from './pageScroller';
import { PageModal } from './PageModal';
import { Tile } from './Tile';

type DialogProps = {
  /** Controlled: the dialog never hides itself, it only calls `onClose`. */
  visible: boolean;
  message: string;
  title?: string;
  eyebrow?: string;
  /** Shown beside the title. */
  icon?: AppIconName;
  /** Shown below the message. */
  children?: ReactNode;
  cancelLabel?: string;
  confirmLabel?: string;
  /** Colours the confirm button as a warning that something will be lost. */
  destructive?: boolean;
  onConfirm?: () => void;
  /** By default the cancel button calls `onClose`. */
  onCancel?: () => void;
  onClose: () => void;
  closeLabel?: string;
  /** Makes the backdrop a button with this label, which closes the dialog. */
  backdropLabel?: string;
  /** The confirmed action is pending: the confirm button shows a spinner, and the dialog can't be closed. */
  busy?: boolean;
  /** Why the last attempt failed. The dialog stays open, and the confirm button retries. */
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
  backdropLabel,
  busy = false,
  error,
}: DialogProps) {
  const insets = useContext(SafeAreaInsetsContext);
  const direction = useDirection();
  const textDirection = useTextDirection();
  const scroller = useRef<ScrollView>(null);
  return (
    <PageModal accessibilityLabel={title ?? closeLabel} onRequestClose={() => busy || onClose()} visible={visible}>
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
            {/* The error is outside the scroll view, so that it stays visible above the button that retries. */}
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
          {backdropLabel ? (
            // The backdrop comes last, so that focus and screen readers start in the dialog. `zIndex` puts it behind.
            <Pressable
              accessibilityLabel={backdropLabel}
              accessibilityRole="button"
              onPress={() => busy || onClose()}
              style={[StyleSheet.absoluteFill, styles.ground]}
              tabIndex={-1}
            />
          ) : null}
        </KeyboardAvoidingFrame>
      </View>
    </PageModal>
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
