import { useWindowDimensions } from 'react-native';
import { korvantaTokens } from '../tokens';

export type WordRoom = {
  texts: readonly string[];
  fontSize: number;
  /** Distance between a text and the edge of its cell, on each side. */
  inset: number;
};

/** Letters about twice as wide as the others, and about half as wide, measured in the bold Persian font. */
const WIDE_LETTERS = /[سشصضMWmw]/g;
const NARROW_LETTERS = /[\u00a0:،]/g;
const INVISIBLE_SIGNS = /[\u200b-\u200f\u2066-\u2069]/g;

/**
 * The width below which a cell would break its longest word. React Native can't measure a word before it is laid out,
 * so this is an estimate.
 */
export function useWordRoom({ texts, fontSize, inset }: WordRoom) {
  const { fontScale, width } = useWindowDimensions();
  const words = texts.join(' ').split(/[ \n]+/);
  const room = Math.ceil(Math.max(...words.map(widthInEms)) * fontSize * fontScale) + 2 * inset;
  // A word that fits on no line, such as an address, has to break: this is the width inside a card on the page.
  const minWidth = Math.min(room, width - 4 * korvantaTokens.layout.screenPadding);
  // Yoga wraps a row by `flexBasis` alone, and makes the cells of a row that doesn't wrap as high as the whole row.
  return { flexBasis: minWidth, minWidth };
}

function widthInEms(word: string): number {
  const count = (letters: RegExp) => word.match(letters)?.length ?? 0;
  return 0.48 * (word.length - count(INVISIBLE_SIGNS)) + 0.42 * count(WIDE_LETTERS) - 0.2 * count(NARROW_LETTERS);
}

/** Two cells that wrap as a pair, and one below the other where even two don't fit. */
export function pairStyle({ minWidth }: { minWidth: number }, gap: number) {
  return { alignContent: 'stretch', flexBasis: 2 * minWidth + gap, flexWrap: 'wrap' } as const;
}
