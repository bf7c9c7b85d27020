/*
 * Checks that `holds` finds a name while the search is still being typed, in spite of variant
 * spellings, Arabic letters, joiners and special characters.
 */
import { holds } from './nameSearch';

test.each([
  ['خورش قورمه‌سبزی', 'قرمه سبزی'],
  ['خورش قورمه‌سبزی', 'خورشت قورمه سبزی'],
  ['خورش قورمه‌سبزی', 'خورشت قرمه‌سبزی'],
  ['حلیم گندم', 'هلیم'],
  ['دلمه برگ مو', 'دولمه'],
  ['باقالی‌پلو با گوشت', 'باقلا پلو'],
  ['دمی باقالا', 'دمی باقلا'],
  ['استانبولی‌پلو', 'استامبولی پلو'],
  ['ماکارونی با گوشت', 'ماکارانی'],
  ['سالاد الویه', 'سالاد اولویه'],
  ['ساندویچ فلافل', 'ساندویج'],
  ['آب آناناس', 'آب اناناس'],
  ['آش رشته', 'أش رشته'],
  ['کشک', 'كشك'],
  ['شیر کم‌چرب', 'شير کم چرب'],
  ['Pull-up (weighted)', 'pull-up (w'],
])('«%s» is found after each typed letter of «%s»', (name, typed) => {
  // Typing «هلیم» gives four beginnings, from «ه» to the whole word. The one ending in «(» would
  // be an invalid pattern without escaping.
  const beginnings = Array.from(typed, (_, index) => typed.slice(0, index + 1));
  // Comparing with an empty list makes a failure show the beginnings that weren't found.
  expect(beginnings.filter((beginning) => !holds(name, beginning))).toEqual([]);
});

test('a search for آ does not match ا', () => {
  expect(['سینه مرغ کبابی', 'آب آشامیدنی'].filter((name) => holds(name, 'آب'))).toEqual(['آب آشامیدنی']);
});
