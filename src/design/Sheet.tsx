/*
 * Shows a panel at the bottom of a modal window, with a fixed header above a scrolling body. The
 * owner holds the open state: the close button, a press beside the panel and the system's own
 * close request all end in `onClose`, and the window stays until `visible` turns false. The
 * keyboard frame wraps both the panel and the pressable area behind it, so they are laid out in
 * the same space.
 */
import { type ReactNode, useContext } from 'react';
import { Modal, Pressable, ScrollView, type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { LTR_CENTER_TEXT, RTL_LAYOUT, RTL_ROW } from './direction';
import { headingText } from './headingText';
import { KeyboardAvoidingFrame } from './KeyboardAvoidingFrame';
import { modalWindow } from './modalWindow';
import { shadowStyle } from './shadow';
import { korvantaTokens } from './tokens';

type SheetProps = {
  /** The owner hides the sheet; the sheet itself only asks for it. */
  visible: boolean;
  /**
   * Can be called again before `visible` changes, for example on a quick double press, so it
   * should set a state and not toggle one.
   */
  onClose: () => void;
  /**
   * Also names the window for screen readers. Without a title, an empty view takes its place, so
   * that `space-between` still puts the close button at the far end of the header.
   */
  title?: string;
  /**
   * Read for the × button and for the area behind the panel, neither of which has readable text of
   * its own.
   */
  closeLabel?: string;
  /**
   * Comes last in the panel's styles, so a `paddingBottom` given here replaces the safe-area
   * inset.
   */
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

export function Sheet({ visible, onClose, title, closeLabel = 'بستن', style, children }: SheetProps) {
  // Reads the context directly because `useSafeAreaInsets` throws without a provider. An inset of
  // 34 gives 34 of bottom padding; no provider gives 0.
  const bottomInset = useContext(SafeAreaInsetsContext)?.bottom ?? 0;
  return (
    <Modal
      {...modalWindow}
      accessibilityLabel={title ?? 'پنجره'}
      animationType="slide"
      onRequestClose={onClose}
      visible={visible}
    >
      <View style={styles.overlay}>
        <KeyboardAvoidingFrame style={styles.frame}>
          <View style={[styles.sheet, { paddingBottom: bottomInset }, style]}>
            <View style={styles.header}>
              {title ? (
                <Text accessibilityRole="header" aria-level={2} style={[headingText.smallTitle, styles.title]}>
                  {title}
                </Text>
              ) : (
                <View />
              )}
              <Pressable
                accessibilityLabel={closeLabel}
                accessibilityRole="button"
                hitSlop={spacing[2]}
                onPress={onClose}
                style={({ pressed }) => [styles.closeButton, pressed && styles.pressed]}
              >
                <Text allowFontScaling={false} style={styles.closeGlyph}>
                  ×
                </Text>
              </Pressable>
            </View>
            <ScrollView
              contentContainerStyle={styles.content}
              keyboardShouldPersistTaps="handled"
              style={styles.scroll}
            >
              {children}
            </ScrollView>
          </View>
          {/* Last in the tree and lowest in the stack, so that focus and screen readers enter at the sheet. */}
          <Pressable
            accessibilityLabel={closeLabel}
            accessibilityRole="button"
            onPress={onClose}
            style={[StyleSheet.absoluteFill, styles.scrim]}
            tabIndex={-1}
          />
        </KeyboardAvoidingFrame>
      </View>
    </Modal>
  );
}

/**
 * Stands below `Sheet`, which uses `spacing` while rendering. That works because rendering starts
 * after the module has loaded; calling `Sheet` during loading would throw.
 */
const { colors, layout, radii, spacing, typography } = korvantaTokens;

/**
 * The body may shrink but not grow: short content keeps the panel low, and long content scrolls
 * once the panel reaches 88% of the frame, which is 704 of 800. In a frame 1000 wide, the panel is
 * 720 wide with 140 free on each side.
 */
const styles = StyleSheet.create({
  overlay: { ...RTL_LAYOUT, backgroundColor: colors.mediaOverlay, flex: 1 },
  frame: { flex: 1, justifyContent: 'flex-end' },
  scrim: { zIndex: 0 },
  sheet: {
    ...RTL_LAYOUT,
    ...shadowStyle('focus'),
    alignSelf: 'center',
    backgroundColor: colors.surface,
    borderTopLeftRadius: radii.extraLarge,
    borderTopRightRadius: radii.extraLarge,
    maxHeight: '88%',
    maxWidth: 720,
    width: '100%',
    zIndex: 1,
  },
  header: {
    ...RTL_ROW,
    alignItems: 'center',
    borderBottomColor: colors.line,
    borderBottomWidth: 1,
    justifyContent: 'space-between',
    minHeight: layout.minimumTouchTarget,
    paddingHorizontal: spacing[4],
  },
  title: { flex: 1 },
  closeButton: {
    alignItems: 'center',
    height: layout.minimumTouchTarget,
    justifyContent: 'center',
    // Brings the small glyph, not its large target, to the edge of the content below.
    marginHorizontal: -spacing[3],
    width: layout.minimumTouchTarget,
  },
  pressed: { opacity: 0.6 },
  closeGlyph: {
    ...LTR_CENTER_TEXT,
    color: colors.muted,
    fontFamily: typography.fontFamily.bodyEnglish,
    fontSize: typography.fontSize.metric,
    lineHeight: 28,
  },
  scroll: { flexGrow: 0, flexShrink: 1 },
  content: {
    ...RTL_LAYOUT,
    gap: spacing[4],
    paddingBottom: spacing[6],
    paddingHorizontal: spacing[4],
    paddingTop: spacing[3],
  },
});
