/*
 * Shows a physician what is medically recorded about the member of a case, rendered from the
 * desk's query through `QueryState`. The inner component turns codes into Persian labels, with a
 * general phrase for a code that has no label, and passes the finished lines to a small titled
 * list. Safety flags and reason codes are not spelled out; their presence only switches fixed
 * sentences on.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Card, SectionHeader } from '@/design';
import { withDirectionMark } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { QueryState } from '@/shell/queries/QueryState';
import { detailedLine } from '../profileSummary/summaryFacts';
import { conditionLabels, safetyOutcomeLabels } from '../profileSummary/valueLabels';
import { type PhysicianMedicalContext } from './physicianReviewApi';
import { type PhysicianDesk } from './usePhysicianDesk';

/** The member's medical conditions and medications, with the result of the safety check. */
export const MedicalContextCard = ({ context }: { context: PhysicianDesk['medicalContext'] }) => (
  <QueryState
    audience="physician"
    offlineMessage="زمینهٔ پزشکی این پرونده فعلاً در دسترس نیست؛ تصمیم‌گیری را متوقف کن."
    placeholder={200}
    query={context}
  >
    {(known) => <MedicalContext {...known} />}
  </QueryState>
);

/**
 * Receives the record's fields as props, because the caller spreads the loaded data. Flags of `{
 * a: false, b: true }` show the sentence on further safety considerations, and `{ a: false }` or
 * `{}` does not. The reason codes need the `> 0` comparison: a bare length of 0 would be rendered
 * as a child, and React Native rejects text outside `Text`.
 */
function MedicalContext({
  safety_outcome,
  conditions,
  medications,
  flags,
  physician_dietary_restrictions: restrictions,
  other_relevant_condition: otherCondition,
  safety_reason_codes,
}: PhysicianMedicalContext) {
  return (
    <Card style={styles.card}>
      <View>
        <SectionHeader small title="زمینهٔ پزشکی" />
        <Text style={textStyles.mutedText}>
          {`نتیجهٔ ایمنی: ${safetyOutcomeLabels[safety_outcome] ?? 'نیازمند بررسی'}`}
        </Text>
        <Text style={textStyles.mutedText}>قواعد پزشکی و ایمنی پرونده ثبت شده‌اند.</Text>
      </View>
      <Lines
        title="شرایط ثبت‌شده"
        lines={conditions.map(({ code, details }) =>
          detailedLine(conditionLabels[code] ?? 'شرایط پزشکی ثبت‌شده', details),
        )}
      />
      <Lines title="داروها" lines={medications.map(({ name, dosage, notes }) => detailedLine(name, dosage, notes))} />
      {Object.values(flags).some(Boolean) && (
        <Text style={textStyles.text}>ملاحظات ایمنی تکمیلی برای این پرونده ثبت شده است.</Text>
      )}
      {restrictions && <Text style={textStyles.text}>{withDirectionMark(`محدودیت غذایی پزشک: ${restrictions}`)}</Text>}
      {otherCondition && <Text style={textStyles.text}>{`شرایط مرتبط دیگر: ${otherCondition}`}</Text>}
      {safety_reason_codes.length > 0 && (
        <Text style={[textStyles.text, styles.warning]}>ملاحظات ایمنی نیازمند توجه پزشک است.</Text>
      )}
    </Card>
  );
}

/**
 * The index serves as the key because the rows hold no state, and two medications with the same
 * text would clash if the text were the key.
 */
function Lines({ title, lines }: { title: string; lines: readonly string[] }) {
  // An empty list would otherwise leave its title standing alone.
  if (lines.length === 0) return null;
  return (
    <View>
      <Text style={textStyles.label}>{title}</Text>
      {lines.map((line, index) => (
        <Text key={index} style={textStyles.text}>
          {withDirectionMark(line)}
        </Text>
      ))}
    </View>
  );
}

/**
 * These constants are assigned after the components that use them, which works because they are
 * read only during rendering, once the module has been evaluated.
 */
const { colors, spacing, typography } = korvantaTokens;

const styles = StyleSheet.create({
  card: { gap: spacing[3] },
  warning: { color: colors.amber, fontWeight: typography.fontWeight.bold },
});
