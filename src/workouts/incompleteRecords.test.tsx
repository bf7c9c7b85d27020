/*
 * Checks that the workout screens still open when the service answers successfully but leaves out
 * fields. Each row names a page, the path whose answer is replaced, the incomplete body and a text
 * that must appear. One shared test opens the page with that answer and looks for the text.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { openScreen } from '@/testing/openScreen';
import { ExerciseDetailScreen } from './exercises/detail/ExerciseDetailScreen';
import { ExerciseCatalogScreen } from './exercises/catalog/ExerciseCatalogScreen';
import { WorkoutPlansScreen } from './plans/WorkoutPlansScreen';

const plans = <WorkoutPlansScreen cycleId={null} planId={null} />;
const ACTIVE = '/api/v1/workout-plans/active';
/**
 * Has no `days`. Other rows spread it and add partial ones: with `[{}, null]` the page must still
 * show a text that starts with "روز ۱".
 */
const plan = { id: 'plan', status: 'active' };
const exercise = { id: 'squat', slug: 'squat', name_fa: 'اسکوات' };
const review = { id: 'review', draft_revision: 1, status: 'awaiting_member_acceptance' };

// Each `body` contains incomplete records, some of them empty or null.
test.each([
  { what: 'a plan', page: plans, path: ACTIVE, body: plan, sight: 'برنامه تمرینی من' },
  { what: 'a day', page: plans, path: ACTIVE, body: { ...plan, days: [{}, null] }, sight: /^روز ۱/ },
  {
    what: 'a planned exercise',
    page: plans,
    path: ACTIVE,
    body: { ...plan, warnings: 'none', days: [{ exercises: [{ id: 'first', exercise }, { id: 'second' }, {}] }] },
    sight: 'اسکوات',
  },
  {
    what: 'an older version',
    page: plans,
    path: '/api/v1/workout-plans/history',
    body: [{ id: 'old' }, { status: 'active' }],
    sight: 'نسخهٔ اولیه',
  },
  {
    what: "a coach's proposal",
    page: plans,
    path: '/api/v1/workout-reviews/current',
    body: { ...review, source_plan: {}, proposed_plan: { days: [{ exercises: [{ exercise }] }] } },
    sight: 'تغییرات پیشنهادی مربی',
  },
  {
    what: "today's session",
    page: plans,
    path: '/api/v1/program-timeline/today',
    body: { local_date: '2026-12-26', workout: { state: 'workout_today', today_session: { id: 'session' } } },
    sight: 'برنامه تمرینی من',
  },
  {
    what: 'an exercise in the library',
    page: <ExerciseCatalogScreen />,
    path: '/api/v1/exercises',
    body: { items: [{ slug: 'squat', name_fa: 'اسکوات' }, {}, null] },
    sight: 'اسکوات',
  },
  {
    what: 'an exercise on its own page',
    page: <ExerciseDetailScreen slug="squat" />,
    path: '/api/v1/exercises/squat',
    body: { slug: 'squat', name_fa: 'اسکوات' },
    sight: 'اسکوات',
  },
])('the page opens when $what has missing fields', async ({ page, path, body, sight }) => {
  // Status 200 matters here: the body reaches the code that reads records, instead of the handling
  // of failed requests.
  const app = await openScreen(page, { as: 'training', faults: [{ path, answer: { status: 200, body } }] });
  // The catalogue lists nothing until a choice is made. `queryAllByRole` returns an empty array
  // where no such control exists, so the same step can run on every page.
  for (const all of screen.queryAllByRole(/^(radio|button)$/, { name: 'همه حرکات' })) fireEvent.press(all);
  await app.wait();
  // The text may appear more than once, which `getByText` would reject.
  expect(screen.getAllByText(sight).length).toBeGreaterThan(0);
});
