import { ScrollView, StyleSheet, type ViewStyle } from 'react-native';
import { type ScreenScrollViewProps } from './ScreenScrollView';

/** Browsers scroll to a focused input themselves; dismissing the keyboard on every scroll would undo that. */
export function ScreenScrollView({
  contentContainerStyle,
  focusOffset,
  followsFocus,
  style,
  ...scrollProps
}: ScreenScrollViewProps) {
  return (
    <ScrollView
      {...scrollProps}
      contentContainerStyle={[contentContainerStyle, styles.content]}
      keyboardDismissMode="none"
      style={[style, styles.scroller]}
    />
  );
}

const styles = StyleSheet.create({
  // Inside nothing but flex containers, the browser lays out the whole page again on every keystroke.
  scroller: { display: 'block' } as unknown as ViewStyle,
  // Replaces `flexGrow` and `alignSelf`, which have no effect inside a block.
  content: { marginHorizontal: 'auto', minHeight: '100%' },
});
