/*
 * Tests the tracking routes through the app's own API clients, against a sample service that runs
 * in the process. `openLog` gives each test its own service, a signed-in session and a clock that
 * moves only when told to. Most steps build on the entries that the sample data already holds for
 * the day, so tests take a baseline first and compare with it.
 */
import { createNutritionPlanActionsApi } from '@/nutrition-plans/meals/mealActionsApi';
import { createNutritionPlanApi } from '@/nutrition-plans/plans/nutritionPlanApi';
import { createNutritionTrackingApi } from '@/nutrition-tracking/nutritionTrackingApi';
import { foodId } from '../foods/foods';
import { planIds } from '../lives/planIds';
import { people } from '../people';
import { createSampleService } from '../sampleService';
import { expectRefusals } from '../testing/openTestService';
import { signInWithApp } from '../testing/signInWithApp';

/**
 * Noon in UTC, so the few seconds that a test waits don't carry it into another day.
 */
const start = Date.parse('2026-12-24T12:00:00Z');
const today = '2026-12-24';

async function openLog(as: keyof typeof people = 'nutrition') {
  // The service reads this variable through `now` at each call, so `wait` ages photos without a
  // real delay.
  let time = start;
  const service = createSampleService({ log: () => {}, now: () => time });
  const session = await signInWithApp(service.fetch, as);
  return {
    service,
    session,
    log: createNutritionTrackingApi(session.request, session.download),
    wait: (milliseconds: number) => (time += milliseconds),
  };
}

// Each request is wrong in one respect. 30 February has the right format but doesn't exist, and
// the plan id passes as a UUID, so it gets past validation and fails only when the food is looked
// up.
test('invalid dates, unknown foods, photos without consent and lab uploads without a file are refused', () =>
  expectRefusals([
    {
      path: '/api/v1/nutrition/tracking/days/2025-02-30',
      as: 'both',
      status: 422,
      code: 'VALIDATION_ERROR',
      fields: ['date'],
    },
    {
      path: '/api/v1/nutrition/adherence?start=2025-02-10&end=2025-02-01',
      as: 'both',
      status: 422,
      code: 'INVALID_DATE_RANGE',
      fields: ['end'],
    },
    {
      path: '/api/v1/nutrition/tracking/entries/catalogue',
      as: 'both',
      body: {
        entry_date: '2025-03-01',
        food_id: planIds('nutrition', people.both.id, 0).planId,
        grams: 10,
        note: null,
      },
      status: 404,
      code: 'FOOD_NOT_FOUND',
    },
    {
      path: '/api/v1/nutrition/tracking/photo-estimates?language=fa',
      method: 'POST',
      as: 'both',
      status: 422,
      code: 'THIRD_PARTY_PROCESSING_CONSENT_REQUIRED',
    },
    {
      path: '/api/v1/nutrition/labs',
      method: 'POST',
      as: 'both',
      status: 422,
      code: 'VALIDATION_ERROR',
      fields: ['file'],
    },
  ]));

// The steps build on each other: the quick entry of 500 kcal stays in the log, so later
// expectations include it.
test('the day adds up after food is logged, weighed, halved, skipped and removed', async () => {
  const { log } = await openLog();
  const read = () => log.getDailyTracking(today);
  const energy = async () => Math.round((await read()).actual_totals.energy_kcal ?? 0);
  // Adds up the entries independently of `actual_totals`, to compare the two at the end.
  const sum = async () =>
    Math.round((await read()).entries.reduce((total, { nutrients }) => total + (nutrients.energy_kcal ?? 0), 0));
  const before = await energy();

  await log.addCatalogueFood({ entry_date: today, food_id: foodId('banana'), grams: 200, note: null });
  // Relies on a new entry being the last one of the day.
  const banana = (await read()).entries.at(-1)!;
  const twoHundred = await energy();
  await log.editEntry(banana.id, { grams: 100 });
  // A precision of -1 allows a difference of less than 5 kcal, which the rounding of each energy
  // needs.
  expect((await energy()) - before).toBeCloseTo((twoHundred - before) / 2, -1);
  await log.removeEntry(banana.id);
  expect(await energy()).toBe(before);

  await log.addQuickApproximation({ entry_date: today, display_name: 'مهمانی', calories: 500, protein_g: null });
  expect(await energy()).toBe(before + 500);

  const planned = (await read()).entries.find(({ planned_meal_id }) => planned_meal_id)!;
  // An entry that comes from the plan can't be weighed; its amount changes through the portion
  // ratio instead.
  await expect(log.editEntry(planned.id, { grams: 5 })).rejects.toMatchObject({ code: 'USE_PLANNED_MEAL_ADJUSTMENT' });
  const half = { entry_date: today, status: 'adjusted', portion_ratio: 0.5 } as const;
  await log.adjustPlannedMeal(planned.planned_meal_id!, half);
  // Half a portion takes away half of the planned energy, while the 500 kcal from before remain.
  expect(await energy()).toBeCloseTo(before + 500 - (planned.nutrients.energy_kcal ?? 0) / 2, -1);
  await log.adjustPlannedMeal(planned.planned_meal_id!, { entry_date: today, status: 'skipped', portion_ratio: null });
  // Checking in as «on plan» must not bring back the meal that was skipped just before.
  const day = await log.saveDailyCheckIn({ entry_date: today, status: 'on_plan' });
  expect(day.entries.map(({ planned_meal_id }) => planned_meal_id)).not.toContain(planned.planned_meal_id);
  expect(await sum()).toBe(await energy());
});

test('«on plan» logs the planned meals unless the day has enough data, and «off plan» removes them again', async () => {
  const { log } = await openLog();
  const checkIn = async (status: 'on_plan' | 'off_plan') =>
    (await log.saveDailyCheckIn({ entry_date: today, status })).entries;
  // The baseline holds the planned meals already logged, which «off plan» has to leave in place.
  const { entries } = await log.getDailyTracking(today);
  expect((await checkIn('on_plan')).length).toBeGreaterThan(entries.length);
  expect(await checkIn('off_plan')).toEqual(entries);

  // 1500 kcal give the day enough data, so «on plan» adds no meals. The one additional entry is
  // the quick one, and «off plan» keeps it, as it didn't come from the check-in.
  await log.addQuickApproximation({ entry_date: today, display_name: 'مهمانی', calories: 1500, protein_g: null });
  expect(await checkIn('on_plan')).toHaveLength(entries.length + 1);
  expect(await checkIn('off_plan')).toHaveLength(entries.length + 1);
});

test('a logged meal stays as it was when it is replaced in the plan', async () => {
  const { log, session } = await openLog();
  const plan = (await createNutritionPlanApi(session.request, session.download).getActive())!;
  // Read before the replacement, to have the entry as it was eaten.
  const eaten = (await log.getDailyTracking(today)).entries.find(({ planned_meal_id }) => planned_meal_id)!;
  const edits = createNutritionPlanActionsApi(session.request);
  const meal_id = eaten.planned_meal_id!;
  const [other] = (await edits.getMealReplacementOptions(plan.id, meal_id)).options;
  await edits.confirmReplaceMeal(plan.id, {
    expected_plan_revision_id: plan.id,
    meal_id,
    replacement_meal_id: other!.id,
  });
  const half = { entry_date: today, status: 'adjusted', portion_ratio: 0.5 } as const;
  // The replaced meal is no longer in the active plan, so it can't be adjusted, though its entry
  // is still in the log.
  await expect(log.adjustPlannedMeal(meal_id, half)).rejects.toMatchObject({ code: 'ACTIVE_PLAN_MEAL_NOT_FOUND' });
  expect((await log.getDailyTracking(today)).entries).toContainEqual(eaten);
});

test('the sample log has adherence, weights, entries and recent foods for the last days', async () => {
  const { log } = await openLog();
  const { days, weight_trend } = await log.getAdherence('2026-12-15', today);
  expect(days.filter(({ status }) => status === 'sufficient').length).toBeGreaterThan(6);
  expect(weight_trend.length).toBeGreaterThan(0);
  const history = await log.getTrackingHistory('2026-12-01', today);
  // History leaves out days with neither entries nor a check-in, so 24 days give only 9.
  expect(history).toHaveLength(9);
  // A check-in alone would put a day into the history too; in the sample each listed day also has
  // entries.
  expect(history.every(({ entries }) => entries.length > 0)).toBe(true);
  expect((await log.getRecentFoods(3)).length).toBeGreaterThan(0);
});

test('the check-in of each sample day agrees with its entries', async () => {
  const { log } = await openLog('both');
  const { days } = await log.getAdherence('2026-12-10', today);
  const logs = await Promise.all(days.map(({ date }) => log.getDailyTracking(date)));
  // Derives the expected check-in from the entries: a partly eaten planned meal makes it «mostly
  // on plan», other entries «on plan».
  const expected = logs.map(({ data_status, entries }, index) => {
    const isLeftInPart = entries.some(({ source }) => source === 'planned_adjusted');
    // The last day is today, which hasn't been checked in yet even if it has entries.
    const isOpen = entries.length === 0 || index === logs.length - 1;
    return { status: data_status, said: isOpen ? 'not_recorded' : isLeftInPart ? 'mostly_on_plan' : 'on_plan' };
  });
  expect(days.map(({ status, check_in_status: said }) => ({ status, said }))).toEqual(expected);
  // Makes sure that the sample contains all three answers; otherwise the comparison above could
  // pass without testing one of them.
  expect(new Set(expected.map(({ said }) => said)).size).toBe(3);
});

test('a meal photo is estimated, corrected and logged once', async () => {
  const { log, session, wait } = await openLog();
  // Uses the session directly in order to set the consent header and the key by hand.
  const photo = (await session.upload({
    path: '/api/v1/nutrition/tracking/photo-estimates?language=fa',
    method: 'POST',
    headers: { 'X-Korvanta-Food-Photo-Consent': 'true', 'Idempotency-Key': 'one-and-only' },
    parts: [{ name: 'file', bytes: new Uint8Array([1]), filename: 'food-photo.jpg', contentType: 'image/jpeg' }],
  })) as { id: string; status: string };
  expect(photo.status).toBe('queued');
  // Beyond the 5 seconds after which a photo counts as estimated.
  wait(6000);
  const estimate = await log.getPhotoEstimate(photo.id);
  expect(estimate).toMatchObject({ status: 'estimated', macro_totals_complete: false });
  // One item has no food yet, so confirming is refused until it is removed below.
  await expect(log.confirmPhoto(photo.id, { entry_date: today })).rejects.toMatchObject({
    code: 'UNRESOLVED_ITEMS_REQUIRE_EDIT',
  });
  const unknown = estimate.items.find(({ mapping_status }) => mapping_status === 'unresolved')!;
  await log.correctPhotoItem(photo.id, unknown.item_id, { remove: true });
  // Counted after the refused confirmation, so entries that it had logged by mistake would not
  // show up in the difference below.
  const count = (await log.getDailyTracking(today)).entries.length;
  await log.confirmPhoto(photo.id, { entry_date: today });
  await log.confirmPhoto(photo.id, { entry_date: today });
  // Two recognized foods remain, so the log grows by 2. If the second confirmation logged them
  // again, it would grow by 4.
  expect((await log.getDailyTracking(today)).entries).toHaveLength(count + 2);
});

test('a physician asks for tests, the member answers with a file, and the review goes on', async () => {
  const { log, service, session } = await openLog('waiting');
  // Signs in to the same service, so the physician and the member see the same plan.
  const physician = (await signInWithApp(service.fetch, 'physician')).request;
  const { planId } = planIds('nutrition', people.waiting.id, 0);
  const desk = `/api/v1/nutrition/physician/plans/${planId}`;
  const asked = { expected_plan_revision_id: planId, requested_tests: ['قند خون'], user_visible_reason: 'فشار خون' };
  await physician({ path: `${desk}/request-labs`, method: 'POST', body: asked });
  const status = async () => ((await physician({ path: desk })) as { review_status: string }).review_status;
  expect(await status()).toBe('awaiting_lab_information');

  const [request] = await log.getLabRequests();
  const file = { name: 'file', filename: 'lab-document.pdf', contentType: 'application/pdf' };
  // Takes the content as text, so a file can break the PDF format while its name and content type
  // stay the same.
  const send = (text: string) =>
    session.upload({
      path: '/api/v1/nutrition/labs',
      method: 'POST',
      parts: [
        { ...file, bytes: new TextEncoder().encode(text) },
        { name: 'request_ids', value: request!.id },
      ],
    });
  // The declared type is right, so the refusal has to come from the bytes.
  await expect(send('no PDF')).rejects.toMatchObject({ code: 'INVALID_LAB_DOCUMENT' });
  // The two uploads run one after the other, since the second `await` starts only once the first
  // is done. That fixes which of them is the duplicate.
  expect([await send('%PDF-1.7 %%EOF'), await send('%PDF-1.7 %%EOF')]).toEqual([
    { duplicate: false },
    { duplicate: true },
  ]);
  // Sending the file is enough to move the plan on from waiting for lab information.
  expect(await status()).toBe('in_review');

  const [document] = await log.getLabDocuments();
  const { access_url } = await log.grantLabAccess(document!.id);
  // The base lets `URL` parse an address without a host; no request goes to it.
  const token = new URL(access_url, 'https://x.example').searchParams.get('token')!;
  expect((await log.downloadLabDocument(document!.id, token)).bytes.length).toBeGreaterThan(10);
  // Being signed in as the owner is not enough without the granted token.
  await expect(log.downloadLabDocument(document!.id, 'guessed')).rejects.toMatchObject({ status: 403 });
});
