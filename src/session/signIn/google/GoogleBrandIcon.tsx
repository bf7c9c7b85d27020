/*
 * Draws the Google logo as four filled paths, as a decoration beside a text label.
 */
import Svg, { Path } from 'react-native-svg';

/**
 * Maps each fill colour to its outline. The colour is also the React key, so two shapes cannot
 * share one. The coordinates belong to the 24 by 24 view box, which `size` scales.
 */
const shapes = {
  '#4285F4':
    'M22.56 12.25c0-.78-.07-1.53-.2-2.25H12v4.26h5.92a5.06 5.06 0 0 1-2.21 3.31v2.77h3.57c2.08-1.92 3.28-4.74 3.28-8.09z',
  '#34A853':
    'M12 23c2.97 0 5.46-.98 7.28-2.66l-3.57-2.77c-.98.66-2.23 1.06-3.71 1.06-2.86 0-5.29-1.93-6.16-4.53H2.18v2.84A11 11 0 0 0 12 23z',
  '#FBBC05': 'M5.84 14.1a6.6 6.6 0 0 1 0-4.2V7.06H2.18a11 11 0 0 0 0 9.88z',
  '#EA4335':
    'M12 5.38c1.62 0 3.06.56 4.21 1.64l3.15-3.15C17.45 2.09 14.97 1 12 1A11 11 0 0 0 2.18 7.06L5.84 9.9C6.71 7.3 9.14 5.38 12 5.38z',
};

export function GoogleBrandIcon({ size = 20 }: { size?: number }) {
  // Hides the icon from screen readers on iOS, Android and the web, each of which has its own
  // property.
  return (
    <Svg
      accessibilityElementsHidden
      aria-hidden
      height={size}
      importantForAccessibility="no-hide-descendants"
      viewBox="0 0 24 24"
      width={size}
    >
      {Object.entries(shapes).map(([color, outline]) => (
        <Path d={outline} fill={color} key={color} />
      ))}
    </Svg>
  );
}
