/*
 * Scrolls a screen's content, in a plain `ScrollView` or in one that moves with the keyboard.
 */
import { type Ref } from 'react';
import { ScrollView, type ScrollViewProps } from 'react-native';
import { KeyboardAwareScrollView, type KeyboardAwareScrollViewRef } from 'react-native-keyboard-controller';

export type ScreenScrollViewProps = ScrollViewProps & {
  /** Scrolls a focused input into the space above the keyboard. */
  followsFocus: boolean;
  /**
   * Has no effect unless `followsFocus` is set.
   */
  focusOffset: number;
  ref?: Ref<ScrollView>;
};

export function ScreenScrollView({ focusOffset, followsFocus, ref, ...scrollProps }: ScreenScrollViewProps) {
  // Changing `followsFocus` on a mounted screen swaps the component type, so React remounts the
  // content and its local state is lost.
  if (!followsFocus) return <ScrollView {...scrollProps} ref={ref} />;
  return (
    <KeyboardAwareScrollView {...scrollProps} bottomOffset={focusOffset} ref={ref as Ref<KeyboardAwareScrollViewRef>} />
  );
}
