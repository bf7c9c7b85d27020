/*
 * Shows the end-of-cycle feedback in whichever state the controller reports: locked, loading or
 * failed, open as a draft, or completed. The components hold no answers themselves. Input goes
 * through the controller's `change`, comes back as `form`, and is sent by its `submit`. The
 * outcome of that write returns the same way and is shown under the button.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Badge, Button, Notice, SectionHeader, StateLabel, TextField } from '@/design';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { useConnectivityStatus } from '@/shell/connectivity/connectivityMonitor';
import { QueryState } from '@/shell/queries/QueryState';
import { WriteFailure } from '@/shell/queries/WriteFailure';
import { wholeNumber } from '../plans/wholeNumber';
import { ChoiceGroup } from './ChoiceGroup';
import {
  choiceLabel,
  DIFFICULTY_CHOICES,
  PROGRESS_CHOICES,
  RECOVERY_CHOICES,
  SATISFACTION_CHOICES,
} from './cycleChoices';
import { OutdatedNotice } from './OutdatedNotice';
import { type CompletionFeedbackController } from './useCompletionFeedbackController';

/** The feedback form, its saved answers, or a text that says when it opens. Shown below the plan's tools. */
export function CompletionFeedbackDetails({ controller }: { controller: CompletionFeedbackController }) {
  const { state, context, due, lockedInfoOpen } = controller;
  // `lockedInfoOpen` counts only in the hidden state. Hidden and open gives the explanation,
  // hidden and not open gives nothing, and a draft shows the form whatever the flag says.
  if (state === 'hidden' && !lockedInfoOpen) return null;
  return (
    <View style={styles.details}>
      {state === 'hidden' && <Text style={textStyles.mutedText}>{lockedText(controller)}</Text>}
      {state === 'unknown' && (
        <QueryState offlineMessage="برای دریافت بازخورد پایان چرخه به اینترنت وصل شو." placeholder={64} query={due} />
      )}
      {state === 'draft' && <FeedbackForm controller={controller} />}
      {state === 'completed' && (
        <>
          <SectionHeader small title="بازخورد پایان چرخه" />
          <StateLabel label="بازخورد این چرخه ثبت شده است." state="done" />
          <Text style={textStyles.mutedText}>
            {`شدت: ${choiceLabel(DIFFICULTY_CHOICES, context?.feedback?.overall_difficulty ?? 'appropriate')} · ریکاوری: ${choiceLabel(RECOVERY_CHOICES, context?.feedback?.overall_recovery ?? 'good')}`}
          </Text>
        </>
      )}
    </View>
  );
}

/**
 * Both texts name the cycle's length and what the form is for. The first also says that the
 * coach's approval is still pending, so the member knows that finishing the weeks is not the only
 * condition.
 */
function lockedText({ awaitingCoachApproval, durationWeeks }: CompletionFeedbackController): string {
  const weeks = wholeNumber(durationWeeks);
  return awaitingCoachApproval
    ? `این برنامه هنوز به تأیید مربی نرسیده است. پس از تأیید مربی و اتمام دوره ${weeks} هفته‌ای، این فرم برای هدفمندتر شدن برنامه بعدی فعال می‌شود. لطفاً فرم را کامل و با دقت پر کنید.`
    : `پس از اتمام دوره ${weeks} هفته‌ای، این فرم برای هدفمندتر شدن برنامه بعدی فعال می‌شود. لطفاً فرم را کامل و با دقت پر کنید.`;
}

/**
 * Each field sends only its own part to `change`, for example `{ overallRecovery }`, and leaves
 * the other answers alone. The fields are locked while saving, so the answers on screen can't
 * drift from the ones being sent.
 */
function FeedbackForm({ controller }: { controller: CompletionFeedbackController }) {
  const { answers, currentWeek, outcome, saving, submit } = controller;
  // When other answers have been saved meanwhile, `isOutdated` adds a notice but doesn't block the
  // button: submitting replaces those answers, while `reset` drops this form's in favour of the
  // saved ones.
  const { form, change, isOutdated, reset } = answers;
  // Being offline disables only the button. The fields stay editable, so the member can go on
  // answering and submit once connected.
  const isOffline = useConnectivityStatus() === 'offline';
  return (
    <View style={styles.form}>
      <SectionHeader
        small
        eyebrow="پایان چرخه"
        title="بازخورد کلی"
        trailing={<Badge label={`هفته ${currentWeek}`} />}
      />
      <ChoiceGroup
        disabled={saving}
        label="شدت کلی تمرین‌ها"
        onSelect={(overallDifficulty) => change({ overallDifficulty })}
        options={DIFFICULTY_CHOICES}
        selected={form.overallDifficulty}
      />
      <ChoiceGroup
        disabled={saving}
        label="ریکاوری کلی"
        onSelect={(overallRecovery) => change({ overallRecovery })}
        options={RECOVERY_CHOICES}
        selected={form.overallRecovery}
      />
      <ChoiceGroup
        disabled={saving}
        label="رضایت کلی"
        onSelect={(overallSatisfaction) => change({ overallSatisfaction })}
        options={SATISFACTION_CHOICES}
        selected={form.overallSatisfaction}
      />
      {progressQuestions.map(({ field, label }) => (
        <ChoiceGroup
          key={field}
          label={label}
          disabled={saving}
          onSelect={(progress) => change({ [field]: progress })}
          options={PROGRESS_CHOICES}
          selected={form[field]}
        />
      ))}
      {textQuestions.map(({ field, label }) => (
        <TextField
          key={field}
          multiline
          editable={!saving}
          label={label}
          maxLength={4000}
          numberOfLines={3}
          onChangeText={(text) => change({ [field]: text })}
          value={form[field]}
        />
      ))}
      {isOutdated && <OutdatedNotice onShowSaved={reset} />}
      {isOffline && <Notice compact message="برای ثبت بازخورد به اینترنت وصل شو." variant="offline" />}
      <Button disabled={isOffline} label="ثبت بازخورد" loading={saving} onPress={submit} />
      <WriteFailure compact fallback="بازخورد پایان چرخه ثبت نشد؛ دوباره تلاش کن." outcome={outcome} />
    </View>
  );
}

/**
 * `as const` keeps the field names as literal types, so `form[field]` has the type of a progress
 * answer and a name that the form lacks fails to compile. The questions appear in this order, and
 * `field` is also the React key, so it must be unique.
 */
const progressQuestions = [
  { field: 'strengthProgress', label: 'پیشرفت قدرت' },
  { field: 'muscleProgress', label: 'پیشرفت عضله' },
  { field: 'enduranceProgress', label: 'پیشرفت استقامت' },
  { field: 'energyProgress', label: 'پیشرفت انرژی' },
] as const;

/**
 * Kept apart from the progress questions because these take free text, up to 4000 characters each,
 * instead of a choice.
 */
const textQuestions = [
  { field: 'performanceChanges', label: 'تغییرات عملکرد' },
  { field: 'painFeedback', label: 'درد یا محدودیت' },
  { field: 'note', label: 'یادداشت پایانی' },
] as const;

/**
 * Constants below the components work because they are read only during rendering, after the whole
 * module has been evaluated.
 */
const { colors, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  details: { borderTopColor: colors.line, borderTopWidth: 1, gap: spacing[3], padding: spacing[4] },
  form: { gap: spacing[5] },
});
