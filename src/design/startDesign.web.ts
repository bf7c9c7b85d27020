import { startBrowserKeys } from './accessibility/browserKeys';
import { korvantaTokens } from './tokens';

// One entry per font file. Lalezar's only file is declared for all weights, or browsers would synthesize a bold one.
const faces: { family: string; weight: string; file: string }[] = [
  {
    family: 'Vazirmatn',
    weight: '400',
    file: require('@expo-google-fonts/vazirmatn/400Regular/Vazirmatn_400Regular.ttf'),
  },
  {
    family: 'Vazirmatn',
    weight: '500',
    file: require('@expo-google-fonts/vazirmatn/500Medium/Vazirmatn_500Medium.ttf'),
  },
  { family: 'Vazirmatn', weight: '700', file: require('@expo-google-fonts/vazirmatn/700Bold/Vazirmatn_700Bold.ttf') },
  {
    family: 'Vazirmatn',
    weight: '800',
    file: require('@expo-google-fonts/vazirmatn/800ExtraBold/Vazirmatn_800ExtraBold.ttf'),
  },
  { family: 'Lalezar', weight: '400 800', file: require('@expo-google-fonts/lalezar/Lalezar_400Regular.ttf') },
  { family: 'Sora', weight: '400', file: require('@expo-google-fonts/sora/400Regular/Sora_400Regular.ttf') },
  { family: 'Sora', weight: '500', file: require('@expo-google-fonts/sora/500Medium/Sora_500Medium.ttf') },
  { family: 'Sora', weight: '700', file: require('@expo-google-fonts/sora/700Bold/Sora_700Bold.ttf') },
  { family: 'Sora', weight: '800', file: require('@expo-google-fonts/sora/800ExtraBold/Sora_800ExtraBold.ttf') },
  {
    family: 'material-community',
    weight: '400',
    file: require('@expo/vector-icons/build/vendor/react-native-vector-icons/Fonts/MaterialCommunityIcons.ttf'),
  },
];

const { colors } = korvantaTokens;

const pageStyle = `
html, body { background: ${colors.canvas}; color-scheme: dark; }
textarea { field-sizing: content; }
:where(:focus-visible) { outline: 2px solid ${colors.ink}; outline-offset: 2px; }
`;

/** Adds the fonts, the page's styles and the keyboard handling of `startBrowserKeys`. */
export function startDesign(): void {
  const style = document.createElement('style');
  style.textContent = pageStyle;
  document.head.append(style);
  startBrowserKeys();

  for (const { family, weight, file } of faces) {
    // Icons are only visible in their own font, so they wait for it. Text is shown at once, in a fallback font.
    const display = family === 'material-community' ? 'block' : 'swap';
    document.fonts.add(new FontFace(family, `url(${JSON.stringify(file)})`, { weight, display }));
  }
}
