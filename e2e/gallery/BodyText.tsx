/*
 * Shows a plain string in the shared `text` style.
 */
import { Text } from 'react-native';
import { textStyles } from '@/design/text/textStyles';

export function BodyText({ children }: { children: string }) {
  return <Text style={textStyles.text}>{children}</Text>;
}
