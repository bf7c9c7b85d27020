/*
 * Runs meal edits through the whole plan screen against a simulated service. Most tests open the
 * first meal, make the service slow or failing, press buttons by their labels and then compare the
 * meals on screen with those before. A `fail` rule with `times` is used up by the next matching
 * requests, so it has to be set right before the press it is meant for. Some tests also change the
 * plan behind the screen's back, to check how an outdated plan is handled.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { router } from 'expo-router';
import { nutritionKeys } from '@/shell/queries/queryKeys';
import { openScreen } from '@/testing/openScreen';
import { type NutritionPlan } from '../plans/nutritionPlanRecords';
import { NutritionPlanScreen } from '../plans/NutritionPlanScreen';

const PLANS = '/api/v1/nutrition/plans';
/**
 * Matches the meal cards by the dash that `titleOf` puts between code and name. It queries again
 * on each call, so it reflects the day shown at that moment.
 */
const meals = () => screen.getAllByRole('button', { name: / — / });
const mealName = () => meals()[0]!.props.accessibilityLabel as string;

/** Opens the plan and expands its first meal. */
async function openMeal(service?: Awaited<ReturnType<typeof openScreen>>['service']) {
  // Passing the `service` of an earlier app reopens the plan with the data saved there.
  const app = await openScreen(<NutritionPlanScreen />, { as: 'both', service });
  await app.press('برنامه تغذیه');
  fireEvent.press(meals()[0]!);
  return app;
}

type App = Awaited<ReturnType<typeof openMeal>>;

/** Removes the last snack of another day, as if on another phone. */
async function removeSnackElsewhere(app: App) {
  // Calls the service directly, so the open screen keeps its old revision and its next edit is
  // outdated.
  const { body: plan } = await app.call(`${PLANS}/active`, { as: 'both' });
  const shown = screen.getAllByRole('tab').indexOf(screen.getByRole('tab', { selected: true }));
  // Three days on, wrapping at seven, is never the day on screen: from tab 5 it gives (5 + 3) % 7
  // = 1. The count of meals shown therefore stays the same.
  const { meals: others } = (plan as NutritionPlan).days[(shown + 3) % 7]!;
  const body = {
    expected_plan_revision_id: plan.id,
    meal_id: others.findLast((meal) => meal.slot_role === 'snack')!.id,
  };
  await app.call(`${PLANS}/${plan.id}/edits/remove-meal/confirm`, { as: 'both', body });
}

/**
 * Stops at the open confirmation dialog; the caller decides what happens to the confirming
 * request.
 */
async function chooseFirst(app: App) {
  await app.press('تعویض وعده');
  fireEvent.press(screen.getAllByRole('radio')[0]!);
  await app.press('بررسی تغییر');
}

test("a locked meal can't be removed, and can be unlocked after reopening the plan", async () => {
  const app = await openMeal();
  // Two failures are set, yet only the first press fails. That press has to use up both, so the
  // request must be repeated automatically once.
  app.service.fail({ path: PLANS, method: 'PUT', answer: 'dropped', times: 2 });
  await app.press('قفل وعده');
  screen.getByRole('button', { name: 'قفل وعده' });
  await app.press('قفل وعده');
  screen.getByText('این وعده قفل شده است');
  expect(screen.getByRole('button', { name: 'حذف وعده' })).toBeDisabled();

  screen.unmount();
  // A new app on the same service can only know about the lock if it was saved there.
  const again = await openMeal(app.service);
  await again.press('باز کردن قفل');
  expect(screen.queryByText('این وعده قفل شده است')).toBeNull();
});

test('a replaced meal is shown at once, and the selected day stays selected', async () => {
  const app = await openMeal();
  // The first unselected tab is tab 0 only if the plan opens on another day. The check for index 0
  // at the end relies on that.
  const [tab] = screen.getAllByRole('tab', { selected: false });
  fireEvent.press(tab!);
  fireEvent.press(meals()[0]!);
  const before = mealName();
  await chooseFirst(app);
  await app.press('تأیید تغییر');
  expect(mealName()).not.toBe(before);
  expect(screen.getAllByRole('tab').indexOf(screen.getByRole('tab', { selected: true }))).toBe(0);
  screen.getAllByText('نسخه ۳');
});

test('late responses of a closed replacement sheet are ignored, and its selection is cleared', async () => {
  const app = await openMeal();
  // Delays the list of replacements, so that it arrives when the sheet is already closed. Waiting
  // 6000 ms outlasts the 5000 ms delay.
  app.service.fail({ path: PLANS, method: 'GET', delay: 5000, times: 1 });
  await app.press('تعویض وعده');
  await app.press('بستن');
  await app.wait(6000);
  expect(screen.queryByText('یک جایگزین سازگار را انتخاب کن.')).toBeNull();

  await app.press('تعویض وعده');
  fireEvent.press(screen.getAllByRole('radio')[0]!);
  // Set after the list has loaded, to delay the preview of the chosen replacement instead. Its
  // late answer must not open the confirmation dialog.
  app.service.fail({ path: PLANS, method: 'POST', delay: 5000, times: 1 });
  await app.press('بررسی تغییر');
  await app.press('بستن');
  await app.wait(6000);
  expect(screen.queryByText('تأیید تغییر برنامه')).toBeNull();

  await app.press('تعویض وعده');
  // Disabled because nothing is selected in the reopened sheet, although a meal was chosen before
  // it was closed.
  expect(screen.getByRole('button', { name: 'بررسی تغییر' })).toBeDisabled();
});

test("a change can't be cancelled while it is being saved, and can be retried if it fails", async () => {
  const app = await openMeal();
  const before = mealName();
  await chooseFirst(app);
  // The delay keeps the request pending long enough to try both ways of cancelling, the button and
  // the back gesture; then it fails without saving anything.
  app.service.fail({ path: PLANS, method: 'POST', delay: 5000, answer: 'dropped', times: 1 });
  await app.press('تأیید تغییر');
  expect(screen.getByRole('button', { name: 'انصراف' })).toBeDisabled();
  await app.pressBack();
  screen.getByText('تأیید تغییر برنامه');
  await app.wait(12_000);
  screen.getByText(/^پاسخ سرویس نرسید/);
  await app.press('تأیید تغییر');
  expect(screen.queryByText('تأیید تغییر برنامه')).toBeNull();
  expect(mealName()).not.toBe(before);
});

test('a meal is removed by one press on the confirm button, even if every GET is slow', async () => {
  const app = await openMeal();
  const count = meals().length;
  // Without `times`, the rule holds for the rest of the test, including the reload of the plan
  // after the edit. The wait of 10 seconds covers three such GETs in a row.
  app.service.fail({ method: 'GET', delay: 3000 });
  await app.press('حذف وعده');
  await app.press('تأیید تغییر');
  await app.wait(10_000);
  expect(meals()).toHaveLength(count - 1);
});

test('replacing a food sends the ids of its plan and meal and of both foods', async () => {
  const app = await openMeal();
  const plan = app.queryClient.getQueryData<NutritionPlan>(nutritionKeys.plan('active'))!;
  // Finds the record behind the first card by its code. The dash in the prefix keeps a code like
  // `A1` from matching `A10`.
  const meal = plan.days.flatMap((day) => day.meals).find(({ meal_code }) => mealName().startsWith(`${meal_code} —`))!;
  const food = meal.foods[0]!;
  await app.press('تعویض ماده غذایی');
  await app.press(food.name_fa);
  screen.getByText(`جایگزین‌های ${food.name_fa}`);
  fireEvent.press(screen.getAllByRole('radio')[0]!);
  await app.press('بررسی تغییر');
  await app.press('تأیید تغییر');
  // Takes the last confirming request. The replacement's id is not known in advance, so it only
  // has to differ from the id of the original food.
  expect(app.requests.findLast(({ path }) => path.endsWith('/confirm'))?.body).toEqual({
    expected_plan_revision_id: plan.id,
    meal_id: meal.id,
    food_id: food.food_id,
    replacement_food_id: expect.not.stringMatching(food.food_id!),
  });
  expect(screen.queryByText(food.name_fa)).toBeNull();
});

test('a replaced meal and a regenerated day are shown even after a lost response', async () => {
  const app = await openMeal();
  const before = mealName();
  await chooseFirst(app);
  // With 'lost' the service saves the change but its answer never arrives, whereas 'dropped' saves
  // nothing. Set after the preview, which is a POST too and would otherwise use up the rule.
  app.service.fail({ path: PLANS, method: 'POST', answer: 'lost', times: 1 });
  await app.press('تأیید تغییر');
  expect(screen.queryByText('تأیید تغییر برنامه')).toBeNull();
  expect(mealName()).not.toBe(before);
  screen.getAllByText('نسخه ۳');

  app.service.fail({ path: PLANS, method: 'POST', answer: 'lost', times: 1 });
  await app.press('بازسازی وعده‌های باز این روز');
  // One revision more than after the replacement, so the regeneration was applied exactly once.
  screen.getAllByText('نسخه ۴');
  expect(screen.queryByText(/^ارتباط با سرویس برقرار نشد/)).toBeNull();
});

test('a removed meal and its dialog disappear even after a lost response', async () => {
  const app = await openMeal();
  const count = meals().length;
  await app.press('حذف وعده');
  app.service.fail({ path: PLANS, method: 'POST', answer: 'lost', times: 1 });
  await app.press('تأیید تغییر');
  expect(meals()).toHaveLength(count - 1);
  expect(screen.queryByText('تأیید تغییر برنامه')).toBeNull();
});

test.each([
  { edit: 'a removal', prepare: (app: App) => app.press('حذف وعده') },
  { edit: 'a replacement', prepare: chooseFirst },
])('$edit that fails shows an error, even if another phone has changed the plan', async ({ prepare }) => {
  const app = await openMeal();
  const before = mealName();
  await prepare(app);
  // Comes after `prepare`, so the preview still succeeds on the old revision, and before the
  // failure is set, so that this call doesn't use it up.
  await removeSnackElsewhere(app);
  app.service.fail({ path: PLANS, method: 'POST', answer: 'dropped', times: 1 });
  await app.press('تأیید تغییر');
  expect(mealName()).toBe(before);
  screen.getByText(/^پاسخ سرویس نرسید/);
  // Revision 3 is the other phone's work. A newer revision alone must not be taken as proof that
  // the member's own edit was saved.
  screen.getAllByText('نسخه ۳');
});

test('regenerating a day shows an error if it fails, even if another phone has changed the plan', async () => {
  const app = await openMeal();
  await removeSnackElsewhere(app);
  app.service.fail({ path: PLANS, method: 'POST', answer: 'dropped', times: 1 });
  await app.press('بازسازی وعده‌های باز این روز');
  screen.getByText(/^پاسخ سرویس نرسید/);
});

test('removing a meal fails after a change on another phone, and succeeds when repeated', async () => {
  const app = await openMeal();
  const count = meals().length;
  await removeSnackElsewhere(app);
  await app.press('حذف وعده');
  screen.getByText(/^برنامه در این میان تغییر کرده است/);
  // The failed attempt has brought in the current plan, so the same press now gets a preview.
  await app.press('حذف وعده');

  // Changes the plan while the dialog is open.
  await removeSnackElsewhere(app);
  await app.press('تأیید تغییر');
  screen.getByText(/^برنامه در این میان تغییر کرده است/);
  expect(meals()).toHaveLength(count);
  await app.press('حذف وعده');
  await app.press('تأیید تغییر');
  expect(meals()).toHaveLength(count - 1);
  expect(screen.queryByText(/^برنامه در این میان تغییر کرده است/)).toBeNull();
});

test.each([
  { step: 'preview', before: [], press: 'حذف وعده' },
  { step: 'confirmation', before: ['حذف وعده'], press: 'تأیید تغییر' },
])('the $step of a removal shows an error if another phone has regenerated the plan', async ({ before, press }) => {
  const app = await openMeal();
  for (const name of before) await app.press(name);
  const { id } = (await app.call(`${PLANS}/active`, { as: 'both' })).body;
  // Regenerating all seven days replaces the edited meal, and its card disappears with any error
  // inside it. The message must then come from `NutritionDayCard`, and regenerating the day clears
  // it.
  const body = { expected_plan_revision_id: id, day_indexes: [0, 1, 2, 3, 4, 5, 6] };
  await app.call(`${PLANS}/${id}/edits/partial-regenerate`, { as: 'both', body });
  await app.press(press);
  screen.getByText(/^برنامه در این میان تغییر کرده است/);
  await app.press('بازسازی وعده‌های باز این روز');
  expect(screen.queryByText(/^برنامه در این میان تغییر کرده است/)).toBeNull();
});

test('a late response to removing a meal opens no dialog on another page or after returning', async () => {
  const app = await openMeal();
  app.service.fail({ path: PLANS, method: 'POST', delay: 3000, times: 1 });
  await app.press('حذف وعده');
  act(() => router.push('/elsewhere'));
  // Outlasts the 3000 ms delay, so the preview arrives while another page is open.
  await app.wait(4000);
  expect(app.path()).toBe('/elsewhere');
  expect(screen.queryByText('تأیید تغییر برنامه')).toBeNull();
  act(() => router.back());
  await app.wait();
  expect(screen.queryByText('تأیید تغییر برنامه')).toBeNull();
  // The ignored response must not block the button: a new press opens the dialog as usual.
  await app.press('حذف وعده');
  screen.getByText('تأیید تغییر برنامه');
});

test("removing a main meal says that it waits for the physician's approval", async () => {
  const app = await openMeal();
  await app.press('حذف وعده');
  screen.getByText(/نیازمند بررسی دوباره پزشک/);
  await app.press('تأیید تغییر');
  // The message depends on the new revision: while its review is open, the removal is announced as
  // waiting and not as done.
  screen.getByText('این وعده پس از تأیید پزشک حذف می‌شود.');
  expect(screen.queryByText('وعده حذف شد.')).toBeNull();
});
