/*
 * Puts a message in a box over the dimmed screen, with a cancel button and, if there is something
 * to confirm, a second one. The dialog keeps no state: button presses and the platform's close
 * request only call the owner's functions, and the box stays until `visible` turns false. Title,
 * message and children scroll together, while the buttons stand outside the scrolling part and
 * stay within reach.
 */
import { type ReactNode, useContext } from 'react';
import { Modal, ScrollView, StyleSheet, Text, View } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { Button } from './Button';
import { RTL_LAYOUT, RTL_ROW, RTL_TEXT } from './direction';
import { headingText } from './headingText';
import { KeyboardAvoidingFrame } from './KeyboardAvoidingFrame';
import { modalWindow } from './modalWindow';
import { shadowStyle } from './shadow';
import { korvantaTokens } from './tokens';

type DialogProps = {
  /** The owner hides the dialog; the dialog itself only asks for it. */
  visible: boolean;
  message: string;
  title?: string;
  /** Stands below the message. */
  children?: ReactNode;
  cancelLabel?: string;
  confirmLabel?: string;
  /** Warns, by the colour of the confirm button, that something will be lost. */
  destructive?: boolean;
  /**
   * Left out, there is no confirm button and the dialog is a mere notice. Confirming doesn't call
   * `onClose`, so the owner has to hide the dialog here too.
   */
  onConfirm?: () => void;
  /** Left out, the cancel button closes the dialog. */
  onCancel?: () => void;
  /**
   * Also answers the platform's own close request, such as Android's back button, and does so even
   * when `onCancel` is given.
   */
  onClose: () => void;
  /**
   * Never drawn: it names the window for screen readers when there is no title.
   */
  closeLabel?: string;
};

export function Dialog({
  visible,
  message,
  title,
  children,
  cancelLabel = 'انصراف',
  confirmLabel = 'تأیید',
  destructive = false,
  onConfirm,
  onCancel,
  onClose,
  closeLabel = 'بستن',
}: DialogProps) {
  // Read from the context directly, because the library's hook throws where no provider stands
  // above. Without one the value is null and the overlay simply gets no inset padding.
  const insets = useContext(SafeAreaInsetsContext);
  return (
    <Modal
      {...modalWindow}
      accessibilityLabel={title ?? closeLabel}
      animationType="fade"
      onRequestClose={onClose}
      visible={visible}
    >
      <View style={[styles.overlay, { paddingBottom: insets?.bottom, paddingTop: insets?.top }]}>
        <KeyboardAvoidingFrame style={styles.frame}>
          <View style={styles.box}>
            <ScrollView
              contentContainerStyle={styles.content}
              keyboardShouldPersistTaps="handled"
              style={styles.scroll}
            >
              {title ? (
                <Text accessibilityRole="header" aria-level={2} style={headingText.smallTitle}>
                  {title}
                </Text>
              ) : null}
              <Text style={styles.message}>{message}</Text>
              {children}
            </ScrollView>
            <View style={styles.actions}>
              <Button label={cancelLabel} onPress={onCancel ?? onClose} variant="ghost" />
              {onConfirm && (
                <Button label={confirmLabel} onPress={onConfirm} variant={destructive ? 'danger' : 'primary'} />
              )}
            </View>
          </View>
        </KeyboardAvoidingFrame>
      </View>
    </Modal>
  );
}

const { colors, radii, spacing, typography } = korvantaTokens;

/**
 * `box` and `scroll` may shrink but `scroll` doesn't grow: a short message gives a low box, and a
 * long one gives way by scrolling instead of pushing the buttons off the screen.
 */
const styles = StyleSheet.create({
  overlay: { ...RTL_LAYOUT, backgroundColor: 'rgba(2,6,7,0.78)', flex: 1 },
  frame: { alignItems: 'center', flex: 1, justifyContent: 'center', padding: spacing[4] },
  box: {
    ...RTL_LAYOUT,
    ...shadowStyle('focus'),
    backgroundColor: colors.surfaceRaised,
    borderColor: colors.lineStrong,
    borderRadius: radii.large,
    borderWidth: 1,
    flexShrink: 1,
    maxWidth: 520,
    padding: spacing[5],
    width: '100%',
  },
  scroll: { flexGrow: 0, flexShrink: 1 },
  content: { ...RTL_LAYOUT, gap: spacing[3] },
  message: {
    ...RTL_TEXT,
    color: colors.muted,
    fontFamily: typography.fontFamily.bodyPersian,
    fontSize: typography.fontSize.body,
    lineHeight: 26,
  },
  actions: { ...RTL_ROW, flexWrap: 'wrap', gap: spacing[2], justifyContent: 'flex-end', marginTop: spacing[5] },
});
