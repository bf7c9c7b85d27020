/*
 * Shows the text styles, figures, badges, state labels and rows of facts with fixed sample data.
 * There is no state and nothing to press, so the result depends only on the constants here and on
 * the design system. Some numbers go to `Figure` directly, while those inside sentences and rows
 * are first turned into text by `figureText`.
 */
import { Text } from 'react-native';
import { Badge, Card, Facts, Figure, LabelValueRow, StateLabel } from '@/design';
import { dottedFacts, figureText, unbroken } from '@/design/text/figureText';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { Line, Specimen, Specimens } from './Specimens';

/**
 * Needed for the one fact that sets its own colour, next to others that leave it out.
 */
const { colors } = korvantaTokens;

/**
 * Each `style` is a key of `textStyles`, and `as const` keeps it a literal so that the lookup
 * type-checks. It is also the React key, so each style may be listed only once. A style added to
 * `textStyles` doesn't appear here by itself.
 */
const texts = [
  { style: 'largeTitle', text: 'هدف اصلی تو چیست؟' },
  { style: 'title', text: 'برنامه تمرینی من' },
  { style: 'sectionTitle', text: 'نتایج حرکات' },
  { style: 'eyebrow', text: 'برنامه هفتگی' },
  { style: 'name', text: 'پرس سینه با هالتر' },
  { style: 'text', text: 'روی نیمکت دراز بکش و کتف‌ها را جمع کن.' },
  { style: 'mutedText', text: 'سه جلسه در هفته، هر بار ۵۰ دقیقه.' },
  { style: 'label', text: 'تکرار' },
] as const;

export function FactsAndStates() {
  // The figures cover a decimal (67.8), a negative number (-3.4) and a positive one marked
  // `signed` (225). The range of repetitions is passed as finished text, because it isn't a single
  // number. Values in the rows can be text or an element such as a `StateLabel`.
  return (
    <Specimens title="نوشته‌ها، عددها و وضعیت‌ها">
      <Specimen name="نوشته‌ها">
        {texts.map(({ style, text }) => (
          <Text key={style} style={textStyles[style]}>
            {text}
          </Text>
        ))}
      </Specimen>
      <Specimen name="عدد با علامت و واحد">
        <Figure size="leading" value={67.8} unit="kg" />
        <Figure size="large" value={-3.4} unit="کیلو" />
        <Figure value={225} unit="kcal" signed />
        <Figure size="small" value="۸–۱۲" />
        <Text style={textStyles.mutedText}>
          {dottedFacts([`تغییر: ${figureText(-0.3, { unit: 'kg' })}`, `پایبندی: ${figureText(60, { unit: '٪' })}`])}
        </Text>
      </Specimen>
      <Specimen name="نشان‌ها">
        <Line>
          <Badge label="پیشنهاد کروانتا" />
          <Badge tone="quiet" label="اختیاری" />
          <Badge tone="picture" icon="bodyAnalysis" label="روبه‌رو" />
          <Badge tone="count" label="۲" />
        </Line>
      </Specimen>
      <Specimen name="وضعیت‌ها">
        <Line>
          <StateLabel state="now" label="در حال بررسی" />
          <StateLabel state="done" label="تأییدشده" />
          <StateLabel state="attention" label="نیازمند اصلاح" />
          <StateLabel state="failed" label="ناموفق" />
          <StateLabel small state="idle" label="بایگانی‌شده" />
        </Line>
      </Specimen>
      <Specimen name="داده‌ها یکی‌یکی">
        <Card>
          <LabelValueRow label="بودجه هفتگی" value={figureText(2_800_000, { unit: 'تومان' })} />
          <LabelValueRow divided label="عضلات کمکی" value="پشت بازو، سرشانه" />
          <LabelValueRow divided label="وضعیت بودجه" value={<StateLabel state="done" label="در محدوده بودجه" />} />
        </Card>
      </Specimen>
      <Specimen name="داده‌ها در یک نگاه">
        <Card>
          <Facts
            facts={[
              { label: 'انرژی', value: figureText(640, { unit: 'kcal' }) },
              { label: 'پروتئین', value: figureText(48, { unit: 'g' }) },
              { label: 'شروع', value: unbroken('۲۱ آذر ۱۴۰۵') },
              { label: 'برنامه فعلی', value: 'فعال', color: colors.success },
              { label: 'مدت', value: figureText(8, { unit: 'هفته' }) },
            ]}
          />
        </Card>
      </Specimen>
    </Specimens>
  );
}
