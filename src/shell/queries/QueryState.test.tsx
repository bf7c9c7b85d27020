/*
 * Shows `QueryState` with a real TanStack query whose function is the mock `load`, so each test
 * decides whether a load succeeds, fails or never ends. A test sets up `load` before it calls
 * `open`, because mounting starts the first load at once if the phone is online. `goOnline`
 * changes the connection through the app's own monitor, and fake timers stand in for long waits.
 */
import { onlineManager, QueryClient, QueryClientProvider, useQuery } from '@tanstack/react-query';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { AccessibilityInfo, Text } from 'react-native';
import { connectivityMonitor } from '../connectivity/connectivityMonitor';
import { QueryState } from './QueryState';

const goOnline = (isConnected: boolean) =>
  act(() => connectivityMonitor.update({ isConnected, isInternetReachable: isConnected, type: 'WIFI' }));

const load = jest.fn<Promise<string>, []>();
let client: QueryClient;

function Plan() {
  // Without `retry: false`, TanStack Query would repeat a failed load by itself, and the error
  // would appear only after those attempts.
  const query = useQuery({ queryKey: ['plan'], queryFn: load, retry: false });
  return (
    <QueryState
      failureMessage="برنامه دریافت نشد."
      notRefreshedMessage="برنامه تازه‌سازی نشده است."
      offlineMessage="برای دریافت برنامه به اینترنت وصل شو."
      query={query}
    >
      {(plan) => <Text>{plan}</Text>}
    </QueryState>
  );
}

const open = () => render(<Plan />, { wrapper: (props) => <QueryClientProvider client={client} {...props} /> });
const loadAgain = () => act(() => client.refetchQueries());

beforeEach(() => {
  jest.useFakeTimers();
  // A new client for each test keeps cached data from leaking into the next. With an infinite
  // `gcTime` it sets no timer to remove unused queries.
  client = new QueryClient({ defaultOptions: { queries: { gcTime: Infinity } } });
  // `mockReset` also drops the queued `Once` answers, which `mockClear` would keep.
  load.mockReset();
  // The monitor is shared by the tests, and one of them ends offline.
  goOnline(true);
});

afterAll(() => onlineManager.setOnline(true));

test('a failed load can be retried, and the success of the retry is announced', async () => {
  const announce = jest.spyOn(AccessibilityInfo, 'announceForAccessibility');
  load.mockRejectedValueOnce(new Error('refused')).mockResolvedValue('برنامهٔ هفته');
  open();
  expect(screen.getByRole('progressbar')).toBeOnTheScreen();
  expect(await screen.findByText('برنامه دریافت نشد.')).toBeOnTheScreen();
  expect(announce).not.toHaveBeenCalled();
  fireEvent.press(screen.getByRole('button', { name: 'تلاش دوباره' }));
  expect(await screen.findByText('برنامهٔ هفته')).toBeOnTheScreen();
  expect(screen.queryByText('برنامه دریافت نشد.')).toBeNull();
  // Compares all calls, so exactly one announcement is allowed, and the failure before it adds
  // none.
  expect(announce.mock.calls).toEqual([['بارگذاری شد.']]);
});

test('data is marked as not refreshed after a failed refetch or offline, but not after a success', async () => {
  load.mockResolvedValue('برنامهٔ هفته');
  open();
  await screen.findByText('برنامهٔ هفته');
  // The data is stale, but that alone shows no notice.
  expect(screen.queryByRole('alert')).toBeNull();
  expect(screen.queryByText('برنامه تازه‌سازی نشده است.')).toBeNull();

  // Only the next load fails. The one after it falls back to the lasting answer set above, which
  // must remove the notice.
  load.mockRejectedValueOnce(new Error('refused'));
  await loadAgain();
  expect(await screen.findByText('برنامه تازه‌سازی نشده است.')).toBeOnTheScreen();
  await loadAgain();
  await waitFor(() => expect(screen.queryByText('برنامه تازه‌سازی نشده است.')).toBeNull());

  goOnline(false);
  expect(screen.getByText('برنامه تازه‌سازی نشده است.')).toBeOnTheScreen();
  expect(screen.getByText('برنامهٔ هفته')).toBeOnTheScreen();
});

test('a first load waits until the phone is online', async () => {
  load.mockResolvedValue('برنامهٔ هفته');
  goOnline(false);
  open();
  expect(screen.getByText('برای دریافت برنامه به اینترنت وصل شو.')).toBeOnTheScreen();
  // While offline there is no retry button. Going online starts the waiting load without a press.
  expect(screen.queryByRole('button')).toBeNull();
  goOnline(true);
  expect(await screen.findByText('برنامهٔ هفته')).toBeOnTheScreen();
});

test('a first load that hangs can be retried after 15 seconds', async () => {
  // The first promise never settles, so only a new call of `load` can bring the data. The count of
  // 2 at the end proves that the retry didn't just join the hanging load.
  load.mockImplementationOnce(() => new Promise(() => {})).mockResolvedValue('برنامهٔ هفته');
  open();
  await act(() => jest.advanceTimersByTimeAsync(14_000));
  expect(screen.queryByRole('button')).toBeNull();
  // 14,000 ms plus this 1,000 ms reaches the 15,000 ms of `LONG_WAIT`, so the notice appears now
  // and not before.
  await act(() => jest.advanceTimersByTimeAsync(1_000));
  expect(screen.getByText(/^هنوز پاسخی از سرویس نرسیده است/)).toBeOnTheScreen();
  fireEvent.press(screen.getByRole('button', { name: 'تلاش دوباره' }));
  expect(await screen.findByText('برنامهٔ هفته')).toBeOnTheScreen();
  expect(load).toHaveBeenCalledTimes(2);
});

test('an error stays on screen during an automatic refetch, but not during a retry by the user', async () => {
  // Every load after the first hangs, which keeps the refetch and the retry under way while the
  // screen is checked.
  load.mockRejectedValueOnce(new Error('refused')).mockImplementation(() => new Promise(() => {}));
  open();
  await screen.findByText('برنامه دریافت نشد.');
  // Not awaited, because this refetch never ends.
  void client.refetchQueries();
  await act(() => jest.advanceTimersByTimeAsync(10));
  expect(load).toHaveBeenCalledTimes(2);
  expect(screen.getByText('برنامه دریافت نشد.')).toBeOnTheScreen();
  // The automatic refetch is still hanging at this point, yet the press must replace the error
  // with the progress bar.
  fireEvent.press(screen.getByRole('button', { name: 'تلاش دوباره' }));
  await act(() => jest.advanceTimersByTimeAsync(10));
  expect(screen.queryByText('برنامه دریافت نشد.')).toBeNull();
  expect(screen.getByRole('progressbar')).toBeOnTheScreen();
});
