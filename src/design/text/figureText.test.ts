import { dottedFacts, figureText } from './figureText';

// At one fraction digit, −0.004 becomes ۰. Digits without any from ۱ to ۹ get no sign, even with
// `signed`.
test.each([
  { figure: figureText(-0.3, { unit: 'kg' }), text: '⟨−۰٫۳_kg⟩' },
  { figure: figureText(225, { unit: 'kcal', signed: true }), text: '⟨+۲۲۵_kcal⟩' },
  { figure: figureText(-0.004, { unit: '٪', signed: true, maximumFractionDigits: 1 }), text: '⟨۰٪⟩' },
  { figure: figureText(-3.4, { unit: 'کیلوگرم در هفته' }), text: '⟨−۳٫۴⟩_کیلوگرم_در_هفته' },
  { figure: figureText('۸–۱۲'), text: '۸–۱۲' },
  { figure: figureText(null, { unit: 'kg' }), text: '—' },
  { figure: dottedFacts(['جلسه ۸', null, 'بالاتنه قدرتی']), text: 'جلسه ۸_· بالاتنه قدرتی' },
])('a figure is formatted as $text (⟨⟩: isolate, _: no-break space)', ({ figure, text }) => {
  expect(figure.replaceAll('\u2066', '⟨').replaceAll('\u2069', '⟩').replaceAll('\u00a0', '_')).toBe(text);
});
