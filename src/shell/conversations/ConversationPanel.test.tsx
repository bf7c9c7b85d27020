import { notifyManager, QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { TransportError } from '@/core/errors/apiError';
import { type ConversationMessage } from '@/session/communicationApi';
import { type RequestOptions } from '@/session/transport/nativeTransport';
import { createMobileQueryClient } from '../queries/queryClient';
import { ConversationPanel } from './ConversationPanel';

jest.mock('expo-router', () => ({ useIsFocused: () => true }));
jest.mock('@/design/layoutManager', () => ({ layoutManager: { isRTL: true } }));

const mockAuth = { user: { id: 'member' }, request: (options: RequestOptions): Promise<unknown> => answer(options) };
jest.mock('@/session/MobileAuthProvider', () => ({ useMobileAuth: () => mockAuth }));

type PostBody = { body: string; request_id: string };

let answer: (options: RequestOptions) => Promise<unknown>;
let queryClient: ReturnType<typeof createMobileQueryClient>;

/** Keeps one conversation, written by its member and a coach. */
function createService(...bodies: string[]) {
  const service = {
    conversation: {
      review_id: 'review',
      available: true,
      viewer_id: 'member',
      unread_count: 0,
      older_cursor: null as string | null,
      messages: bodies.map((body, index) => message(`m${index}`, 'coach', body)),
    },
    olderPage: (_cursor: string): Promise<unknown> => Promise.reject(new Error('No older page')),
    /** What becomes of the next posts. */
    failure: null as 'lost request' | 'lost reply' | null,
    posts: [] as PostBody[],
    paths: [] as string[],
  };

  function store({ body, request_id }: PostBody) {
    const { messages } = service.conversation;
    if (!messages.some(({ id }) => id === `stored-${request_id}`)) {
      service.conversation.messages = [...messages, message(`stored-${request_id}`, 'member', body)];
    }
  }

  answer = async ({ path, method = 'GET', body }) => {
    service.paths.push(`${method} ${path.replace('/api/v1/program-conversations/', '')}`);
    const [, cursor] = path.split('?before=');
    if (cursor) return service.olderPage(cursor);
    if (method === 'GET') return { ...service.conversation };
    if (method === 'PUT') return void (service.conversation.unread_count = 0);
    service.posts.push(body as PostBody);
    if (service.failure !== 'lost request') store(body as PostBody);
    if (service.failure) throw new TransportError('network');
    return service.conversation.messages.at(-1);
  };
  return service;
}

function message(id: string, sender_id: string, body: string): ConversationMessage {
  return { id, sender_id, body, created_at: new Date().toISOString() };
}

/** Lets a post through to the service only once the result is called. */
function holdPosts() {
  const reply = answer;
  let release = () => {};
  const isReleased = new Promise<void>((resolve) => (release = resolve));
  answer = async (options) => {
    if (options.method === 'POST') await isReleased;
    return reply(options);
  };
  return () => {
    release();
    return settle();
  };
}

/** Until the result is called, the service is there for posts alone. */
function cutOffHistory() {
  const reply = answer;
  answer = (options) => (options.method === 'POST' ? reply(options) : Promise.reject(new TransportError('network')));
  return () => {
    answer = reply;
  };
}

async function openPanel(props: Partial<Parameters<typeof ConversationPanel>[0]> = {}) {
  render(<ConversationPanel initiallyOpen kind="workout" planId="plan" {...props} />, {
    wrapper: ({ children }) => <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>,
  });
  await settle();
}

/** Lets everything under way arrive on the screen. */
const settle = () => act(() => new Promise((resolve) => setImmediate(resolve)));
const composer = () => screen.getByLabelText('متن پیام');
const write = (text: string) => fireEvent.changeText(composer(), text);
const poll = () => act(() => queryClient.refetchQueries());

async function press(name: string) {
  fireEvent.press(screen.getByRole('button', { name }));
  await settle();
}

beforeAll(() => notifyManager.setScheduler(queueMicrotask));
beforeEach(() => {
  queryClient = createMobileQueryClient();
  // What one person has written stays for the next time.
  mockAuth.user = { id: `member ${expect.getState().currentTestName}` };
});
afterEach(() => queryClient.clear());

test('a message stands among the others while it is sent, and once afterwards', async () => {
  const service = createService();
  await openPanel();
  const letThrough = holdPosts();

  write('  جلسه خوب بود ');
  await press('ارسال');
  screen.getByText('جلسه خوب بود');
  screen.getByText('در حال ارسال…');
  screen.getByLabelText('در حال ارسال…');
  expect(composer().props.value).toBe('');

  await letThrough();
  expect(screen.getAllByText('جلسه خوب بود')).toHaveLength(1);
  expect(screen.queryByText('در حال ارسال…')).toBeNull();
  expect(service.posts).toEqual([{ body: 'جلسه خوب بود', request_id: expect.any(String) }]);
  expect(service.paths).toContain('POST workout/review');
});

test('a failed message is offered again under its own id, a changed one under a new id', async () => {
  const service = createService();
  await openPanel();
  service.failure = 'lost request';
  write('جلسه خوب بود');
  await press('ارسال');
  screen.getByText('ارسال ناموفق؛ دوباره تلاش کن.');
  expect(composer().props.value).toBe('جلسه خوب بود');

  write('جلسه خوب بود  ');
  await press('ارسال');
  await press('تلاش دوباره');
  service.failure = null;
  write('جلسه خیلی خوب بود');
  await press('ارسال');

  const [first, again, third, changed] = service.posts.map(({ request_id }) => request_id);
  expect([again, third]).toEqual([first, first]);
  expect(changed).not.toBe(first);
  expect(composer().props.value).toBe('');
  expect(screen.queryByText('ارسال ناموفق؛ دوباره تلاش کن.')).toBeNull();
});

test('a message whose answer got lost leaves the field once the history has it', async () => {
  const service = createService();
  await openPanel();
  service.failure = 'lost reply';
  const reachHistory = cutOffHistory();
  const letThrough = holdPosts();
  write('جلسه خوب بود');
  await press('ارسال');
  write('زانویم هم');
  await letThrough();
  expect(composer().props.value).toBe('جلسه خوب بود\nزانویم هم');

  reachHistory();
  await poll();
  expect(composer().props.value).toBe('زانویم هم');
  expect(screen.getAllByText('جلسه خوب بود')).toHaveLength(1);

  await press('ارسال');
  expect(composer().props.value).toBe('');
  expect(screen.getAllByText('زانویم هم')).toHaveLength(1);
  expect(screen.queryByText('ارسال ناموفق؛ دوباره تلاش کن.')).toBeNull();
});

test('leaving the screen loses neither a message that fails afterwards nor what was written since', async () => {
  const service = createService();
  service.failure = 'lost request';
  const letThrough = holdPosts();
  await openPanel();
  write('جلسه خوب بود');
  await press('ارسال');
  write('زانویم هم');
  screen.unmount();
  await letThrough();

  await openPanel();

  expect(composer().props.value).toBe('جلسه خوب بود\nزانویم هم');
  screen.getByText('ارسال ناموفق؛ دوباره تلاش کن.');
});

test('a failed message is not taken for an earlier one with the same text', async () => {
  const service = createService();
  await openPanel();
  const reachHistory = cutOffHistory();
  write('ممنون');
  await press('ارسال');
  service.failure = 'lost request';
  write('ممنون');
  await press('ارسال');

  reachHistory();
  await poll();

  expect(screen.getAllByText('ممنون')).toHaveLength(1);
  expect(composer().props.value).toBe('ممنون');
});

test('a sent message stays in view when the history cannot be refreshed', async () => {
  createService();
  await openPanel();
  const reachHistory = cutOffHistory();
  write('جلسه خوب بود');
  await press('ارسال');
  screen.getByText('پیام ارسال شد؛ تاریخچه به‌روز نشد.');
  screen.getByText('جلسه خوب بود');

  reachHistory();
  await press('تلاش دوباره');
  expect(screen.getAllByText('جلسه خوب بود')).toHaveLength(1);
  expect(screen.queryByText('تلاش دوباره')).toBeNull();
});

test('messages count as read only when the panel is open', async () => {
  const service = createService('سلام', 'بعد از جلسه بنویس');
  service.conversation.unread_count = 2;
  await openPanel({ initiallyOpen: false });
  screen.getByText('۲');
  expect(service.paths).toEqual(['GET workout/by-plan/plan']);

  await press('گفت‌وگو درباره برنامه');
  expect(service.paths).toContain('PUT workout/review/read');
  expect(screen.queryByText('۲')).toBeNull();
});

test('an older page joins only the messages that it belongs to', async () => {
  const service = createService('تازه');
  service.conversation.older_cursor = 'first';
  const arrivals = new Map<string, () => void>();
  service.olderPage = (cursor) =>
    new Promise((resolve) => {
      const messages = [message(`before-${cursor}`, 'coach', `پیش از ${cursor}`)];
      arrivals.set(cursor, () => resolve({ available: true, older_cursor: null, messages }));
    });
  await openPanel();

  await press('پیام‌های قبلی');
  // Meanwhile so much was written that the newest page no longer meets the one shown.
  service.conversation = {
    ...service.conversation,
    older_cursor: 'second',
    messages: [message('m9', 'coach', 'تازه‌تر')],
  };
  await poll();
  arrivals.get('first')?.();
  await settle();
  expect(screen.queryByText('پیش از first')).toBeNull();

  await press('پیام‌های قبلی');
  arrivals.get('second')?.();
  await settle();
  screen.getByText('پیش از second');
  screen.getByText('تازه‌تر');
  expect(screen.queryByText('پیام‌های قبلی')).toBeNull();
});

test('without a specialist there is nothing to write in', async () => {
  createService().conversation.available = false;
  await openPanel({ kind: 'nutrition' });
  screen.getByText('ارسال پیام پس از تخصیص متخصص این برنامه فعال می‌شود.');
  expect(screen.queryByLabelText('متن پیام')).toBeNull();
});
