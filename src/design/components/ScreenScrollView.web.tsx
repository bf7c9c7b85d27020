import { ScrollView } from 'react-native';
import { type ScreenScrollViewProps } from './ScreenScrollView';

/** The browser scrolls to a focused input by itself; to take the focus away on every scroll would undo that. */
export function ScreenScrollView({ focusOffset, followsFocus, ...scrollProps }: ScreenScrollViewProps) {
  return <ScrollView {...scrollProps} keyboardDismissMode="none" />;
}
