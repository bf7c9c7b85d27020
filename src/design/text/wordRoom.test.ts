/*
 * Checks the estimated widths of `useWordRoom`: a short title stays below the limit of a card,
 * while long words and large font scales reach it.
 */
import { renderHook } from '@testing-library/react-native';
import { Dimensions } from 'react-native';
import { unbroken } from './figureText';
import { useWordRoom } from './wordRoom';

/**
 * The limit in `useWordRoom` for the window below: 390 − 4 × 16 (`screenPadding`) = 326.
 */
const CARD_WIDTH = 326;

test.each([
  { title: 'تمرین امروز', fontScale: 1, needs: 'less than' },
  { title: 'https://korvanta.example/exercises/barbell-back-squat', fontScale: 1, needs: 'no more than' },
  { title: 'برنامه‌ریزی‌شده', fontScale: 3, needs: 'no more than' },
  { title: unbroken('۱۵ آذر ۱۴۰۵، ۰:۰۰'), fontScale: 2, needs: 'no more than' },
])('«$title» at font scale $fontScale takes $needs the width of a card', ({ title, fontScale, needs }) => {
  const window = Dimensions.get('window');
  Dimensions.set({ window: { ...window, fontScale, width: 390 } });
  const { result, unmount } = renderHook(() => useWordRoom({ texts: [title], fontSize: 24, inset: 0 }));
  // Unmounting comes before the window is restored, or the hook could render again and replace
  // `result`.
  unmount();
  Dimensions.set({ window });
  if (needs === 'less than') expect(result.current.minWidth).toBeLessThan(CARD_WIDTH);
  else expect(result.current).toEqual({ flexBasis: CARD_WIDTH, minWidth: CARD_WIDTH });
});
