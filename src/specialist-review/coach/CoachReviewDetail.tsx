/*
 * Draws one opened review from top to bottom: the facts of the case, the editable draft, the note
 * to the member, and then either the decision or, in read-only mode, the words left unsent.
 * `review` supplies the loaded record, while the typed work behind `desk` supplies the draft and
 * the rejection reason. Edits go to `desk.edit` as functions of the latest draft, and the parts
 * read their slices back through `useTyped`. A day card reports the position of an exercise,
 * `DraftDays` keeps it, and the one picker writes the chosen option to that position.
 */
import { type ReactNode, type RefObject, use, useCallback, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Badge, Button, Card, MetricStrip, Notice, SectionHeader, TextField } from '@/design';
import { handOverFocus } from '@/design/accessibility/handOverFocus';
import { showInView } from '@/design/accessibility/showInView';
import { PageScroller } from '@/design/components/pageScroller';
import { RTL_ROW } from '@/design/text/direction';
import { dottedFacts } from '@/design/text/figureText';
import { formatPersianNumber } from '@/design/text/persianNumber';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { useSinglePress } from '@/design/useSinglePress';
import { DeskOutcome } from '../desk/DeskOutcome';
import { CaseHead } from '../desk/OpenCase';
import { useTyped } from '../desk/typedWork';
import { UnsentWords } from '../desk/UnsentWords';
import { ReviewProfileSummaryCard } from '../profileSummary/ReviewProfileSummaryCard';
import { humanize, NOT_RECORDED } from '../profileSummary/summaryFacts';
import { addDay, MOST_DAYS, updateExerciseSelection } from './coachDraft';
import { type CoachWorkoutReview, type ReviewExerciseOption } from './coachReviewRecords';
import { closedCaseVersion } from './coachReviewRules';
import { CoachStatusLabel } from './CoachStatusLabel';
import { DraftDayCard } from './DraftDayCard';
import { ExercisePicker } from './ExercisePicker';
import { TemplateSelectionAudit } from './TemplateSelectionAudit';
import { type CoachDesk, DECISION, draftState, SAVING } from './useCoachDesk';

type CoachReviewDetailProps = { desk: CoachDesk; review: CoachWorkoutReview };

/**
 * A status that is missing here is not an error: `CaseFacts` then shows that the plan needs a
 * check.
 */
const validationLabels = new Map([
  ['VALID', 'تأییدشده'],
  ['VALID_WITH_CONSTRAINTS', 'تأییدشده با محدودیت'],
]);

/**
 * The revision is an identifier and not an amount, so it has no thousands separator: 1200 appears
 * as four joined digits.
 */
const draftTitleOf = ({ draft_revision }: CoachWorkoutReview) =>
  `پیش‌نویس مربی · نسخه ${formatPersianNumber(draft_revision, { useGrouping: false })}`;

/** One case: the member, the reasons for the plan, the draft and the decision. */
export const CoachReviewDetail = ({ desk, review }: CoachReviewDetailProps) => (
  <View style={styles.detail}>
    <CaseFacts review={review} />
    {desk.isReadOnly && <Notice message="این پرونده در حالت فقط‌خواندنی نمایش داده می‌شود." variant="info" />}
    <DraftDays desk={desk} review={review} />
    <NoteField {...desk} />
    {desk.isReadOnly ? <Unsent {...desk} /> : <Decision {...desk} />}
    <DeskOutcome notice={desk.notice} noticeId={DECISION} />
  </View>
);

/**
 * Takes the place of `Decision` in read-only mode, where the fields no longer accept text, so that
 * the coach can still see what was typed but not sent.
 */
const Unsent = (desk: CoachDesk) => <UnsentWords words={useTyped(desk, desk.unsentIn)} />;

function DraftDays({ desk, review }: CoachReviewDetailProps) {
  // A position in the draft and not a copy of the exercise, so the picker reads the current value.
  // Null means that the picker is closed.
  const [edited, setEdited] = useState<{ day: number; index: number } | null>(null);
  // Keeps one identity across renders. Otherwise opening or closing the picker would give each
  // memoized day card a new prop and re-render it.
  const choose = useCallback((day: number, index: number) => setEdited({ day, index }), []);
  // Shared by two siblings: `DayCards` attaches it to the last card, and `DraftHead` scrolls to it
  // after adding a day.
  const lastDay = useRef<View>(null);
  return (
    <>
      <DraftHead desk={desk} lastDay={lastDay} review={review} />
      <DayCards choose={choose} desk={desk} lastDay={lastDay} options={review.exercise_options} />
      {/* One picker for all exercises, because it has hundreds of options. */}
      <DraftExercisePicker
        desk={desk}
        onClose={() => setEdited(null)}
        options={review.exercise_options}
        edited={edited}
      />
    </>
  );
}

// Each component below selects only its part of the draft, so that a keystroke re-renders nothing else.

type LastDay = { lastDay: RefObject<View | null> };

function DraftHead({ desk, review, lastDay }: CoachReviewDetailProps & LastDay) {
  const scroller = use(PageScroller);
  // Selects a number and not the array, because typing in a day changes the array but leaves the
  // count as it was.
  const dayCount = useTyped(desk, (work) => desk.draftIn(work).days.length);
  // A new day starts from the first option. Without options there is no seed, so the button below
  // is disabled.
  const seed = review.exercise_options[0];
  // Tied to the day count, so that a double tap adds one day and not two.
  const add = useSinglePress(dayCount, () => {
    if (seed) desk.edit((latest) => addDay(latest, seed));
    // Scrolls to the new day, which is below all others.
    showInView(lastDay, scroller);
  });
  // Adding stops at `MOST_DAYS`. The warning depends on the typed draft and not on the source
  // plan, so it can appear beside a plan summary that does have days.
  return (
    <>
      <SectionHeader
        small
        title={draftTitleOf(review)}
        trailing={
          !desk.isReadOnly && (
            <Button
              quiet
              disabled={desk.isBusy || dayCount >= MOST_DAYS || !seed}
              label="افزودن روز"
              onPress={add}
              variant="secondary"
            />
          )
        }
      />
      {dayCount === 0 && <Notice message="پیش‌نویس برنامه در دسترس نیست." variant="warning" />}
    </>
  );
}

type DraftPartProps = { desk: CoachDesk; options: readonly ReviewExerciseOption[] };

type DayCardsProps = DraftPartProps & LastDay & { choose: (day: number, index: number) => void };

function DayCards({ desk, options, choose, lastDay }: DayCardsProps) {
  const { isReadOnly, isBusy, edit, draftIn } = desk;
  const days = useTyped(desk, (work) => draftIn(work).days);
  // `day_number` is the React key, so it must be unique within the draft. Only the last card holds
  // the ref: with five days it is at index 4, and after an addition it moves to index 5, which is
  // where `DraftHead` has to scroll.
  return days.map((day, index) => (
    <View key={day.day_number} ref={index === days.length - 1 ? lastDay : undefined}>
      <DraftDayCard
        choose={choose}
        day={day}
        dayCount={days.length}
        edit={edit}
        index={index}
        isBusy={isBusy}
        isReadOnly={isReadOnly}
        options={options}
      />
    </View>
  ));
}

type DraftExercisePickerProps = DraftPartProps & { edited: { day: number; index: number } | null; onClose: () => void };

function DraftExercisePicker({ desk, options, edited, onClose }: DraftExercisePickerProps) {
  // Gives null while the picker is closed, and undefined if the position no longer exists in the
  // draft. The picker gets undefined in both cases.
  const chosenId = useTyped(
    desk,
    (work) => edited && desk.draftIn(work).days[edited.day]?.exercises[edited.index]?.exercise_id,
  );
  return (
    <ExercisePicker
      chosenId={chosenId ?? undefined}
      onClose={onClose}
      onSelect={(option) => {
        // Writes to the position that was stored when the picker opened, but into the latest
        // draft, so edits made in between are kept.
        if (edited) desk.edit((latest) => updateExerciseSelection(latest, edited.day, edited.index, option));
        onClose();
      }}
      options={options}
      visible={edited !== null}
    />
  );
}

function NoteField(desk: CoachDesk) {
  // An emptied note is stored as null and not as an empty string, and null is shown as an empty
  // field. Other text is stored exactly as typed, with its trailing spaces, so that the field
  // doesn't change under the cursor.
  const note = useTyped(desk, (work) => desk.draftIn(work).coach_note);
  return (
    <TextField
      multiline
      editable={!desk.isReadOnly && !desk.isBusy}
      label="یادداشت مربی برای کاربر"
      numberOfLines={4}
      onChangeText={(text) => desk.edit((latest) => ({ ...latest, coach_note: text || null }))}
      value={note ?? ''}
    />
  );
}

/** The member, and the reasons for the plan. */
function CaseFacts({ review }: { review: CoachWorkoutReview }) {
  // `||` and not `??`, so that an empty name gets the substitute too.
  const name = review.member_display_name || 'کاربر کروانتی';
  const weeks = review.source_plan?.plan_duration_weeks;
  // The type check lets a duration of 0 through as a number; only a missing plan or a value that
  // is not a number counts as not recorded.
  const duration = typeof weeks === 'number' ? `${formatPersianNumber(weeks)} هفته` : NOT_RECORDED;
  const metrics = review.coach_quality_metrics;
  // The initial is the first code point of the trimmed name; spreading the string keeps a
  // surrogate pair whole. A name of spaces only passes the fallback above but trims to nothing,
  // and then gets the default letter. The second badge shows the draft's title unless
  // `closedCaseVersion` has a text for the status.
  return (
    <>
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
        <Badge label={closedCaseVersion(review.status) ?? draftTitleOf(review)} />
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
    </>
  );
}

function Decision(desk: CoachDesk) {
  const { isBusy, isWorking, notice } = desk;
  // The state steers the whole section. 'saved' hides the warning about unsaved changes, 'changed'
  // offers the discard button above the decision, and 'outdated' locks saving and deciding until
  // the coach has chosen a version.
  const state = useTyped(desk, draftState(desk));
  // A boolean, so this section re-renders only when the draft gains its first day or loses its
  // last, and not at each change of the days.
  const hasDays = useTyped(desk, (work) => desk.draftIn(work).days.length > 0);
  const isLocked = isBusy || state === 'outdated';
  // The wrapper of the save button receives the focus after a choice. It is rendered in all
  // states, so it is still there when the pressed button has gone.
  const saving = useRef<View>(null);
  // A discard moves another button under the finger. A double tap must not press it too.
  const [discards, setDiscards] = useState(0);
  // Both guards share the discard counter: a discard takes it from 0 to 1, and a tap that follows
  // at once neither saves nor decides.
  const saveDraft = useSinglePress(discards, desk.saveDraft);
  const decide = useSinglePress(discards, desk.decide);
  // One element for two places. It is shown in `NewerVersion` if the state is 'outdated' and above
  // the decision if it is 'changed', so it can't appear twice.
  const discarding = <DiscardButton desk={desk} next={saving} onDiscarded={() => setDiscards(discards + 1)} />;
  // Saving and submitting need at least one day. Returning the plan doesn't, so a draft without
  // days can still be rejected. The result of a save appears right under its button, while the
  // result of a decision appears at the end of the page, in `CoachReviewDetail`.
  return (
    <>
      {state === 'outdated' && (
        <NewerVersion desk={desk} next={saving}>
          {discarding}
        </NewerVersion>
      )}
      <View ref={saving}>
        <Button
          disabled={isLocked || !hasDays}
          label="ذخیرهٔ پیش‌نویس"
          loading={isWorking('save')}
          onPress={saveDraft}
          variant="secondary"
        />
      </View>
      <DeskOutcome notice={notice} noticeId={SAVING} />
      <ExplanationField {...desk} />
      <View style={styles.decision}>
        {state !== 'saved' && (
          <Notice compact message="تغییرات ذخیره‌نشده فرستاده نمی‌شوند؛ اول پیش‌نویس را ذخیره کن." variant="warning" />
        )}
        {state === 'changed' && discarding}
        <Button
          disabled={isLocked}
          label="برگشت برای اصلاح"
          loading={isWorking('reject')}
          onPress={() => decide('reject')}
          quiet
          variant="danger"
        />
        <Button
          disabled={isLocked || !hasDays}
          label="ارسال برای تأیید کاربر"
          loading={isWorking('submit')}
          onPress={() => decide('submit')}
        />
      </View>
    </>
  );
}

function ExplanationField(desk: CoachDesk) {
  // The reason is kept beside the draft and not in it, so saving the draft doesn't clear it.
  const explanation = useTyped(desk, (work) => work.explanation);
  return (
    <TextField
      multiline
      editable={!desk.isBusy}
      hint="برای رد برنامه، دلیل قابل اقدام برای اصلاح را بنویس."
      label="توضیح اصلاحات الزامی برای رد"
      numberOfLines={4}
      onChangeText={desk.explain}
      value={explanation}
    />
  );
}

/** `next` gets the focus after a choice, because the pressed button disappears. */
type ChoiceProps = { desk: CoachDesk; next: RefObject<View | null> };

function DiscardButton({ desk, next, onDiscarded }: ChoiceProps & { onDiscarded: () => void }) {
  const choice = useRef<View>(null);
  // The focus is handed over first, while the pressed button is still mounted. `onDiscarded` then
  // raises the counter that shields the buttons in `Decision`.
  function discard() {
    handOverFocus(choice, next);
    desk.discard();
    onDiscarded();
  }
  return (
    <View ref={choice}>
      <Button disabled={desk.isBusy} label="دور ریختن تغییرات ذخیره‌نشده" onPress={discard} variant="ghost" />
    </View>
  );
}

/** Shown if another device has saved a newer draft: the coach keeps either that one or their own. */
function NewerVersion({ desk, next, children }: ChoiceProps & { children: ReactNode }) {
  const choice = useRef<View>(null);
  // Keeps the coach's text and moves the focus to the save button, since keeping it doesn't itself
  // call the save. The other choice, the discard button, comes in as `children`.
  function keepOwn() {
    handOverFocus(choice, next);
    desk.keepOwn();
  }
  return (
    <Card style={styles.decision}>
      <Notice
        compact
        message="این پیش‌نویس در جای دیگری هم ذخیره شده و نسخهٔ تازه‌تری دارد. نوشته‌های تو هنوز اینجاست؛ یکی را انتخاب کن."
        variant="warning"
      />
      <View ref={choice}>
        <Button disabled={desk.isBusy} label="نوشتهٔ خودم بماند" onPress={keepOwn} variant="secondary" />
      </View>
      {children}
    </Card>
  );
}

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({
  detail: { gap: spacing[4] },
  versions: { ...RTL_ROW, flexWrap: 'wrap', gap: spacing[2] },
  decision: { gap: spacing[3] },
});
