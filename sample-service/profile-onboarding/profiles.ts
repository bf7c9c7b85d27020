import { type Person, people } from '../people';

type ProductMode = 'training' | 'nutrition' | 'both';
type ProfileSection = 'shared' | 'safety' | 'training' | 'nutrition';

type Profile = {
  productMode: ProductMode | null;
  finishedSections: Set<ProfileSection>;
  timeZone: string | null;
};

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

export function completionState({ productMode, finishedSections }: Profile): string {
  if (!productMode) return 'product_mode_not_selected';
  const open = questions.find(({ section, modes }) => modes.includes(productMode) && !finishedSections.has(section));
  return open?.missing ?? `${productMode}_ready`;
}

export function openProfiles() {
  const profiles = new Map<string, Profile>();
  return {
    of(person: Person): Profile {
      const known = profiles.get(person.id);
      if (known) return known;
      const productMode = sampleModes.get(person.id) ?? null;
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
