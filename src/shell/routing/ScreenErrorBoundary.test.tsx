/*
 * Renders a screen inside the error boundary and checks that a retry replaces the bad data it
 * crashed on while another cached query keeps its value. The cache is seeded with a plan that has
 * no `days`, so `Days` throws. The retry resets that query, and `loadPlan` then supplies a good
 * plan.
 */
import { QueryClientProvider } from '@tanstack/react-query';
import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { Text } from 'react-native';
import { createMobileQueryClient } from '../queries/queryClient';
import { workoutKeys } from '../queries/queryKeys';
import { useQuery } from '../queries/useQuery';
import { ScreenErrorBoundary } from './ScreenErrorBoundary';

type Plan = { days: string[] };

const loadPlan = jest.fn<Promise<Plan>, []>();
const planKey = workoutKeys.plan('active');

function Days({ plan }: { plan: Plan }) {
  return <Text>{plan.days.join(' ')}</Text>;
}

function PlanScreen({ isOpen = true }: { isOpen?: boolean }) {
  // The infinite stale time keeps the seeded plan from being refetched on mount, so only the reset
  // after a retry can bring in the good one.
  const { data } = useQuery({ queryKey: planKey, queryFn: loadPlan, staleTime: Infinity });
  const [isUnfolded, setIsUnfolded] = useState(isOpen);
  if (!data) return <Text>loading</Text>;
  return isUnfolded ? <Days plan={data} /> : <Text onPress={() => setIsUnfolded(true)}>unfold</Text>;
}

test.each([
  { moment: 'on its first render', isOpen: true },
  { moment: 'when a part of it is opened', isOpen: false },
])('a screen that crashes $moment refetches only its own data on retry', async ({ isOpen }) => {
  jest.spyOn(console, 'error').mockImplementation(() => undefined);
  const queryClient = createMobileQueryClient();
  // An empty object is truthy, so it passes the `!data` check and makes `plan.days.join` throw.
  queryClient.setQueryData(planKey, {});
  queryClient.setQueryData(workoutKeys.plan('another'), 'stored');
  loadPlan.mockResolvedValue({ days: ['Saturday', 'Monday'] });
  render(
    <QueryClientProvider client={queryClient}>
      <ScreenErrorBoundary>
        <PlanScreen isOpen={isOpen} />
      </ScreenErrorBoundary>
    </QueryClientProvider>,
  );
  // Needed twice: the retry mounts `PlanScreen` anew, and `isUnfolded` starts at false again.
  const unfold = async () => {
    if (!isOpen) fireEvent.press(await screen.findByText('unfold'));
  };
  await unfold();
  fireEvent.press(screen.getByText('دوباره تلاش کن'));
  await unfold();
  await screen.findByText('Saturday Monday');
  expect(queryClient.getQueryData(workoutKeys.plan('another'))).toBe('stored');
  queryClient.clear();
});
