import { resolvePublicMediaUrl } from './publicMediaUrl';

const api = 'https://api.example';
const media = 'https://media.example/files';

test.each([
  ['/media/exercises/a.mp4', null, `${api}/media/exercises/a.mp4`],
  ['/media/exercises/a.mp4', media, `${media}/public/exercises/a.mp4`],
  ['/exercises/a.webp', media, `${media}/public/exercises/a.webp`],
  ['/exercises/a.webp', null, `${api}/exercises/a.webp`],
  [`${api}/media/a.jpg`, media, `${api}/media/a.jpg`],
  [`${media}/public/a.jpg`, media, `${media}/public/a.jpg`],
])('%s with the media host %s resolves to %s', (reference, publicMediaBaseUrl, url) => {
  expect(resolvePublicMediaUrl(reference, { apiBaseUrl: api, publicMediaBaseUrl })).toBe(url);
});

const invalid = 'Invalid public media path';
test.each([
  ['', invalid],
  [' /media/a.jpg', invalid],
  ['//media/a.jpg', invalid],
  ['/media/', invalid],
  ['/media/a//b.jpg', invalid],
  ['/media/a/', invalid],
  ['/media/../a.jpg', invalid],
  ['/media/%2e%2e/a.jpg', invalid],
  ['/media/a%2Fb.jpg', invalid],
  ['/media/%252e%252e/a.jpg', invalid],
  ['/media/a.jpg?size=1', invalid],
  ['/media/a\\b.jpg', invalid],
  [`${api}/media\\a.jpg`, invalid],
  [api, invalid],
  ['media/a.jpg', 'Unsupported public media path'],
  ['/Media/a.jpg', 'Unsupported public media path'],
  ['javascript:alert(1)', 'Unsupported public media path'],
  [`https://somebody@api.example/media/a.jpg`, 'Public media URL is invalid'],
  [`${api}/media/a.jpg?size=1`, 'Public media URL is invalid'],
  [`${api}/private/a.jpg`, 'Public media URL must use a configured trusted origin'],
  [`${media}/secret/a.jpg`, 'Public media URL must use a configured trusted origin'],
  ['https://elsewhere.example/media/a.jpg', 'Backend resource URL must use the configured backend origin'],
])('%j is refused: %s', (reference, message) => {
  expect(() => resolvePublicMediaUrl(reference, { apiBaseUrl: api, publicMediaBaseUrl: media })).toThrow(message);
});

test('no media URL resolves while the media host is invalid', () => {
  const options = { apiBaseUrl: api, publicMediaBaseUrl: 'ftp://media.example' };
  for (const reference of ['/media/a.jpg', `${api}/media/a.jpg`]) {
    expect(() => resolvePublicMediaUrl(reference, options)).toThrow('Public media base URL is invalid');
  }
});
