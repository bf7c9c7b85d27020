/*
 * Runs the browser's `startDesign` with a fake `document` and `FontFace`, then compares each
 * registered family and weight with `fontFamilies.json`.
 */
import fontFamilies from './text/fontFamilies.json';
import { startDesign } from './startDesign.web';

test('the browser registers the same fonts as the phone, in the same weights', () => {
  const browserFonts: string[] = [];
  Object.assign(globalThis, {
    document: {
      addEventListener: () => {},
      createElement: () => ({}),
      head: { append: () => {} },
      fonts: { add: () => {} },
    },
    FontFace: function (family: string, source: string, { weight }: { weight: string }) {
      // A range counts once for each number in it: "400 800" gives "Lalezar 400" and "Lalezar
      // 800".
      browserFonts.push(...weight.split(' ').map((each) => `${family} ${each}`));
    },
  });
  startDesign();

  const phoneFonts = fontFamilies.flatMap(({ fontFamily, fontDefinitions }) =>
    fontDefinitions.map(({ weight }) => `${fontFamily} ${weight}`),
  );
  // The order counts too, so both lists must name the fonts in the same sequence.
  expect(browserFonts).toEqual(phoneFonts);
});
