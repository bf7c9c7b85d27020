/*
 * Shows a template selection in a disclosure card: the explanation, the chosen template and the
 * points behind the choice. It calculates nothing; the record supplies the total like the other
 * scores.
 */
import { Text } from 'react-native';
import { DisclosureCard, Facts, LabelValueRow } from '@/design';
import { withDirectionMark } from '@/design/text/direction';
import { formatPersianNumber } from '@/design/text/persianNumber';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type TemplateSelection } from './coachReviewRecords';

/** Why the service built the plan on this template. */
export function TemplateSelectionAudit({ selection }: { selection: TemplateSelection }) {
  // The explanation is used twice, as the card's summary and as the first text inside it.
  const { explanation_fa, selected_template, score } = selection;
  // Formats points with Persian digits and no thousands separator, so 1200 becomes ۱۲۰۰ and not
  // ۱٬۲۰۰.
  const points = (value: number) => formatPersianNumber(value, { useGrouping: false });
  return (
    <DisclosureCard icon="training" summary={explanation_fa} title="علت انتخاب برنامه">
      <Text style={textStyles.mutedText}>{withDirectionMark(explanation_fa)}</Text>
      <LabelValueRow label="قالب منتخب" value={selected_template} />
      <Facts
        columns={3}
        facts={[
          { label: 'اولویت عضلانی', value: points(score.priority) },
          { label: 'آنالیز بدن', value: points(score.body_analysis) },
          { label: 'هدف', value: points(score.goal) },
          { label: 'پیش‌فرض جنسیتی', value: points(score.sex) },
          { label: 'ساختار متعادل', value: points(score.fallback) },
          { label: 'مجموع', value: points(score.total), color: korvantaTokens.colors.aqua },
        ]}
      />
    </DisclosureCard>
  );
}
