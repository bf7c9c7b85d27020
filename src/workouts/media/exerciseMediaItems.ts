import { type ExerciseDetail } from '../exercises/exerciseRecords';

export type MediaPresentation = 'male' | 'female';

/** One picture or video on the page of an exercise. */
export type ExerciseMediaItem = {
  key: string;
  mediaPath: string;
  /** "video" or "placeholder"; any other value is an image. */
  mediaType: string;
  /** Who demonstrates the exercise: "male", "female" or another value. Null if unknown. */
  presentation: string | null;
  sortOrder: number | null;
  mediaAttribution: unknown;
};

/** The still image that the service stores next to each of its own clips; null for any other path. */
export function exerciseVideoPosterPath(path: string): string | null {
  const isClip = path.startsWith('/media/exercises/') && /\.(mp4|webm)$/i.test(path);
  return isClip ? path.replace(/\.(mp4|webm)$/i, '.poster.webp') : null;
}

export const isExerciseMediaRenderable = (path: string, mediaType: string): boolean =>
  path.trim() !== '' && mediaType !== 'placeholder' && !path.toLowerCase().includes('placeholder');

/** Starts with the exercise's main file, `media_path`. The others follow by `sort_order`. */
export function buildExerciseMediaItems(detail: ExerciseDetail): ExerciseMediaItem[] {
  const assets = (detail.media_assets ?? [])
    .filter(({ media_type, media_path }) => media_type !== 'placeholder' && !media_path.includes('placeholder'))
    .sort((one, other) => one.sort_order - other.sort_order);
  const own = assets.find(({ media_path }) => media_path === detail.media_path);
  const ordered = own ? [own, ...assets.filter((asset) => asset !== own)] : assets;

  const items: ExerciseMediaItem[] = [];
  for (const { presentation, role, sort_order, media_path, media_type, media_attribution } of ordered) {
    if (!media_path || items.some(({ mediaPath }) => mediaPath === media_path)) continue;
    items.push({
      key: freeKey(`${presentation}-${role}-${sort_order}`, items),
      mediaPath: media_path,
      mediaType: media_type,
      presentation,
      sortOrder: sort_order,
      mediaAttribution: media_attribution,
    });
  }
  if (items.length > 0 || !detail.media_path) return items;
  const { media_path: mediaPath, media_type: mediaType, media_attribution: mediaAttribution } = detail;
  return [{ key: 'legacy', mediaPath, mediaType, presentation: null, sortOrder: null, mediaAttribution }];
}

function freeKey(wanted: string, items: readonly ExerciseMediaItem[]): string {
  const isTaken = (key: string) => items.some((item) => item.key === key);
  let key = wanted;
  for (let count = 2; isTaken(key); count += 1) key = `${wanted}-${count}`;
  return key;
}

const presentations: readonly MediaPresentation[] = ['male', 'female'];

/** The demonstrators who have media that can be shown. */
export const availableMediaPresentations = (items: readonly ExerciseMediaItem[]): MediaPresentation[] =>
  presentations.filter((wanted) =>
    items.some(
      ({ presentation, mediaPath, mediaType }) =>
        presentation === wanted && isExerciseMediaRenderable(mediaPath, mediaType),
    ),
  );
