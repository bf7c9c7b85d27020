/*
 * Checks where `withDirectionMark` puts its invisible marks. The examples show them as →, and the
 * two ends of an isolate as ⟨ and ⟩.
 */
import { withDirectionMark } from './direction';

test.each([
  { what: 'a Latin word first', text: '→RIR یعنی تکرار باقی‌مانده' },
  { what: 'signs and digits before a Latin word', text: '→«۲ × B12» ثبت شد.' },
  { what: 'an isolated figure before a Latin word', text: '→⟨۲ kg⟩ TRX ردیفی' },
  { what: 'several lines', text: 'آزمایش‌ها:\n→CBC و قند\nTSH\n→HbA1c ناشتا' },
  { what: 'a Persian word first', text: 'ویتامین D3' },
  { what: 'an isolated figure first', text: '⟨۲۰ g⟩ پروتئین' },
  { what: 'Latin words alone', text: 'BMR: ۱٬۴۲۰٫۵' },
  { what: 'a figure after a Latin word', text: 'قرص ۵۰۰ mg→ ۲ بار در روز' },
  { what: 'separators after Latin words', text: 'ویتامین D،→ TSH\u00a0·→ ⟨۲ kg⟩ · ۳ بار، CRP و قند' },
  { what: 'a product name and its version', text: 'گوشی Samsung A15 (Android 14) - سالم' },
])('a text with $what gets direction marks only where it needs them', ({ text }) => {
  const marked = text.replaceAll('→', '\u200f').replaceAll('⟨', '\u2066').replaceAll('⟩', '\u2069');
  // Without its marks, the text must get them back at the same places, so a surplus mark fails as
  // well as a missing one.
  expect(withDirectionMark(marked.replaceAll('\u200f', ''))).toBe(marked);
  // A second pass must add nothing: both patterns stop at an existing mark, so marking a text
  // twice is harmless.
  expect(withDirectionMark(marked)).toBe(marked);
});

test('a Persian word in an English text gets no direction mark', () => {
  expect(withDirectionMark('Open More (بیشتر)', 'ltr')).toBe('Open More (بیشتر)');
});
