import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { type NotificationPreferences } from '@/session/communicationApi';
import { type RequestOptions } from '@/session/transport/nativeTransport';
import { NotificationsScreen } from './NotificationsScreen';

jest.mock('expo-video', () => ({}));
jest.mock('@/platform/pushNotifications', () => ({ pushNotifications: {} }));
jest.mock('@/platform/urlOpener', () => ({}));
jest.mock('@/platform/secureStore', () => jest.requireActual('@/platform/testing/secureStore'));
jest.mock('@/session/MobileAuthProvider', () => ({ useMobileAuth: () => mockAuth }));
jest.mock('expo-router', () => ({ useIsFocused: () => true, useRouter: () => ({ push: mockPush }) }));

const mockPush = jest.fn();
const mockAuth = { request: (options: RequestOptions) => service.answer(options), user: { id: 'member' } };

const INBOX = '/api/v1/notifications/inbox';
const PREFERENCES = '/api/v1/notifications/preferences';

/** Answers as the real service does; a held path waits, a failing one is refused. */
function createService() {
  const items = ['b', 'a'].map((id) => ({
    id,
    event_type: 'training_reminder',
    payload: { title: `notice ${id}`, body: '', data: {} },
    read_at: null as string | null,
  }));
  let preferences: NotificationPreferences = {
    enabled: true,
    messages: true,
    training_reminders: false,
    nutrition_reminders: false,
    return_reminders: false,
    training_time: null,
    nutrition_time: '10:00',
    reminder_timezone: 'Asia/Tehran',
    updated_at: '2025-03-01T09:00:00Z',
  };
  const requests: RequestOptions[] = [];
  const failing = new Set<string>();
  const held = new Map<string, Promise<void>>();

  function reply({ path, method, body }: RequestOptions): unknown {
    if (path === PREFERENCES) {
      if (method === 'PUT') preferences = { ...(body as NotificationPreferences), updated_at: 'now' };
      return { ...preferences };
    }
    const read = items.find(({ id }) => path === `${INBOX}/${id}/read`);
    if (read) return void (read.read_at = new Date().toISOString());
    return {
      items: items.map((item) => ({ ...item })),
      unread_count: items.filter(({ read_at: readAt }) => !readAt).length,
      older_cursor: null,
    };
  }

  return {
    requests,
    failing,
    sent: (method: string) => requests.filter((request) => request.method === method),
    async answer(options: RequestOptions) {
      requests.push(options);
      if (failing.has(`${options.method ?? 'GET'} ${options.path}`)) throw new Error('refused');
      const answer = reply(options);
      await held.get(options.path);
      return answer;
    },
    /** Holds back what the service answers from now on under that path, until the result is called. */
    hold(path: string) {
      let release = () => {};
      held.set(path, new Promise((resolve) => (release = resolve)));
      return () => act(async () => release());
    },
  };
}

let service: ReturnType<typeof createService>;

const field = (label: string) => screen.getByLabelText(label);
const press = (name: string) => fireEvent.press(screen.getAllByRole('button', { name })[0]!);

function openScreen() {
  const client = new QueryClient({ defaultOptions: { queries: { gcTime: Infinity } } });
  render(<NotificationsScreen />, {
    wrapper: ({ children }) => <QueryClientProvider client={client}>{children}</QueryClientProvider>,
  });
}

beforeEach(() => {
  jest.useFakeTimers();
  service = createService();
});

test('reading lowers the unread count once it is stored, and a poll that knew nothing of it does not raise it', async () => {
  openScreen();
  expect(await screen.findByText('اعلان‌ها و یادآوری‌ها (2)')).toBeTruthy();
  service.failing.add(`PUT ${INBOX}/b/read`);
  press('خواندم');
  expect(await screen.findByText('ثبت خواندن اعلان ناموفق بود.')).toBeTruthy();
  expect(screen.getByText('اعلان‌ها و یادآوری‌ها (2)')).toBeTruthy();

  const endPoll = service.hold(INBOX);
  await act(async () => jest.advanceTimersByTime(15_000));
  service.failing.clear();
  press('خواندم');
  expect(await screen.findByText('اعلان‌ها و یادآوری‌ها (1)')).toBeTruthy();
  await endPoll();
  expect(screen.getByText('اعلان‌ها و یادآوری‌ها (1)')).toBeTruthy();
  expect(screen.queryByText('ثبت خواندن اعلان ناموفق بود.')).toBeNull();
});

test('an item opens its screen without waiting for the service', async () => {
  openScreen();
  await screen.findByText(/notice b/);
  service.hold(`${INBOX}/b/read`);
  press('مشاهده');
  expect(mockPush).toHaveBeenCalledWith('/member/workouts');
  await waitFor(() => expect(service.sent('PUT')).toHaveLength(1));
});

test('a failed load says so and offers another try', async () => {
  service.failing.add(`GET ${INBOX}`).add(`GET ${PREFERENCES}`);
  openScreen();
  expect(await screen.findByText('دریافت اعلان‌ها ناموفق بود.')).toBeTruthy();
  service.failing.clear();
  press('تلاش دوباره');
  expect(await screen.findByText(/notice a/)).toBeTruthy();
  expect(await screen.findByText('تنظیمات یادآوری')).toBeTruthy();
  expect(screen.queryByText('دریافت اعلان‌ها ناموفق بود.')).toBeNull();
});

test('a request that hangs does not hold up the next one', async () => {
  service.hold(INBOX);
  openScreen();
  await screen.findByText('در حال دریافت…');
  await service.hold(INBOX)();
  await act(async () => jest.advanceTimersByTime(15_000));
  expect(await screen.findByText(/notice a/)).toBeTruthy();
});

test('times may be typed in Persian digits or left empty, and outlive a failed save', async () => {
  openScreen();
  await screen.findByText('تنظیمات یادآوری');
  expect(field('ساعت تمرین').props.value).toBe('09:00');
  fireEvent.changeText(field('ساعت تمرین'), '');
  fireEvent.changeText(field('ساعت تغذیه'), '۱۸:۳۰');
  service.failing.add(`PUT ${PREFERENCES}`);
  press('ذخیره تنظیمات');
  expect(await screen.findByText(/^ذخیره تنظیمات ناموفق بود/)).toBeTruthy();
  expect([field('ساعت تمرین').props.value, field('ساعت تغذیه').props.value]).toEqual(['', '۱۸:۳۰']);

  service.failing.clear();
  press('ذخیره تنظیمات');
  expect(await screen.findByText('تنظیمات ذخیره شد.')).toBeTruthy();
  expect([field('ساعت تمرین').props.value, field('ساعت تغذیه').props.value]).toEqual(['', '18:30']);
  expect(service.sent('PUT').at(-1)?.body).toEqual({
    enabled: true,
    messages: true,
    training_reminders: false,
    nutrition_reminders: false,
    return_reminders: false,
    training_time: null,
    nutrition_time: '18:30',
    reminder_timezone: 'Asia/Tehran',
  });
});

test('what is changed during a save is neither lost nor called saved', async () => {
  openScreen();
  await screen.findByText('تنظیمات یادآوری');
  const endSave = service.hold(PREFERENCES);
  fireEvent(field('یادآوری روزهای تمرین'), 'valueChange', true);
  press('ذخیره تنظیمات');
  await waitFor(() => expect(screen.getByRole('button', { name: 'ذخیره تنظیمات' })).toBeBusy());
  fireEvent.changeText(field('ساعت تمرین'), '07:15');
  press('ذخیره تنظیمات');
  await endSave();
  expect(service.sent('PUT')).toHaveLength(1);
  expect(field('ساعت تمرین').props.value).toBe('07:15');
  expect(screen.queryByText('تنظیمات ذخیره شد.')).toBeNull();
});
