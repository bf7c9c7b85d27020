/*
 * Tests the support pages through `SupportScreen`: the help search, a new ticket, a reply and the
 * ticket list. `openScreen` renders a page as a sample person and returns the service, whose
 * `fail` makes chosen requests go wrong. Where a test opens a second page, it passes on the same
 * service, so that the page sees what the first one has stored.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { openScreen } from '@/testing/openScreen';
import { SupportScreen } from './SupportScreen';

/**
 * Shown both for a reply that failed and for a list that couldn't be refreshed.
 */
const FAILURE = 'ارتباط برقرار نشد. دوباره تلاش کن.';

test('a help search finds an article by Arabic letters, and says when nothing matches', async () => {
  const { press } = await openScreen(<SupportScreen />, { as: 'both' });
  // The query is typed with the Arabic letter kaf, but the title of the article has the Persian
  // one. The search has to treat them as equal to find it.
  fireEvent.changeText(screen.getByLabelText('جست‌وجو در مرکز راهنما'), 'كجا شروع');
  await press('از کجا شروع کنم؟');
  expect(screen.getByText(/خوش آمدی/)).toBeOnTheScreen();
  fireEvent.changeText(screen.getByLabelText('جست‌وجو در مرکز راهنما'), 'هیچ‌جا');
  expect(screen.getByText(/^نتیجه‌ای پیدا نشد/)).toBeOnTheScreen();
});

test('a support request keeps its text after a lost response, and creates one ticket when sent again', async () => {
  const { path, press, requests, service, wait } = await openScreen(<SupportScreen mode="new" />, { as: 'both' });
  fireEvent.press(screen.getByRole('radio', { name: 'تغذیه' }));
  fireEvent.changeText(screen.getByLabelText('موضوع'), ' برنجِ وعده ');
  fireEvent.changeText(screen.getByLabelText('توضیحات'), 'مقدارش درست نیست.');
  // Both lost answers belong to the first press. If a third attempt followed during the wait, it
  // would get its answer, and the text about an unknown result wouldn't appear.
  service.fail({ path: '/api/v1/support/tickets', answer: 'lost', times: 2 });
  await press('ارسال درخواست');
  await wait(60_000);
  expect(screen.getByText(/معلوم نیست این کار انجام شده باشد/)).toBeOnTheScreen();
  // The text has to survive the failure, because the second press sends what is still in the
  // field.
  expect(screen.getByLabelText('توضیحات').props.value).toBe('مقدارش درست نیست.');

  await press('ارسال درخواست');
  await wait();
  // Collects the POSTs of both presses. Their bodies must share one `request_id`, by which the
  // service can recognise a repeat.
  const created = requests.filter(({ method, path: sent }) => method === 'POST' && sent.endsWith('/support/tickets'));
  expect(new Set(created.map(({ body }) => (body as { request_id: string }).request_id)).size).toBe(1);
  expect(path()).toMatch(/^\/member\/support-ticket\//);

  screen.unmount();
  // A new list on the same service shows what was really stored: a second ticket from the repeated
  // request would make the subject appear twice.
  await (await openScreen(<SupportScreen mode="tickets" />, { as: 'both', service })).wait();
  expect(screen.getAllByText('برنجِ وعده')).toHaveLength(1);
});

test('a reply stays in its field until it is sent, and then shows without a refetch', async () => {
  const { queryClient, service, wait } = await openScreen(<SupportScreen mode="tickets" />, { as: 'training' });
  await wait();
  expect(screen.getByText('منتظر پاسخ شما')).toBeOnTheScreen();
  // The list doesn't show ticket ids, so the id is read from the query cache. The key must match
  // `ticketsKey` in `supportQueries.ts`.
  const { pages } = queryClient.getQueryData<{ pages: { items: { id: string }[] }[] }>(['support', 'tickets'])!;
  screen.unmount();
  const ticketId = pages[0]!.items[0]!.id;
  const thread = await openScreen(<SupportScreen mode="detail" ticketId={ticketId} />, {
    as: 'training',
    service,
  });
  await thread.wait();
  fireEvent.changeText(screen.getByLabelText('متن پیام'), 'باز هم سیاه است.');
  const messages = `/api/v1/support/tickets/${ticketId}/messages`;
  service.fail({ path: messages, answer: { status: 500, body: {} }, times: 2 });
  await thread.press('ارسال پیام');
  await thread.wait(60_000);
  expect(screen.getByText(FAILURE)).toBeOnTheScreen();
  // Has no `times`, so all GETs below this path fail from here on. What the page shows after the
  // reply can only come from the cache that `useReply` updates.
  service.fail({ path: '/api/v1/support', method: 'GET', answer: { status: 500 } });
  await thread.press('ارسال پیام');
  await thread.wait(10_000);
  expect(screen.getAllByText('باز هم سیاه است.')).toHaveLength(1);
  // The ticket was waiting for the member before. The reply has turned its status to open, also
  // without a refetch.
  expect(screen.getByText('باز')).toBeOnTheScreen();
  expect(screen.getByLabelText('متن پیام').props.value).toBe('');
});

test('a failed refetch of the ticket list can be retried', async () => {
  const app = await openScreen(<SupportScreen mode="tickets" />, { as: 'training' });
  // Fails once only, so that the retry below gets a normal answer. The fault is set after the list
  // has loaded, which makes the failing request a refetch.
  app.service.fail({ path: '/api/v1/support', answer: { status: 400 }, times: 1 });
  await app.returnToFront();
  // `getByText` throws if the text is missing, so this line is a check too.
  screen.getByText(FAILURE);
  await app.press('تلاش دوباره');
  expect(screen.queryByText(FAILURE)).toBeNull();
});
