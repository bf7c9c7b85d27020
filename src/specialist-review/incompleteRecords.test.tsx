/*
 * Opens both review screens with replies that have missing or invalid fields, and checks that the
 * case can still be opened and used. Each fault gives the reply for one path, and the tests then
 * press through the screen as a user would. The `getBy` queries throw unless exactly one element
 * matches, so they are assertions even without `expect`.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { openScreen } from '@/testing/openScreen';
import { CoachWorkoutReviewScreen } from './coach/CoachWorkoutReviewScreen';
import { PhysicianNutritionReviewScreen } from './physician/PhysicianNutritionReviewScreen';

const COACH = '/api/v1/coach/workout-reviews';
const PHYSICIAN = '/api/v1/nutrition/physician';

const replyWith = (body: unknown) => ({ answer: { status: 200, body } });

test('a coach can open a case whose date is invalid and whose draft has missing fields', async () => {
  const app = await openScreen(<CoachWorkoutReviewScreen />, {
    as: 'coach',
    faults: [
      {
        path: `${COACH}/1`,
        ...replyWith({ id: '1', status: 'claimed', draft_revision: 1, draft: { days: [{}, null] } }),
      },
      {
        path: COACH,
        ...replyWith([
          { id: '1', status: 'pending', member_display_name: 'مریم', created_at: 'دیروز' },
          { status: 'pending' },
        ]),
      },
    ],
  });
  await app.wait();
  screen.getByText('مریم');
  // The queue's second entry has no id, so it must not get a button that opens it.
  expect(screen.getAllByRole('button', { name: 'شروع بازبینی' })).toHaveLength(1);
  await app.press('شروع بازبینی');
  screen.getByText('پروندهٔ برنامه');
  // The draft's days are `{}` and null. The first must still open and offer its title field.
  await app.press(/^روز ۱/);
  screen.getByLabelText('عنوان روز فارسی');
});

test('a physician can open a case whose plan, lab results and orders have missing fields', async () => {
  const plan = { id: 'p', review_status: 'in_review', revision: 1, days: [{ meals: [{ foods: [{}] }] }] };
  const app = await openScreen(<PhysicianNutritionReviewScreen />, {
    as: 'physician',
    faults: [
      { path: `${PHYSICIAN}/reviews`, ...replyWith([{ review_id: '1', plan_id: 'p', status: 'in_review' }]) },
      { path: `${PHYSICIAN}/plans/p/labs`, ...replyWith([{ id: 'l' }, {}]) },
      { path: `${PHYSICIAN}/plans/p/supplement-orders`, ...replyWith([{ id: 'o', status: 'active' }]) },
      { path: `${PHYSICIAN}/plans/p`, ...replyWith(plan) },
    ],
  });
  await app.press('باز کردن پرونده');
  screen.getByText('پروندهٔ تغذیه');
  // Maps each text to press to a button that must then be present exactly once. The labs reply has
  // one record with an id and one without, so a second review button would fail the test.
  const sections = { آزمایش‌ها: 'ثبت بررسی', مکمل‌ها: 'ویرایش', 'بررسی برنامه': 'تأیید این نسخه' };
  for (const [section, button] of Object.entries(sections)) {
    fireEvent.press(screen.getByText(section));
    await app.wait();
    screen.getByRole('button', { name: button });
  }
  await app.press(/^روز ۱/);
  // The only food of the only meal is an empty object, and the meal must still be counted.
  screen.getByText('۱ وعده');
});
