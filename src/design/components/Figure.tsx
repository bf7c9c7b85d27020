import { Text } from 'react-native';
import { type FigureOptions, figureText } from '../text/figureText';
import { useTextDirection } from '../text/pageDirection';
import { textStyles } from '../text/textStyles';

const sizes = {
  /** 38 points; at most one per screen. */
  leading: textStyles.leadingFigure,
  large: textStyles.largeFigure,
  medium: textStyles.figure,
  small: textStyles.smallFigure,
};

type FigureProps = FigureOptions & {
  /** Numbers are formatted in Persian digits, strings are shown as they are. */
  value: number | string;
  size?: keyof typeof sizes;
  color?: string;
};

/** A number that is the most prominent text of its group. Within a sentence use `figureText`. */
export function Figure({ value, size = 'medium', color, ...options }: FigureProps) {
  return <Text style={[sizes[size], useTextDirection(), color ? { color } : null]}>{figureText(value, options)}</Text>;
}
