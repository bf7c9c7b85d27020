/*
 * Opens the profile page, the onboarding and the account deletion with replies whose fields are
 * missing or have unexpected types. Each row of the table replaces the replies of some paths and
 * names a text that must still appear. The test then visits the sections and earlier questions, so
 * that parts hidden at first have to render with the same values too.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { deleteAllDatabases } from '@/platform/testing/database';
import { openScreen } from '@/testing/openScreen';
import { AccountDeletionScreen } from './accountDeletion/AccountDeletionScreen';
import { OnboardingScreen } from './afterSignIn/OnboardingScreen';
import { preferences, safety, training } from './testing/answers';
import { ProfileScreen } from './profilePage/ProfileScreen';

afterEach(deleteAllDatabases);

const PROFILE = '/api/v1/profile';
const NUTRITION = '/api/v1/nutrition';
/**
 * The product mode and completion state decide where the onboarding resumes, so the rows for
 * `questions` set both to reach the nutrition preferences.
 */
const status = (product_mode: string, completion_state: string) => ({ product_mode, completion_state });

/** Replaces every answer with a value that usually has the wrong type. */
const unreadable = (record: object) =>
  Object.fromEntries(Object.keys(record).map((name, index) => [name, [{}, [null, 3, {}], 'soon', 7][index % 4]]));

/**
 * Spread into rows that replace only the profile itself, so that the page still sees a finished
 * onboarding.
 */
const finished = { [`${PROFILE}/status`]: status('both', 'both_ready') };
const page = <ProfileScreen />;
const questions = <OnboardingScreen />;
const everySection = ['شخصی', 'تمرینی', 'تغذیه‌ای'];

// `sight` is a text that shows only if the screen got past the bad values: a field that was
// readable, a label, or the wording for a missing value.
test.each([
  { what: 'a profile', element: page, replies: { ...finished, [PROFILE]: { display_name: 'مریم' } }, sight: 'مریم' },
  {
    what: 'every field of a profile',
    element: page,
    replies: { ...finished, [PROFILE]: unreadable(training) },
    sight: 'ثبت نشده',
  },
  {
    what: 'a nutrition profile',
    element: page,
    replies: { [`${NUTRITION}/profile`]: { dietary_pattern: 'omnivore' } },
    sight: 'الگوی غذایی',
  },
  {
    what: 'every field of a nutrition profile',
    element: page,
    replies: { [`${NUTRITION}/profile`]: { ...unreadable(preferences), favourite_catalogue_items: [null, {}, 'x'] } },
    sight: 'الگوی غذایی',
  },
  {
    what: 'onboarding answers',
    element: questions,
    replies: {
      [`${PROFILE}/status`]: status('nutrition', 'nutrition_onboarding_incomplete'),
      [`${PROFILE}/shared`]: { display_name: 'مریم' },
      [`${NUTRITION}/safety`]: {
        can_continue_onboarding: true,
        conditions: [{}, { code: 'dialysis' }],
        medications: 'x',
      },
      [`${NUTRITION}/structured-exercise`]: { trains: true },
      [`${NUTRITION}/profile`]: { dietary_pattern: 'omnivore' },
    },
    sight: 'برنامه غذایی را برای زندگی‌ات تنظیم کن',
  },
  {
    what: 'every onboarding answer',
    element: questions,
    replies: {
      [`${PROFILE}/status`]: status('both', 'nutrition_onboarding_incomplete'),
      [PROFILE]: unreadable(training),
      [`${NUTRITION}/safety`]: { ...unreadable(safety), can_continue_onboarding: true },
      [`${NUTRITION}/profile`]: unreadable(preferences),
    },
    sight: 'برنامه غذایی را برای زندگی‌ات تنظیم کن',
  },
  {
    what: 'an account deletion',
    element: <AccountDeletionScreen />,
    replies: { '/api/v1/account-deletion': { status: 'pending', grace_period_ends_at: 'soon' } },
    sight: /زمان نامشخص/,
  },
])('the screen renders despite missing or invalid values in $what', async ({ element, replies, sight }) => {
  // Sent with status 200, so the app takes the bodies for successful answers and not for errors.
  const faults = Object.entries(replies).map(([path, body]) => ({ path, answer: { status: 200, body } }));
  const app = await openScreen(element, { as: 'both', faults });
  const seen = () => screen.queryAllByText(sight).length > 0;
  // Checked before and after each change of section, because the text may stand in just one of
  // them. Once true, it stays true when a later section hides the text.
  let isSeen = seen();
  for (const name of everySection) {
    // Screens without these sections return an empty list here, so the loop does nothing for them.
    for (const section of screen.queryAllByRole('radio', { name })) fireEvent.press(section);
    isSeen ||= seen();
  }
  // Goes back to the first question, so that every form renders with the incomplete answers.
  for (let stage = 0; stage < 6 && element === questions; stage += 1) await app.pressBack();
  expect(isSeen).toBe(true);
  // Checked last, so that it also covers the sections and questions opened above.
  expect(screen.queryByText('این صفحه باز نشد')).toBeNull();
});
