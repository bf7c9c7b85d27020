import { useWindowDimensions } from 'react-native';
import { korvantaTokens } from '../tokens';

export type WordRoom = {
  texts: readonly string[];
  fontSize: number;
  /** Distance between a text and the edge of its cell, on each side. */
  inset: number;
};

/** In the bold Persian font, these are about twice as wide as most letters. */
const WIDE_LETTERS = /[سشصضMWmw]/g;
const NARROW_LETTERS = /[\u00a0:،]/g;
const INVISIBLE_SIGNS = /[\u200b-\u200f\u2066-\u2069]/g;

/**
 * Makes a cell at least as wide as its longest word. The width is an estimate, because React Native can't measure a
 * word before it is laid out.
 */
export function useWordRoom({ texts, fontSize, inset }: WordRoom) {
  const { fontScale, width } = useWindowDimensions();
  const words = texts.join(' ').split(/[ \n]+/);
  const room = Math.ceil(Math.max(...words.map(widthInEms)) * fontSize * fontScale) + 2 * inset;
  // A word that is wider than a card, such as a long e-mail address, has to break.
  const minWidth = Math.min(room, width - 4 * korvantaTokens.layout.screenPadding);
  // Without `flexBasis`, Yoga can make each cell in a wrapping row as high as all lines of the row together.
  return { flexBasis: minWidth, minWidth };
}

function widthInEms(word: string): number {
  const count = (letters: RegExp) => word.match(letters)?.length ?? 0;
  return 0.48 * (word.length - count(INVISIBLE_SIGNS)) + 0.42 * count(WIDE_LETTERS) - 0.2 * count(NARROW_LETTERS);
}

/** Keeps two cells on one line if they fit side by side. */
export function pairStyle({ minWidth }: { minWidth: number }, gap: number) {
  return { alignContent: 'stretch', flexBasis: 2 * minWidth + gap, flexWrap: 'wrap' } as const;
}
