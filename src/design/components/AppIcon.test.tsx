import materialCommunityIcons from '@expo/vector-icons/build/vendor/react-native-vector-icons/glyphmaps/MaterialCommunityIcons.json';
import { render, screen } from '@testing-library/react-native';
import { AppIcon, korvantaDirectionalIconName, korvantaIconName, korvantaIconNames } from './AppIcon';

test('every icon draws the glyph that its name promises', () => {
  const codePoints: Record<string, number> = materialCommunityIcons;
  for (const name of korvantaIconNames) {
    const { unmount } = render(<AppIcon accessibilityLabel={name} name={name} />);
    expect(screen.getByLabelText(name)).toHaveTextContent(
      String.fromCodePoint(codePoints[korvantaIconName(name)] ?? 0),
    );
    unmount();
  }
});

test('an icon without a label is silent', () => {
  render(<AppIcon name="home" />);
  expect(screen.queryByRole('image')).toBeNull();
  expect(screen.queryByText(/./u)).toBeNull();
});

test('back points to where the reader came from', () => {
  expect([korvantaDirectionalIconName('back'), korvantaDirectionalIconName('forward')]).toEqual([
    'arrowRight',
    'arrowLeft',
  ]);
  expect([korvantaDirectionalIconName('back', 'ltr'), korvantaDirectionalIconName('forward', 'ltr')]).toEqual([
    'arrowLeft',
    'arrowRight',
  ]);
});
