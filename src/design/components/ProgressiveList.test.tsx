/*
 * Checks the batches of `ProgressiveList` by recording each part as it mounts and the running
 * total after each commit.
 */
import { act, render, screen } from '@testing-library/react-native';
import { Profiler, useLayoutEffect } from 'react';
import { Text } from 'react-native';
import { ProgressiveList } from './ProgressiveList';

test('the parts that fit in the window render first, and the rest follows in order', async () => {
  jest.useFakeTimers();
  const drawn: string[] = [];
  const counts: number[] = [];
  function Part({ name }: { name: string }) {
    // Runs once per mounted part, because its name doesn't change; a remounted part would be
    // counted twice.
    useLayoutEffect(() => void drawn.push(name), [name]);
    return <Text>{name}</Text>;
  }
  const names = Array.from({ length: 24 }, (_, index) => `part ${index}`);
  render(
    <Profiler id="page" onRender={() => counts.push(drawn.length)}>
      <ProgressiveList headHeight={334} partHeight={250}>
        {names.map((name) => (
          <Part key={name} name={name} />
        ))}
      </ProgressiveList>
    </Profiler>,
  );
  // The test window is 1334 points high, so four parts fit below the head.
  expect(counts).toEqual([4]);
  await act(() => jest.advanceTimersByTimeAsync(100));
  // (1334 - 334) / 250 gives 4 parts. The batches then double: 1, 2, 4 and 8 lead to 19, and the
  // next 16 are cut off at the 24 that exist.
  expect(counts).toEqual([4, 5, 7, 11, 19, 24]);
  expect(screen.getAllByText(/^part/).map((part) => part.props.children)).toEqual(names);
});
