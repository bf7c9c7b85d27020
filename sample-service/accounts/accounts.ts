/*
 * Keeps the sample service's accounts in memory, from the sample people and the queue members to
 * those created later. Lookups return the stored object itself, so a change to it is visible to
 * later lookups. `userRecord` picks the fields for the app and leaves out the password.
 */
import { randomUUID } from 'node:crypto';
import { queueMembers } from '../lives/queueMembers';
import { type Person, samplePeople } from '../people';

export function openAccounts() {
  // Copies each person, so that setting a field here leaves the sample data unchanged for the next
  // `openAccounts`.
  const people: Person[] = [
    ...samplePeople.map(({ description, ...person }) => person),
    ...queueMembers.map(({ person }) => ({ ...person })),
  ];

  return {
    byId: (id: string) => people.find((person) => person.id === id),
    // Ignores case; a person without an address matches nothing.
    byEmail: (email: string) => people.find((person) => person.email?.toLowerCase() === email.toLowerCase()),
    byPhoneNumber: (phoneNumber: string) => people.find((person) => person.phoneNumber === phoneNumber),
    byGoogleId: (googleId: string) => people.find((person) => person.googleId === googleId),
    create(known: Partial<Person>): Person {
      const person: Person = {
        id: randomUUID(),
        name: null,
        email: null,
        isEmailVerified: false,
        phoneNumber: null,
        password: null,
        googleId: null,
        isAdmin: false,
        specialty: null,
        photoUrl: null,
        ...known,
      };
      people.push(person);
      return person;
    },
  };
}

/** The account data that the app receives. */
export const userRecord = (person: Person) => ({
  id: person.id,
  email: person.email,
  phone_number: person.phoneNumber,
  is_admin: person.isAdmin,
  profile_photo_url: person.photoUrl,
});
