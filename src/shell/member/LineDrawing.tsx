/*
 * Draws one unfilled path in a 24 by 24 space, scaled to `size`. The stroke scales too: 1.8 at
 * size 25 becomes 1.875.
 */
import { type ColorValue } from 'react-native';
import Svg, { Path } from 'react-native-svg';

export type LineDrawingProps = { color: ColorValue; path: string; size: number; strokeWidth: number };

export const LineDrawing = ({ color, path, size, strokeWidth }: LineDrawingProps) => (
  <Svg width={size} height={size} viewBox="0 0 24 24" fill="none">
    <Path d={path} stroke={color} strokeWidth={strokeWidth} strokeLinecap="round" strokeLinejoin="round" />
  </Svg>
);
