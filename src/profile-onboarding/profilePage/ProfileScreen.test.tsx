/*
 * Drives the whole profile screen as a member would, finding fields and buttons by their Persian
 * labels. `openScreen` renders it against a test service whose requests can be inspected and whose
 * answers can be failed or delayed through `service.fail`. The tests centre on what a save sends,
 * what the form keeps or takes over afterwards, and which notice is shown. Several of them depend
 * on timing, so the waits have to stay in step with the delays given to the service.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { router } from 'expo-router';
import { picturePicker } from '@/platform/picturePicker';
import { pickedPicture } from '@/platform/testing/picturePicker';
import { openScreen } from '@/testing/openScreen';
import { ProfileScreen } from './ProfileScreen';

/**
 * The steps of the section stepper have the role of radio buttons, which is why they are found by
 * that role.
 */
const openSection = (name: string) => fireEvent.press(screen.getByRole('radio', { name }));
const SAVED = 'تغییرات ذخیره شد.';

// Typing in two sections and saving one must leave the other's text unsaved but intact. The exact
// match on the PATCH body shows that the typed training age wasn't sent along with the name.
test('saving one section sends only its changes and keeps what was typed in the others', async () => {
  const { press, requests, service, wait } = await openScreen(<ProfileScreen />, { as: 'both' });
  await wait();
  openSection('تمرینی');
  fireEvent.changeText(screen.getByLabelText('سابقه تمرین (ماه)'), '۳۱');
  openSection('شخصی');
  fireEvent.changeText(screen.getByLabelText('نام نمایشی'), 'مریم تازه');
  await press('ذخیره تغییرات');
  await wait();
  expect(screen.getByText(SAVED)).toBeOnTheScreen();
  expect(requests.find(({ method }) => method === 'PATCH')?.body).toEqual({ display_name: 'مریم تازه' });
  expect(screen.getByText('مریم تازه')).toBeOnTheScreen();

  openSection('تمرینی');
  // Moving to another section takes the success notice away, so it can't be read as covering the
  // unsaved text there.
  expect(screen.queryByText(SAVED)).toBeNull();
  // Typed as Persian digits, the value reads back in Latin digits after the save of the other
  // section.
  expect(screen.getByLabelText('سابقه تمرین (ماه)').props.value).toBe('31');
  // Both failures have to be used up by the next press and the minute of waiting after it, or the
  // save that should succeed would meet the second one.
  service.fail({ method: 'PATCH', answer: { status: 500, body: {} }, times: 2 });
  await press('ذخیره تغییرات');
  await wait(60_000);
  expect(screen.queryByText(SAVED)).toBeNull();
  expect(screen.getByLabelText('سابقه تمرین (ماه)').props.value).toBe('31');
  await press('ذخیره تغییرات');
  await wait();
  expect(screen.getByText(SAVED)).toBeOnTheScreen();
});

test('saving one section loads changes from another phone into untouched fields of the others', async () => {
  const { call, press, requests } = await openScreen(<ProfileScreen />, { as: 'training' });
  openSection('تمرینی');
  fireEvent.changeText(screen.getByLabelText('سابقه تمرین (ماه)'), '۳۱');
  openSection('شخصی');
  fireEvent.changeText(screen.getByLabelText('نام نمایشی'), 'آرش تازه');
  // Plays the other phone: the stored cautions change behind the back of the open form, which has
  // not touched that field.
  await call('/api/v1/profile', { as: 'training', method: 'PATCH', body: { training_cautions: ['neck'] } });
  await press('ذخیره تغییرات');
  openSection('تمرینی');
  // The box gets ticked by the save of the personal section, without the screen being reopened.
  expect(screen.getByRole('checkbox', { name: 'گردن' })).toBeChecked();
  await press('ذخیره تغییرات');
  // `findLast` picks the second save. The caution must not be in it: it was taken over as a stored
  // value, so it doesn't count as a change made here.
  expect(requests.findLast(({ method }) => method === 'PATCH')?.body).toEqual({ training_age_months: 31 });
});

test('the switch of the daily reminder says whether it is on', async () => {
  await openScreen(<ProfileScreen />, { as: 'both' });
  openSection('تغذیه‌ای');
  // A function, so that the switch is looked up again after each press and not read from an
  // earlier render.
  const reminder = () => screen.getByRole('switch', { name: 'یادآوری ثبت روزانه' });
  expect(reminder()).toHaveTextContent('فعال');
  fireEvent.press(reminder());
  expect(reminder()).toHaveTextContent('غیرفعال');
  // The visible text beside the switch must work it too. That text is hidden from accessibility
  // queries, hence the option.
  fireEvent.press(screen.getByText('یادآوری ثبت روزانه', { includeHiddenElements: true }));
  expect(reminder()).toHaveTextContent('فعال');
});

// The GET failures begin once the screen has loaded, so what is shown after a write has to come
// from the write itself and not from another fetch.
describe('while every GET fails', () => {
  // The typed and saved values differ on purpose: outer spaces are dropped and '031' becomes '31'.
  // A form that merely kept the typed text would fail these cases.
  test.each([
    { as: 'training', section: 'شخصی', label: 'نام نمایشی', typed: ' نام تازه ', saved: 'نام تازه' },
    { as: 'training', section: 'تمرینی', label: 'سابقه تمرین (ماه)', typed: '031', saved: '31' },
    { as: 'nutrition', section: 'شخصی', label: 'نام نمایشی', typed: ' نام تازه ', saved: 'نام تازه' },
    { as: 'nutrition', section: 'تغذیه‌ای', label: 'شیفت', typed: ' شب ', saved: 'شب' },
  ] as const)('saving «$section» as "$as" shows the saved values', async ({ as, section, label, typed, saved }) => {
    const { press, service, wait } = await openScreen(<ProfileScreen />, { as });
    openSection(section);
    // Matches a part of the label, since some labels hold more text than the name given in the
    // table.
    const field = () => screen.getByLabelText(label, { exact: false });
    fireEvent.changeText(field(), typed);
    service.fail({ method: 'GET', answer: { status: 500 } });
    await press('ذخیره تغییرات');
    await wait(5000);
    // `getByText` throws when nothing matches, so the bare call is an assertion.
    screen.getByText(SAVED);
    expect(field().props.value).toBe(saved);
  });

  test('a photo can be added and deleted', async () => {
    const { press, service } = await openScreen(<ProfileScreen />, { as: 'training' });
    service.fail({ method: 'GET', answer: { status: 500 } });
    jest.mocked(picturePicker.pick).mockResolvedValueOnce(pickedPicture());
    await press('افزودن عکس');
    await press('حذف عکس');
    // The button says "add" again only when the photo URL is empty, so this shows that the
    // deletion reached the screen with no GET to help.
    screen.getByRole('button', { name: 'افزودن عکس' });
  });
});

// The member wants the photo gone, so a 404 for a photo that is already gone has to count as
// success, with no alert.
test('deleting a photo that another phone has already deleted succeeds', async () => {
  const { call, press, service } = await openScreen(<ProfileScreen />, { as: 'training' });
  jest.mocked(picturePicker.pick).mockResolvedValueOnce(pickedPicture());
  await press('افزودن عکس');
  const photo = { path: '/api/v1/profile/photo', method: 'DELETE' } as const;
  // The other phone deletes first; the next line then makes the service answer this phone's own
  // DELETE with 404.
  await call(photo.path, { ...photo, as: 'training' });
  service.fail({ ...photo, answer: { status: 404 } });
  await press('حذف عکس');
  screen.getByRole('button', { name: 'افزودن عکس' });
  expect(screen.queryByRole('alert')).toBeNull();
});

test('the nutrition section rejects an invalid reminder time, and Back leads to the first section', async () => {
  const { pressBack, press, requests, wait } = await openScreen(<ProfileScreen />, { as: 'nutrition' });
  await wait();
  openSection('تغذیه‌ای');
  // Hour 25 doesn't exist, so the form must refuse it with a message at validation.
  fireEvent.changeText(screen.getByLabelText('زمان یادآوری'), '۲۵:۰۰');
  await press('ذخیره تغییرات');
  expect(screen.getByText('زمان یادآوری معتبر نیست.')).toBeOnTheScreen();
  fireEvent.changeText(screen.getByLabelText('زمان یادآوری'), '۲۰:۱۵');
  await press('ذخیره تغییرات');
  await wait();
  expect(screen.getByText(SAVED)).toBeOnTheScreen();
  const saved = requests.find(({ method, path }) => method === 'PUT' && path.endsWith('/nutrition/profile'))?.body;
  // The time typed as '۲۰:۱۵' is sent in Latin digits and with seconds added: '20:15:00'.
  expect(saved).toMatchObject({ preferred_check_in_time: '20:15:00' });
  // The pattern is eight hex digits, a dash and four more, as at the start of a UUID. No raw id
  // may appear in the text of the section.
  expect(screen.queryByText(/[0-9a-f]{8}-[0-9a-f]{4}/)).toBeNull();
  // From a later section, Back returns to the personal one instead of leaving the page.
  await pressBack();
  expect(screen.getByLabelText('نام نمایشی')).toBeOnTheScreen();
});

// The two accounts save the same path with different methods, so each needs its own case.
test.each([
  { as: 'both', method: 'PATCH' },
  { as: 'nutrition', method: 'PUT' },
] as const)(
  'the account "$as" can save its changes again after a 200 response without a profile',
  async ({ as, method }) => {
    const { press, service } = await openScreen(<ProfileScreen />, { as });
    const name = () => screen.getByLabelText('نام نمایشی');
    fireEvent.changeText(name(), 'نام تازه');
    // A 200 whose body has no profile can't confirm what was stored. It must not be reported as
    // saved, and the typed name has to stay so that the next press can send it again.
    service.fail({ path: '/api/v1/profile', method, answer: { status: 200, body: { result: 'ok' } }, times: 2 });
    await press('ذخیره تغییرات');
    expect(screen.queryByText(SAVED)).toBeNull();
    expect(name().props.value).toBe('نام تازه');
    await press('ذخیره تغییرات');
    expect(screen.getByText(SAVED)).toBeOnTheScreen();
  },
);

// With 0 ms the save is over before the new page opens. With 6000 ms it is still running, since
// the two page changes take only about two seconds, so the new page has to wait for the save
// before it loads.
test.each([0, 6000])(
  'a new profile page shows a value saved on the page below, even if saving takes %s ms',
  async (delay) => {
    const { press, service, wait } = await openScreen(<ProfileScreen />, { as: 'nutrition' });
    const shift = () => screen.getByLabelText('شیفت', { exact: false });
    openSection('تغذیه‌ای');
    fireEvent.changeText(shift(), 'شب');
    service.fail({ path: '/api/v1/nutrition/profile', method: 'PUT', delay, times: 1 });
    await press('ذخیره تغییرات');
    // Going elsewhere and then to '/' puts a second profile page above the first, which stays
    // below with its own form.
    for (const page of ['/elsewhere', '/'] as const) {
      act(() => router.push(page));
      await wait(1000);
    }
    await wait(delay);
    openSection('تغذیه‌ای');
    expect(shift().props.value).toBe('شب');
  },
);

test('the error of a failed save is shown in every section until the next save', async () => {
  const { press, service, wait } = await openScreen(<ProfileScreen />, { as: 'nutrition' });
  openSection('تغذیه‌ای');
  service.fail({ path: '/api/v1/nutrition/profile', method: 'PUT', delay: 500, answer: { status: 500, body: {} } });
  // A plain press event, so that the test goes on while the save is still under way: the answer
  // takes 500 ms and only 100 ms pass before the section changes.
  fireEvent.press(screen.getByRole('button', { name: 'ذخیره تغییرات' }));
  await wait(100);
  // The edit button of the overview card leads away from the nutrition section, so the failure
  // arrives while another section is open.
  await press('ویرایش پروفایل');
  await wait(2000);
  const failure = /دوباره تلاش/;
  screen.getByText(failure);
  openSection('تغذیه‌ای');
  screen.getByText(failure);
  fireEvent.changeText(screen.getByLabelText('زمان یادآوری'), '۲۵:۰۰');
  // The time is invalid, so this attempt ends at validation. Even so, it must clear the message of
  // the earlier failure.
  await press('ذخیره تغییرات');
  expect(screen.queryByText(failure)).toBeNull();
});

test('text typed during a save is kept and not reported as saved', async () => {
  const { press, service, wait } = await openScreen(<ProfileScreen />, { as: 'training' });
  const name = () => screen.getByLabelText('نام نمایشی');
  fireEvent.changeText(name(), 'آرش یک');
  service.fail({ path: '/api/v1/profile', method: 'PATCH', delay: 500, times: 1 });
  fireEvent.press(screen.getByRole('button', { name: 'ذخیره تغییرات' }));
  await wait(100);
  // Typed 100 ms into a save that takes 500 ms. The next wait brings the total to 600 ms, so the
  // answer for the first name arrives while the second one is in the field.
  fireEvent.changeText(name(), 'آرش دو');
  await wait(500);
  expect(name().props.value).toBe('آرش دو');
  // The field no longer holds what was saved, so a success notice would be wrong for the text on
  // the screen.
  expect(screen.queryByText(SAVED)).toBeNull();
  await press('ذخیره تغییرات');
  screen.getByText(SAVED);
});

test('a 422 names the rejected field by its label and marks it', async () => {
  const { press, service } = await openScreen(<ProfileScreen />, { as: 'training' });
  fireEvent.changeText(screen.getByLabelText('نام نمایشی'), 'آرش یک');
  const body = { code: 'VALIDATION_ERROR', message: 'No', fields: [{ field: 'display_name', code: 'value_error' }] };
  service.fail({ path: '/api/v1/profile', method: 'PATCH', answer: { status: 422, body }, times: 1 });
  await press('ذخیره تغییرات');
  // The summary names the field by its Persian label and not as `display_name`; the next line
  // looks for the message at the field itself.
  screen.getByText('«نام نمایشی»: پذیرفته نشد. آن را اصلاح کن.');
  screen.getByText('این پاسخ پذیرفته نشد. آن را اصلاح کن.');
});
