/*
 * Shows the plan under review as folding days and meals, with its evidence above and the final
 * decision below. Actions go through the desk, whose notice carries an id; each `DeskOutcome`
 * names the id of its own place, which ties a result to its day or to the decision. Typed notes
 * and grams are read from the desk too, so the decision reacts to text entered in other sections.
 * Folding is local state, so the keys of days and meals must stay the same from one revision to
 * the next.
 */
import { Activity, type ComponentProps, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { inWords } from '@/core/calendar/inWords';
import { formatPersianDate } from '@/core/calendar/tehranTime';
import { reviewDisclosureDefaultExpanded, reviewDisclosureKeys } from '@/core/reviews/reviewDisclosure';
import { Button, Card, CardFooter, DisclosureCard, Notice, SectionHeader } from '@/design';
import { RTL_ROW } from '@/design/text/direction';
import { formatPersianNumber } from '@/design/text/persianNumber';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type NutritionPlan, type NutritionPlanDay } from '@/nutrition-plans/plans/nutritionPlanRecords';
import { DeskOutcome } from '../desk/DeskOutcome';
import { useTyped } from '../desk/typedWork';
import { MealEditor } from './MealEditor';
import { MedicalContextCard } from './MedicalContextCard';
import { hasRequiredPhysicianDecisionNotes } from './physicianReviewRules';
import { slotOf, unsavedFoods } from './planEdits';
import { NutrientValidation, PlanEvidence } from './PlanEvidence';
import { DECISION, type PhysicianDesk } from './usePhysicianDesk';

type PlanSectionProps = { desk: PhysicianDesk; plan: NutritionPlan };

/** Shows the data behind the plan, then the plan's days, then the decision. */
export function PlanSection({ desk, plan }: PlanSectionProps) {
  // The food catalogue only serves replacements, so its absence brings a notice and the rest of
  // the section stays. The two notices exclude each other: offline takes precedence over a failed
  // query, and neither shows while the catalogue loads online. Once there is data, a later error
  // goes unmentioned.
  const { foods, isOffline } = desk;
  return (
    <>
      <PlanEvidence plan={plan} />
      <MedicalContextCard context={desk.medicalContext} />
      <NutrientValidation plan={plan} />
      <SectionHeader small title="ویرایش نسخه" />
      {foods.data === undefined && isOffline && (
        <Notice message="در حالت آفلاین گزینه‌های جایگزینی بارگذاری نمی‌شوند." variant="offline" />
      )}
      {foods.data === undefined && !isOffline && foods.isError && (
        <Notice message="کاتالوگ مواد غذایی برای جایگزینی در دسترس نیست؛ بررسی نسخه ادامه دارد." variant="warning" />
      )}
      {plan.days.map((day) => (
        <DayCard key={day.day_index} day={day} desk={desk} />
      ))}
      {!desk.isReadOnly && <DecisionBar desk={desk} plan={plan} />}
      <DeskOutcome notice={desk.notice} noticeId={DECISION} />
    </>
  );
}

/** A collapsed card hides its notices. `Activity` lets `DeskNotices` show them at the top of the page instead. */
function FoldingCard({ children, ...card }: ComponentProps<typeof DisclosureCard>) {
  // Follows the card's fold state through `onExpandedChange`. Both start from `defaultExpanded`; a
  // different start would leave an open card with hidden children until it was folded and
  // unfolded.
  const [isOpen, setIsOpen] = useState(card.defaultExpanded);
  return (
    <DisclosureCard {...card} onExpandedChange={setIsOpen}>
      <Activity mode={isOpen ? 'visible' : 'hidden'}>{children}</Activity>
    </DisclosureCard>
  );
}

function DayCard({ day, desk }: { day: NutritionPlanDay; desk: PhysicianDesk }) {
  // `day_index` counts from 0, so index 0 is titled day 1.
  const number = formatPersianNumber(day.day_index + 1, { useGrouping: false });
  // Built from the index alone, so it still names the same day after an edit creates a new
  // revision. The meal editors receive this same id, to be able to address a notice to their day.
  const noticeId = `day ${day.day_index}`;
  // `||` passes over empty names as well as missing ones, so a third meal with neither a Persian
  // nor an English name is titled with the number 3. Without a notice the comparison for the
  // margin is also unequal, and the meals move up.
  return (
    <FoldingCard
      defaultExpanded={reviewDisclosureDefaultExpanded(reviewDisclosureKeys.physicianPlanDay)}
      icon="training"
      summary={`${formatPersianNumber(day.meals.length)} وعده`}
      title={`روز ${number} · ${formatPhysicianPlanDate(day.plan_date)}`}
    >
      <DeskOutcome notice={desk.notice} noticeId={noticeId} />
      <CardFooter style={desk.notice?.noticeId !== noticeId && styles.onlyMeals}>
        {day.meals.map((meal, index) => (
          <FoldingCard
            // An edit may change the meal's id, and a new key would collapse the card.
            key={slotOf(day, meal)}
            frameless
            defaultExpanded={reviewDisclosureDefaultExpanded(reviewDisclosureKeys.physicianPlanMeal)}
            icon="nutrition"
            summary={`${formatPersianNumber(meal.foods.length)} ماده غذایی`}
            title={meal.name_fa || meal.name_en || `وعده ${formatPersianNumber(index + 1)}`}
          >
            <MealEditor dayNoticeId={noticeId} desk={desk} meal={meal} slot={slotOf(day, meal)} />
          </FoldingCard>
        ))}
      </CardFooter>
    </FoldingCard>
  );
}

/**
 * If `inWords` gives null or undefined, the title shows the date string as it was received.
 */
const formatPhysicianPlanDate = (date: string): string => inWords(date, formatPersianDate) ?? date;

/**
 * Approving needs no notes, while a change request and a rejection stay disabled without them.
 * Unsaved amounts only bring a warning and disable nothing here. `isBusy` blocks all three
 * buttons, and `isWorking` puts the loading mark on the one whose action is under way.
 */
function DecisionBar({ desk, plan }: PlanSectionProps) {
  const { isBusy, isWorking, decide } = desk;
  const hasNotes = useTyped(desk, (work) => hasRequiredPhysicianDecisionNotes(work.notes));
  // Joined inside the selector, so the result is a string that compares equal while the foods stay
  // the same; an array would be a new value on each run. No unsaved food gives an empty string,
  // which the check below relies on.
  const unsaved = useTyped(desk, (work) => unsavedFoods(plan, work.grams).join('، '));
  return (
    <Card style={styles.decision} variant="raised">
      <SectionHeader small title="تصمیم نهایی" />
      {!hasNotes && (
        <Text style={textStyles.mutedText}>
          برای درخواست تغییر یا رد، ابتدا یادداشت پرونده را در بخش یادداشت‌ها ثبت کن.
        </Text>
      )}
      {unsaved !== '' && (
        <Notice
          compact
          message={`این مقدارها ذخیره نشده‌اند و در این نسخه نیستند؛ اول ذخیره‌شان کن: ${unsaved}`}
          variant="warning"
        />
      )}
      <Button
        disabled={isBusy}
        label="تأیید این نسخه"
        loading={isWorking('approve')}
        onPress={() => decide('approve')}
      />
      <View style={styles.buttons}>
        <Button
          disabled={isBusy || !hasNotes}
          label="درخواست تغییر"
          loading={isWorking('request_changes')}
          onPress={() => decide('request_changes')}
          style={styles.button}
          variant="secondary"
        />
        <Button
          quiet
          disabled={isBusy || !hasNotes}
          label="رد"
          loading={isWorking('reject')}
          onPress={() => decide('reject')}
          style={styles.button}
          variant="danger"
        />
      </View>
    </Card>
  );
}

const { spacing } = korvantaTokens;

/**
 * Each of the two lower buttons asks for a width of 120 and grows from there. Where both and the
 * gap do not fit, the second wraps and fills a row of its own.
 */
const styles = StyleSheet.create({
  // Cancels the top padding of the card's body if no notice shows above the meals.
  onlyMeals: { marginTop: -spacing[4] },
  decision: { gap: spacing[3] },
  buttons: { ...RTL_ROW, flexWrap: 'wrap', gap: spacing[3] },
  button: { flexBasis: 120, flexGrow: 1 },
});
