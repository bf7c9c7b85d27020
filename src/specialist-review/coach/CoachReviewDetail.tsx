import { StyleSheet, Text, View } from 'react-native';
import { Badge, Button, Card, MetricStrip, Notice, SectionHeader, TextField } from '@/design';
import { RTL_ROW } from '@/design/text/direction';
import { dottedFacts } from '@/design/text/figureText';
import { formatPersianNumber } from '@/design/text/persianNumber';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { DeskOutcome } from '../desk/DeskOutcome';
import { CaseHead } from '../desk/OpenCase';
import { ReviewProfileSummaryCard } from '../profileSummary/ReviewProfileSummaryCard';
import { humanize, NOT_RECORDED } from '../profileSummary/summaryFacts';
import { addDay } from './coachDraft';
import { type CoachWorkoutReview, type WorkoutReviewDraft } from './coachReviewRecords';
import { closedCaseVersion } from './coachReviewRules';
import { CoachStatusLabel } from './CoachStatusLabel';
import { DraftDayCard } from './DraftDayCard';
import { TemplateSelectionAudit } from './TemplateSelectionAudit';
import { type CoachDesk, DECISION } from './useCoachDesk';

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
      <CaseHead
        eyebrow="پروندهٔ برنامه"
        initials={[...name.trim()][0] ?? 'ک'}
        member={name}
        state={<CoachStatusLabel status={review.status} />}
        title={name}
      />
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
      <DeskOutcome notice={desk.notice} place={DECISION} />
    </View>
  );
}

function Decision({ desk, hasDays }: { desk: CoachDesk; hasDays: boolean }) {
  const { isBusy, isWorking, isChanged, hasNewer, work, explain, saveDraft, decide } = desk;
  return (
    <>
      {hasNewer && <NewerVersion desk={desk} />}
      <Button
        disabled={isBusy || hasNewer || !hasDays}
        label="ذخیرهٔ پیش‌نویس"
        loading={isWorking('save')}
        onPress={saveDraft}
        variant="secondary"
      />
      <TextField
        multiline
        editable={!isBusy}
        hint="برای رد برنامه، دلیل قابل اقدام برای اصلاح را بنویس."
        label="توضیح اصلاحات الزامی برای رد"
        numberOfLines={4}
        onChangeText={explain}
        value={work.explanation}
      />
      <View style={styles.decision}>
        {isChanged && (
          <Notice compact message="تغییرات ذخیره‌نشده فرستاده نمی‌شوند؛ اول پیش‌نویس را ذخیره کن." variant="warning" />
        )}
        <Button
          disabled={isBusy || hasNewer}
          label="برگشت برای اصلاح"
          loading={isWorking('reject')}
          onPress={() => decide('reject')}
          quiet
          variant="danger"
        />
        <Button
          disabled={isBusy || hasNewer || !hasDays}
          label="ارسال برای تأیید کاربر"
          loading={isWorking('submit')}
          onPress={() => decide('submit')}
        />
      </View>
    </>
  );
}

/** Another device has saved the draft while this coach was writing: one of the two has to go, and the coach says which. */
const NewerVersion = ({ desk: { isBusy, keepOwn, takeNewer } }: { desk: CoachDesk }) => (
  <Card style={styles.decision}>
    <Notice
      compact
      message="این پیش‌نویس در جای دیگری هم ذخیره شده و نسخهٔ تازه‌تری دارد. نوشته‌های تو هنوز اینجاست؛ یکی را انتخاب کن."
      variant="warning"
    />
    <Button disabled={isBusy} label="نوشتهٔ خودم بماند" onPress={keepOwn} variant="secondary" />
    <Button disabled={isBusy} label="نسخهٔ تازه‌تر را نشان بده" onPress={takeNewer} variant="ghost" />
  </Card>
);

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({
  detail: { gap: spacing[4] },
  versions: { ...RTL_ROW, flexWrap: 'wrap', gap: spacing[2] },
  decision: { gap: spacing[3] },
});
