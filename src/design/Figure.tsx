import { type StyleProp, Text, type TextStyle } from 'react-native';
import { type Direction, getTextDirectionStyle } from './direction';
import { type FigureOptions, figureText } from './figureText';
import { textStyles } from './textStyles';

const sizes = {
  /** 38 points: once on a screen. */
  leading: textStyles.leadingFigure,
  large: textStyles.largeFigure,
  medium: textStyles.figure,
  small: textStyles.smallFigure,
};

type FigureProps = FigureOptions & {
  /** A number is written in Persian digits, a text as it stands. */
  value: number | string;
  size?: keyof typeof sizes;
  color?: string;
  direction?: Direction;
  style?: StyleProp<TextStyle>;
};

/** The largest thing of its group. Within a sentence use `figureText`. */
export function Figure({ value, size = 'medium', color, direction = 'rtl', style, ...options }: FigureProps) {
  return (
    <Text style={[sizes[size], getTextDirectionStyle(direction), color ? { color } : null, style]}>
      {figureText(value, options)}
    </Text>
  );
}
