import { createContext, use } from 'react';
import { type TextStyle, View, type ViewProps } from 'react-native';
import { type Direction, getTextDirectionStyle, KORVANTA_NATIVE_DIRECTION } from './direction';
import { korvantaTokens } from '../tokens';

/** For a frame that is no `DirectionArea`, because it draws the view itself. */
export const PageDirection = createContext<Direction>(KORVANTA_NATIVE_DIRECTION);

type DirectionAreaProps = ViewProps & { direction: Direction };

/** Runs in its direction with everything of the kit inside it, down to notices, cards and fields. */
export function DirectionArea({ direction, style, ...viewProps }: DirectionAreaProps) {
  return (
    <PageDirection value={direction}>
      <View {...viewProps} {...browserDirection(direction)} style={[{ direction }, style]} />
    </PageDirection>
  );
}

/** The browser resolves start and end inside a view by this attribute, not by the style. The phone ignores it. */
export function browserDirection(direction: Direction): object {
  return { dir: direction };
}

/** The direction of the page around a part, unless the part was given one of its own. */
export function useDirection(own?: Direction): Direction {
  const page = use(PageDirection);
  return own ?? page;
}

const latinText: TextStyle = { fontFamily: korvantaTokens.typography.fontFamily.bodyEnglish };

/** What a text adds to its style, so that it runs with its page: an English page has its font too. */
export function useTextDirection(own?: Direction, textAlign?: TextStyle['textAlign']): TextStyle {
  const direction = useDirection(own);
  const textDirection: TextStyle = getTextDirectionStyle(direction, textAlign);
  // Unknown to the browser, which would keep the alignment of the language before.
  if (textDirection.textAlign === 'auto') textDirection.textAlign = undefined;
  return own === undefined && direction === 'ltr' ? { ...textDirection, ...latinText } : textDirection;
}
