/*
 * Only the first two links may pass: outer spaces are ignored, a scheme is required.
 */
import { isWebLink } from './openWebLink';

test('only http and https URLs count as web links', () => {
  const links = [
    'https://fdc.example/1',
    ' http://fdc.example ',
    'javascript:alert(1)',
    'file:///a',
    'fdc.example',
    '',
  ];
  expect(links.filter(isWebLink)).toEqual(links.slice(0, 2));
});
