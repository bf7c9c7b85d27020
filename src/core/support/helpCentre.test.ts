/*
 * Runs the search against the real help articles, so changing their wording, ids or number can
 * break these expectations.
 */
import { searchHelp } from './helpCentre';

const found = (...search: Parameters<typeof searchHelp>) => searchHelp(...search).map(({ id }) => id);

test.each([
  { typed: 'with Persian letters', query: 'عکس نیم‌رخ' },
  { typed: 'with Arabic letters', query: 'عكس نيم رخ' },
  { typed: 'with vowel marks and in another word order', query: '  نیم‌رخ  عَکس ' },
])('a search $typed finds the article', ({ query }) => {
  expect(found('fa', query)).toEqual(['body-analysis']);
});

test('a search needs every word to occur, in any letter case', () => {
  expect(found('en', 'PASSWORD recovery')).toEqual(['account-access']);
  // Each word occurs in some article, but "password" and "calories" never in the same one.
  expect(found('en', 'password calories')).toEqual([]);
});

test('a blank search shows every article, or those of the chosen topic', () => {
  // Seven is the total number of articles; adjust it when one is added or removed.
  expect(found('fa', '  ')).toHaveLength(7);
  expect(found('fa', '', 'privacy')).toEqual(['privacy-deletion']);
  expect(found('en', 'photo', 'privacy')).toEqual([]);
});
