/*
 * Runs the profile routes through a test service and checks refusals, progress through onboarding,
 * and requests that are sent twice. Each test opens its own service, so nothing that one test
 * saves reaches the next. The `as` names choose which sample member makes a call, and `newcomer`
 * starts without a profile.
 */
import { MINUTE } from '../days';
import { people } from '../people';
import { expectRefusals, openTestService } from '../testing/openTestService';

/**
 * A full set of valid shared answers. Tests spread it and override single fields to get a body
 * with exactly one fault.
 */
const shared = {
  birth_date: '1990-01-01',
  current_weight_kg: 80,
  display_name: 'آرش',
  fitness_goal: 'strength',
  height_cm: 178,
  sex: 'male',
};

test('invalid profile answers and account deletion requests are refused', () => {
  // Returns the request part of a case; the expected status, code and fields are spread beside it
  // below.
  const change = (body: object) => ({
    path: '/api/v1/profile',
    method: 'PATCH' as const,
    as: 'training' as const,
    body,
  });
  // The `fields` name what the member must correct, which isn't always what was sent:
  // `training_location: 'home'` alone is answered with the missing `home_training_setup`, and
  // `trains: true` with its four missing details. The body with `height_cm: 178.5` and an unknown
  // `colour` expects both names in one reply, so checking must not stop at the first fault.
  return expectRefusals([
    {
      path: '/api/v1/profile/timezone',
      method: 'PUT',
      as: 'training',
      body: { timezone: 'Asia/Nowhere' },
      status: 422,
      code: 'TIMEZONE_INVALID',
      fields: ['timezone'],
    },
    { path: '/api/v1/profile/shared', as: 'newcomer', status: 404, code: 'SHARED_PROFILE_NOT_FOUND' },
    { path: '/api/v1/profile', as: 'nutrition', status: 404, code: 'PROFILE_NOT_FOUND' },
    {
      path: '/api/v1/profile/shared',
      method: 'PUT',
      as: 'newcomer',
      body: { ...shared, birth_date: '2010-01-01' },
      status: 422,
      code: 'AGE_NOT_SUPPORTED',
      fields: ['birth_date'],
    },
    {
      ...change({ preferred_weekdays: [0] }),
      status: 422,
      code: 'PREFERRED_WEEKDAYS_INVALID',
      fields: ['preferred_weekdays'],
    },
    {
      ...change({ training_location: 'home' }),
      status: 422,
      code: 'HOME_TRAINING_SETUP_REQUIRED',
      fields: ['home_training_setup'],
    },
    {
      ...change({ height_cm: 178.5, colour: 'red' }),
      status: 422,
      code: 'VALIDATION_ERROR',
      fields: ['height_cm', 'colour'],
    },
    {
      path: '/api/v1/nutrition/structured-exercise',
      method: 'PUT',
      as: 'both',
      body: { trains: true },
      status: 422,
      code: 'VALIDATION_ERROR',
      fields: ['exercise_type', 'days_per_week', 'minutes_per_session', 'intensity'],
    },
    {
      path: '/api/v1/account-deletion',
      as: 'both',
      body: { confirmation: 'DELETE', password: 'a guess' },
      status: 403,
      code: 'INVALID_REAUTHENTICATION',
    },
    {
      path: '/api/v1/account-deletion/cancel',
      as: 'both',
      body: { confirmation: 'CANCEL' },
      status: 409,
      code: 'NO_PENDING_DELETION',
    },
  ]);
});

test('the completion state names the next missing section until the profile is ready', async () => {
  const { call } = openTestService();
  const put = (path: string, body: object) => call(`/api/v1/${path}`, { method: 'PUT', as: 'newcomer', body });
  const state = async () => (await call('/api/v1/profile/status', { as: 'newcomer' })).body.completion_state;

  // The mode `both` needs all four sections, so every step of the order can be observed. A call
  // with a body and no method reaches the POST route.
  await call('/api/v1/profile/mode', { as: 'newcomer', body: { product_mode: 'both' } });
  expect(await state()).toBe('shared_profile_incomplete');
  await put('profile/shared', shared);
  expect(await state()).toBe('medical_review_information_incomplete');

  // Answers that the service already holds for `both` serve as the newcomer's valid input, which
  // saves writing out a long body here.
  const { body: safety } = await call('/api/v1/nutrition/safety', { as: 'both' });
  // The reply mixes the stored answers with the verdict computed from them. The four verdict
  // fields are taken out so that `answers` holds nothing but input.
  const { can_continue_onboarding, requires_physician_review, outcome, message, ...answers } = safety;
  // These answers are saved although they block onboarding. The section therefore counts as open,
  // and the state below stays the same as before the save.
  expect((await put('nutrition/safety', { ...answers, emergency_or_danger_symptoms: true })).body).toMatchObject({
    can_continue_onboarding: false,
  });
  expect(await state()).toBe('medical_review_information_incomplete');
  // Saving again without the danger flag replaces the blocking answers and lets the state move on
  // to training.
  await put('nutrition/safety', answers);
  expect(await state()).toBe('training_onboarding_incomplete');

  const { body: profile } = await call('/api/v1/profile', { as: 'both' });
  // Takes out the values that aren't answers before the rest is sent as the newcomer's own.
  const { user_id, weight_measured_at, profile_photo_url, workout_generation_method, ...training } = profile;
  // `shared` is spread last so that the newcomer's own name, weight and other shared answers win
  // over those copied from `both`.
  await call('/api/v1/profile', { as: 'newcomer', body: { ...training, ...shared } });
  expect(await state()).toBe('nutrition_onboarding_incomplete');
  await put('nutrition/profile', (await call('/api/v1/nutrition/profile', { as: 'both' })).body);
  expect(await state()).toBe('both_ready');
});

test("the physician sees the member's latest answers, without those that the last save left out", async () => {
  const { call } = openTestService();
  const profile = '/api/v1/nutrition/profile';
  const { body: stored } = await call(profile, { as: 'waiting' });
  const meal = (await call('/api/v1/nutrition/meal-catalogue', { as: 'waiting' })).body.items[0];
  // The meal comes from the catalogue of this service, because its id must lead to a name when the
  // physician's summary is built.
  const disliked_catalogue_items = [{ target_type: 'meal', target_id: meal.id }];
  // The saves run one after the other, and each starts from `stored`, not from the save before.
  // The second body therefore lacks the -0.4 of the first, which must be gone from the summary.
  for (const change of [{ target_weight_change_kg_per_week: -0.4 }, { disliked_catalogue_items }]) {
    await call(profile, { method: 'PUT', as: 'waiting', body: { ...stored, ...change } });
  }

  const { body: cases } = await call('/api/v1/nutrition/physician/reviews?view=claimed', { as: 'physician' });
  // The list can hold cases of several members, so this member's case is found by its display
  // name.
  const own = cases.find(
    (review: { member_display_name: string }) => review.member_display_name === people.waiting.name,
  );
  const { body: plan } = await call(`/api/v1/nutrition/physician/plans/${own.plan_id}`, { as: 'physician' });
  // The refrigerator and the 45 minutes are the values assumed in `reviewProfileSummary` for
  // answers that the profile lacks. An array has to match in length too, so the disliked meal must
  // be the only food item. The exercise is null because none is stored for this member.
  expect(plan.profile_summary.nutrition).toMatchObject({
    refrigerator_access: true,
    maximum_cooking_time_minutes: 45,
    target_weight_change_kg_per_week: null,
    food_items: [{ kind: 'disliked', name: meal.name_fa }],
    structured_exercise: null,
  });
});

test('a weight sent twice with the same request id is stored once, and updates both profiles', async () => {
  const { call } = openTestService();
  const body = { request_id: '3f0c2a52-6a52-4a5e-9d0e-0a4a3b1c2d3e', weight_kg: 65.4 };
  const send = (change = {}) => call('/api/v1/profile/body-measurements', { as: 'both', body: { ...body, ...change } });
  // Both replies must be equal, so the repeated request gets the first result back instead of a
  // second measurement.
  expect((await send()).body).toEqual((await send()).body);
  // The same request id with another weight is a conflict, not a repetition.
  expect((await send({ weight_kg: 70 })).status).toBe(409);
  // 654 gets 422 and not 409 although the id is already in use, so the range of the weight is
  // checked before the id.
  expect((await send({ weight_kg: 654 })).status).toBe(422);
  // The refused weights of 70 and 654 must leave no trace: both profiles still show 65.4.
  for (const path of ['/api/v1/profile', '/api/v1/profile/shared']) {
    expect((await call(path, { as: 'both' })).body.current_weight_kg).toBe(65.4);
  }
});

test('an account deletion can be cancelled 14 minutes after the sign-in', async () => {
  const { call, wait } = openTestService();
  const send = (path: string, body: object) => call(`/api/v1/account-deletion${path}`, { as: 'training', body });
  expect((await send('', { confirmation: 'DELETE', password: 'korvanta123' })).body.status).toBe('pending');
  wait(14 * MINUTE);
  expect((await send('/cancel', { confirmation: 'CANCEL' })).body.status).toBe('cancelled');
  // Reads the request back to show that the cancellation was stored and not just reported in the
  // reply.
  expect((await call('/api/v1/account-deletion', { as: 'training' })).body.status).toBe('cancelled');
});

test('a photo sent twice with the same idempotency key is stored once', async () => {
  const { origin, service, signIn } = openTestService();
  const token = await signIn('training');
  // Has to be the same in the header and in the body, where two more hyphens precede it and two
  // follow the last one.
  const boundary = '----KorvantaBoundarym1a2b3c40';
  // Writes the multipart body by hand, so a test can choose the key and the type of the part. The
  // lines are joined with CRLF, as the format requires.
  const upload = async (key: string, contentType = 'image/png') => {
    const reply = await service.fetch(`${origin}/api/v1/profile/photo`, {
      method: 'PUT',
      headers: {
        Authorization: `Bearer ${token}`,
        Origin: origin,
        'Content-Type': `multipart/form-data; boundary=${boundary}`,
        'Idempotency-Key': key,
      },
      body: [
        `--${boundary}`,
        'Content-Disposition: form-data; name="file"; filename="profile-photo.png"',
        `Content-Type: ${contentType}`,
        '',
        'picture',
        `--${boundary}--`,
        '',
      ].join('\r\n'),
    });
    // The status isn't checked here, so a refusal comes back as its JSON body and can be compared
    // by `code`.
    return reply.json();
  };
  // Both uploads start before either is answered. The second has to wait for the result of the
  // first, because a finished reply may not exist yet.
  const [first, again] = await Promise.all([upload('first-key'), upload('first-key')]);
  expect(again).toEqual(first);
  // The photo is fetched without a token, as an image element would do it.
  const photo = await service.fetch(`${origin}${first.profile_photo_url}`);
  expect([photo.headers.get('Content-Type'), await photo.text()]).toEqual(['image/png', 'picture']);
  // A new key means a new upload, which gets a new random URL even for the same bytes.
  expect(await upload('second-key')).not.toEqual(first);
  expect((await upload('third-key', 'image/gif')).code).toBe('unsupported_format');
  // This key has 5 characters and is refused, while the keys of 9 characters above are accepted.
  expect((await upload('short')).code).toBe('INVALID_IDEMPOTENCY_KEY');
});
