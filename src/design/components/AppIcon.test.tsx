/*
 * Compares the short glyph list of `AppIcon` with the icon set's full map, which is loaded only in
 * this test. Also checks which icons screen readers skip and where the arrows point.
 */
import materialCommunityIcons from '@expo/vector-icons/build/vendor/react-native-vector-icons/glyphmaps/MaterialCommunityIcons.json';
import { render, screen } from '@testing-library/react-native';
import { AppIcon, korvantaDirectionalIconName, korvantaIconName, korvantaIconNames } from './AppIcon';

test('every icon draws its own Material Community Icons glyph', () => {
  const codePoints: Record<string, number> = materialCommunityIcons;
  for (const name of korvantaIconNames) {
    const { unmount } = render(<AppIcon accessibilityLabel={name} name={name} />);
    // A name that the set lacks becomes code point 0, which differs from the drawn glyph, so the
    // test fails.
    expect(screen.getByLabelText(name)).toHaveTextContent(
      String.fromCodePoint(codePoints[korvantaIconName(name)] ?? 0),
    );
    unmount();
  }
});

test('an icon without a label is hidden from screen readers', () => {
  render(<AppIcon name="home" />);
  expect(screen.queryByRole('image')).toBeNull();
  // The glyph is still rendered as text; the query finds nothing because the icon is hidden.
  expect(screen.queryByText(/./u)).toBeNull();
});

test('the back arrow points right in right-to-left layouts, and left in left-to-right ones', () => {
  expect([korvantaDirectionalIconName('back'), korvantaDirectionalIconName('forward')]).toEqual([
    'arrowRight',
    'arrowLeft',
  ]);
  expect([korvantaDirectionalIconName('back', 'ltr'), korvantaDirectionalIconName('forward', 'ltr')]).toEqual([
    'arrowLeft',
    'arrowRight',
  ]);
});
