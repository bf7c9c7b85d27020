/*
 * Changes what the query function answers before each event, so that a new text on screen proves a
 * refetch.
 */
import { screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { openScreen } from '@/testing/openScreen';
import { useQuery } from './useQuery';

test('queries refetch on return to the foreground, even with the clock set back, and at midnight', async () => {
  let answer = 'yesterday';
  function Today() {
    return <Text>{useQuery({ queryKey: ['today'], queryFn: async () => answer }).data}</Text>;
  }
  const app = await openScreen(<Today />, { as: 'training' });
  screen.getByText('yesterday');
  answer = 'approved meanwhile';
  await app.returnToFront();
  screen.getByText('approved meanwhile');
  answer = 'corrected since';
  // With the clock a minute back, the last fetch seems to lie in the future. A refetch that
  // depended on the data's age could be skipped.
  jest.setSystemTime(Date.now() - 60_000);
  await app.returnToFront();
  screen.getByText('corrected since');
  answer = 'a new day';
  await app.passMidnight();
  screen.getByText('a new day');
});
