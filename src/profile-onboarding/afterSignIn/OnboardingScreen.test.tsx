/*
 * Plays the onboarding after sign-in against a sample service, from choosing a mode to the home
 * page. `open` starts the screen, the `answer…` helpers fill in whole stages, and the tests then
 * compare the visible question, the requests sent and the data stored by the service. A restart is
 * an unmount followed by another `open` with the same service; deleting the databases in between
 * makes it a second phone. Drafts and databases outlive a screen, so they are cleared after each
 * test.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { deleteAllDatabases } from '@/platform/testing/database';
import { openScreen } from '@/testing/openScreen';
import { people } from '../../../sample-service/people';
import { createSampleService } from '../../../sample-service/sampleService';
import { SecurePublicOnboardingDraftStore } from '../course/SecurePublicOnboardingDraftStore';
import { basics, safety, shared, stateAt, training } from '../testing/answers';
import { OnboardingScreen } from './OnboardingScreen';

/**
 * Signs in as the newcomer unless the options name someone else. `sent` lists the writes in order
 * without their prefix, so a PUT to `/api/v1/profile/shared` reads `/profile/shared`. The time
 * zone is left out so that exact comparisons cover answers only.
 */
const open = async (options: Partial<Parameters<typeof openScreen>[1]> = {}, cameFromQuestionnaire = false) => {
  const app = await openScreen(<OnboardingScreen cameFromQuestionnaire={cameFromQuestionnaire} />, {
    as: 'newcomer',
    ...options,
  });
  /** The paths to which answers were sent. */
  const sent = () =>
    app.requests
      .filter(({ method, path }) => method !== 'GET' && /^\/api\/v1\/(profile|nutrition)/.test(path))
      .map(({ path }) => path.replace('/api/v1', ''))
      .filter((path) => path !== '/profile/timezone');
  return { ...app, sent };
};

type App = Awaited<ReturnType<typeof open>>;

const write = (label: string, text: string) => fireEvent.changeText(screen.getByLabelText(label), text);
const choose = (name: string) => fireEvent.press(screen.getByRole('radio', { name }));

/**
 * Expects the first question of the shared profile to be open. The first two presses of "ادامه"
 * move between its questions and the third submits the stage.
 */
async function answerShared(app: App, birthDate = true) {
  write('نام نمایشی', 'نیلوفر');
  // Opens the date picker and confirms the date that it offers.
  if (birthDate) {
    await app.press('تاریخ تولد');
    await app.press('انتخاب');
  }
  choose('زن');
  await app.press('ادامه');
  write('قد (سانتی‌متر)', '۱۶۸');
  write('وزن (کیلوگرم)', '۶۴٫۵');
  await app.press('ادامه');
  choose('چربی‌سوزی');
  await app.press('ادامه');
}

/**
 * Goes through the three questions of the training stage; the last button saves it.
 */
async function answerTraining(app: App) {
  choose('مبتدی');
  write('دور کمر', '۷۴٫۵');
  await app.press('ادامه');
  write('روزهای تمرین در هفته', '۳');
  choose('باشگاه');
  await app.press('ادامه');
  choose('۴۵ دقیقه');
  choose('متوسط');
  fireEvent.press(screen.getByRole('checkbox', { name: 'موردی ندارم' }));
  await app.press('ذخیره و ادامه');
}

/**
 * Asks the service itself, so the tests see what was stored and not what the screen shows.
 */
const profileOf = async (app: App) => (await app.call('/api/v1/profile', { as: 'newcomer' })).body;

// Clears both drafts: the one without an owner, from before sign-in, and the one kept for the
// newcomer. Left behind, they would fill in the forms of the next test.
afterEach(async () => {
  deleteAllDatabases();
  await new SecurePublicOnboardingDraftStore().clear();
  await new SecurePublicOnboardingDraftStore({ userId: people.newcomer.id }).clear();
});

test('the training onboarding accepts Persian digits and a corrected weight, and ends on the home page', async () => {
  const app = await open();
  await app.press('تمرین');
  await answerShared(app);
  screen.getByText('پاسخ‌های ثبت‌شده 1 از 2');
  await answerTraining(app);
  screen.getByText('آماده‌ای شروع کنیم؟');

  // The system's back leads from the review to the training stage, and "بازگشت" leads on to the
  // shared profile. One "ادامه" then reaches the question about the weight.
  await app.pressBack();
  await app.press('بازگشت');
  await app.press('ادامه');
  // Typed as "۶۴٫۵", the weight comes back with Latin digits and a point.
  expect(screen.getByLabelText('وزن (کیلوگرم)').props.value).toBe('64.5');
  write('وزن (کیلوگرم)', '۶۳');
  await app.press('ادامه');
  await app.press('ادامه');
  // The first three presses pass the unchanged training stage, the last one confirms the review.
  for (const label of ['ادامه', 'ادامه', 'ذخیره و ادامه', 'تأیید و شروع']) await app.press(label);
  expect(app.path()).toBe('/member');
  // The answer "۳" for training days is stored as weekdays 0, 2 and 4, the waist "۷۴٫۵" as 74.5,
  // and the ticked "موردی ندارم" as an empty list.
  expect(await profileOf(app)).toMatchObject({
    display_name: 'نیلوفر',
    height_cm: 168,
    current_weight_kg: 63,
    waist_circumference_cm: 74.5,
    preferred_weekdays: [0, 2, 4],
    session_duration_minutes: 45,
    training_cautions: [],
  });
});

test("the onboarding resumes at the same stage after a restart, even if the profile can't be loaded", async () => {
  const first = await open();
  await first.press('تمرین');
  await answerShared(first);
  // The databases are kept here, so the second start still has what the first one stored on the
  // phone.
  screen.unmount();
  await open({ service: first.service, faults: [{ path: '/api/v1/profile', answer: 'dropped' }] });
  screen.getByText('برنامه تمرینت را تنظیم کن');
});

test('submitting a stage with a missing answer returns to its question and sends nothing', async () => {
  const app = await open();
  await app.press('تمرین');
  // Without a birth date the first two questions can still be passed. Only submitting the stage
  // leads back to question 1.
  await answerShared(app, false);
  screen.getByText('سؤال 1 از 3');
  screen.getByText('این مورد را وارد کنید.');
  expect(app.sent()).toEqual(['/profile/mode']);
});

test('an invalid answer from an earlier stage is named on submit, and nothing is sent', async () => {
  // Stored by an earlier version of the service, which allowed shorter names.
  const stored = { ...shared, display_name: 'ن' };
  // This status opens the training stage at once, without the mode and the shared profile being
  // answered in the test.
  const status = { completion_state: 'training_onboarding_incomplete', product_mode: 'training' };
  const app = await open({
    faults: [
      { path: '/api/v1/profile/status', answer: { status: 200, body: status } },
      { path: '/api/v1/profile/shared', answer: { status: 200, body: stored } },
    ],
  });
  await answerTraining(app);
  screen.getByText('نام نمایشی: نام نمایشی باید بین ۲ تا ۸۰ نویسه باشد.');
  expect(app.sent()).toEqual([]);
});

test('a second mode pressed while the first is being saved is ignored, and a failed save can be retried', async () => {
  const app = await open();
  // The delay keeps the first save running while the second mode is pressed.
  app.service.fail({ path: '/api/v1/profile/mode', delay: 100, times: 1 });
  fireEvent.press(screen.getByRole('button', { name: 'تمرین' }));
  await app.press('تغذیه');
  await app.wait(100);
  expect(app.sent()).toEqual(['/profile/mode']);
  app.service.fail({ path: '/api/v1/profile/shared', method: 'PUT', answer: 'lost', times: 2 });
  await answerShared(app);
  // After the failed save the last question is still open with its answer, so a single press is
  // enough to try again.
  expect(screen.getByRole('radio', { name: 'چربی‌سوزی' })).toBeOnTheScreen();
  await app.press('ادامه');
  screen.getByText('برنامه تمرینت را تنظیم کن');
});

test('the onboarding can be retried when the profile status fails to load', async () => {
  const app = await open({ faults: [{ path: '/api/v1/profile/status', answer: 'dropped' }] });
  // A status that failed to load must not be mistaken for a member who has yet to choose a mode.
  expect(screen.queryByText('بیشتر در چه زمینه‌ای به کمک نیاز داری؟')).toBeNull();
  app.service.clearFaults();
  await app.press('تلاش دوباره');
  screen.getByText('بیشتر در چه زمینه‌ای به کمک نیاز داری؟');
});

test('a finished onboarding opens the home page only once the profile status has loaded', async () => {
  const app = await open();
  await app.press('تمرین');
  await answerShared(app);
  await answerTraining(app);
  // Only one status request fails, so the first press stays on the page and the second one reaches
  // home.
  app.service.fail({ path: '/api/v1/profile/status', answer: 'dropped', times: 1 });
  await app.press('تأیید و شروع');
  screen.getByText(/^وضعیت پروفایلت دریافت نشد/);
  expect(app.path()).toBe('/');
  await app.press('ورود به خانه');
  expect(app.path()).toBe('/member');
});

test("medical answers that need a physician's review block the onboarding until they change", async () => {
  const app = await open();
  await app.press('تغذیه');
  await answerShared(app);
  // Two presses lead to the third medical question, which has the switch for dangerous symptoms.
  await app.press('ادامه');
  await app.press('ادامه');
  // Each call flips the switch: the first turns it on and blocks the onboarding, the second turns
  // it off again.
  const danger = () => fireEvent.press(screen.getByRole('switch', { name: 'علائم اورژانسی یا خطرناک' }));
  danger();
  await app.press('ادامه');
  screen.getByText(/به بررسی پزشک کروانتا نیاز دارد/);
  danger();
  await app.press('ارزیابی دوباره');
  screen.getByText('خارج از کروانتا هم تمرین می‌کنی؟');
});

const SAFETY = '/api/v1/nutrition/safety';
const blocking = { ...safety, conditions: [{ code: 'dialysis', details: null }], emergency_or_danger_symptoms: true };

describe('the medical questions', () => {
  // Saves directly at the service, as another phone would, without the open screen noticing.
  const tellElsewhere = (app: App) => app.call(SAFETY, { as: 'newcomer', method: 'PUT', body: blocking });
  const pressOn = async (app: App) => {
    // Both the shared profile and the medical stage have three questions, so three presses submit
    // either one.
    for (let question = 1; question <= 3; question += 1) await app.press('ادامه');
  };
  async function openAtMedical() {
    const app = await open();
    await app.press('تغذیه');
    await answerShared(app);
    return app;
  }

  test.each([
    { after: 'a step back', ways: [] },
    { after: 'choosing the same mode again', ways: ['تغذیه'] },
    { after: 'choosing other modes', ways: ['تمرین', 'تمرین و تغذیه'] },
  ])("start from another phone's answers after $after", async ({ ways }) => {
    const app = await openAtMedical();
    await tellElsewhere(app);
    // Leads from the medical questions to the shared profile; each further step back in the loop
    // leads to the choice of mode.
    await app.pressBack();
    for (const way of ways) {
      await app.pressBack();
      await app.press(way);
    }
    // Choosing a mode has loaded the answers, so the form must not need another GET.
    if (ways.length > 0) app.service.fail({ method: 'GET', answer: 'dropped' });
    // These presses submit the shared profile again, which opens the medical stage anew.
    await pressOn(app);
    app.service.clearFaults();
    screen.getByText(/به بررسی پزشک کروانتا نیاز دارد/);
    // Dialysis is already ticked from the other phone, so the press clears it, while the other
    // press adds the kidney disease. A form that had started empty would have ended with both
    // conditions.
    for (const name of ['دیالیز', 'کلیه']) fireEvent.press(screen.getByRole('checkbox', { name }));
    for (const name of ['ادامه', 'ادامه', 'ارزیابی دوباره']) await app.press(name);
    expect((await app.call(SAFETY, { as: 'newcomer' })).body).toMatchObject({
      conditions: [{ code: 'kidney_disease' }],
      can_continue_onboarding: false,
    });
  });

  test("can't be changed while they are being saved", async () => {
    const app = await openAtMedical();
    await app.press('ادامه');
    await app.press('ادامه');
    // Keeps the save running for two seconds, so the press on the switch falls into that time.
    app.service.fail({ path: SAFETY, method: 'PUT', delay: 2000 });
    await app.press('ادامه');
    const danger = screen.getByRole('switch', { name: 'علائم اورژانسی یا خطرناک' });
    fireEvent.press(danger);
    expect(danger).not.toBeChecked();
  });

  // Here the form was open before the other phone saved and isn't left in between. Its own
  // answers, left as the form offers them, match `safety` and replace the blocking ones.
  test('overwrite what another phone saved while they were open', async () => {
    const app = await openAtMedical();
    await tellElsewhere(app);
    await pressOn(app);
    expect((await app.call(SAFETY, { as: 'newcomer' })).body).toMatchObject(safety);
  });

  test('offer a retry instead of an empty form when their GET fails', async () => {
    const app = await openAtMedical();
    await tellElsewhere(app);
    screen.unmount();
    // With nothing left on the phone, the answers can only come from the service, whose first
    // reply is dropped. An empty form at this point could overwrite the stored dialysis.
    deleteAllDatabases();
    const second = await open({ service: app.service, faults: [{ path: SAFETY, answer: 'dropped', times: 1 }] });
    await second.press('تلاش دوباره');
    expect(screen.getByRole('checkbox', { name: 'دیالیز' })).toBeChecked();
  });
});

describe('when the service returns only its decision on the medical answers', () => {
  const dialysis = () => screen.getByRole('checkbox', { name: 'دیالیز' });
  const pressOn = async (app: App) => {
    for (let question = 1; question <= 3; question += 1) await app.press('ادامه');
  };

  // Goes back until the modes are offered, then presses one, and repeats this for each entry. From
  // the stage after the medical questions this takes three steps back: medical stage, shared
  // profile, mode. The limit of three keeps the loop from running on if the button doesn't appear.
  async function chooseAnew(app: App, ways: string[]) {
    for (const way of ways) {
      for (let stage = 0; stage < 3 && !screen.queryByRole('button', { name: 'تمرین' }); stage += 1)
        await app.pressBack();
      await app.press(way);
    }
  }

  /** Tells the service of a dialysis, and goes on to the next stage. */
  async function tellOfDialysis(way: string) {
    const service = createSampleService({ log: () => {} });
    // Taken before `service.fetch` is replaced, because the wrapper below would otherwise call
    // itself.
    const { fetch } = service;
    service.fetch = (async (url: string, init?: RequestInit) => {
      const reply = await fetch(url, init);
      // Other addresses and failed replies pass through unchanged.
      if (!url.endsWith(SAFETY) || !reply.ok) return reply;
      // Only the decision is kept. The conditions and the other answers are missing from the new
      // reply, so the phone learns whether it may go on but not why.
      const { can_continue_onboarding, requires_physician_review, message, outcome } = await reply.json();
      return Response.json({ can_continue_onboarding, requires_physician_review, message, outcome });
    }) as typeof fetch;
    const app = await open({ service });
    await app.press(way);
    await answerShared(app);
    fireEvent.press(dialysis());
    await pressOn(app);
    return app;
  }

  test.each([
    { way: 'تغذیه', next: 'خارج از کروانتا هم تمرین می‌کنی؟' },
    { way: 'تمرین و تغذیه', next: 'برنامه تمرینت را تنظیم کن' },
  ])('a second phone can complete «$way» without overwriting them', async ({ way, next }) => {
    const { service } = await tellOfDialysis(way);
    screen.unmount();
    // The next start acts as a second phone: the service remembers the dialysis, but this phone
    // holds no answers.
    deleteAllDatabases();
    const second = await open({ service });
    screen.getByText(next);
    // Steps back to the medical questions and passes them without changing anything, which must
    // lead on without a request.
    await second.pressBack();
    await pressOn(second);
    screen.getByText(next);
    await chooseAnew(second, ['تمرین', way]);
    // The first three presses submit the shared profile, the next three pass the medical stage.
    await pressOn(second);
    await pressOn(second);
    screen.getByText(next);
    // The untouched form of this phone is empty. Sending it would erase the dialysis that the
    // service knows of.
    expect(second.sent()).not.toContain('/nutrition/safety');

    // The nutrition mode continues with the exercise stage, which one press passes; the combined
    // mode has the training stage here.
    await (way === 'تغذیه' ? second.press('ادامه') : answerTraining(second));
    write('بودجه ماهانه غذا', '۹٬۰۰۰٬۰۰۰');
    for (const name of ['ادامه', 'ادامه', 'ادامه', 'ادامه', 'بازبینی برنامه']) await second.press(name);
    screen.getByText('آماده‌ای شروع کنیم؟');
    // The review must count the medical answers as given, although this phone has never seen them.
    expect(screen.queryByText('کامل نشده')).toBeNull();
  });

  test.each([
    { after: 'choosing the same mode again', ways: ['تغذیه'] },
    { after: 'choosing other modes', ways: ['تمرین', 'تمرین و تغذیه'] },
  ])('the phone that sent them still shows them after $after', async ({ ways }) => {
    // The databases stay in place here, so this phone can still show the answers that it sent
    // itself, even though the service no longer returns them.
    const app = await tellOfDialysis('تغذیه');
    await chooseAnew(app, ways);
    await pressOn(app);
    expect(dialysis()).toBeChecked();
  });

  test("a second phone's empty form doesn't lift a block, but goes on once another phone has lifted it", async () => {
    const { service } = await tellOfDialysis('تغذیه');
    screen.unmount();
    deleteAllDatabases();
    const app = await open({ service });
    // Calls made this way don't appear in `sent()`, which covers the requests of the screen only.
    // The check below depends on that.
    const tellElsewhere = (body: object) => app.call(SAFETY, { as: 'newcomer', method: 'PUT', body });
    await tellElsewhere(blocking);
    await app.pressBack();
    screen.getByText(/^پاسخ‌های پزشکی قبلی‌ات ثبت شده‌اند/);
    // The third press carries the label for a blocked form and must not send this phone's empty
    // answers.
    for (const name of ['ادامه', 'ادامه', 'ارزیابی دوباره']) await app.press(name);
    expect((await app.call(SAFETY, { as: 'newcomer' })).body.can_continue_onboarding).toBe(false);
    expect(app.sent()).not.toContain('/nutrition/safety');
    await tellElsewhere(safety);
    // The same button now goes on, because the decision at the service has changed and not because
    // of anything entered here.
    await app.press('ارزیابی دوباره');
    screen.getByText('خارج از کروانتا هم تمرین می‌کنی؟');
  });
});

// In each case the app can't read the new state from the service after saving: the GET requests
// fail or hang for ten minutes, or the PUT returns no body. The next stage must then follow from
// the answers just sent.
test.each([
  { when: 'every GET fails', fault: { method: 'GET', answer: { status: 500 } } },
  { when: 'no GET is answered', fault: { method: 'GET', delay: 600_000 } },
  { when: 'its PUT returns 204', fault: { path: '/api/v1/profile/shared', method: 'PUT', answer: { status: 204 } } },
] as const)('a saved stage opens the next one even if $when', async ({ fault }) => {
  const app = await open();
  app.service.fail(fault);
  await app.press('تمرین');
  await app.wait(4000);
  await answerShared(app);
  await app.wait(4000);
  screen.getByText('برنامه تمرینت را تنظیم کن');
  expect(screen.queryByRole('button', { name: 'تلاش دوباره' })).toBeNull();
  // Each stage was sent once. The missing confirmation must not lead to a second write.
  expect(app.sent()).toEqual(['/profile/mode', '/profile/shared']);
});

describe('answers given before sign-up', () => {
  // One draft is complete and stands at the review. The other stops before the nutrition
  // preferences, so sending it ends at that question.
  const given = {
    training: stateAt('training', 'review', { shared, training }),
    both: stateAt('both', 'nutrition_preferences', { shared, safety, training, nutritionBasics: basics }),
  };
  // The first store has no owner and holds what was answered before sign-in; the second belongs to
  // the newcomer's account.
  const onPhone = new SecurePublicOnboardingDraftStore();
  const ofNewcomer = new SecurePublicOnboardingDraftStore({ userId: people.newcomer.id });

  test('are sent and lead straight to the home page in the training mode', async () => {
    await onPhone.save(given.training);
    const app = await open({}, true);
    expect(app.path()).toBe('/member');
    // The order is fixed: first the mode, then the shared profile, then the training answers.
    expect(app.sent()).toEqual(['/profile/mode', '/profile/shared', '/profile']);
    // Once everything has arrived, neither store may keep a copy of the answers.
    expect([await onPhone.load(), await ofNewcomer.load()]).toEqual([{ status: 'missing' }, { status: 'missing' }]);
  });

  test('can be sent again after a request failed', async () => {
    await onPhone.save(given.both);
    const app = await open({ faults: [{ path: '/api/v1/nutrition/safety', answer: 'dropped' }] }, true);
    // Sending stops at the stage whose request failed and shows its form.
    screen.getByText('قبل از تغذیه، ایمنی مهم‌تر است');
    app.service.clearFaults();
    await app.press('تلاش دوباره');
    screen.getByText('برنامه غذایی را برای زندگی‌ات تنظیم کن');
    // The training answers come after the medical ones, so finding them at the service shows that
    // the retry sent the rest as well.
    expect(await profileOf(app)).toMatchObject({ experience_level: 'beginner', current_weight_kg: 64 });
  });

  test('can be changed and sent again after a lost response', async () => {
    const medical = { ...safety, conditions: [{ code: 'dialysis', details: null }], pregnant: true };
    await onPhone.save({ ...given.both, safety: medical });
    const path = '/api/v1/nutrition/safety';
    const app = await open({ faults: [{ path, method: 'PUT', answer: 'lost', times: 1 }] }, true);
    // The form starts from the draft, so dialysis and pregnancy are already on and each of the two
    // pairs swaps one answer for the other. The stored result would contain all four if the form
    // had started empty.
    for (const name of ['دیالیز', 'کلیه']) fireEvent.press(screen.getByRole('checkbox', { name }));
    await app.press('ادامه');
    for (const name of ['بارداری', 'شیردهی']) fireEvent.press(screen.getByRole('switch', { name }));
    await app.press('تلاش دوباره');
    screen.getByText('برنامه غذایی را برای زندگی‌ات تنظیم کن');
    expect((await app.call(path, { as: 'newcomer' })).body).toMatchObject({
      conditions: [{ code: 'kidney_disease' }],
      pregnant: false,
      breastfeeding: true,
    });
  });

  test('are deleted after choosing another mode, but only once the service has saved it', async () => {
    await onPhone.save(given.both);
    const app = await open({ faults: [{ path: '/api/v1/profile/mode', answer: 'dropped' }] }, true);
    await app.press('تمرین');
    // The draft now belongs to the newcomer and must stay complete for as long as the service
    // hasn't accepted the new mode.
    expect(await ofNewcomer.load()).toMatchObject({ status: 'valid', state: given.both });
    app.service.clearFaults();
    await app.press('تلاش دوباره');
    expect((await app.call('/api/v1/profile/status', { as: 'newcomer' })).body.product_mode).toBe('training');
    expect(await ofNewcomer.load()).toEqual({ status: 'missing' });
  });

  test('are sent at the next start, even if another account was used in between', async () => {
    await onPhone.save(given.both);
    const { service } = await open({ faults: [{ path: '/api/v1/profile', method: 'POST', answer: 'dropped' }] }, true);
    screen.unmount();
    service.clearFaults();
    // The other account must neither send nor delete the newcomer's remaining answers.
    await open({ as: 'training', service }, true);
    screen.unmount();
    // Opened without the questionnaire flag: the remaining answers are found in the newcomer's own
    // store.
    await open({ service });
    screen.getByText('برنامه غذایی را برای زندگی‌ات تنظیم کن');
    expect(await ofNewcomer.load()).toEqual({ status: 'missing' });
  });

  test("that need a physician's review lead to the medical questions", async () => {
    await onPhone.save({ ...given.both, safety: { ...safety, emergency_or_danger_symptoms: true } });
    await open({}, true);
    screen.getByText(/به بررسی پزشک کروانتا نیاز دارد/);
    screen.getByText('قبل از تغذیه، ایمنی مهم‌تر است');
  });
});
