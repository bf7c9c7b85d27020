import { useWindowDimensions } from 'react-native';
import { korvantaTokens } from '../tokens';

export type WordRoom = {
  texts: readonly string[];
  fontSize: number;
  /** Between a text and the edge of its cell, on each side. */
  inset: number;
};

/** Letters that are twice as wide as the others, and half as wide, measured in the bold Persian font. */
const WIDE_LETTERS = /[سشصضMWmw]/g;
const NARROW_LETTERS = /[\u00a0:،]/g;
const INVISIBLE_SIGNS = /[\u200b-\u200f\u2066-\u2069]/g;

/**
 * The width below which a cell would break its longest word. A phone tells nobody how wide a word is before it stands
 * there, so this is an estimate.
 */
export function useWordRoom({ texts, fontSize, inset }: WordRoom) {
  const { fontScale, width } = useWindowDimensions();
  const words = texts.join(' ').split(/[ \n]+/);
  const room = Math.ceil(Math.max(...words.map(widthInEms)) * fontSize * fontScale) + 2 * inset;
  // An address, or a name without blanks, has to break where no line could hold it: the page and a card have their edges.
  const minWidth = Math.min(room, width - 4 * korvantaTokens.layout.screenPadding);
  // Yoga asks the basis alone whether a row wraps, and makes the cells of one that doesn't as high as the whole row.
  return { flexBasis: minWidth, minWidth };
}

function widthInEms(word: string): number {
  const count = (letters: RegExp) => word.match(letters)?.length ?? 0;
  return 0.48 * (word.length - count(INVISIBLE_SIGNS)) + 0.42 * count(WIDE_LETTERS) - 0.2 * count(NARROW_LETTERS);
}

/** Two cells that wrap together, and one below the other where even two have no room. */
export function pairStyle({ minWidth }: { minWidth: number }, gap: number) {
  return { alignContent: 'stretch', flexBasis: 2 * minWidth + gap, flexWrap: 'wrap' } as const;
}
