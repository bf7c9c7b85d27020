/*
 * Checks how the chart names its dates and how they are selected, by touch and by screen reader.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { TrendChart } from './TrendChart';

/**
 * Mixes a timestamp with plain dates, and has a gap in the middle that must stay selectable.
 */
const series = [
  [
    // Half past one on the 21st in Tehran.
    { date: '2026-12-20T22:00:00Z', value: 70.5 },
    { date: '2026-12-23', value: null },
    { date: '2026-12-25', value: 69 },
  ],
];

function drawChart() {
  const onSelect = jest.fn();
  render(
    <TrendChart
      labels={['Weight']}
      language="en"
      onSelect={onSelect}
      series={series}
      timeZone="Asia/Tehran"
      unit="kg"
    />,
  );
  return onSelect;
}

test("a point is labelled with its date in the member's time zone", () => {
  drawChart();
  // In UTC this point would fall on Dec 20.
  expect(screen.getByRole('button', { name: 'Dec 21: Weight 70.5 kg' })).toBeOnTheScreen();
  expect(screen.getByText('Dec 21', { includeHiddenElements: true })).toBeOnTheScreen();
  expect(screen.getByRole('button', { name: 'Dec 23: Weight — kg' })).toBeOnTheScreen();
});

test('a press selects the nearest date, and a screen reader can select each date', () => {
  const onSelect = drawChart();
  const area = screen.getByTestId('trend-chart');
  // No layout event is fired, so the chart keeps its initial width of 300. The first two positions
  // lie nearest the outer dates, and NaN must select nothing.
  for (const locationX of [60, 290, NaN]) fireEvent(area, 'responderRelease', { nativeEvent: { locationX } });
  fireEvent(screen.getByRole('button', { name: /^Dec 23/ }), 'accessibilityAction');
  expect(onSelect.mock.calls).toEqual([[0], [2], [1]]);
  expect(screen.getByRole('button', { name: /^Dec 23/ })).toBeSelected();
});
