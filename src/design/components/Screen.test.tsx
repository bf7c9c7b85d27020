/*
 * Tests the size calculation of the responsive layout as a pure function, then how `Screen`
 * switches between a scroll view and a plain container.
 */
import { render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { type ScrollView, StyleSheet, Text } from 'react-native';
import { getResponsiveLayout, Screen } from './Screen';

// The shorter side decides, so 1000 × 599 is no tablet. At 600 the content gets 600 - 2 × 32 =
// 536; at 1400 the maximum widths apply instead of 1336. A width of 20 is less than its padding
// and gives 0, not -12.
test.each([
  { width: 599, height: 1000, isTablet: false, horizontalPadding: 16, contentWidth: 567, readingWidth: 567 },
  { width: 600, height: 1000, isTablet: true, horizontalPadding: 32, contentWidth: 536, readingWidth: 536 },
  { width: 1000, height: 599, isTablet: false, horizontalPadding: 16, contentWidth: 968, readingWidth: 968 },
  { width: 1400, height: 900, isTablet: true, horizontalPadding: 32, contentWidth: 1312, readingWidth: 1088 },
  { width: 20, height: 800, isTablet: false, horizontalPadding: 16, contentWidth: 0, readingWidth: 0 },
])('the responsive layout fits a window of $width × $height', ({ width, height, ...layout }) => {
  expect(getResponsiveLayout(width, height)).toMatchObject(layout);
});

test('a screen with scroll={false} has no ScrollView, but still applies contentContainerStyle', () => {
  const scrollRef = createRef<ScrollView>();
  const { rerender } = render(
    <Screen contentContainerStyle={{ direction: 'ltr' }} keyboardFocusAware scroll={false} scrollRef={scrollRef}>
      <Text>Plan</Text>
    </Screen>,
  );
  expect(scrollRef.current).toBeNull();
  expect(StyleSheet.flatten(screen.getByText('Plan').parent?.parent?.props.style)).toMatchObject({ direction: 'ltr' });

  // The same ref is filled once scrolling is on, since only the scroll view receives it.
  rerender(
    <Screen keyboardFocusAware scrollRef={scrollRef}>
      <Text>Plan</Text>
    </Screen>,
  );
  expect(scrollRef.current).not.toBeNull();
});
