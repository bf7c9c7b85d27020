import { StyleSheet, Text, View } from 'react-native';
import { Badge, Button, Card, MetricStrip, Notice, SectionHeader, TextField, Tile } from '@/design';
import { RTL_ROW } from '@/design/text/direction';
import { dottedFacts } from '@/design/text/figureText';
import { formatPersianNumber } from '@/design/text/persianNumber';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { ReviewProfileSummaryCard } from '../profileSummary/ReviewProfileSummaryCard';
import { humanize, NOT_RECORDED } from '../profileSummary/summaryFacts';
import { addDay } from './coachDraft';
import { type CoachWorkoutReview, type WorkoutReviewDraft } from './coachReviewRecords';
import { closedCaseVersion } from './coachReviewRules';
import { CoachStatusLabel } from './CoachStatusLabel';
import { DraftDayCard } from './DraftDayCard';
import { TemplateSelectionAudit } from './TemplateSelectionAudit';
import { type CoachDesk } from './useCoachDesk';

type CoachReviewDetailProps = { desk: CoachDesk; review: CoachWorkoutReview; draft: WorkoutReviewDraft };

const MOST_DAYS = 6;

const validationLabels = new Map([
  ['VALID', 'تأییدشده'],
  ['VALID_WITH_CONSTRAINTS', 'تأییدشده با محدودیت'],
]);

/** One case, from the person to the reasons to the draft to the decision. */
export function CoachReviewDetail({ desk, review, draft }: CoachReviewDetailProps) {
  const { isReadOnly, isBusy, edit } = desk;
  const name = review.member_display_name || 'کاربر کروانتی';
  const weeks = review.source_plan?.plan_duration_weeks;
  const duration = typeof weeks === 'number' ? `${formatPersianNumber(weeks)} هفته` : NOT_RECORDED;
  const seed = review.exercise_options[0];
  const draftTitle = `پیش‌نویس مربی · نسخه ${formatPersianNumber(review.draft_revision, { useGrouping: false })}`;
  const metrics = review.coach_quality_metrics;
  return (
    <View style={styles.detail}>
      <View style={styles.person}>
        <Tile text={[...name.trim()][0] ?? 'ک'} />
        <View style={styles.name}>
          <Text style={textStyles.eyebrow}>پروندهٔ برنامه</Text>
          <Text accessibilityRole="header" aria-level={2} style={textStyles.sectionTitle}>
            {name}
          </Text>
        </View>
        <CoachStatusLabel status={review.status} />
      </View>
      <MetricStrip
        items={[
          { label: 'هدف', value: humanize(review.fitness_goal) },
          { label: 'سابقه', value: humanize(review.experience_level) },
          { label: 'مدت', value: duration },
        ]}
      />
      <ReviewProfileSummaryCard summary={review.profile_summary} />
      {review.template_selection && <TemplateSelectionAudit selection={review.template_selection} />}
      <View style={styles.versions}>
        <Badge label="نسخه اولیه — فقط خواندنی" tone="quiet" />
        <Badge label={closedCaseVersion(review.status) ?? draftTitle} />
      </View>
      <Card>
        <Text accessibilityRole="header" aria-level={2} style={textStyles.name}>
          خلاصهٔ برنامه
        </Text>
        <Text style={textStyles.mutedText}>
          {dottedFacts([`روزها: ${formatPersianNumber(review.source_plan?.days?.length ?? 0)}`, `مدت: ${duration}`])}
        </Text>
        {metrics && (
          <Text style={textStyles.mutedText}>
            {`وضعیت اعتبارسنجی: ${validationLabels.get(metrics.hard_validation_status) ?? 'نیازمند بررسی'}`}
          </Text>
        )}
      </Card>
      {isReadOnly && <Notice message="این پرونده در حالت فقط‌خواندنی نمایش داده می‌شود." variant="info" />}
      <SectionHeader
        small
        title={draftTitle}
        trailing={
          !isReadOnly && (
            <Button
              quiet
              disabled={isBusy || draft.days.length >= MOST_DAYS || !seed}
              label="افزودن روز"
              onPress={() => seed && edit((latest) => addDay(latest, seed))}
              variant="secondary"
            />
          )
        }
      />
      {draft.days.length === 0 && <Notice message="پیش‌نویس برنامه در دسترس نیست." variant="warning" />}
      {draft.days.map((day, index) => (
        <DraftDayCard
          key={day.day_number}
          day={day}
          dayCount={draft.days.length}
          edit={edit}
          index={index}
          isBusy={isBusy}
          isReadOnly={isReadOnly}
          options={review.exercise_options}
        />
      ))}
      <TextField
        multiline
        editable={!isReadOnly && !isBusy}
        label="یادداشت مربی برای کاربر"
        numberOfLines={4}
        onChangeText={(text) => edit((latest) => ({ ...latest, coach_note: text || null }))}
        value={draft.coach_note ?? ''}
      />
      {!isReadOnly && <Decision desk={desk} hasDays={draft.days.length > 0} />}
    </View>
  );
}

function Decision({ desk, hasDays }: { desk: CoachDesk; hasDays: boolean }) {
  const { isBusy, isWorking, isChanged, explanation, explain, saveDraft, decide } = desk;
  return (
    <>
      <Button
        disabled={isBusy || !hasDays}
        label="ذخیرهٔ پیش‌نویس"
        loading={isWorking('save')}
        onPress={() => void saveDraft()}
        variant="secondary"
      />
      <TextField
        multiline
        editable={!isBusy}
        hint="برای رد برنامه، دلیل قابل اقدام برای اصلاح را بنویس."
        label="توضیح اصلاحات الزامی برای رد"
        numberOfLines={4}
        onChangeText={explain}
        value={explanation}
      />
      <View style={styles.decision}>
        {isChanged && (
          <Notice compact message="تغییرات ذخیره‌نشده فرستاده نمی‌شوند؛ اول پیش‌نویس را ذخیره کن." variant="warning" />
        )}
        <Button
          disabled={isBusy}
          label="برگشت برای اصلاح"
          loading={isWorking('reject')}
          onPress={() => void decide('reject')}
          quiet
          variant="danger"
        />
        <Button
          disabled={isBusy || !hasDays}
          label="ارسال برای تأیید کاربر"
          loading={isWorking('submit')}
          onPress={() => void decide('submit')}
        />
      </View>
    </>
  );
}

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({
  detail: { gap: spacing[4] },
  person: { ...RTL_ROW, alignItems: 'center', flexWrap: 'wrap', gap: spacing[3] },
  name: { flexBasis: 120, flexGrow: 1, flexShrink: 1 },
  versions: { ...RTL_ROW, flexWrap: 'wrap', gap: spacing[2] },
  decision: { gap: spacing[3] },
});
