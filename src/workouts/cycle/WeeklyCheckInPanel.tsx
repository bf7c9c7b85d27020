/*
 * Lets a member fill in, review and edit the check-in of the current week. The query supplies the
 * saved record or null, and `CheckIn` decides between form and summary. It also owns the answers,
 * because that decision depends on whether they have unsaved changes. The form writes through
 * `change` and reports back through `onClose`, after which the summary takes its place and scrolls
 * into view.
 */
import { memo, use, useEffect, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Badge, Button, Card, Notice, Outcome, SectionHeader, StateLabel, TextField } from '@/design';
import { showInView } from '@/design/accessibility/showInView';
import { PageScroller } from '@/design/components/pageScroller';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { useSinglePress } from '@/design/useSinglePress';
import { useConnectivityStatus } from '@/shell/connectivity/connectivityMonitor';
import { QueryState } from '@/shell/queries/QueryState';
import { WriteFailure } from '@/shell/queries/WriteFailure';
import { wholeNumber } from '../plans/wholeNumber';
import { type WorkoutPlan } from '../plans/workoutPlanRecords';
import { ChoiceGroup } from './ChoiceGroup';
import { choiceLabel, DIFFICULTY_CHOICES, RECOVERY_CHOICES } from './cycleChoices';
import { toWeeklyCheckInInput, type WeeklyCheckInForm, weeklyCheckInFormFromResponse } from './cycleForms';
import { useWeeklyCheckIn } from './cycleQueries';
import { useSaveWeeklyCheckIn } from './cycleWrites';
import { OutdatedNotice } from './OutdatedNotice';
import { type Answers, useAnswers } from './useAnswers';
import { type WeeklyCheckIn, type WorkoutCycle } from './workoutCycleRecords';

type WeeklyCheckInPanelProps = { cycle: WorkoutCycle; plan: WorkoutPlan };

/** The weekly check-in: a form until it is saved, then a summary that can be edited at any time. */
export function WeeklyCheckInPanel({ cycle, plan }: WeeklyCheckInPanelProps) {
  const checkIn = useWeeklyCheckIn(cycle.cycle_id);
  return (
    <QueryState
      notRefreshedMessage={{ offline: 'این فرم از آخرین وضعیت ذخیره‌شده نمایش داده می‌شود.' }}
      offlineMessage="برای دریافت یا ثبت چک‌این هفتگی به اینترنت وصل شو."
      placeholder={190}
      query={checkIn}
    >
      {(saved) => <CheckIn cycle={cycle} plan={plan} saved={saved} />}
    </QueryState>
  );
}

/**
 * `saved` is null as long as nothing has been saved for the week.
 */
type CheckInProps = WeeklyCheckInPanelProps & { saved: WeeklyCheckIn | null };

function CheckIn({ saved, ...props }: CheckInProps) {
  // The record that was being shown when the member pressed edit, not a copy of the answers.
  const [edited, setEdited] = useState<WeeklyCheckIn | null>(null);
  // Tells a summary that follows the form from one shown on opening the page, which must not
  // scroll by itself.
  const [wasClosed, setWasClosed] = useState(false);
  const answers = useAnswers(saved, weeklyCheckInFormFromResponse, toWeeklyCheckInInput);
  // Compares records by identity. Pressing edit stores record A in `edited`, so A no longer counts
  // as closed and the form opens. When a save brings record B, B differs from A and the summary
  // returns. Unsaved changes keep the form open even if a new record arrives, so typed answers
  // aren't lost.
  const isClosed = saved !== null && saved !== edited && !answers.isDirty;
  // Without this, a double press on «ویرایش چک‌این» would also answer the form's first question.
  const answerFirst = useSinglePress(isClosed, answers.change);
  if (isClosed) return <SavedCheckIn isAnswer={wasClosed} onEdit={() => setEdited(saved)} saved={saved} />;
  // Used after a save and for showing the saved answers in place of outdated ones. Both steps are
  // needed: with dirty answers, or with `edited` still equal to `saved`, the form would stay open.
  const close = () => {
    answers.reset();
    setEdited(null);
    setWasClosed(true);
  };
  return <CheckInForm {...props} answerFirst={answerFirst} answers={answers} onClose={close} saved={saved} />;
}

type CheckInFormProps = CheckInProps & {
  answers: Answers<WeeklyCheckInForm>;
  /**
   * Stands in for `change` in the first question only, which appears where the edit button was.
   */
  answerFirst: Answers<WeeklyCheckInForm>['change'];
  onClose: () => void;
};

function CheckInForm({ cycle, plan, saved, answers, answerFirst, onClose }: CheckInFormProps) {
  const { form, change, isOutdated } = answers;
  const [isExerciseMissing, setIsExerciseMissing] = useState(false);
  const isOffline = useConnectivityStatus() === 'offline';
  // `reset` here clears the outcome of the write, not the answers.
  const { run, isBusy, outcome, reset } = useSaveWeeklyCheckIn(cycle.cycle_id, onClose);

  // Pain without a chosen exercise is stopped here and nothing is sent. With "no" as the answer,
  // or with an exercise chosen, the form is converted and saved.
  function submit() {
    const lacksExercise = form.hasPainOrLimitation && !form.affectedExerciseId;
    setIsExerciseMissing(lacksExercise);
    // Removes the failure of an earlier attempt, so that it doesn't stand next to the message
    // about the missing exercise.
    if (lacksExercise) reset();
    else run(toWeeklyCheckInInput(form));
  }

  // A plan with 3 days offers the counts 0 to 3, hence the `+ 1`. Counts and the yes/no answer
  // travel as strings because `ChoiceGroup` accepts nothing else. Answering "no" to pain also
  // clears the exercise, since its question disappears and a leftover choice would be invisible.
  return (
    <Card style={styles.form}>
      <SectionHeader
        small
        eyebrow="بازخورد هفته"
        title="چک‌این هفتگی"
        trailing={<Badge label={`هفته ${cycle.current_week}`} />}
      />
      <ChoiceGroup
        columns={3}
        disabled={isBusy}
        label="چند جلسه را کامل کردی؟"
        onSelect={(count) => answerFirst({ sessionsCompleted: Number(count) })}
        options={Array.from({ length: plan.days.length + 1 }, (_, count) => ({
          label: String(count),
          value: String(count),
        }))}
        selected={String(form.sessionsCompleted)}
      />
      <ChoiceGroup
        disabled={isBusy}
        label="شدت تمرین‌ها چطور بود؟"
        onSelect={(perceivedDifficulty) => change({ perceivedDifficulty })}
        options={DIFFICULTY_CHOICES}
        selected={form.perceivedDifficulty}
      />
      <ChoiceGroup
        disabled={isBusy}
        label="ریکاوری‌ات چطور بود؟"
        onSelect={(recoveryRating) => change({ recoveryRating })}
        options={RECOVERY_CHOICES}
        selected={form.recoveryRating}
      />
      <ChoiceGroup
        disabled={isBusy}
        label="درد یا محدودیت داشتی؟"
        onSelect={(answer) =>
          change(
            answer === 'true' ? { hasPainOrLimitation: true } : { hasPainOrLimitation: false, affectedExerciseId: '' },
          )
        }
        options={PAIN_CHOICES}
        selected={String(form.hasPainOrLimitation)}
      />
      {form.hasPainOrLimitation && (
        <>
          <AffectedExercise change={change} disabled={isBusy} plan={plan} selected={form.affectedExerciseId} />
          <TextField
            multiline
            editable={!isBusy}
            label="توضیح درد یا محدودیت"
            maxLength={500}
            numberOfLines={3}
            onChangeText={(painNote) => change({ painNote })}
            value={form.painNote}
          />
        </>
      )}
      {isOutdated && <OutdatedNotice onShowSaved={onClose} />}
      <Button disabled={isOffline} label={saved ? 'ذخیرهٔ تغییرات' : 'ثبت چک‌این'} loading={isBusy} onPress={submit} />
      <Outcome
        compact
        message={isExerciseMissing && 'اگر درد یا محدودیت داری، حرکت مرتبط را انتخاب کن.'}
        variant="danger"
      />
      <WriteFailure compact fallback="ثبت چک‌این انجام نشد؛ دوباره تلاش کن." outcome={outcome} />
    </Card>
  );
}

type AffectedExerciseProps = {
  plan: WorkoutPlan;
  selected: string;
  disabled: boolean;
  /**
   * Must keep its identity between renders, or the memo below has no effect.
   */
  change: (part: Partial<WeeklyCheckInForm>) => void;
};

/** Memoized: it lists every exercise of the plan, and typing the note must not re-render it. */
const AffectedExercise = memo(function AffectedExercise({ plan, selected, disabled, change }: AffectedExerciseProps) {
  // The value is the `id` of the plan's entry, not one taken from the `exercise` inside it, so the
  // answer points to a planned day as well. The English name is used only if there is no Persian
  // one.
  return (
    <ChoiceGroup
      label="حرکت مرتبط"
      onSelect={(affectedExerciseId) => change({ affectedExerciseId })}
      // The description names the day, since an exercise may be planned on two days.
      options={plan.days.flatMap(({ day_number, exercises }) =>
        exercises.map(({ id, exercise }) => ({
          description: `روز ${wholeNumber(day_number)}`,
          label: exercise.name_fa || exercise.name_en,
          value: id,
        })),
      )}
      selected={selected}
    />
  );
});

type SavedCheckInProps = {
  saved: WeeklyCheckIn;
  /** Scrolls the summary into view after the form was closed. */
  isAnswer: boolean;
  /**
   * Reopens the form with the saved answers.
   */
  onEdit: () => void;
};

function SavedCheckIn({ saved, isAnswer, onEdit }: SavedCheckInProps) {
  const summary = useRef<View>(null);
  const scroller = use(PageScroller);
  // Runs after the summary has mounted, when the ref is set. On a first visit `isAnswer` is false
  // and the page stays where it is.
  useEffect(() => {
    if (isAnswer) showInView(summary, scroller);
  }, [isAnswer, scroller]);
  // Saved codes are translated with the same lists that the form offers, so the summary repeats
  // the words the member chose.
  const difficulty = choiceLabel(DIFFICULTY_CHOICES, saved.perceived_difficulty);
  const recovery = choiceLabel(RECOVERY_CHOICES, saved.recovery_rating);
  return (
    <View ref={summary}>
      <Card style={styles.saved}>
        <SectionHeader small title="چک‌این هفتگی" />
        <StateLabel label={`چک‌این هفتهٔ ${saved.week_number} ثبت شده است.`} state="done" />
        <Text style={textStyles.mutedText}>
          {`${saved.sessions_completed} جلسه · ${difficulty} · ریکاوری ${recovery}`}
        </Text>
        {saved.has_pain_or_limitation && (
          <Notice compact message="محدودیت یا درد ثبت شده است؛ قبل از ادامه با دقت تمرین کن." variant="warning" />
        )}
        <Button label="ویرایش چک‌این" onPress={onEdit} variant="ghost" />
      </Card>
    </View>
  );
}

/**
 * The values must match `String(true)` and `String(false)`, which the form uses to mark the
 * selected answer.
 */
const PAIN_CHOICES = [
  { label: 'خیر', value: 'false' },
  { label: 'بله', value: 'true' },
];

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({
  form: { gap: spacing[5] },
  saved: { gap: spacing[3] },
});
