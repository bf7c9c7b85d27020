import { screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { openScreen } from '@/testing/openScreen';
import { useQuery } from './useQuery';

test('what is shown is asked for again when the phone returns to the front, and on a new day', async () => {
  let answer = 'yesterday';
  function Today() {
    return <Text>{useQuery({ queryKey: ['today'], queryFn: async () => answer }).data}</Text>;
  }
  const app = await openScreen(<Today />, { as: 'training' });
  screen.getByText('yesterday');
  answer = 'approved meanwhile';
  await app.returnToFront();
  screen.getByText('approved meanwhile');
  answer = 'a new day';
  await app.passMidnight();
  screen.getByText('a new day');
});
