/*
 * Runs the result screen against a sample service and checks what the user sees and which requests
 * are sent. Tests override single answers with `told` or a plain entry; once these are used up or
 * cleared, the service answers for itself, with a completed analysis for this session. Polling is
 * driven by waiting in steps of `POLL`, so the order in which answers are registered and time is
 * advanced decides what each poll receives. The remaining tests cover starting and retrying,
 * selection on the body map, and results with absent fields.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { type BodyPhotoAnalysis } from '@/body-capture/session/bodyPhotoRecords';
import { openScreen } from '@/testing/openScreen';
import { type Fault } from '../../../sample-service/faults';
import { people } from '../../../sample-service/people';
import { sampleId } from '../../../sample-service/sampleId';
import { BodyAnalysisResultScreen } from './BodyAnalysisResultScreen';

const sessionId = sampleId('body session', people.training.id, 0);
const SESSION = `/api/v1/body-photo-sessions/${sessionId}`;
const ANALYSIS = `${SESSION}/analysis`;
/**
 * The polling interval in milliseconds that the tests count on: one wait of this length brings in
 * the next prepared answer.
 */
const POLL = 3000;

/** Mocks the response to a request for the analysis; by default only once. */
const told = (body: Partial<BodyPhotoAnalysis> | null, { method = 'GET', times = 1 }: Partial<Fault> = {}): Fault => ({
  path: ANALYSIS,
  method,
  answer: { status: 200, body: body && { session_id: sessionId, ...body } },
  times,
});

const open = (faults: Fault[] = []) =>
  openScreen(<BodyAnalysisResultScreen sessionId={sessionId} />, { as: 'training', faults });

type App = Awaited<ReturnType<typeof open>>;

/**
 * Matches by prefix, so requests to the retry path below `ANALYSIS` are included. The paths are
 * returned to let a test tell a start from a retry.
 */
const asked = ({ requests }: App, method: string) =>
  requests.filter((request) => request.method === method && request.path.startsWith(ANALYSIS)).map(({ path }) => path);

test('polling continues after a failed request, and stops once the analysis is complete', async () => {
  const app = await open([told({ status: 'queued' })]);
  screen.getByText(/وضعیت: در صف تحلیل/);
  // The dropped poll must leave the last known state on screen, so the queued message is still
  // expected after it.
  app.service.fail({ path: ANALYSIS, answer: 'dropped', times: 1 });
  await app.wait(POLL);
  screen.getByText(/^تحلیل در صف است/);
  app.service.fail(told({ status: 'analyzing' }));
  await app.wait(POLL);
  screen.getByText(/وضعیت: در حال تحلیل رشد قابل‌مشاهده بدن/);
  await app.wait(POLL);
  screen.getByText(/وضعیت: تحلیل تکمیل شد/);
  screen.getByRole('tab', { name: 'آنالیز عضلات' });

  // Counted only after completion; the next five intervals must not add a request.
  const polls = asked(app, 'GET').length;
  await app.wait(5 * POLL);
  expect(asked(app, 'GET')).toHaveLength(polls);
});

test('polling stops after a 404', async () => {
  const app = await open([told({ status: 'queued' })]);
  app.service.fail({ path: ANALYSIS, answer: { status: 404 } });
  await app.wait(5 * POLL);
  // One request received the queued state and one the 404. Five intervals passed, so continued
  // polling would have shown up as more.
  expect(asked(app, 'GET')).toHaveLength(2);
});

// The reason `new` is one the app has no text for, and checks that it gets a general wording
// beside the known reason.
test('a failed analysis shows its reason, and is retried instead of started anew', async () => {
  const app = await open([
    told({
      status: 'failed',
      error_code: 'timeout',
      photo_validation: {
        accepted: false,
        confidence: null,
        issues: [{ view: 'back', reasons: ['low_lighting', 'new'] }],
      },
    }),
  ]);
  screen.getByText(/^مدل هوش مصنوعی در زمان تعیین‌شده پاسخ نداد/);
  screen.getByText('پشت: از نور روشن‌تر و یکنواخت استفاده کن، نیازمند بررسی');

  app.service.fail({ path: ANALYSIS, method: 'POST', answer: 'dropped', times: 1 });
  // Without these answers, a request for the analysis after the dropped retry would get the
  // service's own completed result, and the failure message would be gone.
  app.service.fail(told({ status: 'failed', error_code: 'timeout' }, { times: 2 }));
  await app.press('تلاش دوباره برای تحلیل');
  screen.getByText(/^مدل هوش مصنوعی در زمان تعیین‌شده پاسخ نداد/);
  app.service.fail(told({ status: 'queued' }, { method: 'POST' }));
  app.service.fail(told({ status: 'queued' }));
  await app.press('تلاش دوباره برای تحلیل');
  screen.getByText(/^تحلیل در صف است/);
  // Both presses go to the retry path, including the second one after the first was dropped.
  expect(asked(app, 'POST')).toEqual([`${ANALYSIS}/retry`, `${ANALYSIS}/retry`]);
});

// The same button serves both cases: a failed analysis is retried, and an absent one is started.
test.each([
  { write: 'retry', before: { status: 'failed' } as const },
  { write: 'start', before: null },
])('an accepted $write of the analysis shows immediately, and polling survives repeated 500s', async ({ before }) => {
  const app = await open([told(before)]);
  app.service.fail(told({ status: 'queued' }, { method: 'POST' }));
  // From here on requests of this method fail, so the queued message can only come from the
  // response to the POST.
  app.service.fail({ method: 'GET', answer: { status: 500 } });
  await app.press('تلاش دوباره برای تحلیل');
  screen.getByText(/^تحلیل در صف است/);
  for (let polls = 0; polls < 4; polls++) await app.wait(POLL);
  // The failed polls must not have ended the polling: with the service answering again, the
  // completed result has to arrive without another press.
  app.service.clearFaults();
  for (let polls = 0; polls < 2; polls++) await app.wait(POLL);
  screen.getByText(/وضعیت: تحلیل تکمیل شد/);
});

// No button is pressed here. The null analysis together with the queued session is what makes the
// screen send the POST itself, and exactly one is expected.
test('an analysis is started automatically for a queued session without one', async () => {
  const session = { id: sessionId, state: 'queued', created_at: '2026-01-01T09:00:00Z', photos: [] };
  const app = await open([
    told(null),
    { path: SESSION, method: 'GET', answer: { status: 200, body: session }, times: 1 },
    told({ status: 'queued' }, { method: 'POST' }),
    told({ status: 'queued' }),
  ]);
  screen.getByText(/^تحلیل در صف است/);
  expect(asked(app, 'POST')).toEqual([ANALYSIS]);
});

// Waits several intervals before looking for the error, then clears the dropped answers so that
// the retry can succeed.
test('a session that failed to load can be retried', async () => {
  const app = await open([{ path: SESSION, answer: 'dropped' }]);
  await app.wait(3 * POLL);
  screen.getByText('این جلسه تحلیل بدن دریافت نشد.');
  app.service.clearFaults();
  await app.press('تلاش دوباره');
  screen.getByRole('tab', { name: 'آنالیز عضلات' });
});

test('an area pressed on the body map is selected until the body is turned', async () => {
  await open();
  fireEvent.press(screen.getByRole('tab', { name: 'آنالیز عضلات' }));
  // Counts the area buttons by the dash between name and rating in their labels. The count differs
  // between the sides, 8 in front and 9 at the back, which shows that the list follows the turn.
  const areas = () => screen.getAllByRole('button', { name: / — / }).length;
  expect(areas()).toBe(8);
  screen.getByRole('button', { name: 'سینه — جا برای رشد' });
  fireEvent.press(screen.getByTestId('body-analysis-map-hit-region-chest'));
  screen.getByText('ناحیهٔ انتخاب‌شده');
  screen.getByTestId('body-analysis-map-mask-chest');

  fireEvent.press(screen.getByRole('radio', { name: 'نمای پشت' }));
  expect(areas()).toBe(9);
  expect(screen.queryByText('ناحیهٔ انتخاب‌شده')).toBeNull();
  fireEvent.press(screen.getByTestId('body-analysis-map-hit-region-glutes'));
  screen.getByText('ناحیهٔ انتخاب‌شده');
});

// The bodies leave out fields that the types promise, and include a null region and an unknown
// camera angle. The cast to `object` gets them past the type check. A crash while rendering any of
// them would fail the test.
test.each([
  { name: 'current', result: { experience_result: { regions: [{}, null], indicators: null } }, shows: 'نگاه اول' },
  { name: 'older', result: { normalized_result: { findings: [{}] }, photo_validation: {} }, shows: 'خلاصه تحلیل' },
])('an incomplete result in the $name format is still shown', async ({ result, shows }) => {
  await open([
    told({ status: 'completed', result_version: 1, ...result } as object),
    { path: `${SESSION}/comparison`, answer: { status: 200, body: { normalized_result: { areas: [{}] } } } },
    { path: SESSION, answer: { status: 200, body: { id: sessionId, photos: [{ view: 'front' }, { view: 'above' }] } } },
  ]);
  screen.getByText(shows);
  screen.getByText(/وضعیت: تحلیل تکمیل شد/);
});
