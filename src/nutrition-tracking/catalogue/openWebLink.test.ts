import { isWebLink } from './openWebLink';

test('only addresses of the web are opened', () => {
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
