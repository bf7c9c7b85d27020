import { type ViewStyle } from 'react-native';

// As a flexible box it would measure every row again with each letter that is typed in one of them.
export const longList = { display: 'block' } as unknown as ViewStyle;
