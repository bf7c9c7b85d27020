/*
 * Checks the profile form from typed text to the saved record: validation, conversion, and the
 * patch that an edit sends. Most cases change one or two fields of a complete, valid set of
 * answers, so an unexpected error points to the changed field. Age limits are tested against a
 * fixed date. The last cases cover the home equipment and weekday helpers that the form relies on.
 */
import { type TrainingProfile } from '@/core/profile/profileRecords';
import { deriveHomeTrainingSetupFromEquipment, isTrainingWeekdayPreset } from '@/core/profile/profileOptions';
import {
  emptyProfileFormValues,
  type ProfileFormValues,
  profileToFormValues,
  toProfileInput,
  toProfilePatch,
} from './profileForm';
import {
  getProfileBirthDateBounds,
  profileInputForOnboarding,
  validateAll,
  validateBodyAnalysisMeasurements,
} from './profileValidation';

/**
 * Ages depend on the current day, so a real clock would make the birthday rows fail sooner or
 * later.
 */
const now = new Date('2026-12-25T08:00:00Z');

/**
 * A valid profile of a member who trains at a gym. Height and weight are in Persian digits, so the
 * rows also cover those.
 */
const answers = (change: Partial<ProfileFormValues> = {}): ProfileFormValues => ({
  ...emptyProfileFormValues(),
  display_name: 'مریم',
  birth_date: '1995-11-21',
  sex: 'female',
  height_cm: '۱۷۰',
  current_weight_kg: '۶۶٫۵',
  fitness_goal: 'build_muscle',
  experience_level: 'beginner',
  training_days_per_week: '3',
  training_location: 'gym',
  session_duration_minutes: '60',
  training_intensity: 'moderate',
  training_cautions: [],
  ...change,
});

// The birth dates sit on both edges of the age range. On 2026-12-25, someone born on 2008-12-25
// turns 18, and one day later is too young; someone born on 1925-12-26 is still 100, and one day
// earlier is 101.
test.each<[Partial<ProfileFormValues>, object]>([
  [{}, {}],
  [{ display_name: ' م ' }, { display_name: 'displayNameLength' }],
  [{ birth_date: ' ' }, { birth_date: 'required' }],
  [{ birth_date: '1995-02-30' }, { birth_date: 'birthDateInvalid' }],
  [{ birth_date: '1995-13-01' }, { birth_date: 'birthDateInvalid' }],
  [{ birth_date: '2008-12-25' }, {}],
  [{ birth_date: '2008-12-26' }, { birth_date: 'ageRange' }],
  [{ birth_date: '1925-12-26' }, {}],
  [{ birth_date: '1925-12-25' }, { birth_date: 'ageRange' }],
  [{ height_cm: '170.5' }, { height_cm: 'heightRange' }],
  [{ current_weight_kg: '500.123' }, { current_weight_kg: 'weightPrecision' }],
  [{ current_weight_kg: '70.' }, { current_weight_kg: 'weightRange' }],
  [{ waist_circumference_cm: '500.123' }, { waist_circumference_cm: 'circumferenceRange' }],
  [{ waist_circumference_cm: '45.123' }, { waist_circumference_cm: 'circumferencePrecision' }],
  [{ training_days_per_week: '6', preferred_weekdays: [0, 2, 4] }, { preferred_weekdays: 'preferredWeekdaysInvalid' }],
  [{ training_days_per_week: '7', preferred_weekdays: [0] }, { training_days_per_week: 'trainingDaysRange' }],
  [{ training_age_months: '901' }, { training_age_months: 'trainingAgeRange' }],
  [{ training_location: 'home' }, { available_equipment: 'required' }],
  [{ session_duration_minutes: '50' }, { session_duration_minutes: 'sessionDurationInvalid' }],
  [{ training_cautions: null }, { training_cautions: 'required' }],
])('the profile answers %j have the errors %j', (change, errors) => {
  // The whole result is compared, so a row also proves that no other field has an error. With 7
  // training days, for example, the single chosen weekday isn't reported as well.
  expect(validateAll(answers(change), now)).toEqual(errors);
});

test('a body analysis needs every circumference', () => {
  // Comparing a list also fixes the order of the fields. The other measurements are valid here, so
  // the order is that of the missing circumferences.
  expect(Object.keys(validateBodyAnalysisMeasurements(answers()))).toEqual([
    'shoulder_circumference_cm',
    'waist_circumference_cm',
    'hip_circumference_cm',
  ]);
});

test('the birth date picker offers ages from 18 to 100, also on a leap day', () => {
  expect(getProfileBirthDateBounds(now)).toEqual({ min: '1926-12-25', max: '2008-12-25' });
  // 2010 has no 29 February, so the latest date moves back to the 28th. 1928 is a leap year and
  // keeps the 29th.
  expect(getProfileBirthDateBounds(new Date('2028-02-29T00:00:00Z'))).toEqual({ min: '1928-02-29', max: '2010-02-28' });
});

test('the profile input turns Persian digits into numbers, and has equipment only for home training', () => {
  expect(profileInputForOnboarding(answers({ available_equipment: ['barbell'] }), now)).toMatchObject({
    height_cm: 170,
    current_weight_kg: 66.5,
    preferred_weekdays: null,
    home_training_setup: null,
    available_equipment: null,
  });
  // The chosen setup decides the equipment: the barbell disappears, and the full list for
  // `dumbbells_available` takes its place.
  const atHome = {
    training_location: 'home',
    home_training_setup: 'dumbbells_available',
    available_equipment: ['barbell'],
  };
  expect(toProfileInput(answers(atHome)).available_equipment).toEqual(['bodyweight', 'dumbbell', 'pull_up_bar']);
  expect(() => profileInputForOnboarding(answers({ sex: '' }), now)).toThrow(
    expect.objectContaining({ name: 'OnboardingFormValidationError', errors: { sex: 'required' } }),
  );
});

test('a profile patch contains only the changed fields', () => {
  // Two details could look like edits although nobody made any: the equipment is stored in a
  // different order from the one that the form produces, and there are two priority muscles where
  // the form has a single field.
  const stored: TrainingProfile = {
    ...toProfileInput(answers({ training_location: 'home', home_training_setup: 'bodyweight_only' })),
    available_equipment: ['pull_up_bar', 'bodyweight'],
    priority_muscles: ['chest', 'back'],
    user_id: 'maryam',
    weight_measured_at: null,
    profile_photo_url: null,
  };
  const form = profileToFormValues(stored);
  expect(toProfilePatch(form, stored)).toEqual({});
  // Choosing one muscle is a real edit and replaces both stored ones.
  expect(toProfilePatch({ ...form, current_weight_kg: '65', priority_muscle: 'chest' }, stored)).toEqual({
    current_weight_kg: 65,
    priority_muscles: ['chest'],
  });
});

test.each([
  [['pull_up_bar'], 'bodyweight_only'],
  [['bodyweight', 'bench'], null],
  [['dumbbell', 'barbell'], 'dumbbells_available'],
  [['resistance_band', 'dumbbell'], 'dumbbells_and_resistance_bands_available'],
  [[], null],
])('the equipment %j implies the home setup %s', (equipment, setup) => {
  expect(deriveHomeTrainingSetupFromEquipment(equipment)).toBe(setup);
});

test('suggested weekdays are recognized in any order', () => {
  expect([isTrainingWeekdayPreset(3, [4, 0, 2]), isTrainingWeekdayPreset(3, [0, 2, 5])]).toEqual([true, false]);
});
