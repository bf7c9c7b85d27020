/*
 * Checks the signs of formatted changes while `Intl.NumberFormat` is replaced by an imitation of
 * another engine.
 */
import { progressNumber } from './progressTexts';

afterEach(() => jest.restoreAllMocks());

test('a change has a plus or minus sign, unless it rounds to 0', () => {
  // Taken before the spy is installed, because the imitation calls the real constructor.
  const { NumberFormat } = Intl;
  // Imitates Hermes, which treats `exceptZero` like `always`.
  jest
    .spyOn(Intl, 'NumberFormat')
    .mockImplementation(
      (locale, options) => new NumberFormat(locale, { ...options, signDisplay: options?.signDisplay && 'always' }),
    );
  // 0.005 still rounds up to 0.01, whereas 0.004 becomes 0 and loses its sign.
  const changes = [1.5, 0.005, 0.004, 0, -0.004, -2].map((change) => progressNumber(change, 'en', true));
  expect(changes).toEqual(['+1.5', '+0.01', '0', '0', '0', '-2']);
  expect(progressNumber(0, 'fa', true)).toBe('۰');
});
