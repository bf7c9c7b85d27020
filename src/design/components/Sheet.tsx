/*
 * Shows a panel at the bottom of a modal, with a header, a scrolling middle and an optional
 * footer. The parent owns `visible`: closing starts with a call of `onClose` and happens when the
 * parent passes false, which goes to the modal, the slide animation and the focus hook alike. The
 * middle is a `ScrollView`, or a `FlatList` when there is a `list`. Either one fills the same
 * `scroller` ref, which the children can reach through `PageScroller`.
 */
import { type ReactNode, type RefObject, useContext, useRef } from 'react';
import {
  FlatList,
  type FlatListProps,
  Pressable,
  ScrollView,
  type ScrollViewProps,
  type StyleProp,
  StyleSheet,
  Text,
  View,
  type ViewStyle,
} from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { getRowDirectionStyle, LTR_CENTER_TEXT, withDirectionMark } from '../text/direction';
import { useFocusReturn } from '../accessibility/focusReturn';
import { useDirection, useTextDirection } from '../text/pageDirection';
import { shadowStyle } from '../shadow';
import { textStyles } from '../text/textStyles';
import { korvantaTokens } from '../tokens';
import { SlidingUp } from './SlidingUp';
import { PageModal } from './PageModal';
import { PageScroller } from './pageScroller';
import { KeyboardAvoidingFrame } from './KeyboardAvoidingFrame';

/**
 * Leaves out what the sheet sets on the `FlatList` itself, such as the styles and
 * `ListHeaderComponent`, which carries the children. `list` is spread after the shared scroll
 * props, so a style added to this type would replace the sheet's own.
 */
type SheetList<Item> = Pick<
  FlatListProps<Item>,
  'data' | 'extraData' | 'keyExtractor' | 'ListEmptyComponent' | 'onEndReached' | 'renderItem'
>;

type SheetProps<Item> = {
  /** Controlled: the sheet never hides itself, it only calls `onClose`. */
  visible: boolean;
  /**
   * Called by the close button, the backdrop and the modal's own close request. It can come again
   * for as long as `visible` stays true.
   */
  onClose: () => void;
  /** Gets the focus back when the sheet closes. */
  opener?: RefObject<View | null>;
  /**
   * Also names the modal for screen readers, with a general word in its place when it is missing.
   * An empty view then stands in for the title, so that `space-between` still puts the close
   * button at the end of the header.
   */
  title?: string;
  /**
   * Names both the close button and the backdrop.
   */
  closeLabel?: string;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
  /** Virtualized rows below the children, for lists that are longer than a few screens. */
  list?: SheetList<Item>;
  /** Stays visible below the scrolling content, for example the buttons that confirm or cancel. */
  footer?: ReactNode;
};

export function Sheet<Item>({
  visible,
  onClose,
  opener,
  title,
  closeLabel = 'بستن',
  style,
  children,
  list,
  footer,
}: SheetProps<Item>) {
  // Reads the context directly, because `useSafeAreaInsets` throws where there is no provider.
  // Without one the inset is 0 here.
  const bottomInset = useContext(SafeAreaInsetsContext)?.bottom ?? 0;
  const direction = useDirection();
  const textDirection = useTextDirection();
  const scroller = useRef<ScrollView>(null);
  const focusReturn = useFocusReturn(opener, visible);
  // Gives the children the ref, not the scroll view, which isn't mounted yet during the first
  // render. The footer gets null instead, because it lies outside the scrolling part.
  const parts = <PageScroller value={scroller}>{children}</PageScroller>;
  // Shared by both kinds of scroll view. 'handled' lets a button inside take the first tap while
  // the keyboard is open; otherwise that tap would only close the keyboard.
  const scrolling: ScrollViewProps = {
    contentContainerStyle: [styles.content, { direction }, Boolean(footer) && styles.aboveFooter],
    keyboardShouldPersistTaps: 'handled',
    style: styles.scroll,
  };
  // With a `list`, the children become the header of the `FlatList`. Put side by side in one
  // `ScrollView`, the list would lose its virtualization. A `windowSize` of 5 keeps about two
  // visible heights of rows rendered above and two below.
  return (
    <PageModal {...focusReturn} accessibilityLabel={title ?? 'پنجره'} onRequestClose={onClose} visible={visible}>
      <View style={[styles.overlay, { direction }]}>
        <KeyboardAvoidingFrame style={styles.frame}>
          <SlidingUp isShown={visible} style={[styles.sheet, { direction, paddingBottom: bottomInset }, style]}>
            <View style={[styles.header, getRowDirectionStyle(direction)]}>
              {title ? (
                <Text
                  accessibilityRole="header"
                  aria-level={2}
                  style={[textStyles.sectionTitle, styles.title, textDirection]}
                >
                  {withDirectionMark(title, direction)}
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
            {list ? (
              <FlatList
                {...scrolling}
                {...list}
                initialNumToRender={12}
                maxToRenderPerBatch={24}
                ListHeaderComponent={children ? <View style={[styles.parts, styles.aboveList]}>{parts}</View> : null}
                ref={(rows: FlatList<Item> | null) => {
                  // A `FlatList` is not a `ScrollView` itself, so the ref takes the scroll view
                  // inside it. React calls this with null on unmount, and the ref is then cleared.
                  scroller.current = (rows?.getScrollResponder() ?? null) as ScrollView | null;
                }}
                windowSize={5}
              />
            ) : (
              <ScrollView {...scrolling} ref={scroller}>
                <View style={styles.parts}>{parts}</View>
              </ScrollView>
            )}
            {footer ? (
              <PageScroller value={null}>
                <View style={styles.footer}>{footer}</View>
              </PageScroller>
            ) : null}
          </SlidingUp>
          {/* The backdrop comes last, so that focus and screen readers start in the sheet. `zIndex` puts it behind. */}
          <Pressable
            accessibilityLabel={closeLabel}
            accessibilityRole="button"
            onPress={onClose}
            style={[StyleSheet.absoluteFill, styles.scrim]}
            tabIndex={-1}
          />
        </KeyboardAvoidingFrame>
      </View>
    </PageModal>
  );
}

const { colors, layout, radii, spacing, typography } = korvantaTokens;

/**
 * The scroll area may shrink but not grow: a short sheet is as high as its content, while a long
 * one stops at 88% of the frame and scrolls. In a frame of 800 that is 704, from which the header
 * and footer keep their height.
 */
const styles = StyleSheet.create({
  overlay: { backgroundColor: colors.mediaOverlay, flex: 1 },
  frame: { flex: 1, justifyContent: 'flex-end' },
  scrim: { zIndex: 0 },
  sheet: {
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
    // Aligns the small glyph, not its large touch target, with the edge of the content below.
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
    paddingBottom: spacing[6],
    paddingHorizontal: spacing[4],
    paddingTop: spacing[3],
  },
  aboveFooter: { paddingBottom: spacing[4] },
  parts: { gap: spacing[4] },
  aboveList: { paddingBottom: spacing[3] },
  footer: {
    borderTopColor: colors.line,
    borderTopWidth: 1,
    padding: spacing[4],
  },
});
