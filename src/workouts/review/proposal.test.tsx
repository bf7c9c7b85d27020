/*
 * Drives the plans screen against the sample service to check how a proposal is answered. The
 * tests cover a stale revision, lost responses, a proposal replaced by a new plan, one sent back
 * elsewhere and a failed refetch. Each test opens the screen with `openPlans`, changes what the
 * service does or holds, then presses buttons and checks what is shown.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { CYCLE, GENERATE, openPlans } from '../testing/openPlans';

const REVIEWS = '/api/v1/workout-reviews';

test('a 409 reloads the proposal and keeps the typed reason, which can then be sent', async () => {
  const app = await openPlans('waiting');
  // The spaces at both ends matter: the field must still hold them after the failure, while the
  // request sent later carries the trimmed reason.
  fireEvent.changeText(screen.getByLabelText('دلیل درخواست اصلاح'), ' زانویم درد می‌گیرد. ');
  app.service.fail({
    path: REVIEWS,
    method: 'POST',
    answer: { status: 409, body: { code: 'STALE_DRAFT_REVISION', message: 'Changed.' } },
    times: 1,
  });
  // Counts the reads of the current proposal, so a higher count after the press shows that the 409
  // led to a refetch.
  const readings = () => app.requests.filter(({ path }) => path === `${REVIEWS}/current`).length;
  const before = readings();
  await app.press('درخواست اصلاح');
  expect(readings()).toBeGreaterThan(before);
  expect(screen.getByLabelText('دلیل درخواست اصلاح').props.value).toBe(' زانویم درد می‌گیرد. ');

  // The answer is saved, only the response gets lost.
  app.service.fail({ path: REVIEWS, method: 'POST', answer: 'lost', times: 1 });
  await app.press('درخواست اصلاح');
  // No connection error is expected, because `proof` in `useAnswerProposal` can find the saved
  // explanation by reading the proposal again.
  expect(screen.queryByText(/^ارتباط با سرویس برقرار نشد/)).toBeNull();
  expect(app.sent(REVIEWS).at(-1)?.body).toMatchObject({ explanation: 'زانویم درد می‌گیرد.' });
  screen.getByText('درخواست اصلاح ثبت شد؛ پیشنهاد به مربی برگشت.');
  expect(screen.getByRole('button', { name: 'تأیید تغییرات مربی' })).toBeDisabled();
});

test('an accepted proposal becomes the plan and can be started, despite lost responses', async () => {
  const app = await openPlans('waiting');
  app.service.fail({ path: REVIEWS, method: 'POST', answer: 'lost', times: 1 });
  await app.press('تأیید تغییرات مربی');
  // Here the proof of success is the plan itself, which is now active and approved by the coach.
  expect(screen.queryByText('تغییرات پیشنهادی مربی')).toBeNull();
  screen.getByText('برنامه آماده شروع است');
  app.service.fail({ path: CYCLE, method: 'POST', answer: 'lost', times: 1 });
  await app.press('شروع برنامه');
  screen.getByText('تمرین امروز');
});

test('accepting a proposal that a new plan has replaced shows an error and removes it', async () => {
  const app = await openPlans('waiting');
  // Replaces the plan without the screen knowing, so the proposal that it still shows is outdated
  // when the member accepts it.
  await app.call(GENERATE, { as: 'waiting', method: 'POST' });
  await app.press('تأیید تغییرات مربی');
  screen.getByText('این بررسی با نسخه جدید برنامه جایگزین شده است.');
  expect(screen.queryByText('تغییرات پیشنهادی مربی')).toBeNull();
});

test('a proposal sent back on another phone cannot be accepted until the coach resubmits it', async () => {
  const app = await openPlans('waiting');
  const { id, draft_revision } = (await app.call(`${REVIEWS}/current`, { as: 'waiting' })).body;
  // Uses the current revision, so this rejection succeeds while the open screen still offers the
  // proposal for acceptance.
  const rejection = { expected_revision: draft_revision, explanation: 'زانو' };
  await app.call(`${REVIEWS}/${id}/reject`, { as: 'waiting', body: rejection });
  await app.press('تأیید تغییرات مربی');
  const refusal = 'این بررسی دیگر در وضعیت قابل انجام نیست. پرونده را دوباره بازخوانی کنید.';
  screen.getByText(refusal);
  screen.getByText('درخواست اصلاح ثبت شد؛ پیشنهاد به مربی برگشت.');

  const desk = `/api/v1/coach/workout-reviews/${id}`;
  // The coach claims the review before submitting it again. Coming back to the front then has to
  // clear the old refusal and enable the button.
  await app.call(`${desk}/claim`, { as: 'coach', method: 'POST' });
  await app.call(`${desk}/submit`, { as: 'coach', body: { expected_revision: draft_revision } });
  await app.returnToFront();
  expect(screen.queryByText(refusal)).toBeNull();
  expect(screen.getByRole('button', { name: 'تأیید تغییرات مربی' })).toBeEnabled();
});

test.each(['training', 'waiting'] as const)('a failed proposal refetch can be retried with account %s', async (as) => {
  const app = await openPlans(as);
  // The fault runs out after three uses, so the read started by the retry button can succeed.
  app.service.fail({ path: REVIEWS, answer: { status: 500 }, times: 3 });
  await app.returnToFront();
  await app.wait(4000);
  await app.press('تلاش دوباره');
  expect(screen.queryByText('تلاش دوباره')).toBeNull();
});
