/*
 * Maps a named shadow token to both native shadow systems: `elevation` for Android, the `shadow*`
 * properties mainly for iOS.
 */
import { type ViewStyle } from 'react-native';
import { korvantaTokens } from './tokens';

export function shadowStyle(name: keyof typeof korvantaTokens.shadows) {
  const { color, elevation, offset, opacity, radius } = korvantaTokens.shadows[name];
  return {
    elevation,
    shadowColor: color,
    shadowOffset: offset,
    shadowOpacity: opacity,
    shadowRadius: radius,
  } satisfies ViewStyle;
}
