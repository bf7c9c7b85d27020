import { sampleId } from './sampleId';

export type Person = {
  id: string;
  /** The name that other people see; null until the profile or a Google account provides it. */
  name: string | null;
  email: string | null;
  isEmailVerified: boolean;
  /** Formatted like 09120000000. */
  phoneNumber: string | null;
  /** Null for accounts without one, which sign in by phone code or with Google. */
  password: string | null;
  googleId: string | null;
  isAdmin: boolean;
  specialty: 'coach' | 'physician' | null;
  photoUrl: string | null;
};

export const samplePassword = 'korvanta123';

type SamplePerson = Person & { name: string; email: string; description: string };

type Role = Partial<Pick<Person, 'phoneNumber' | 'googleId' | 'isAdmin' | 'specialty'>>;

/** Creates a sample account. `npm start` lists only those in `people`. */
export function sampleMember(key: string, name: string, role?: Role): Person & { name: string; email: string } {
  return {
    id: sampleId('person', key),
    name,
    email: `${key}@korvanta.example`,
    isEmailVerified: true,
    phoneNumber: null,
    password: samplePassword,
    googleId: null,
    isAdmin: false,
    specialty: null,
    photoUrl: null,
    ...role,
  };
}

const person = (key: string, description: string, name: string, phoneNumber: string, role?: Role): SamplePerson => ({
  ...sampleMember(key, name, { phoneNumber, ...role }),
  description,
});

export const people = {
  newcomer: person('newcomer', 'newcomer, starts with the questions', 'نیلوفر رضایی', '09120000001'),
  training: person('training', 'member for training', 'آرش محمدی', '09120000002'),
  nutrition: person('nutrition', 'member for nutrition', 'سارا کریمی', '09120000003'),
  both: person('both', 'member for training and nutrition', 'مریم احمدی', '09120000004', { googleId: 'google-maryam' }),
  waiting: person('waiting', 'member whose plans the specialists have before them', 'پریسا جعفری', '09120000008'),
  finishing: person('finishing', 'member at the end of a training cycle', 'امید زمانی', '09120000009'),
  coach: person('coach', 'coach, reviews workout plans at /coach', 'کاوه رستمی', '09120000005', { specialty: 'coach' }),
  secondCoach: person('second-coach', 'coach of the same queue', 'مینا پاکزاد', '09120000010', { specialty: 'coach' }),
  physician: person('physician', 'physician, reviews nutrition plans at /physician', 'دکتر لیلا صادقی', '09120000006', {
    specialty: 'physician',
  }),
  secondPhysician: person('second-physician', 'physician of the same queue', 'دکتر سامان فروتن', '09120000011', {
    specialty: 'physician',
  }),
  admin: person('admin', 'administrator, edits /member/food-catalogue', 'بهرام نوری', '09120000007', { isAdmin: true }),
};

/** The accounts that `npm start` lists, in the same order. */
export const samplePeople: readonly SamplePerson[] = Object.values(people);
