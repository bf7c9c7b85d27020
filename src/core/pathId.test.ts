/*
 * Parses real URLs, because it is the parser that would resolve dot segments.
 */
import { pathId } from './pathId';

test.each(['..', '.', 'a/../b', '..?x', 'پیام ۱', '...'])('the id "%s" is encoded as a single path segment', (id) => {
  const { pathname, search } = new URL(`https://api.example/notes/${pathId(id)}/read`);
  expect(pathname).toMatch(/^\/notes\/[^/]+\/read$/);
  expect(search).toBe('');
});
