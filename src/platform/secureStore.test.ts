import { readSecret, writeSecret } from './secureStore';

const mockKeystore = new Map<string, string>();

jest.mock('expo-secure-store', () => ({
  getItemAsync: async (name: string) => mockKeystore.get(name) ?? null,
  setItemAsync: async (name: string, value: string) => void mockKeystore.set(name, value),
}));

test('names that carry any user id reach the keystore in its own letters and stay apart', async () => {
  const names = ['key.a%2Fb', 'key.a_2Fb', 'key.a_25_2Fb', 'key.a b', "key.o'neil", 'key.کاربر'];
  for (const name of names) await writeSecret(name, `secret of ${name}`);

  for (const name of names) expect(await readSecret(name)).toBe(`secret of ${name}`);
  for (const stored of mockKeystore.keys()) expect(stored).toMatch(/^[\w.-]+$/);
});
