/*
 * Walks through the whole onboarding as a newcomer, first without a fault and then once for every
 * write that the first walk counted, with that one write failing. The answers given last are
 * collected on the way and compared with what the service returns at the end. A repeated press can
 * send a different answer, so finding the earlier one in the service means that the retry was not
 * stored.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { cautionOptions, goalOptions, intensityOptions } from '@/core/profile/answerOptions';
import { deleteAllDatabases } from '@/platform/testing/database';
import { openScreen } from '@/testing/openScreen';
import { type FaultyAnswer } from '../../sample-service/faults';
import { createSampleService } from '../../sample-service/sampleService';
import { OnboardingScreen } from './afterSignIn/OnboardingScreen';

type App = Awaited<ReturnType<typeof openScreen>>;
type Mode = 'training' | 'nutrition' | 'both';
/** The member's last answers, to compare with those that the service has stored. */
type Last = { goal: string; intensity: string; remark: string };

/**
 * The test picks from these by the index of the write, so their order decides which write meets
 * which failure.
 */
const ways: FaultyAnswer[] = [
  'lost',
  'dropped',
  'malformed',
  { status: 503, body: { code: 'SERVICE_UNAVAILABLE', message: 'Being restarted', request_id: 'r-1' } },
  { status: 200, body: '<!doctype html><title>Wi-Fi</title>' },
];

/**
 * `getTo` recognizes a page by its heading. These three are reached from different questions,
 * depending on the mode.
 */
const TRAINING = 'برنامه تمرینت را تنظیم کن';
const BASICS = 'شرایط واقعی زندگی‌ات را بگو';
const REVIEW = 'آماده‌ای شروع کنیم؟';

const typeInto = (label: string, text: string) => fireEvent.changeText(screen.getByLabelText(label), text);
const choose = (role: 'radio' | 'checkbox' | 'switch', name: string) =>
  fireEvent.press(screen.getByRole(role, { name }));

afterEach(deleteAllDatabases);

/** Presses the button until the next page shows. `answerAnew` changes the answer before each press. */
async function getTo(app: App, next: string, button: string, answerAnew: (attempt: number) => void = () => {}) {
  // The limit ends the loop if the page never comes. `queryByText` returns null for a missing
  // page, where `getByText` would throw at once.
  for (let attempt = 0; attempt < 4 && !screen.queryByText(next); attempt += 1) {
    answerAnew(attempt);
    await app.press(button);
  }
  // Throws if all the presses were in vain, so the test stops at the page that got stuck.
  screen.getByText(next);
}

async function answerAll(app: App, mode: Mode): Promise<Last> {
  const last: Last = { goal: '', intensity: '', remark: '' };
  // Attempts 0, 1 and 2 pick the first three options and attempt 3 the first again, so a retry
  // differs from the press before it. `last` ends with the value of the press that led on.
  const chooseAnother = (answer: 'goal' | 'intensity', options: typeof goalOptions) => (attempt: number) => {
    const { label, value } = options[attempt % 3]!;
    choose('radio', label);
    last[answer] = value;
  };
  await getTo(app, 'اول خودت را معرفی کن', { training: 'تمرین', nutrition: 'تغذیه', both: 'تمرین و تغذیه' }[mode]);
  typeInto('نام نمایشی', 'نیلوفر');
  await app.press('تاریخ تولد');
  await app.press('انتخاب');
  choose('radio', 'زن');
  await app.press('ادامه');
  typeInto('قد (سانتی‌متر)', '۱۶۸');
  typeInto('وزن (کیلوگرم)', '۶۴٫۵');
  await app.press('ادامه');
  const afterShared = mode === 'training' ? TRAINING : 'قبل از تغذیه، ایمنی مهم‌تر است';
  await getTo(app, afterShared, 'ادامه', chooseAnother('goal', goalOptions));
  if (mode !== 'training') {
    await app.press('ادامه');
    choose('switch', 'بارداری');
    await app.press('ادامه');
    await getTo(app, mode === 'both' ? TRAINING : 'خارج از کروانتا هم تمرین می‌کنی؟', 'ادامه', (attempt) => {
      last.remark = `آسم ${attempt}`;
      typeInto('توضیح مهم دیگر (اختیاری)', last.remark);
    });
  }
  // This mode has no training profile and asks about other exercise instead.
  if (mode === 'nutrition') {
    choose('switch', 'تمرین منظم دارم');
    await app.press('ادامه');
    typeInto('روز در هفته', '۵');
    await getTo(app, BASICS, 'ادامه');
  } else {
    choose('radio', 'مبتدی');
    await app.press('ادامه');
    typeInto('روزهای تمرین در هفته', '۳');
    choose('radio', 'باشگاه');
    await app.press('ادامه');
    choose('radio', '۴۵ دقیقه');
    choose('checkbox', cautionOptions[0]!.label);
    const next = mode === 'both' ? BASICS : REVIEW;
    await getTo(app, next, 'ذخیره و ادامه', chooseAnother('intensity', intensityOptions));
  }
  if (mode !== 'training') {
    typeInto('بودجه ماهانه غذا', '۹٬۰۰۰٬۰۰۰');
    await app.press('ادامه');
    await getTo(app, 'برنامه غذایی را برای زندگی‌ات تنظیم کن', 'ادامه');
    await app.press('ادامه');
    await app.press('ادامه');
    await getTo(app, REVIEW, 'بازبینی برنامه');
  }
  await app.press('تأیید و شروع');
  return last;
}

/** Answers all questions while one of the writes fails, and returns the number of writes. */
async function answerWithFault(mode: Mode, fault: { write: number; way: FaultyAnswer } | null) {
  const service = createSampleService({ log: () => {} });
  // Taken before `service.fetch` is replaced, because the wrapper would otherwise call itself.
  const { fetch } = service;
  let writes = 0;
  service.fetch = ((url: string, init: RequestInit = {}) => {
    const { pathname } = new URL(url);
    const isWrite = init.method !== 'GET' && /\/(profile|nutrition)\b(?!\/timezone)/.test(pathname);
    // The index is compared before it is incremented, so `write: 2` hits the third write. Without
    // a fault, `undefined` equals no index and the writes are only counted.
    if (isWrite && writes++ === fault?.write) {
      // Registered before the request is passed on, so that this very request fails. `times: 1`
      // lets the repeated one through.
      service.fail({ path: pathname, method: init.method, answer: fault.way, times: 1 });
    }
    return fetch(url, init);
  }) as typeof fetch;
  const app = await openScreen(<OnboardingScreen />, { as: 'newcomer', service });
  const last = await answerAll(app, mode);
  // The fault stands on both sides so that a failed comparison prints which write failed and how.
  expect([fault, app.path()]).toEqual([fault, '/member']);

  const read = async (path: string) => (await app.call(`/api/v1/${path}`, { as: 'newcomer' })).body;
  expect([fault, await read('profile/status')]).toMatchObject([fault, { completion_state: `${mode}_ready` }]);
  expect([fault, await read('profile/shared')]).toMatchObject([fault, { fitness_goal: last.goal }]);
  // Empty in the mode "nutrition", which never asks for the intensity; `remark` is likewise empty
  // in "training".
  if (last.intensity) expect(await read('profile')).toMatchObject({ training_intensity: last.intensity });
  if (last.remark) {
    expect(await read('nutrition/safety')).toMatchObject({ pregnant: true, other_relevant_condition: last.remark });
  }
  if (mode === 'nutrition') expect(await read('nutrition/structured-exercise')).toMatchObject({ days_per_week: 5 });
  // One test walks many times, and `afterEach` runs only after the last walk, so each walk has to
  // clean up for the next.
  screen.unmount();
  deleteAllDatabases();
  return writes;
}

test.each(['training', 'nutrition', 'both'] as const)(
  'the last answers in the mode "%s" are saved, whichever write fails on the way',
  async (mode) => {
    const writes = await answerWithFault(mode, null);
    for (let write = 0; write < writes; write += 1) {
      // There are five ways, so write 6 gets `ways[1]`. Each write meets one way per mode, not all
      // five.
      await answerWithFault(mode, { write, way: ways[write % ways.length]! });
    }
  },
  120_000,
);
