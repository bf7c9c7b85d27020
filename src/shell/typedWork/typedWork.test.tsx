/*
 * These tests follow typed text from one start of the app to the next, at two levels. `Page` runs
 * `useTypedWork` inside a whole screen with a session, so signing out and an expired session can
 * be tried. `startRun` joins `TypedWork` to a database without a screen, for the rules on shape,
 * age and failed storing. In both, a run has to be closed before the next one starts, and what the
 * next one reads must have come from the database.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Button, TextField } from '@/design';
import { deleteAllDatabases, openDatabase } from '@/platform/testing/database';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { openScreen } from '@/testing/openScreen';
import { keepTypedWork } from './keepTypedWork';
import { TypedWork } from './TypedWork';
import { useTypedWork } from './useTypedWork';

afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
  deleteAllDatabases();
});

function Page() {
  const [note, setNote] = useTypedWork('note', '');
  const { logout, request, sessionExpired } = useMobileAuth();
  return (
    <>
      <TextField label="یادداشت" onChangeText={setNote} value={note} />
      <Button label="خروج" onPress={() => void logout()} />
      <Button
        label={sessionExpired ? 'منقضی' : 'ارسال'}
        onPress={() => void request({ path: '/api/v1/profile' }).catch(() => {})}
      />
    </>
  );
}

const note = () => screen.getByLabelText('یادداشت').props.value;

test('what is typed is there at the next start, for its own person alone, until they sign out', async () => {
  // `keepsDatabase` is set at each start, because the runs of this test have to find each other's
  // data.
  const start = async (as: 'both' | 'coach') => {
    const app = await openScreen(<Page />, { as, keepsDatabase: true });
    return { ...app, close: () => screen.unmount() };
  };
  const first = await start('both');
  fireEvent.changeText(screen.getByLabelText('یادداشت'), 'زانویم درد می‌کند');
  await first.wait();
  first.close();

  (await start('coach')).close();
  const second = await start('both');
  expect(note()).toBe('زانویم درد می‌کند');
  // The service gives the session up, and not the person.
  second.service.fail({ answer: { status: 401, body: {} } });
  // The 401 makes the request reject, which `Page` swallows. The changed button label is the sign
  // that the session counts as expired.
  await second.press('ارسال');
  screen.getByText('منقضی');
  second.close();

  const third = await start('both');
  expect(note()).toBe('زانویم درد می‌کند');
  // Signing out is the step that empties the field. The expired session before it left the text in
  // place.
  await third.press('خروج');
  third.close();
  await start('both');
  expect(note()).toBe('');
});

const DAY = 24 * 60 * 60 * 1000;

/** One run of the app for one person. */
async function startRun() {
  const database = await openDatabase('words.db', 'key');
  const typed = new TypedWork();
  const end = await keepTypedWork(typed, database);
  // `end` has to finish before the database closes, since a last write may still need it.
  return { database, typed, close: () => end().then(database.close) };
}

test.each([
  { what: 'a form that has got another field since', left: { title: 'زانو' }, read: 'empty' },
  { what: 'a text where a form is now', left: 'زانو', read: 'empty' },
  { what: 'a form as it was left', left: { title: 'زانو', days: ['شنبه'] }, read: 'left' },
  { what: 'a form as it was left thirty days ago', left: { title: 'زانو', days: [] }, days: 30, read: 'left' },
  { what: 'a form that was left longer ago', left: { title: 'زانو', days: [] }, days: 31, read: 'empty' },
])('the next start finds $what: $read', async ({ left, days = 0, read }) => {
  // This is both the `nothing` value and the model for the shape: `{ title }` lacks `days` and a
  // plain text is no object, so both read as empty.
  const empty = { title: '', days: [] as string[] };
  const now = Date.now();
  const clock = jest.spyOn(Date, 'now').mockReturnValue(now);
  const first = await startRun();
  // `unknown` lets the test store values that don't have the shape of the form.
  first.typed.write<unknown>('form', null, left);
  await first.close();

  // The clock stands still except for this jump. Thirty days later the form is still read, and 31
  // days later it is not.
  clock.mockReturnValue(now + days * DAY);
  const next = await startRun();
  expect(next.typed.read('form', empty)).toEqual(read === 'left' ? left : empty);
  await next.close();
});

test('a device that cannot store keeps nobody from typing, and gets all of it with a later letter', async () => {
  const first = await startRun();
  // Only the first call fails. Later calls reach the real `run` again.
  const store = jest.spyOn(first.database, 'run').mockRejectedValueOnce(new Error('disk full'));
  first.typed.write('note', '', 'زانو');
  // The second text is written only after the failed attempt, so it needs an attempt of its own.
  // That one must store the note as well.
  await waitFor(() => expect(store).toHaveBeenCalledTimes(1));
  expect(first.typed.read('note', '')).toBe('زانو');
  first.typed.write('message', '', 'سلام');
  await first.close();

  const next = await startRun();
  expect([next.typed.read('note', ''), next.typed.read('message', '')]).toEqual(['زانو', 'سلام']);
  await next.close();
});
