import { type TextInputProps } from 'react-native';

/** The keyboard's return key focuses the next field; on the last one it submits. */
export function returnKey(submit: () => void, focusNext?: () => void): TextInputProps {
  return focusNext
    ? { returnKeyType: 'next', submitBehavior: 'submit', onSubmitEditing: focusNext }
    : { returnKeyType: 'go', onSubmitEditing: submit };
}
