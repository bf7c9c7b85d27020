/*
 * Checks the lines of the execution guide and the cardio tip in both languages. Most guide tests
 * cut off the general tips and compare the remainder exactly, so they also pin down the order of
 * the lines. Persian is what a call without a language gets.
 */
import { cardioGuidance, workoutExecutionGuidance } from './workoutGuidance';

/**
 * The number of general tips at the head of each guide. It must change together with that list, or
 * the slices below start at the wrong line.
 */
const STOCK_TIPS = 7;

const squat = { name_fa: 'اسکوات', name_en: 'Squat' };
/**
 * The empty English name makes the English guide fall back to the Persian one.
 */
const plank = { name_fa: 'پلانک', name_en: '' };

// Zero warm-up sets, the service's default load text and a known rule each add nothing. The spaces
// around the load text show that it is trimmed before it is compared.
test('a plan without special advice shows only the standard tips', () => {
  const standard = {
    exercise: squat,
    warmup_sets: 0,
    load_guidance: ' Select a load that preserves the target RIR. ',
    progression_rule: 'double_progression_v1',
  };
  expect(workoutExecutionGuidance([])).toHaveLength(STOCK_TIPS);
  expect(workoutExecutionGuidance([standard])).toEqual(workoutExecutionGuidance([]));
  expect(workoutExecutionGuidance([], 'en')[0]).toBe('Use controlled technique on every repetition.');
});

test('advice for single exercises is listed once, with the names of its exercises', () => {
  // Both exercises with three warm-up sets share one line. The two spellings of the bar advice
  // become equal once their whitespace is collapsed, and the squat is still named once. The last
  // entry has no exercise, so its tip stands without a name.
  const exercises = [
    { exercise: squat, warmup_sets: 3, load_guidance: 'Keep the  bar\nclose.' },
    { exercise: plank, warmup_sets: 3, progression_rule: 'Add five seconds a week.' },
    { exercise: squat, load_guidance: ' Keep the bar close. ' },
    { load_guidance: 'Stop for sharp or unusual pain.' },
  ];
  expect(workoutExecutionGuidance(exercises).slice(STOCK_TIPS)).toEqual([
    'اسکوات، پلانک: ۳ ست گرم‌کردن پیش از ست‌های اصلی.',
    'اسکوات: Keep the bar close.',
    'پلانک: Add five seconds a week.',
    'Stop for sharp or unusual pain.',
  ]);
  // One line fewer than in Persian: the pain advice equals a general English tip and is dropped as
  // a duplicate.
  expect(workoutExecutionGuidance(exercises, 'en').slice(STOCK_TIPS)).toEqual([
    'Squat, پلانک: 3 warm-up sets before working sets.',
    'Squat: Keep the bar close.',
    'پلانک: Add five seconds a week.',
  ]);
});

test('bodyweight exercises add one tip, before those for single exercises', () => {
  // Two entries count as bodyweight, one by its load text and one by its rule, yet they bring a
  // single tip. Neither marker text appears as a line of its own.
  const lines = workoutExecutionGuidance(
    [
      { exercise: squat, warmup_sets: 1 },
      { exercise: plank, load_guidance: 'Use a bodyweight variation that preserves the target RIR.' },
      { exercise: squat, progression_rule: 'bodyweight_double_progression_v1' },
    ],
    'en',
  );
  expect(lines.slice(STOCK_TIPS)).toEqual([
    expect.stringMatching(/^For bodyweight exercises/),
    'Squat: 1 warm-up sets before working sets.',
  ]);
});

// The first case prefers `modality_name` to `modality` and translates it for Persian. The second
// shows that an unknown modality or intensity appears unchanged, the third that missing ones get a
// general word or are left out. Without a positive duration there is no tip.
test.each([
  {
    cardio: { duration_minutes: 20, modality_name: 'Treadmill', modality: 'run', intensity: 'moderate' },
    fa: 'هوازی پس از تمرین مقاومتی: تردمیل، ۲۰ دقیقه، شدت متوسط.',
    en: 'Cardio after resistance training: Treadmill, 20 minutes, moderate intensity.',
  },
  {
    cardio: { duration_minutes: 10, modality: 'Rowing', intensity: 'easy' },
    fa: 'هوازی پس از تمرین مقاومتی: Rowing، ۱۰ دقیقه، شدت easy.',
    en: 'Cardio after resistance training: Rowing, 10 minutes, easy intensity.',
  },
  {
    cardio: { duration_minutes: 15 },
    fa: 'هوازی پس از تمرین مقاومتی: هوازی، ۱۵ دقیقه.',
    en: 'Cardio after resistance training: Cardio, 15 minutes.',
  },
  { cardio: { duration_minutes: 0, modality: 'Walking' }, fa: null, en: null },
  { cardio: {}, fa: null, en: null },
  { cardio: null, fa: null, en: null },
])('the cardio tip is right for $cardio', ({ cardio, fa, en }) => {
  expect(cardioGuidance(cardio)).toBe(fa);
  expect(cardioGuidance(cardio, 'en')).toBe(en);
});
