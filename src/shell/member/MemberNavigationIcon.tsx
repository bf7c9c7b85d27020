/*
 * Looks up the path for an icon name and has `LineDrawing` draw it in the given color.
 */
import { type ColorValue, View } from 'react-native';
import { LineDrawing } from './LineDrawing';

const LARGEST_SIZE = 27;

/**
 * The paths use the 24 by 24 space of `LineDrawing`. The keys form `MemberNavigationIconName`, so
 * a new entry here also allows its name.
 */
const drawings = {
  home: 'M3.5 11 12 4l8.5 7M6 9.5V20h12V9.5M10 20v-5.5h4V20',
  dumbbell: 'M8.5 12h7M6.5 7v10M17.5 7v10M3.5 9.5v5M20.5 9.5v5',
  nutrition: 'M19.5 4.5C11 4.5 5 8.5 5 14.5c0 3 2 5 5 5 6 0 9.5-6.5 9.5-15ZM4 21C6.5 15.5 10 11.5 14.5 9',
  progress: 'M4 4v16h16M7.5 15.5l4-4.5 3 2.5 5-6.5',
  more: 'M4.4 12a.6.6 0 1 0 1.2 0 .6.6 0 1 0-1.2 0M11.4 12a.6.6 0 1 0 1.2 0 .6.6 0 1 0-1.2 0M18.4 12a.6.6 0 1 0 1.2 0 .6.6 0 1 0-1.2 0',
} as const;

export type MemberNavigationIconName = keyof typeof drawings;

export function MemberNavigationIcon({ color, name }: { color: ColorValue; name: MemberNavigationIconName }) {
  // The dumbbell is drawn at 27 and gets no margin. The others get (27 - 25) / 2 = 1 on each side,
  // so they take up 27 as well.
  const { size, strokeWidth } =
    name === 'dumbbell' ? { size: LARGEST_SIZE, strokeWidth: 1.9 } : { size: 25, strokeWidth: 1.8 };
  return (
    // The margin makes all icons as large as the largest, so that the labels below them align.
    <View style={{ margin: (LARGEST_SIZE - size) / 2 }}>
      <LineDrawing color={color} path={drawings[name]} size={size} strokeWidth={strokeWidth} />
    </View>
  );
}
