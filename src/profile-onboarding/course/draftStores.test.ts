/*
 * Tests both draft stores against the same expiry rules, then each with damaged content of its own
 * kind, and finally the check of the maximum age. All stores that load a draft share a clock that
 * the tests move by hand, so expiry needs no waiting.
 */
import { deleteSecret, readSecret, writeSecret } from '@/platform/secureStore';
import { deleteAllDatabases, openDatabase } from '@/platform/testing/database';
import { NativeOnboardingDraftStore } from './NativeOnboardingDraftStore';
import {
  createInitialOnboardingState,
  ONBOARDING_DRAFT_MAX_AGE_MILLISECONDS as MAX_AGE,
  type OnboardingState,
  transitionOnboardingState,
} from './onboardingState';
import { PUBLIC_ONBOARDING_DRAFT_KEY as PUBLIC_KEY } from './publicDraftName';
import { SecurePublicOnboardingDraftStore } from './SecurePublicOnboardingDraftStore';

const pristine = createInitialOnboardingState();
const begun = transitionOnboardingState(pristine, { type: 'select_product_mode', mode: 'both' });

/**
 * Twice the maximum age leaves room to go back: `NOW - MAX_AGE - 1` is expired but still not
 * negative, so it is a usable time.
 */
const NOW = 2 * MAX_AGE;
let time = NOW;
/**
 * The function reads `time` at each call, so a store that is already open notices when a test
 * moves the clock.
 */
const options = { now: () => time };
/**
 * `change` edits the table directly, past the store's own checks. It needs a save first, because
 * the store creates the table.
 */
const openRow = async () => {
  const database = await openDatabase('draft.db', 'key');
  const store = new NativeOnboardingDraftStore({ database }, options);
  const change = (setting: string) => database.execute(`UPDATE __korvanta_onboarding_draft SET ${setting}`);
  return { store, change };
};

beforeEach(() => {
  time = NOW;
});
afterEach(async () => {
  deleteAllDatabases();
  await deleteSecret(PUBLIC_KEY);
});

test.each([
  ["a member's", async () => (await openRow()).store],
  ['the public', async () => new SecurePublicOnboardingDraftStore(options)],
])('%s draft can be loaded for 30 days and is then deleted', async (_, open) => {
  const store = await open();
  expect(await store.load()).toEqual({ status: 'missing' });
  await store.save(pristine);
  await store.save(begun);
  // The refused save must leave the earlier draft in place, which the load below confirms by
  // returning `begun`.
  await expect(store.save({ ...begun, step: 'exercise_context' } as OnboardingState)).rejects.toThrow('not compatible');
  // At exactly the maximum age the draft is still valid; the one millisecond added afterwards
  // makes it stale. The second load then finds nothing, because the first one deleted it.
  time += MAX_AGE;
  expect(await store.load()).toMatchObject({ status: 'valid', savedAt: NOW, state: begun });
  time += 1;
  expect(await store.load()).toEqual({ status: 'stale', savedAt: NOW });
  expect(await store.load()).toEqual({ status: 'missing' });

  await store.save(pristine);
  expect(await store.load()).toMatchObject({ state: pristine });
  await store.clear();
  expect(await store.load()).toEqual({ status: 'missing' });
});

// Each setting spoils one thing in a row that was saved correctly. The last case spoils two, to
// show that expiry is decided before the payload is read.
test.each([
  ['with a negative time', 'saved_at = -1', { status: 'incompatible', savedAt: 0 }],
  ["that isn't JSON", "payload = '{'", { status: 'incompatible', savedAt: NOW }],
  ["whose revision column doesn't match", 'revision = 7', { status: 'incompatible', savedAt: NOW }],
  ["whose mode column doesn't match", 'mode = NULL', { status: 'incompatible', savedAt: NOW }],
  ['that is both expired and unreadable', `payload = '{', saved_at = ${NOW - MAX_AGE - 1}`, { status: 'stale' }],
])("a member's draft %s is deleted", async (_, setting, result) => {
  const { store, change } = await openRow();
  await store.save(begun);
  await change(setting);
  expect(await store.load()).toMatchObject(result);
  expect(await store.load()).toEqual({ status: 'missing' });
});

// Every case reports 0 as its time, even the invalid state that was saved at `NOW`, because the
// public store passes on a time only for drafts that it can read.
test.each([
  ["that isn't JSON", '{'],
  ['that is a list', '[]'],
  ['of another schema version', JSON.stringify({ saved_at: 1, schema_version: 2, state: begun })],
  ['without a time', JSON.stringify({ saved_at: null, schema_version: 1, state: begun })],
  ['with an invalid state', JSON.stringify({ saved_at: NOW, schema_version: 1, state: {} })],
])('a public draft %s is deleted', async (_, text) => {
  const store = new SecurePublicOnboardingDraftStore(options);
  await writeSecret(PUBLIC_KEY, text);
  expect(await store.load()).toEqual({ status: 'incompatible', savedAt: 0 });
  // Reads the secure store directly, to show that the text itself is gone and not merely reported
  // as missing.
  expect(await readSecret(PUBLIC_KEY)).toBeNull();
});

// Zero and -1 fail the test for a positive number, Infinity and NaN the one for a finite number.
// The error comes from the constructor, before anything is read or written.
test.each([0, -1, Infinity, NaN])('a maximum age of %d is rejected', (maxAgeMilliseconds) => {
  const refusal = new RangeError('Onboarding draft max age must be a positive finite number');
  expect(() => new SecurePublicOnboardingDraftStore({ maxAgeMilliseconds })).toThrow(refusal);
});
