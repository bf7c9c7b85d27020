import { ScrollView, StyleSheet, type ViewStyle } from 'react-native';
import { type ScreenScrollViewProps } from './ScreenScrollView';

/** The browser scrolls to a focused input by itself; to take the focus away on every scroll would undo that. */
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
  // Within flexible boxes alone, the browser measures the whole page anew with every letter that is typed in it.
  scroller: { display: 'block' } as unknown as ViewStyle,
  // In a block, what would stretch and centre the content has no effect.
  content: { marginHorizontal: 'auto', minHeight: '100%' },
});
