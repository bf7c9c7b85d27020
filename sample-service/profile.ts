/*
 * Serves the status, mode and time zone of a profile, and tells whether the signed-in person has
 * access as a coach or physician. Here a profile records only which sections are finished, not the
 * answers themselves. Profiles are created at first use and then changed in place, so the status
 * follows from the stored mode and sections.
 */
import { oneOf, record, timeZone } from './fields';
import { type Person, people } from './people';
import { readBody } from './requests';
import { type Subject } from './serviceContext';

type ProductMode = 'training' | 'nutrition' | 'both';
type ProfileSection = 'shared' | 'safety' | 'training' | 'nutrition';

type Profile = {
  productMode: ProductMode | null;
  finishedSections: Set<ProfileSection>;
  timeZone: string | null;
};

/**
 * People in this map start with every section of their mode finished. Anyone else starts without a
 * mode.
 */
const sampleModes = new Map<string, ProductMode>([
  [people.training.id, 'training'],
  [people.nutrition.id, 'nutrition'],
  [people.both.id, 'both'],
  [people.coach.id, 'training'],
  [people.physician.id, 'nutrition'],
  [people.admin.id, 'both'],
]);

/** The questions of each mode, in the order in which they are asked, with the state of a profile that lacks the answer. */
const questions: { section: ProfileSection; modes: ProductMode[]; missing: string }[] = [
  { section: 'shared', modes: ['training', 'nutrition', 'both'], missing: 'shared_profile_incomplete' },
  { section: 'safety', modes: ['nutrition', 'both'], missing: 'medical_review_information_incomplete' },
  { section: 'training', modes: ['training', 'both'], missing: 'training_onboarding_incomplete' },
  { section: 'nutrition', modes: ['nutrition', 'both'], missing: 'nutrition_onboarding_incomplete' },
];

/**
 * The first unfinished section in the order of `questions` decides. Someone who finished
 * `training` and switches to `both` has no `safety` section yet, so the state becomes
 * `medical_review_information_incomplete`.
 */
function completionState({ productMode, finishedSections }: Profile): string {
  if (!productMode) return 'product_mode_not_selected';
  const open = questions.find(({ section, modes }) => modes.includes(productMode) && !finishedSections.has(section));
  return open?.missing ?? `${productMode}_ready`;
}

export function openProfiles() {
  const profiles = new Map<string, Profile>();
  return {
    // Hands out the stored object, which the routes below modify directly.
    of(person: Person): Profile {
      const known = profiles.get(person.id);
      if (known) return known;
      const productMode = sampleModes.get(person.id) ?? null;
      // Without a mode the filter keeps nothing, so the set of finished sections is empty. For
      // `training` it keeps `shared` and `training`, which makes the state `training_ready`.
      const finished = questions.filter(({ modes }) => productMode && modes.includes(productMode));
      const profile = {
        productMode,
        finishedSections: new Set(finished.map(({ section }) => section)),
        timeZone: null,
      };
      profiles.set(person.id, profile);
      return profile;
    },
  };
}

const modeChoice = record({ product_mode: oneOf('training', 'nutrition', 'both') });
const timeZoneChange = record({ timezone: timeZone });

export const profilePaths: Subject = (context) => {
  const { api, signedIn } = context;
  const profiles = context.shared(openProfiles);

  const status = (person: Person) => {
    const profile = profiles.of(person);
    return { completion_state: completionState(profile), product_mode: profile.productMode };
  };

  api.get('/profile/status', signedIn, (c) => c.json(status(c.var.person)));

  api.post('/profile/mode', signedIn, async (c) => {
    // Replaces the mode but keeps the finished sections, so sections that both modes have in
    // common needn't be answered again.
    profiles.of(c.var.person).productMode = (await readBody(c, modeChoice)).product_mode;
    return c.json(status(c.var.person));
  });

  api.put('/profile/timezone', signedIn, async (c) => {
    // Checked before the assignment, so a refused zone leaves the old one in place.
    const { timezone } = await readBody(c, timeZoneChange, 'TIMEZONE_INVALID');
    profiles.of(c.var.person).timeZone = timezone;
    return c.json({ timezone });
  });

  // Someone with another specialty gets `authorized: false` as a normal reply, not a refusal.
  api.get('/coach/workout-reviews/access', signedIn, (c) => c.json({ authorized: c.var.person.specialty === 'coach' }));

  api.get('/nutrition/physician/access', signedIn, (c) =>
    c.json({ authorized: c.var.person.specialty === 'physician' }),
  );
};
