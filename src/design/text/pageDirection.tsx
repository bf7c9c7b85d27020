import { createContext, use } from 'react';
import { type TextStyle, View, type ViewProps } from 'react-native';
import { korvantaTokens } from '../tokens';
import { type Direction, getTextDirectionStyle, KORVANTA_NATIVE_DIRECTION } from './direction';

/** The direction of the surrounding page, set by `Screen` or `DirectionArea`. */
export const PageDirection = createContext<Direction>(KORVANTA_NATIVE_DIRECTION);

type DirectionAreaProps = ViewProps & { direction: Direction };

/** Sets the direction of a view and of all design components inside it. */
export function DirectionArea({ direction, style, ...viewProps }: DirectionAreaProps) {
  return (
    <PageDirection value={direction}>
      <View {...viewProps} {...browserDirection(direction)} style={[{ direction }, style]} />
    </PageDirection>
  );
}

/** Browsers need `dir`, or styles such as `paddingStart` would apply on the wrong side. Native ignores it. */
export function browserDirection(direction: Direction): object {
  return { dir: direction };
}

/** Returns `own` or, without it, the direction of the surrounding page. */
export function useDirection(own?: Direction): Direction {
  const page = use(PageDirection);
  return own ?? page;
}

const latinText: TextStyle = { fontFamily: korvantaTokens.typography.fontFamily.bodyEnglish };

/** The direction styles of a text. On an English page they include the English font, unless `own` is set. */
export function useTextDirection(own?: Direction, textAlign?: TextStyle['textAlign']): TextStyle {
  const direction = useDirection(own);
  const textDirection: TextStyle = getTextDirectionStyle(direction, textAlign);
  // Browsers ignore `textAlign: 'auto'`, so a text would keep its old alignment when the language changes.
  if (textDirection.textAlign === 'auto') textDirection.textAlign = undefined;
  return own === undefined && direction === 'ltr' ? { ...textDirection, ...latinText } : textDirection;
}
