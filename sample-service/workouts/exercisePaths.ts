/*
 * Serves the exercise library: a filtered and paged list, the details of one exercise, the
 * categories and the video clips. The shared library does the filtering, while paging and the
 * choice of clips happen here. List items are reduced to summary fields; the detail route returns
 * the whole exercise with its media fields adjusted.
 */
import path from 'node:path';
import { z } from 'zod';
import { numberInQuery, text } from '../fields';
import { notFound } from '../problem';
import { offerFiles } from '../publicFiles';
import { readQuery } from '../requests';
import { type Subject } from '../serviceContext';
import categories from './data/exercise-categories.json';
import { type Exercise, openExercises } from './exercises';

const code = text({ max: 64 }).regex(/^[a-z_]+$/);

const listQuery = z.strictObject({
  content_type: z.enum(['exercise', 'guide']).optional(),
  body_region: code.optional(),
  primary_muscle: code.optional(),
  muscle_focus: code.optional(),
  equipment: code.optional(),
  difficulty: z.enum(['beginner', 'intermediate', 'advanced']).optional(),
  exercise_type: code.optional(),
  labels: code.optional(),
  search: text({ max: 100 }).optional(),
  page: numberInQuery({ max: 10_000 }).optional(),
  page_size: numberInQuery({ max: 100 }).optional(),
});

const detailQuery = z.strictObject({ presentation: z.enum(['male', 'female', 'unspecified']).optional() });

/**
 * Names each field that a list item may carry, so a field added to `Exercise` stays out of the
 * list until it is added here too.
 */
const summary = ({
  id,
  slug,
  name_fa,
  name_en,
  content_type,
  difficulty,
  media_type,
  media_path,
  primary_muscle,
  equipment,
  muscle_focus,
}: Exercise) => ({
  id,
  slug,
  name_fa,
  name_en,
  content_type,
  difficulty,
  media_type,
  media_path,
  primary_muscle,
  equipment,
  muscle_focus,
});

export const exercisePaths: Subject = (context) => {
  const { api, media, signedIn } = context;
  const exercises = context.shared(openExercises);

  api.get('/exercises', signedIn, (c) => {
    // The paging values must be taken out first, because `search` compares the keys it doesn't
    // know with exercise fields, and `page` would then match nothing.
    const { page = 1, page_size = 20, ...search } = readQuery(c, listQuery);
    // Replaces the single validated label with all the repeated `labels` parameters, since an
    // exercise must have every requested label.
    const found = exercises.search({ ...search, labels: c.req.queries('labels') });
    // With 45 matches and a page size of 20, page 3 is `slice(40, 60)`: 5 items, with 3 as
    // `total_pages`. A page past the end has no items but still the right totals.
    return c.json({
      items: found.slice((page - 1) * page_size, page * page_size).map(summary),
      page,
      page_size,
      total: found.length,
      total_pages: Math.ceil(found.length / page_size),
    });
  });

  api.get('/exercises/:slug', signedIn, (c) => {
    const exercise = exercises.bySlug(c.req.param('slug'));
    if (!exercise) throw notFound('The exercise');
    const { presentation } = readQuery(c, detailQuery);
    const hasMedia = (wanted: string) => exercise.media_assets.some((asset) => asset.presentation === wanted);
    // Shows the first demonstrator if none is requested, or if the requested one has no clip.
    const shown = presentation && hasMedia(presentation) ? presentation : exercise.media_assets[0]?.presentation;
    // Only an explicit `unspecified` returns the clips of all demonstrators.
    const assets =
      presentation === 'unspecified'
        ? exercise.media_assets
        : exercise.media_assets.filter((asset) => asset.presentation === shown);
    // The overrides must follow the spread. `media_presentation` names what is shown, not what was
    // asked for: `female` on an exercise with only a male clip gives `male`. Without clips, the
    // exercise keeps its own `media_path`.
    return c.json({
      ...exercise,
      media_path: assets[0]?.media_path ?? exercise.media_path,
      media_presentation: presentation === 'unspecified' ? 'unspecified' : (shown ?? 'unspecified'),
      media_assets: assets,
    });
  });

  api.get('/exercise-categories', signedIn, (c) => c.json(categories));

  offerFiles(media, '/exercises', path.join(__dirname, 'clips'));
};
