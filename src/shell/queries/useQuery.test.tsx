/*
 * Covers a page that has a query, invalidates everything meanwhile, and counts the calls of the
 * query function to see when it refetches.
 */
import { act, screen } from '@testing-library/react-native';
import { useRouter } from 'expo-router';
import { Text } from 'react-native';
import { Button } from '@/design/components/Button';
import { openScreen } from '@/testing/openScreen';
import { useQuery } from './useQuery';

test('a covered page does not refetch until it is shown again', async () => {
  let answer = 'waiting';
  const read = jest.fn(async () => answer);
  function Review() {
    const router = useRouter();
    const { data } = useQuery({ queryKey: ['review'], queryFn: read });
    return (
      <>
        <Text>{data}</Text>
        <Button label="inbox" onPress={() => router.push('/inbox')} />
      </>
    );
  }
  const app = await openScreen(<Review />, { as: 'training' });
  await app.press('inbox');
  // The covered page stays subscribed for a moment.
  await app.wait(500);
  answer = 'approved';
  // Marks the query as stale, but by default refetches only active queries, and the covered page's
  // query no longer has a subscriber.
  await act(() => app.queryClient.invalidateQueries());
  await app.wait();
  expect(read).toHaveBeenCalledTimes(1);
  await app.pressBack();
  screen.getByText('approved');
  // The second read comes from subscribing again on return.
  expect(read).toHaveBeenCalledTimes(2);
});
