import { withDirectionMark } from './direction';

test.each([
  { what: 'a Latin word first', text: '→RIR یعنی تکرار باقی‌مانده' },
  { what: 'signs and digits before it', text: '→«۲ × B12» ثبت شد.' },
  { what: 'an isolated figure before it', text: '→⟨۲ kg⟩ TRX ردیفی' },
  { what: 'several lines', text: 'آزمایش‌ها:\n→CBC و قند\nTSH\n→HbA1c ناشتا' },
  { what: 'a Persian word first', text: 'ویتامین D3' },
  { what: 'an isolated start', text: '⟨۲۰ g⟩ پروتئین' },
  { what: 'Latin words alone', text: 'BMR: ۱٬۴۲۰٫۵' },
  { what: 'a figure after a Latin word', text: 'قرص ۵۰۰ mg→ ۲ بار در روز' },
  { what: 'Latin facts in a row', text: 'ویتامین D،→ TSH\u00a0·→ ⟨۲ kg⟩ · ۳ بار، CRP و قند' },
  { what: 'a name with its version', text: 'گوشی Samsung A15 (Android 14) - سالم' },
])('a text with $what has a mark only where it would turn round', ({ text }) => {
  const marked = text.replaceAll('→', '\u200f').replaceAll('⟨', '\u2066').replaceAll('⟩', '\u2069');
  expect(withDirectionMark(marked.replaceAll('\u200f', ''))).toBe(marked);
  expect(withDirectionMark(marked)).toBe(marked);
});

test('an English page may quote a Persian word', () => {
  expect(withDirectionMark('Open More (بیشتر)', 'ltr')).toBe('Open More (بیشتر)');
});
