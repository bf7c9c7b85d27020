/*
 * Shows a card on which the member asks for a review of recent progress, sees its figures and may
 * accept a proposed calorie target. Pressing the button stores the time of asking, which forms
 * part of the query key and starts the request. The reply feeds the figures, the proposal and the
 * next steps. Confirming sends that same reply back, and a lost answer is settled by comparing the
 * current target with the proposed one. Agreement and confirmation are held in the card and
 * cleared whenever a new review is requested.
 */
import { useRouter } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { numberFormatter } from '@/core/calendar/formatters';
import { inWords } from '@/core/calendar/inWords';
import { formatPersianDate } from '@/core/calendar/tehranTime';
import { UnknownOutcomeError } from '@/core/errors/apiError';
import { AppIcon, Button, Card, Outcome, SectionHeader, SwitchRow } from '@/design';
import { korvantaDirectionalIconName } from '@/design/components/AppIcon';
import { getRowDirectionStyle, languageForDirection } from '@/design/text/direction';
import { figureText } from '@/design/text/figureText';
import { DirectionArea, useDirection, useTextDirection } from '@/design/text/pageDirection';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { createNutritionApi } from '@/nutrition-plans/targets/nutritionApi';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { useApi } from '@/session/useApi';
import { mobileRequestErrorMessage } from '@/shell/connectivity/viewState';
import { nutritionKeys } from '@/shell/queries/queryKeys';
import { QueryState } from '@/shell/queries/QueryState';
import { useQuery } from '@/shell/queries/useQuery';
import { useCheckedWrite } from '@/shell/queries/useCheckedWrite';
import { createNutritionProgressApi, type NutritionProgressReviewReply } from './nutritionProgressApi';
import { nutritionProgressCopy } from './nutritionProgressCopy';
import { progressReviewTexts } from './progressReviewTexts';

/** Requests a review of the member's targets, and changes them once the member agrees. */
export function NutritionProgressReview() {
  const { user } = useMobileAuth();
  // Every language except English is laid out from right to left, and the parts below read this
  // direction from `DirectionArea`.
  const direction = languageForDirection() === 'en' ? 'ltr' : 'rtl';
  if (!user) return null;
  return (
    <DirectionArea direction={direction}>
      {/* Remounts when another user signs in, so that no review carries over. */}
      <ReviewCard key={user.id} />
    </DirectionArea>
  );
}

/**
 * Owns the state of one review. The parts below it receive the reply as props and hold no state of
 * their own beyond context and routing.
 */
function ReviewCard() {
  const api = useApi(createNutritionProgressApi);
  const targets = useApi(createNutritionApi);
  const textDirection = useTextDirection();
  const language = languageForDirection();
  const texts = progressReviewTexts[language];
  // Null until the first press, which keeps the query disabled and the result area out of the
  // card. Each press stores a new time and therefore gets a new cache entry, so an earlier reply
  // isn't shown as the new one.
  const [askedAt, setAskedAt] = useState<number | null>(null);
  // Held here and not in `Proposal`, because `ask` has to clear it: agreement to one proposal must
  // not count for the next.
  const [hasAgreed, setHasAgreed] = useState(false);
  // Hides the proposal after success, so the same one can't be confirmed again from this card,
  // while the figures stay visible.
  const [isConfirmed, setIsConfirmed] = useState(false);
  const review = useQuery({
    queryKey: nutritionKeys.progressReview(askedAt),
    queryFn: api.review,
    enabled: askedAt !== null,
    // The proposal doesn't change while the member decides; only a press on the button requests another one.
    staleTime: 'static',
  });

  // Takes the proposal as its input, so what is sent and what `proof` compares are the same reply
  // the member saw.
  const confirmation = useCheckedWrite(
    (proposal: NutritionProgressReviewReply) => ({
      send: (): Promise<unknown> => api.confirm(proposal),
      // The proposal was confirmed if the targets now match it.
      async proof() {
        const estimate = await targets.getCurrentEstimate();
        // With a proposal of 1850, a current preferred target of 1850 proves the write and returns
        // the estimate. Another number or no estimate gives null, meaning no proof.
        return estimate?.targets?.goal_calories?.preferred === proposal.proposed_calories ? estimate : null;
      },
      onDone: () => setIsConfirmed(true),
    }),
    {
      // If the outcome is unknown, the message is worked out from the error itself, with the fixed
      // text as a fallback. Other failures get the fixed text.
      tell: (error) => ({
        message:
          error instanceof UnknownOutcomeError
            ? mobileRequestErrorMessage(error, texts.confirmFailed, { locale: language })
            : texts.confirmFailed,
      }),
    },
  );
  // Covers both requests, so a new review can't start during a confirmation, nor a confirmation
  // while a review is loading.
  const isBusy = review.isFetching || confirmation.isBusy;

  // Clears everything tied to the previous proposal before the new time starts the query;
  // otherwise an old failure, agreement or success message would appear beside the new reply.
  function ask() {
    confirmation.reset();
    setHasAgreed(false);
    setIsConfirmed(false);
    setAskedAt(Date.now());
  }

  // The figures, failure and next steps stay inside `QueryState`, so they appear once a reply
  // exists. The proposal also needs `can_confirm` and disappears after confirmation.
  return (
    <Card style={styles.card} variant="raised">
      <SectionHeader small title={texts.heading} />
      <Text style={[textStyles.mutedText, textDirection]}>{texts.explanation}</Text>
      <Button
        disabled={isBusy}
        label={review.isFetching ? texts.reviewing : texts.review}
        onPress={ask}
        variant="secondary"
      />
      {askedAt !== null && (
        <QueryState
          failureMessage={texts.reviewFailed}
          offlineMessage={texts.offline}
          placeholder={<></>}
          query={review}
        >
          {(reply) => (
            <>
              <ReviewFigures review={reply} />
              {reply.can_confirm && !isConfirmed && (
                <Proposal
                  hasAgreed={hasAgreed}
                  isBusy={isBusy}
                  onAgree={setHasAgreed}
                  onConfirm={() => confirmation.run(reply)}
                  review={reply}
                />
              )}
              <Outcome compact {...confirmation.failure} variant="danger" />
              <NextSteps isConfirmed={isConfirmed} status={reply.status} />
            </>
          )}
        </QueryState>
      )}
    </Card>
  );
}

/**
 * Zero is a known value; a truthiness test would show a rate of 0 as not recorded. The type
 * predicate lets callers format the value without a further check.
 */
const isKnown = (value: number | null | undefined): value is number => value !== null && value !== undefined;

/** Formats a number in the card's language. */
function figure(value: number | null | undefined, unit = ''): string {
  const language = languageForDirection();
  // A missing value returns before the unit is added, so no stray percent sign follows the text.
  if (!isKnown(value)) return progressReviewTexts[language].notRecorded;
  // At most three decimals are kept: 0.45678 becomes 0.457 in English. There the unit is appended
  // without a space, so 85 with '%' reads 85%.
  return language === 'fa'
    ? figureText(value, { maximumFractionDigits: 3, unit })
    : numberFormatter('en-US', { maximumFractionDigits: 3 }).format(value) + unit;
}

/**
 * Rows with missing values stay and say that nothing was recorded. The target rate is the
 * exception: its row is left out when there is none.
 */
function ReviewFigures({ review }: { review: NutritionProgressReviewReply }) {
  const language = languageForDirection();
  const texts = progressReviewTexts[language];
  const textDirection = useTextDirection();
  // Dates are reworded for Persian alone. In English, or if the rewording yields nothing, the date
  // string from the reply is shown unchanged.
  const dates = [review.start, review.end].map(
    (date) => (language === 'fa' && inWords(date, formatPersianDate)) || date,
  );
  // The order must match the label `texts.days`, since the counts carry no names of their own: 12,
  // 10 and 8 appear as "12 / 10 / 8". A missing count keeps its place as the not-recorded text.
  const days = [review.checked_in_days, review.logged_days, review.reliable_logged_days];
  return (
    <View style={styles.figures}>
      <Text style={[textStyles.label, textDirection]}>{dates.join(texts.rangeJoiner)}</Text>
      <Text style={[textStyles.name, textDirection]}>{nutritionProgressCopy(review.status, language === 'en')}</Text>
      <Line label={texts.days} value={days.map((count) => figure(count)).join(' / ')} />
      <Line label={texts.adherence} value={figure(review.adherence_percent, '%')} />
      <Line label={texts.calories} value={figure(review.average_logged_kcal)} />
      <Line label={texts.weighing} value={figure(review.weighing_days)} />
      <Line label={texts.observedRate} value={figure(review.observed_kg_per_week)} />
      {isKnown(review.target_kg_per_week) && (
        <Line label={texts.targetRate} value={figure(review.target_kg_per_week)} />
      )}
      <Text style={[textStyles.label, textDirection]}>{texts.signs}</Text>
    </View>
  );
}

/**
 * The value is a nested `Text`, so it flows on the same line as the label and inherits its style,
 * with colour and weight overridden.
 */
function Line({ label, value }: { label: string; value: string }) {
  return (
    <Text style={[textStyles.mutedText, useTextDirection()]}>
      {label}: <Text style={styles.value}>{value}</Text>
    </Text>
  );
}

type ProposalProps = {
  review: NutritionProgressReviewReply;
  /**
   * Controlled by the card; the switch reports changes through `onAgree` and displays what comes
   * back.
   */
  hasAgreed: boolean;
  isBusy: boolean;
  onAgree: (hasAgreed: boolean) => void;
  onConfirm: () => void;
};

/**
 * The confirm button stays disabled until the member has agreed, and both controls are locked
 * while a request runs.
 */
function Proposal({ review, hasAgreed, isBusy, onAgree, onConfirm }: ProposalProps) {
  const texts = progressReviewTexts[languageForDirection()];
  const textDirection = useTextDirection();
  // The rate may be absent; the line then shows `texts.safeDefault` in place of a number with a
  // unit. A rate of 0 still counts as given.
  const rate = review.proposed_rate_kg_per_week;
  // The row and its arrow share this direction, so the arrow points from the current target to the
  // proposed one in either layout.
  const direction = useDirection();
  const title = [textStyles.name, textDirection];
  return (
    <View style={styles.proposal}>
      <View style={[styles.targets, getRowDirectionStyle(direction)]}>
        <Text style={title}>
          {texts.currentTarget}: {figure(review.current_calories)}
        </Text>
        <AppIcon name={korvantaDirectionalIconName('forward', direction)} size={20} />
        <Text style={title}>
          {texts.proposedTarget}: {figure(review.proposed_calories)}
        </Text>
      </View>
      <Text style={[textStyles.text, textDirection]}>{texts.agreement}</Text>
      <Line
        label={texts.requestedRate}
        value={isKnown(rate) ? `${figure(rate)} ${texts.rateUnit}` : texts.safeDefault}
      />
      <SwitchRow disabled={isBusy} label={texts.agree} onValueChange={onAgree} value={hasAgreed} />
      <Button disabled={!hasAgreed || isBusy} label={texts.confirm} onPress={onConfirm} />
    </View>
  );
}

/**
 * The status type is taken from the reply, so the comparisons below are checked against the
 * statuses it can hold.
 */
type NextStepsProps = { isConfirmed: boolean; status: NutritionProgressReviewReply['status'] };

/** The message after new targets were confirmed, and links to the member's plan. */
function NextSteps({ isConfirmed, status }: NextStepsProps) {
  const router = useRouter();
  const texts = progressReviewTexts[languageForDirection()];
  const openPlan = () => router.push('/member/nutrition');
  // Independent of `isConfirmed`: these two statuses offer the follow-up link even when there was
  // nothing to confirm. Both buttons open the same page and differ in label and emphasis.
  const needsFollowUp = status === 'specialist_review' || status === 'new_plan_required';
  return (
    <>
      {isConfirmed && (
        <>
          <Outcome compact message={texts.confirmed} variant="success" />
          <Button label={texts.newPlan} onPress={openPlan} />
        </>
      )}
      {needsFollowUp && <Button label={texts.followUp} onPress={openPlan} variant="secondary" />}
    </>
  );
}

const { colors, spacing, typography } = korvantaTokens;

/**
 * Direction isn't fixed here, because these styles are created once when the module loads; text
 * and row direction are added during rendering.
 */
const styles = StyleSheet.create({
  card: { gap: spacing[3] },
  figures: { gap: spacing[2] },
  value: { color: colors.ink, fontWeight: typography.fontWeight.bold },
  targets: { columnGap: spacing[2], flexWrap: 'wrap' },
  proposal: { borderTopColor: colors.line, borderTopWidth: 1, gap: spacing[3], paddingTop: spacing[3] },
});
