import { useWindowDimensions } from 'react-native';
import { korvantaTokens } from '../tokens';

export type WordRoom = {
  texts: readonly string[];
  fontSize: number;
  /** Between a text and the edge of its cell, on each side. */
  inset: number;
};

/** Letters that are twice as wide as the others, measured in the bold Persian font. */
const WIDE_LETTERS = /[سشصضMWmw]/g;

/**
 * The width below which a cell would break its longest word. A phone tells nobody how wide a word is before it stands
 * there, so this is an estimate.
 */
export function useWordRoom({ texts, fontSize, inset }: WordRoom) {
  const { fontScale, width } = useWindowDimensions();
  const widths = texts.join(' ').split(/\s+/).map(widthInEms);
  const room = Math.ceil(Math.max(...widths) * fontSize * fontScale) + 2 * inset;
  // An address, or a name without blanks, has to break where no line could hold it: the page and a card have their edges.
  const minWidth = Math.min(room, width - 4 * korvantaTokens.layout.screenPadding);
  // Yoga asks the basis alone whether a row wraps, and makes the cells of one that doesn't as high as the whole row.
  return { flexBasis: minWidth, minWidth };
}

function widthInEms(word: string): number {
  const letters = word.replace(/\u200c/g, '').length;
  const wideLetters = word.match(WIDE_LETTERS)?.length ?? 0;
  return 0.48 * (letters - wideLetters) + 0.9 * wideLetters;
}

/** Two cells that wrap together, and one below the other where even two have no room. */
export function pairStyle({ minWidth }: { minWidth: number }, gap: number) {
  return { alignContent: 'stretch', flexBasis: 2 * minWidth + gap, flexWrap: 'wrap' } as const;
}
