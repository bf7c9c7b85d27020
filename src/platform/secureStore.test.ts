/*
 * Writes secrets under awkward names through the real escaping into a map that replaces the
 * keystore, then checks that each one reads back and that the stored keys use allowed characters.
 */
import { readSecret, writeSecret } from './secureStore';

/**
 * Jest moves `jest.mock` above this line and lets its factory use outside variables only if their
 * names start with "mock".
 */
const mockKeystore = new Map<string, string>();

jest.mock('expo-secure-store', () => ({
  getItemAsync: async (name: string) => mockKeystore.get(name) ?? null,
  setItemAsync: async (name: string, value: string) => void mockKeystore.set(name, value),
}));

test('names with any user id are stored under distinct keys of allowed characters', async () => {
  // The second and third names look like escaped forms of the first, so a careless escape would
  // make them collide. All are written before any is read, so that an overwritten secret shows up.
  const names = ['key.a%2Fb', 'key.a_2Fb', 'key.a_25_2Fb', 'key.a b', "key.o'neil", 'key.کاربر'];
  for (const name of names) await writeSecret(name, `secret of ${name}`);

  for (const name of names) expect(await readSecret(name)).toBe(`secret of ${name}`);
  for (const stored of mockKeystore.keys()) expect(stored).toMatch(/^[\w.-]+$/);
});
