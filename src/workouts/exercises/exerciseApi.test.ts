/*
 * Runs the exercise API against the sample service through a signed-in session, so requests,
 * replies and sample data are tested together. It also checks the query serializer and the
 * fallback between names directly, without a service.
 */
import { createSampleService } from '../../../sample-service/sampleService';
import { signInWithApp } from '../../../sample-service/testing/signInWithApp';
import { createExerciseApi, serializeExerciseFilters } from './exerciseApi';
import { exerciseCopy } from './exerciseCopy';
import { exerciseSecondaryTitle, exerciseTitle } from './exerciseNames';

/**
 * Creates a new service for each call, so a failure set up in one test can't reach another.
 */
async function openLibrary() {
  const service = createSampleService({ log: () => {} });
  const { request } = await signInWithApp(service.fetch);
  return { service, library: createExerciseApi(request) };
}

test('the exercise list is paged, and is narrowed by name, equipment and labels', async () => {
  const { library } = await openLibrary();
  const chest = { body_region: 'upper_body', primary_muscle: 'chest', page_size: 12 };
  const first = await library.list(chest);
  const second = await library.list({ ...chest, page: 2 });
  // The last page may be partly filled, hence the rounding up: 13 exercises would need 2 pages.
  expect(first).toMatchObject({ page: 1, total_pages: Math.ceil(first.total / 12) });
  // One page holds at most 12 exercises, so more than 12 distinct ids show that page 2 brought new
  // ones.
  expect(new Set([...first.items, ...second.items].map(({ id }) => id)).size).toBeGreaterThan(12);
  expect((await library.list({ search: 'پرس سینه', equipment: 'barbell' })).items[0]?.slug).toBe('bench-press');
  // Labels are combined with "and": a second label must shrink the result, where "or" could only
  // keep or enlarge it.
  expect((await library.list({ labels: ['cardio', 'full_body'] })).total).toBeLessThan(
    (await library.list({ labels: ['cardio'] })).total,
  );
});

test('every muscle and muscle focus has a label and at least one exercise', async () => {
  const { library } = await openLibrary();
  // Taking out the focuses and regions leaves the lists of muscles by region, which `flat` then
  // joins into one.
  const { muscle_focuses, body_regions, ...muscles } = await library.getCategories();
  for (const { value } of Object.values(muscles).flat()) {
    expect(exerciseCopy.muscles).toHaveProperty(value);
    expect((await library.list({ primary_muscle: value })).total).toBeGreaterThan(0);
    // A muscle without focuses has no entry and is only checked itself.
    for (const focus of muscle_focuses[value] ?? []) {
      expect(exerciseCopy.muscleFocuses).toHaveProperty(focus.value);
      expect((await library.list({ primary_muscle: value, muscle_focus: focus.value })).total).toBeGreaterThan(0);
    }
  }
});

test('an exercise is loaded with the requested demonstrator, and an unknown slug gives null', async () => {
  const { library, service } = await openLibrary();
  const both = await library.get('bench-press', 'unspecified');
  expect(both?.media_assets?.map(({ presentation }) => presentation)).toEqual(['male', 'female']);
  expect((await library.get('bench-press', 'female'))?.media_path).toContain('female');
  // The slash and the space show that the slug is treated as one path segment and still ends as
  // null.
  expect(await library.get('no/such exercise')).toBeNull();

  // A 404 means "no such exercise" only for a single exercise. `list` doesn't go through
  // `optionalRead`, so there it remains an error.
  service.fail({ path: '/api/v1/exercises', answer: { status: 404, body: {} } });
  await expect(library.list()).rejects.toMatchObject({ status: 404 });
});

test('search filters are serialized in a fixed order, without empty values', () => {
  // With no pairs at all the result is an empty string, which lets `list` leave out the question
  // mark.
  expect(serializeExerciseFilters({ search: '', labels: [] })).toBe('');
  // The input starts with `page`, yet the output starts with `content_type`. The two labels repeat
  // their key, and the space becomes a plus sign.
  expect(
    serializeExerciseFilters({
      page: 2,
      search: 'پرس سینه',
      labels: ['cardio', 'full_body'],
      content_type: 'exercise',
    }),
  ).toBe(
    'content_type=exercise&labels=cardio&labels=full_body&search=%D9%BE%D8%B1%D8%B3+%D8%B3%DB%8C%D9%86%D9%87&page=2',
  );
});

test('a missing name falls back to the other language', () => {
  // Blank names count as missing, and the name that is used is trimmed.
  expect([exerciseTitle(' ', ' Squat '), exerciseTitle('اسکوات', ' ', 'en')]).toEqual(['Squat', 'اسکوات']);
  expect(exerciseSecondaryTitle('اسکوات', ' ')).toBe('اسکوات');
});
