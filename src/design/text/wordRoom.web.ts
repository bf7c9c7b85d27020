import { type WordRoom } from './wordRoom';

/**
 * With `minWidth: 'auto'`, a cell is at least as wide as its longest word. With `maxWidth`, a word that is wider than
 * the whole row breaks.
 */
export function useWordRoom(_words: WordRoom) {
  return { maxWidth: '100%', minWidth: 'auto' } as const;
}

export function pairStyle(_room: { minWidth: 'auto' }, _gap: number) {
  return { flexBasis: 0, minWidth: 'auto' } as const;
}
