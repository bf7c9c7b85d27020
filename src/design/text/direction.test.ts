import { withDirectionMark } from './direction';

test.each([
  { what: 'a Latin word first', text: '→RIR یعنی تکرار باقی‌مانده' },
  { what: 'signs and digits before it', text: '→«۲ × B12» ثبت شد.' },
  { what: 'an isolated figure before it', text: '→⟨۲ kg⟩ TRX ردیفی' },
  { what: 'several lines', text: 'آزمایش‌ها:\n→CBC و قند\nTSH\n→HbA1c ناشتا' },
  { what: 'a Persian word first', text: 'ویتامین D3' },
  { what: 'an isolated start', text: '⟨۲۰ g⟩ پروتئین' },
  { what: 'Latin words alone', text: 'BMR: ۱٬۴۲۰٫۵' },
])('a text with $what has a mark only where it would turn round', ({ text }) => {
  const marked = text.replaceAll('→', '\u200f').replaceAll('⟨', '\u2066').replaceAll('⟩', '\u2069');
  expect(withDirectionMark(marked.replaceAll('\u200f', ''))).toBe(marked);
  expect(withDirectionMark(marked)).toBe(marked);
});

test('an English page may quote a Persian word', () => {
  expect(withDirectionMark('Open More (بیشتر)', 'ltr')).toBe('Open More (بیشتر)');
});
