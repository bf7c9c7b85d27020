import { type Ref } from 'react';
import { ScrollView, type ScrollViewProps } from 'react-native';
import { KeyboardAwareScrollView, type KeyboardAwareScrollViewRef } from 'react-native-keyboard-controller';
import { korvantaTokens } from './tokens';

export type ScreenScrollViewProps = ScrollViewProps & {
  /** Scrolls a focused input into the space above the keyboard. */
  followsFocus: boolean;
  ref?: Ref<ScrollView>;
};

export function ScreenScrollView({ followsFocus, ref, ...scrollProps }: ScreenScrollViewProps) {
  if (!followsFocus) return <ScrollView {...scrollProps} ref={ref} />;
  return (
    <KeyboardAwareScrollView
      {...scrollProps}
      bottomOffset={korvantaTokens.spacing[4]}
      ref={ref as Ref<KeyboardAwareScrollViewRef>}
    />
  );
}
