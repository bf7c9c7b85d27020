/*
 * Checks how a member's profile becomes Persian text, first through the functions that build the
 * facts and then through the rendered card. `summary` supplies a base profile of which each test
 * changes a few fields, and `factsOf` turns the resulting list into an object that can be checked
 * by label.
 */
import { render, screen, userEvent } from '@testing-library/react-native';
import * as answerOptions from '@/core/profile/answerOptions';
import { type ReviewNutritionSummary, type ReviewProfileSummary } from '@/core/profile/reviewProfileSummaryRecords';
import { ReviewProfileSummaryCard } from './ReviewProfileSummaryCard';
import { bodyAndTrainingFacts, detailedLine, humanize, nutritionIntakeFacts } from './summaryFacts';

/**
 * Several values are edge cases: 30 February doesn't exist, the height is text, and the
 * limitations are only spaces. Fields such as `sex` are absent, which the cast permits.
 */
const summary = (change: Partial<ReviewProfileSummary> = {}) =>
  ({
    display_name: 'مریم',
    age: null,
    birth_date: '1990-02-30',
    height_cm: '172.50',
    weight_kg: 66,
    fitness_goal: 'body_recomposition',
    experience_level: 'first_month',
    preferred_weekdays: [0, 2, 4],
    training_days_per_week: 3,
    physical_limitations: '  ',
    training_cautions: ['knee'],
    nutrition: null,
    medical: null,
    ...change,
  }) as ReviewProfileSummary;

const factsOf = (change?: Partial<ReviewProfileSummary>) =>
  Object.fromEntries(bodyAndTrainingFacts(summary(change)).map(({ label, value }) => [label, value]));

test('facts are shown in Persian words, and missing ones are marked or left out', () => {
  // The height "172.50" loses its last zero, weekdays 0, 2 and 4 become 1, 3 and 5, and the
  // impossible birth date stays as it was sent.
  const facts = factsOf();
  expect(facts).toMatchObject({
    'تاریخ تولد': '1990-02-30',
    قد: '۱۷۲٫۵ سانتی‌متر',
    'هدف تناسب اندام': 'بازترکیب بدنی',
    'سطح تجربه': 'ماه اول',
    'روزهای ترجیحی': '\u200f۱، ۳، ۵',
    جنسیت: 'ثبت نشده',
  });
  // `age` is null and optional, so its row disappears, whereas an empty list of weekdays keeps its
  // row and is marked.
  expect(facts).not.toHaveProperty('سن');
  expect(factsOf({ preferred_weekdays: [] })['روزهای ترجیحی']).toBe('ثبت نشده');
  expect([humanize('new_code'), detailedLine('لوزارتان', null, 'صبح')]).toEqual(['new code', 'لوزارتان · صبح']);
});

test('a nutrition answer that the summary does not list itself is added at the end with a label', () => {
  // This field is in none of the tables, so it can only come from the answers that are added after
  // them.
  const nutrition = { religious_cultural_exclusions: ['گوشت خوک'] } as unknown as ReviewNutritionSummary;
  expect(nutritionIntakeFacts(nutrition).at(-1)).toMatchObject({ label: expect.any(String), value: 'گوشت خوک' });
  expect(nutritionIntakeFacts({} as ReviewNutritionSummary).map(({ value }) => value)).not.toContain('گوشت خوک');
});

test('every answer code has a readable label', () => {
  const codes = Object.values(answerOptions).flatMap((options) =>
    Array.isArray(options) ? options.map(({ value }) => String(value)) : [],
  );
  // Guards the next check, which would also pass on an empty list of codes.
  expect(codes).toContain('gym');
  // A code counts as unlabelled if `humanize` merely replaced its underscores. Codes without a
  // Latin letter, such as numbers, need no label.
  expect(codes.filter((code) => /[a-z]/.test(code) && humanize(code) === code.replaceAll('_', ' '))).toEqual([]);
});

test('the member’s answers are shown in words instead of codes', () => {
  const answers = {
    training_cautions: ['knee'],
    home_training_setup: 'bodyweight_only',
    available_equipment: ['pull_up_bar'],
    priority_muscles: ['glutes'],
    product_mode: 'training',
  };
  expect(factsOf(answers)).toMatchObject({
    'تجهیزات خانه': 'وزن بدن',
    'تجهیزات در دسترس': 'میله بارفیکس',
    'عضلات اولویت‌دار': 'باسن',
    'حالت محصول': 'تمرین',
  });
  render(<ReviewProfileSummaryCard summary={summary(answers)} />);
  // `getByText` needs exactly one match, so this also shows that the copy in the closed training
  // section isn't rendered.
  screen.getByText(/^احتیاط‌های تمرینی: زانو/);
});

test('training cautions are always shown, and medical answers once their section is opened', async () => {
  const { rerender } = render(<ReviewProfileSummaryCard summary={summary()} />);
  expect(screen.getByText(/^احتیاط‌های تمرینی/)).toBeOnTheScreen();
  expect(screen.queryByText('اطلاعات پزشکی و ایمنی')).toBeNull();
  const medical = {
    flags: { pregnant: true, breastfeeding: false },
    conditions: [{ code: 'controlled_hypertension', details: null }],
  } as unknown as ReviewProfileSummary['medical'];
  rerender(<ReviewProfileSummaryCard summary={summary({ medical })} />);
  expect(screen.queryByText('بارداری')).toBeNull();
  await userEvent.press(screen.getByText('اطلاعات پزشکی و ایمنی'));
  expect(screen.getByText('بارداری')).toBeOnTheScreen();
  // The flag is present but false, so it must not be listed even when the section is open.
  expect(screen.queryByText('شیردهی')).toBeNull();

  rerender(<ReviewProfileSummaryCard summary={null} />);
  expect(screen.toJSON()).toBeNull();
});
