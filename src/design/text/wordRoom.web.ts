import { type WordRoom } from './wordRoom';

/** A browser knows by itself how wide a word is. One that is wider than the whole line has to break. */
export function useWordRoom(_words: WordRoom) {
  return { maxWidth: '100%', minWidth: 'auto' } as const;
}

export function pairStyle(_room: { minWidth: 'auto' }, _gap: number) {
  return { flexBasis: 0, minWidth: 'auto' } as const;
}
