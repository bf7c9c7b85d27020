import { type Ref } from 'react';
import { ScrollView, type ScrollViewProps } from 'react-native';
import { KeyboardAwareScrollView, type KeyboardAwareScrollViewRef } from 'react-native-keyboard-controller';

export type ScreenScrollViewProps = ScrollViewProps & {
  /** Scrolls a focused input into the space above the keyboard. */
  followsFocus: boolean;
  ref?: Ref<ScrollView>;
};

/** Below the focused field stands its error line or the form's button, and those must stay in view too. */
const ROOM_BELOW_FOCUS = 128;

export function ScreenScrollView({ followsFocus, ref, ...scrollProps }: ScreenScrollViewProps) {
  if (!followsFocus) return <ScrollView {...scrollProps} ref={ref} />;
  return (
    <KeyboardAwareScrollView
      {...scrollProps}
      bottomOffset={ROOM_BELOW_FOCUS}
      ref={ref as Ref<KeyboardAwareScrollViewRef>}
    />
  );
}
