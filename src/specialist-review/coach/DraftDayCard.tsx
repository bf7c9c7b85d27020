/*
 * Draws one day of the draft as a card that opens, with its two titles, its buttons and an editor
 * for each exercise. The card holds no draft data: it gets the day as a prop, and changes go out
 * through `edit` as functions of the latest draft. Its own state is the order of the editors'
 * React keys, which has to change together with the order of the exercises. Props are kept stable
 * or reduced to plain values, so that typing re-renders as little as possible.
 */
import { memo, type RefObject, use, useCallback, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button, CardFooter, DisclosureCard, TextField } from '@/design';
import { showInView } from '@/design/accessibility/showInView';
import { PageScroller } from '@/design/components/pageScroller';
import { RTL_ROW } from '@/design/text/direction';
import { dottedFacts } from '@/design/text/figureText';
import { formatPersianNumber } from '@/design/text/persianNumber';
import { korvantaTokens } from '@/design/tokens';
import { useSinglePress } from '@/design/useSinglePress';
import { addExercise, updateDay, MOST_EXERCISES, moveDay, moved, moveExercise, removeDay } from './coachDraft';
import { type ReviewExerciseOption, type WorkoutReviewDraftDay } from './coachReviewRecords';
import { ReviewExerciseEditor } from './ReviewExerciseEditor';
import { type CoachDesk } from './useCoachDesk';

type DraftDayCardProps = {
  day: WorkoutReviewDraftDay;
  /**
   * The zero-based position in the draft, which the edits use. The number shown to the coach is
   * `day.day_number`.
   */
  index: number;
  dayCount: number;
  options: readonly ReviewExerciseOption[];
  isReadOnly: boolean;
  isBusy: boolean;
  edit: CoachDesk['edit'];
  /**
   * Asks the parent to open the shared exercise picker for an exercise, given by the positions of
   * its day and of itself.
   */
  choose: (day: number, index: number) => void;
};

/** The exercises' initial React keys. There are 99, because a generated day can have more than `MOST_EXERCISES`. */
const FIRST_ORDER = Array.from({ length: 99 }, (_, exerciseIndex) => exerciseIndex);

/** Memoized, so that an edit of another day doesn't re-render this one. */
export const DraftDayCard = memo(function DraftDayCard(props: DraftDayCardProps) {
  const { day, index, dayCount, options, isReadOnly, isBusy, edit, choose } = props;
  const { day_number, title_fa, title_en, exercises } = day;
  const number = formatPersianNumber(day_number, { useGrouping: false });
  // Text fields and editors are locked in both cases. The day's buttons are only disabled while
  // busy, but left out entirely in read-only mode.
  const isLocked = isReadOnly || isBusy;
  const lastExercise = useRef<View>(null);
  // When an exercise moves, its React key moves too, so that its editor stays open.
  const [editors, setEditors] = useState(FIRST_ORDER);
  const move = useCallback(
    (exerciseIndex: number, step: -1 | 1) => {
      // Moves the exercise in the draft and its key in the same step. With the keys 0, 1, 2,
      // moving the first exercise down gives 1, 0, 2, so key 0 follows its exercise to the second
      // place. If only the draft moved, the open editor would stay behind and show its neighbour.
      edit((draft) => moveExercise(draft, index, exerciseIndex, step));
      // Keeps the present order if `moved` returns nothing.
      setEditors((order) => moved(order, exerciseIndex, step) ?? order);
    },
    [edit, index],
  );
  // `||` gives an empty title the same substitute as a missing one. The last exercise carries the
  // ref to which `DayButtons` scrolls after an addition.
  return (
    <DisclosureCard
      icon="training"
      summary={dottedFacts([title_fa || 'بدون عنوان', `${formatPersianNumber(exercises.length)} حرکت`])}
      title={`روز ${number}`}
    >
      <DayTitle
        edit={edit}
        index={index}
        isLocked={isLocked}
        label="عنوان روز فارسی"
        name="title_fa"
        title={title_fa}
      />
      <DayTitle
        edit={edit}
        index={index}
        isLocked={isLocked}
        label="عنوان روز انگلیسی"
        name="title_en"
        title={title_en}
      />
      {!isReadOnly && (
        <DayButtons
          dayCount={dayCount}
          edit={edit}
          exerciseCount={exercises.length}
          index={index}
          isBusy={isBusy}
          lastExercise={lastExercise}
          number={number}
          seed={options[0]}
        />
      )}
      <CardFooter>
        {exercises.map((exercise, exerciseIndex) => (
          <View key={editors[exerciseIndex]} ref={exerciseIndex === exercises.length - 1 ? lastExercise : undefined}>
            <ReviewExerciseEditor
              choose={choose}
              count={exercises.length}
              day={index}
              disabled={isLocked}
              edit={edit}
              exercise={exercise}
              index={exerciseIndex}
              move={move}
              options={options}
            />
          </View>
        ))}
      </CardFooter>
    </DisclosureCard>
  );
});

// `DayTitle` and `DayButtons` are memoized to keep typing fast.

type DayTitleProps = Pick<DraftDayCardProps, 'index' | 'edit'> & {
  /**
   * Serves both as the key of the changed field and as the choice of text direction.
   */
  name: 'title_fa' | 'title_en';
  title: string | null;
  label: string;
  isLocked: boolean;
};

const DayTitle = memo(function DayTitle({ index, edit, name, title, label, isLocked }: DayTitleProps) {
  // An emptied title is stored as null, and null is shown as an empty field. Typing 'Push' in the
  // English field sends the change { title_en: 'Push' } and leaves the other title alone.
  return (
    <TextField
      editable={!isLocked}
      label={label}
      onChangeText={(text) => edit((draft) => updateDay(draft, index, { [name]: text || null }))}
      textDirection={name === 'title_en' ? 'ltr' : undefined}
      value={title ?? ''}
    />
  );
});

type DayButtonsProps = Pick<DraftDayCardProps, 'index' | 'dayCount' | 'isBusy' | 'edit'> & {
  /** The day's number in Persian digits. */
  number: string;
  /**
   * A count and not the exercises themselves: a keystroke in an exercise makes a new array but the
   * same count, so the memoized buttons don't re-render.
   */
  exerciseCount: number;
  /** The option with which a new exercise starts. */
  seed: ReviewExerciseOption | undefined;
  /**
   * Attached by the day card to its last exercise; the buttons only read it.
   */
  lastExercise: RefObject<View | null>;
};

const DayButtons = memo(function DayButtons(props: DayButtonsProps) {
  const { index, dayCount, isBusy, edit, number, exerciseCount, seed, lastExercise } = props;
  const scroller = use(PageScroller);
  // Tied to the number of exercises, so that a double tap adds only one.
  const add = useSinglePress(exerciseCount, () => {
    if (seed) edit((draft) => addExercise(draft, index, seed));
    // Scrolls to the new exercise, which is below all others.
    showInView(lastExercise, scroller);
  });
  // Tied to the number of days. After day 1 is removed, another card can have the same button, and
  // the second tap of a double tap must not remove that day too.
  const remove = useSinglePress(dayCount, () => edit((draft) => removeDay(draft, index)));
  // The first day can't move up and the last can't move down: of five days, those are the indexes
  // 0 and 4. A single remaining day can't be removed, so this button doesn't empty the draft.
  // Adding stops at `MOST_EXERCISES`, and a generated day that is already above it keeps its
  // exercises but can't get more.
  return (
    <View style={styles.buttons}>
      <Button
        quiet
        disabled={isBusy || index === 0}
        label={`جابجایی روز ${number} به بالا`}
        onPress={() => edit((draft) => moveDay(draft, index, -1))}
        variant="ghost"
      />
      <Button
        quiet
        disabled={isBusy || index === dayCount - 1}
        label={`جابجایی روز ${number} به پایین`}
        onPress={() => edit((draft) => moveDay(draft, index, 1))}
        variant="ghost"
      />
      <Button quiet disabled={isBusy || dayCount === 1} label={`حذف روز ${number}`} onPress={remove} variant="danger" />
      <Button
        quiet
        disabled={isBusy || exerciseCount >= MOST_EXERCISES || !seed}
        label={`افزودن حرکت به روز ${number}`}
        onPress={add}
        variant="secondary"
      />
    </View>
  );
});

const styles = StyleSheet.create({
  buttons: { ...RTL_ROW, flexWrap: 'wrap', gap: korvantaTokens.spacing[2] },
});
