import { createContext, type ReactNode, type RefObject, useContext, useRef } from 'react';
import {
  type ScrollView,
  type ScrollViewProps,
  type StyleProp,
  StyleSheet,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import { type Edge, SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { BROWSER_RTL, type Direction, RTL_LAYOUT } from '../text/direction';
import { browserDirection, PageDirection, useDirection } from '../text/pageDirection';
import { korvantaTokens } from '../tokens';
import { KeyboardAvoidingFrame } from './KeyboardAvoidingFrame';
import { PageScroller } from './pageScroller';
import { ScreenScrollView } from './ScreenScrollView';

/** In points. A window counts as a tablet if its shorter side is at least this long. */
export const TABLET_SHORTEST_SIDE = 600;

export type ResponsiveLayout = {
  width: number;
  height: number;
  isTablet: boolean;
  horizontalPadding: number;
  contentMaxWidth: number;
  readingMaxWidth: number;
  contentWidth: number;
  readingWidth: number;
};

export function getResponsiveLayout(width: number, height: number): ResponsiveLayout {
  const { contentMaxWidth, readingMaxWidth, screenPadding, tabletPadding } = korvantaTokens.layout;
  const isTablet = Math.min(width, height) >= TABLET_SHORTEST_SIDE;
  const horizontalPadding = isTablet ? tabletPadding : screenPadding;
  const availableWidth = Math.max(0, width - 2 * horizontalPadding);
  return {
    width,
    height,
    isTablet,
    horizontalPadding,
    contentMaxWidth,
    readingMaxWidth,
    contentWidth: Math.min(availableWidth, contentMaxWidth),
    readingWidth: Math.min(availableWidth, readingMaxWidth),
  };
}

/** The edges at which a screen adds safe-area padding. At the tab bar's edge, the bar adds it instead. */
export const ScreenEdges = createContext<readonly Edge[]>(['top', 'bottom']);

type ScreenProps = {
  children?: ReactNode;
  contentWidth?: 'content' | 'reading' | 'full';
  contentContainerStyle?: StyleProp<ViewStyle>;
  /** Direction of the content and all design components in it; the frame around it stays right-to-left. */
  direction?: Direction;
  edges?: readonly Edge[];
  /** False for a screen with its own scroll view, such as a long list. */
  scroll?: boolean;
  keyboardAware?: boolean;
  /** Scrolls a focused input into the space above the keyboard. */
  keyboardFocusAware?: boolean;
  /** Space to keep between the focused input and the keyboard, in points, for example for a submit button. */
  keyboardFocusOffset?: number;
  keyboardDismissMode?: ScrollViewProps['keyboardDismissMode'];
  /** Distance from the top of the window to the content; by default the top safe-area inset. */
  keyboardVerticalOffset?: number;
  scrollRef?: RefObject<ScrollView | null>;
  style?: StyleProp<ViewStyle>;
};

export function Screen({
  children,
  contentWidth = 'content',
  contentContainerStyle,
  direction: ownDirection,
  edges,
  scroll = true,
  keyboardAware = true,
  keyboardFocusAware = false,
  keyboardFocusOffset = korvantaTokens.spacing[4],
  keyboardDismissMode = 'on-drag',
  keyboardVerticalOffset,
  scrollRef,
  style,
}: ScreenProps) {
  const { width, height } = useWindowDimensions();
  const insets = useContext(SafeAreaInsetsContext) ?? noInsets;
  const reachedEdges = useContext(ScreenEdges);
  const { horizontalPadding } = getResponsiveLayout(width, height);
  const direction = useDirection(ownDirection);
  const ownScroller = useRef<ScrollView>(null);
  const scroller = scrollRef ?? ownScroller;
  const columnStyle = [
    styles.column,
    { direction },
    { maxWidth: columnMaxWidth[contentWidth], paddingHorizontal: horizontalPadding },
    contentContainerStyle,
  ];
  const followsFocus = scroll && keyboardAware && keyboardFocusAware;

  return (
    <View {...BROWSER_RTL} style={[styles.screen, safeAreaStyle(insets, edges ?? reachedEdges), style]}>
      <View style={styles.frame}>
        {/* With `followsFocus`, the scroll view avoids the keyboard itself. */}
        <KeyboardAvoidingFrame
          enabled={keyboardAware && !followsFocus}
          style={styles.frame}
          verticalOffset={keyboardVerticalOffset ?? insets.top}
        >
          <PageDirection value={direction}>
            {scroll ? (
              <ScreenScrollView
                {...browserDirection(direction)}
                contentContainerStyle={columnStyle}
                focusOffset={keyboardFocusOffset}
                followsFocus={followsFocus}
                keyboardDismissMode={keyboardDismissMode}
                keyboardShouldPersistTaps="handled"
                ref={scroller}
                showsVerticalScrollIndicator={false}
                style={RTL_LAYOUT}
              >
                <PageScroller value={scroller}>{children}</PageScroller>
              </ScreenScrollView>
            ) : (
              <View {...browserDirection(direction)} style={[styles.ownScroll, columnStyle]}>
                {children}
              </View>
            )}
          </PageDirection>
        </KeyboardAvoidingFrame>
      </View>
    </View>
  );
}

const noInsets = { top: 0, right: 0, bottom: 0, left: 0 };

const columnMaxWidth = {
  content: korvantaTokens.layout.contentMaxWidth,
  reading: korvantaTokens.layout.readingMaxWidth,
  full: undefined,
};

function safeAreaStyle(insets: typeof noInsets, edges: readonly Edge[]): ViewStyle {
  const inset = (edge: Edge) => (edges.includes(edge) ? insets[edge] : 0);
  // Uses start and end, because Android would swap `paddingLeft` and `paddingRight` in a right-to-left layout.
  return {
    paddingBottom: inset('bottom'),
    paddingEnd: inset('left'),
    paddingStart: inset('right'),
    paddingTop: inset('top'),
  };
}

const styles = StyleSheet.create({
  screen: { ...RTL_LAYOUT, backgroundColor: korvantaTokens.colors.canvas, flex: 1 },
  frame: { ...RTL_LAYOUT, flex: 1 },
  column: { alignItems: 'stretch', alignSelf: 'center', flexGrow: 1, width: '100%' },
  // Limits the height to the window, so that a list inside can scroll.
  ownScroll: { flexShrink: 1 },
});
