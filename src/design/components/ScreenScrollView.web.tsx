import { ScrollView, StyleSheet, type ViewStyle } from 'react-native';
import { type ScreenScrollViewProps } from './ScreenScrollView';

/** Ignores `keyboardDismissMode`: "on-drag" would close the keyboard when the browser scrolls to a focused input. */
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
  // With `display: 'flex'`, the browser would lay out the whole page on every keystroke.
  scroller: { display: 'block' } as unknown as ViewStyle,
  // Replaces `flexGrow` and `alignSelf`, which have no effect inside a block.
  content: { marginHorizontal: 'auto', minHeight: '100%' },
});
