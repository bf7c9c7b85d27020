/*
 * Connects the HTTP routes for the food log, its history and meal photos to the shared stores.
 * Each handler takes the member from the session, checks the input against a strict schema and
 * leaves the change to the store. Adding food, adjusting a planned meal and checking in reply with
 * the whole day read anew, while weighing or removing an entry replies without a body. Photo
 * routes first find the photo for the signed-in member and then act on it.
 */
import { z } from 'zod';
import { type FoodPhotoItemCorrection } from '@/nutrition-tracking/photoEstimates/foodPhotoRecords';
import { dateAt, datesFrom, daysBetween } from '../days';
import { date, numberInQuery, text, uuid } from '../fields';
import { invalidFields, notFound, Problem } from '../problem';
import { openProfiles } from '../profile-onboarding/profiles';
import { readBody, readJson, readQuery, readValue } from '../requests';
import { type Subject } from '../serviceContext';
import { onceForEachKey, readUpload, sendFile } from '../uploads';
import { openFoods } from '../foods/foods';
import { openFoodLog } from './foodLog';
import { openFoodPhotos } from './foodPhotos';
import { openAccessGrants } from './accessGrants';

/**
 * Counts both ends, so a full leap year fits.
 */
const LONGEST_RANGE = 366;

const dayParams = z.strictObject({ date });
const rangeQuery = z.strictObject({ start: date, end: date });
const limitQuery = z.strictObject({ limit: numberInQuery({ max: 100 }).optional() });
/**
 * Shared by new entries, weighing and photo corrections, so the same limits hold for all of them.
 */
const grams = z.number().min(0.1).max(10_000);
const catalogueEntry = z.strictObject({ entry_date: date, food_id: uuid, grams, note: text({ max: 500 }).nullable() });
const quickEntry = z.strictObject({
  entry_date: date,
  display_name: text({ max: 160 }),
  calories: z.number().min(1).max(20_000),
  protein_g: z.number().min(0).max(1000).nullable(),
});
const weight = z.strictObject({ grams });
/**
 * The ratio may be null because a skipped meal has none. The route checks that an adjusted one
 * does have it.
 */
const adjustment = z.strictObject({
  entry_date: date,
  status: z.enum(['adjusted', 'skipped']),
  portion_ratio: z.number().min(0.01).max(3).nullable(),
});
const checkIn = z.strictObject({
  entry_date: date,
  status: z.enum(['on_plan', 'mostly_on_plan', 'off_plan', 'not_recorded']),
});
const photoConfirmation = z.strictObject({ entry_date: date });
/**
 * Strict, so a removal that also sends an amount is refused.
 */
const removed = z.strictObject({ remove: z.boolean() });
/**
 * Without `food_id` only the amount changes and the item keeps its food.
 */
const corrected = z.strictObject({ estimated_amount: grams, food_id: uuid.optional(), remove: z.boolean() });
/** Removing an item needs no amount. */
const itemCorrection = (body: unknown): FoodPhotoItemCorrection =>
  (body as { remove?: unknown } | null)?.remove === true
    ? { ...readValue(body, removed), remove: true }
    : { ...readValue(body, corrected), remove: false };
const languageQuery = z.strictObject({ language: z.enum(['fa', 'en']).optional() });

const photoRule = {
  field: 'file',
  maxBytes: 8 * 1024 * 1024,
  contentTypes: ['image/jpeg', 'image/png', 'image/webp'],
};

/** The member's food log, its history, and the meal photos. */
export const trackingPaths: Subject = (context) => {
  const { api, signedIn } = context;
  // The photos write to this same log, so a confirmed photo shows up in the day's record.
  const foodLog = context.shared(openFoodLog);
  const photos = context.shared(openFoodPhotos);
  const foods = context.shared(openFoods);
  const profiles = context.shared(openProfiles);
  const grants = context.shared(openAccessGrants);
  const TRACKING = '/nutrition/tracking';

  function datesOf({ start, end }: { start: string; end: string }): string[] {
    // The same start and end give 1 day. From 2025-02-10 to 2025-02-01 it is -9 + 1 = -8, which is
    // refused.
    const count = daysBetween(start, end) + 1;
    if (count < 1 || count > LONGEST_RANGE) {
      throw invalidFields([{ field: 'end', code: 'range', message: 'Not after the start' }], 'INVALID_DATE_RANGE');
    }
    return datesFrom(start, count);
  }

  api.get(`${TRACKING}/days/:date`, signedIn, (c) => {
    // Wrapped in an object so that an error names the field `date`.
    const { date: day } = readValue({ date: c.req.param('date') }, dayParams);
    return c.json(foodLog.record(c.var.person.id, day));
  });

  api.get(`${TRACKING}/history`, signedIn, (c) =>
    c.json(
      datesOf(readQuery(c, rangeQuery, 'INVALID_DATE_RANGE')).flatMap((day) => {
        const { entries, check_in_status } = foodLog.record(c.var.person.id, day);
        // A check-in without any entries is enough to list the day. Other days return an empty
        // list, which `flatMap` drops.
        const isLogged = entries.length > 0 || check_in_status !== 'not_recorded';
        return isLogged ? { entry_date: day, entries, check_in_status } : [];
      }),
    ),
  );

  api.get('/nutrition/adherence', signedIn, (c) => {
    const range = readQuery(c, rangeQuery, 'INVALID_DATE_RANGE');
    const days = datesOf(range).map((day) => foodLog.adherence(c.var.person.id, day));
    const weight_trend = profiles
      .of(c.var.person)
      .measurements.filter(({ weight_kg, measured_at }) => {
        // Turns the time into a calendar date, so weighings on the last day count whatever their
        // hour. ISO dates compare correctly as strings.
        const day = dateAt(Date.parse(measured_at));
        return weight_kg !== null && day >= range.start && day <= range.end;
      })
      .map(({ measured_at, weight_kg }) => ({ measured_at, weight_kg }));
    return c.json({ days, weight_trend });
  });

  api.get(`${TRACKING}/recent-foods`, signedIn, (c) =>
    c.json(foodLog.recentFoods(c.var.person.id, readQuery(c, limitQuery).limit ?? 20)),
  );

  api.post(`${TRACKING}/entries/catalogue`, signedIn, async (c) => {
    const { entry_date, food_id, grams: amount } = await readBody(c, catalogueEntry);
    const food = foods.byId(food_id);
    // A removed food can't be logged any more and gets the same answer as an unknown one.
    if (!food || food.isRemoved) throw notFound('The food', 'FOOD_NOT_FOUND');
    foodLog.addFood(c.var.person.id, entry_date, food, amount);
    return c.json(foodLog.record(c.var.person.id, entry_date), 201);
  });

  api.post(`${TRACKING}/entries/quick`, signedIn, async (c) => {
    const { entry_date, display_name, calories, protein_g } = await readBody(c, quickEntry);
    foodLog.addQuick(c.var.person.id, entry_date, display_name, calories, protein_g);
    return c.json(foodLog.record(c.var.person.id, entry_date), 201);
  });

  api.put(`${TRACKING}/entries/:id`, signedIn, async (c) => {
    // The body is read and checked before `weigh` is called, so a wrong amount changes nothing.
    foodLog.weigh(c.var.person.id, c.req.param('id'), (await readBody(c, weight, 'ENTRY_GRAMS_REQUIRED')).grams);
    return c.body(null, 204);
  });

  api.delete(`${TRACKING}/entries/:id`, signedIn, (c) => {
    foodLog.remove(c.var.person.id, c.req.param('id'));
    return c.body(null, 204);
  });

  api.put(`${TRACKING}/planned-meals/:id`, signedIn, async (c) => {
    const { entry_date, status, portion_ratio } = await readBody(c, adjustment);
    // Depends on two fields together, so it is checked here and has its own error code.
    if (status === 'adjusted' && portion_ratio === null) {
      throw new Problem(422, 'PORTION_RATIO_REQUIRED', 'How much of it?');
    }
    // A null ratio gets this far only for a skipped meal, where it becomes 0.
    foodLog.adjustPlanned(c.var.person.id, entry_date, c.req.param('id'), portion_ratio ?? 0);
    return c.json(foodLog.record(c.var.person.id, entry_date));
  });

  api.put(`${TRACKING}/check-in`, signedIn, async (c) => {
    const { entry_date, status } = await readBody(c, checkIn);
    foodLog.checkIn(c.var.person.id, entry_date, status);
    return c.json(foodLog.record(c.var.person.id, entry_date));
  });

  const PHOTOS = `${TRACKING}/photo-estimates`;

  api.get(PHOTOS, signedIn, (c) =>
    c.json(photos.list(c.var.person.id, readQuery(c, limitQuery).limit ?? 20).map(photos.record)),
  );

  api.post(PHOTOS, signedIn, onceForEachKey(), async (c) => {
    // Only checks the parameter; its value isn't used.
    readQuery(c, languageQuery);
    // Comes before the upload is read, so without consent no photo is stored. Only the exact text
    // 'true' counts.
    if (c.req.header('X-Korvanta-Food-Photo-Consent') !== 'true') {
      throw new Problem(422, 'THIRD_PARTY_PROCESSING_CONSENT_REQUIRED', 'The member has to agree first.');
    }
    const file = await readUpload(c, photoRule, { size: 'FOOD_PHOTO_TOO_LARGE', type: 'INVALID_FOOD_PHOTO' });
    return c.json(photos.record(photos.add(c.var.person.id, file)), 201);
  });

  api.get(`${PHOTOS}/:id`, signedIn, (c) => c.json(photos.record(photos.require(c.var.person.id, c.req.param('id')))));

  api.delete(`${PHOTOS}/:id`, signedIn, (c) => {
    // `require` doesn't find deleted photos, so deleting one a second time gives "not found".
    photos.remove(photos.require(c.var.person.id, c.req.param('id')));
    return c.body(null, 204);
  });

  api.patch(`${PHOTOS}/:id/items/:itemId`, signedIn, async (c) => {
    // Finds the photo for this member before it reads the body, because `correct` doesn't ask
    // whose photo it gets.
    const photo = photos.require(c.var.person.id, c.req.param('id'));
    const correction = itemCorrection(await readJson(c));
    photos.correct(photo, c.req.param('itemId'), correction);
    return c.json(photos.record(photo));
  });

  api.post(`${PHOTOS}/:id/confirm`, signedIn, async (c) => {
    const photo = photos.require(c.var.person.id, c.req.param('id'));
    // The member chooses the day when confirming; it need not be the day of the upload. Confirming
    // again just returns the record.
    photos.confirm(photo, (await readBody(c, photoConfirmation)).entry_date);
    return c.json(photos.record(photo));
  });

  api.post(`${PHOTOS}/:id/access-grant`, signedIn, (c) => {
    const photo = photos.require(c.var.person.id, c.req.param('id'));
    // The link needs the full path, whereas `PHOTOS` is relative to the prefix under which the
    // routes are registered.
    return c.json(grants.issue(`/api/v1${PHOTOS}/${photo.id}/file`, photo.id));
  });

  api.get(`${PHOTOS}/:id/file`, signedIn, (c) => {
    // The file needs both a grant for this id and a photo of the signed-in member. The result of
    // `grants.require` isn't used, so it can refuse only by throwing.
    grants.require(c.req.query('token'), c.req.param('id'));
    return sendFile(c, photos.require(c.var.person.id, c.req.param('id')).file);
  });
};
