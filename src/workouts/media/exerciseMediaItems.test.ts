/*
 * Tests the pure functions behind the exercise media: poster paths, the ordered list of items, the
 * demonstrators on offer, and the index after a swipe. Small builders supply the records, so that
 * a test names only the fields it is about.
 */
import { type ExerciseDetail, type ExerciseMediaAsset } from '../exercises/exerciseRecords';
import {
  availableMediaPresentations,
  buildExerciseMediaItems,
  exerciseVideoPosterPath,
  isExerciseMediaRenderable,
} from './exerciseMediaItems';
import { clampMediaIndex, resolveMediaSwipeIndex } from './mediaSwipe';

const asset = (media_path: string, more: Partial<ExerciseMediaAsset> = {}): ExerciseMediaAsset => ({
  presentation: 'male',
  role: 'demonstration',
  sort_order: 1,
  media_type: 'video',
  media_path,
  ...more,
});

/**
 * The cast is enough because the builder reads only the media fields. An empty `media_path` leaves
 * it no main file to fall back on.
 */
const itemsOf = (media_assets: ExerciseMediaAsset[], media_path = '') =>
  buildExerciseMediaItems({ media_assets, media_path, media_type: 'video' } as ExerciseDetail);

// The extension matches in any case, but the path must begin with `/media/exercises/`.
test.each([
  ['/media/exercises/x.MP4', '/media/exercises/x.poster.webp'],
  ['/exercises/x.mp4', null],
  ['/media/x.mp4', null],
  ['/media/exercises/x.mov', null],
  ['https://service.example/media/exercises/x.mp4', null],
])('%s has the poster %s', (path, poster) => expect(exerciseVideoPosterPath(path)).toBe(poster));

test("the exercise's own media comes first, without duplicates, and every item has a unique key", () => {
  // `/b` is the main file and leads despite its order of 2. `/a` and `/c` want the same key, so
  // `/c` gets the suffix 2, and the second `/a` is dropped.
  const items = itemsOf([asset('/b', { sort_order: 2 }), asset('/a'), asset('/c'), asset('/a')], '/b');
  expect(items.map(({ key, mediaPath }) => [key, mediaPath])).toEqual([
    ['male-demonstration-2', '/b'],
    ['male-demonstration-1', '/a'],
    ['male-demonstration-1-2', '/c'],
  ]);
});

test('an exercise with only placeholder assets shows its own media path, if it has one', () => {
  // Its type is 'video'; the path alone marks it as a placeholder.
  const placeholder = asset('/media/placeholder.webp');
  expect(itemsOf([placeholder], '/own.mp4')).toMatchObject([{ key: 'legacy', mediaPath: '/own.mp4' }]);
  expect(itemsOf([placeholder])).toEqual([]);
});

test('only demonstrators with real media can be chosen', () => {
  // The item for 'both' is kept in the list but belongs to neither choice. The path in capitals is
  // refused because `isExerciseMediaRenderable` compares in lower case.
  const items = itemsOf([
    asset('/f', { presentation: 'female' }),
    asset('/PLACEHOLDER.mp4'),
    asset('/x', { presentation: 'both' }),
  ]);
  expect(availableMediaPresentations(items)).toEqual(['female']);
  expect(isExerciseMediaRenderable(' ', 'video')).toBe(false);
});

test.each([
  [0, -60, 10, 3, 1],
  [0, 60, 0, 3, 0],
  [1, 60, 0, 3, 0],
  [2, -60, 0, 3, 2],
  [0, -48, 40, 3, 0],
  [0, -47, 0, 3, 0],
  [0, NaN, 0, 3, 0],
  [0, -60, 0, 1, 0],
])('a swipe from index %i by (%d, %d) in a list of %i leads to index %i', (current, dx, dy, count, next) => {
  // From index 0, a drag of (-60, 10) leads to 1, while (-47, 0), the slanted (-48, 40) and NaN
  // change nothing.
  expect(resolveMediaSwipeIndex(current, dx, dy, count)).toBe(next);
  // The last argument marks a touch that began in the player's controls, which never changes the
  // index.
  expect(resolveMediaSwipeIndex(current, dx, dy, count, true)).toBe(current);
});

test('an index outside the list shows its nearest item', () => {
  // A fraction is cut off, so 1.9 gives 1, and an empty list gives 0.
  expect([clampMediaIndex(7, 3), clampMediaIndex(1.9, 3), clampMediaIndex(-1, 3), clampMediaIndex(2, 0)]).toEqual([
    2, 1, 0, 0,
  ]);
});
