import { type WordRoom } from './wordRoom';

/** Browsers measure words themselves. A word that is wider than the whole row has to break. */
export function useWordRoom(_words: WordRoom) {
  return { maxWidth: '100%', minWidth: 'auto' } as const;
}

export function pairStyle(_room: { minWidth: 'auto' }, _gap: number) {
  return { flexBasis: 0, minWidth: 'auto' } as const;
}
