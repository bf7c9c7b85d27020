/*
 * Stores and returns what a member answers about profile, body measurements, nutrition, safety and
 * exercise. A handler parses the body with a schema from `answerFields`, checks the rules that a
 * schema there doesn't cover, and changes the record that `profiles.of` returns for the person.
 * Replies about the profile are built anew from that record, so saving and reading give the same
 * shape. Weight is kept both in the shared answers and in the list of measurements, and the code
 * updates the two together.
 */
import { type SharedProfileInput } from '@/core/profile/profileRecords';
import { dateAt } from '../days';
import { openFoods } from '../foods/foods';
import { conflict, invalidFields, notFound, Problem } from '../problem';
import { type Person } from '../people';
import { readBody, readJson } from '../requests';
import { type Subject } from '../serviceContext';
import {
  exerciseAnswers,
  measurement,
  nutritionProfile,
  profileChange,
  safetyAnswers,
  sharedProfile,
  trainingProfile,
} from './answerFields';
import { openProfiles, type Profile, safetyVerdict, type TrainingAnswers } from './profiles';

/**
 * `code` names the whole problem, while the entry for the field has the general `value_error`.
 */
const wrong = (field: string, message: string, code: string) =>
  invalidFields([{ field, code: 'value_error', message }], code);

/** The member's answers from onboarding, the profile page and the progress page. */
export const answerPaths: Subject = (context) => {
  const { api, signedIn, now } = context;
  const profiles = context.shared(openProfiles);
  // The values already received, as JSON, by person and request id. It lets the app repeat a
  // request without adding a second measurement.
  const measured = new Map<string, string>();

  /** Adds the names of foods and meals, which the stored profile may lack. */
  function withNames(nutrition: NonNullable<Profile['nutrition']>) {
    const foods = context.shared(openFoods);
    // An item whose id isn't found stays as it was stored. A null list becomes undefined, so its
    // key is absent from the JSON reply.
    const named = <Item extends { target_id: string }>(items: readonly Item[] | null) =>
      items?.map((item) => {
        const target = foods.foodOrMeal(item.target_id);
        return target ? { ...item, name_fa: target.name_fa, name_en: target.name_en } : item;
      });
    return {
      ...nutrition,
      allergy_catalogue_items: named(nutrition.allergy_catalogue_items),
      intolerance_catalogue_items: named(nutrition.intolerance_catalogue_items),
      favourite_catalogue_items: named(nutrition.favourite_catalogue_items),
      disliked_catalogue_items: named(nutrition.disliked_catalogue_items),
    };
  }

  // Takes a year off until the birthday is reached. Someone born on 2000-06-15 is 2025 − 2000 − 1
  // = 24 on 2025-06-14 and 25 a day later. Comparing month and day as text works because both have
  // two digits.
  function ageOf(birthDate: string): number {
    const today = dateAt(now());
    return Number(today.slice(0, 4)) - Number(birthDate.slice(0, 4)) - (today.slice(5) < birthDate.slice(5) ? 1 : 0);
  }

  function saveShared(person: Person, shared: SharedProfileInput) {
    const age = ageOf(shared.birth_date);
    // Checked before anything changes, so a refused save leaves the profile as it was. Ages 18 and
    // 100 themselves pass.
    if (age < 18 || age > 100) throw wrong('birth_date', 'Ages 18 to 100', 'AGE_NOT_SUPPORTED');
    const profile = profiles.of(person);
    // Must come before the new answers replace the old ones, as it compares the two. The first
    // save adds a measurement, and saving the same weight again adds none.
    if (profile.shared?.current_weight_kg !== shared.current_weight_kg) {
      measure(profile, { weight_kg: shared.current_weight_kg });
    }
    profile.shared = shared;
    profile.updatedAt = new Date(now()).toISOString();
    // The display name is also the person's name, so code that reads just the person sees the
    // change.
    person.name = shared.display_name;
  }

  // Appends an entry in which whatever wasn't measured is null. Entries stay in the order of their
  // arrival, on which the search for the latest weight depends.
  function measure(profile: Profile, values: Partial<Omit<Profile['measurements'][number], 'measured_at'>>) {
    profile.measurements.push({
      measured_at: new Date(now()).toISOString(),
      weight_kg: null,
      waist_circumference_cm: null,
      hip_circumference_cm: null,
      shoulder_width_cm: null,
      ...values,
    });
  }

  function checkTraining({ training_days_per_week, preferred_weekdays, ...training }: TrainingAnswers) {
    // Counts different days, so [1, 1, 3] is two days and doesn't fit three training days. Null
    // means no preference and skips the check.
    if (preferred_weekdays && new Set(preferred_weekdays).size !== training_days_per_week) {
      throw wrong('preferred_weekdays', 'As many as training days', 'PREFERRED_WEEKDAYS_INVALID');
    }
    if (training.training_location === 'home' && !training.home_training_setup) {
      throw wrong('home_training_setup', 'Required at home', 'HOME_TRAINING_SETUP_REQUIRED');
    }
  }

  // The part of a reply that isn't an answer. The weight's date comes from the last entry that has
  // a weight, since a later one may hold just a waist or hip value.
  const stored = (person: Person, { measurements }: Profile) => ({
    user_id: person.id,
    weight_measured_at: measurements.findLast(({ weight_kg }) => weight_kg !== null)?.measured_at ?? null,
    profile_photo_url: person.photoUrl,
  });

  const sharedReply = (person: Person) => {
    const profile = profiles.of(person);
    if (!profile.shared) throw notFound('The shared profile', 'SHARED_PROFILE_NOT_FOUND');
    return { ...profile.shared, ...stored(person, profile), product_mode: profile.productMode };
  };

  // Needs both halves: a member who has saved just the shared answers gets 404 here, but a reply
  // from `/profile/shared`.
  const trainingReply = (person: Person) => {
    const profile = profiles.of(person);
    if (!profile.shared || !profile.training) throw notFound('The profile', 'PROFILE_NOT_FOUND');
    return { ...profile.shared, ...profile.training, ...stored(person, profile) };
  };

  api.get('/profile/shared', signedIn, (c) => c.json(sharedReply(c.var.person)));

  api.put('/profile/shared', signedIn, async (c) => {
    saveShared(c.var.person, await readBody(c, sharedProfile));
    return c.json(sharedReply(c.var.person));
  });

  api.get('/profile', signedIn, (c) => c.json(trainingReply(c.var.person)));

  function saveProfile(person: Person, answers: SharedProfileInput & TrainingAnswers) {
    // Whatever isn't a shared answer lands in `training`, so a new shared field must be named here
    // and in the call below, or it would be stored with the training answers.
    const { birth_date, current_weight_kg, display_name, fitness_goal, height_cm, sex, ...training } = answers;
    // This check and the one for age can both throw, and they run before the training answers are
    // stored. A refused profile is therefore not saved in part.
    checkTraining(training);
    saveShared(person, { birth_date, current_weight_kg, display_name, fitness_goal, height_cm, sex });
    profiles.of(person).training = training;
  }

  api.post('/profile', signedIn, async (c) => {
    const { person } = c.var;
    // The body can't contain the method, so the stored one is carried over. It is null for a first
    // profile.
    const method = profiles.of(person).training?.workout_generation_method ?? null;
    saveProfile(person, { ...(await readBody(c, trainingProfile)), workout_generation_method: method });
    return c.json(trainingReply(person), 201);
  });

  api.patch('/profile', signedIn, async (c) => {
    const { person } = c.var;
    const { shared, training } = profiles.of(person);
    if (!shared || !training) throw notFound('The profile', 'PROFILE_NOT_FOUND');
    const change: Partial<SharedProfileInput & TrainingAnswers> = await readBody(c, profileChange);
    // The change is laid over the stored answers and the result is checked as a whole. Going from
    // 3 to 4 training days is refused while three preferred weekdays are stored, unless the same
    // request changes those too.
    saveProfile(person, { ...shared, ...training, ...change });
    return c.json(trainingReply(person));
  });

  api.post('/profile/body-measurements', signedIn, async (c) => {
    const { request_id, ...values } = await readBody(c, measurement);
    // The request id alone is not a measurement.
    if (Object.keys(values).length === 0) {
      throw invalidFields([{ field: 'weight_kg', code: 'missing', message: 'One measurement expected' }]);
    }
    // Includes the person id, so that two members can use the same request id without a conflict.
    const [request, content] = [`${c.var.person.id}/${request_id}`, JSON.stringify(values)];
    const earlier = measured.get(request);
    if (earlier !== undefined && earlier !== content) throw conflict('The request id belongs to other values.');
    // A repeat with equal values skips all of this and still answers 201.
    if (earlier === undefined) {
      const profile = profiles.of(c.var.person);
      measured.set(request, content);
      measure(profile, values);
      // Keeps the profile in step, so that saving it later with this weight adds no further
      // measurement. Without shared answers, the weight is just in the list.
      if (values.weight_kg && profile.shared) profile.shared.current_weight_kg = values.weight_kg;
      // Values that weren't sent keep their former state. Shoulder width is not copied, as the
      // profile holds a shoulder circumference instead.
      if (profile.training) {
        profile.training.waist_circumference_cm =
          values.waist_circumference_cm ?? profile.training.waist_circumference_cm;
        profile.training.hip_circumference_cm = values.hip_circumference_cm ?? profile.training.hip_circumference_cm;
      }
    }
    return c.json({ measured_at: profiles.of(c.var.person).measurements.at(-1)!.measured_at }, 201);
  });

  api.get('/nutrition/profile', signedIn, (c) => {
    const { nutrition } = profiles.of(c.var.person);
    if (!nutrition) throw notFound('The nutrition profile', 'NUTRITION_PROFILE_NOT_FOUND');
    return c.json(withNames(nutrition));
  });

  api.put('/nutrition/profile', signedIn, async (c) => {
    const nutrition = await readBody(c, nutritionProfile);
    // The schema accepts the other patterns, so they reach this line and get a 409 with a code of
    // its own instead of the general 422. Nothing is stored.
    if (nutrition.dietary_pattern !== 'omnivore') {
      // The field tells the app which question to return to.
      const fields = [{ field: 'dietary_pattern', code: 'value_error', message: 'Only omnivore' }];
      throw new Problem(409, 'DIETARY_PATTERN_NOT_SUPPORTED_V1', 'Other diets are not supported yet.', { fields });
    }
    const profile = profiles.of(c.var.person);
    profile.nutrition = nutrition;
    profile.updatedAt = new Date(now()).toISOString();
    return c.json(withNames(nutrition));
  });

  api.get('/nutrition/safety', signedIn, (c) => {
    const { safety } = profiles.of(c.var.person);
    if (!safety) throw notFound('The safety review');
    // The verdict is worked out for each reply and never stored, so it follows from the saved
    // answers alone.
    return c.json({ ...safety, ...safetyVerdict(safety) });
  });

  api.put('/nutrition/safety', signedIn, async (c) => {
    const safety = await readBody(c, safetyAnswers);
    profiles.of(c.var.person).safety = safety;
    return c.json({ ...safety, ...safetyVerdict(safety) });
  });

  // Gives the same reply as saving would, but leaves the stored answers untouched.
  api.post('/nutrition/safety/evaluate', signedIn, async (c) => {
    const safety = await readBody(c, safetyAnswers);
    return c.json({ ...safety, ...safetyVerdict(safety) });
  });

  api.get('/nutrition/structured-exercise', signedIn, (c) => {
    const { exercise } = profiles.of(c.var.person);
    if (!exercise) throw notFound('The exercise answers');
    return c.json({ ...exercise, source: 'member' });
  });

  api.put('/nutrition/structured-exercise', signedIn, async (c) => {
    // Reads the plain JSON, because the value of `trains` decides which schema applies.
    const exercise = exerciseAnswers(await readJson(c));
    profiles.of(c.var.person).exercise = exercise;
    return c.json({ ...exercise, source: 'member' });
  });
};
