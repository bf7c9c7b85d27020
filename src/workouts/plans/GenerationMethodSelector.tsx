/*
 * Renders a choice between two plan generators and saves each change at once, with no separate
 * confirm step. The save hook and the training profile together decide which option looks
 * selected. The control is disabled while the hook is busy, and the outcome of the save is passed
 * to the failure message below it.
 */
import { StyleSheet, Text, View } from 'react-native';
import { SegmentedControl } from '@/design';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { WriteFailure } from '@/shell/queries/WriteFailure';
import { useSaveGenerationMethod } from './usePlanGeneration';
import { useTrainingProfile } from './workoutPlanQueries';

const options = [
  { label: 'موتور داخلی', value: 'korvanta_coach' },
  { label: 'هوش مصنوعی', value: 'ai' },
];

/** Chooses who writes the next plan; the choice is saved in the training profile. */
export function GenerationMethodSelector() {
  const profile = useTrainingProfile();
  // `running` comes before the profile when the selected option is chosen: with "korvanta_coach"
  // in the profile and "ai" being saved, "ai" is selected.
  const { run, running, isBusy, outcome } = useSaveGenerationMethod();
  return (
    <View style={styles.selector}>
      <Text style={[textStyles.text, styles.question]}>چه کسی برنامه‌ات را بنویسد؟</Text>
      <SegmentedControl
        accessibilityLabel="روش ساخت برنامه"
        actsAtOnce
        disabled={isBusy}
        onChange={run}
        options={options}
        selectedValue={running ?? profile.data?.workout_generation_method ?? 'korvanta_coach'}
      />
      {running && <Text style={textStyles.label}>در حال ذخیره…</Text>}
      <WriteFailure compact fallback="ذخیره روش ساخت برنامه انجام نشد؛ دوباره تلاش کن." outcome={outcome} />
    </View>
  );
}

const { spacing, typography } = korvantaTokens;

const styles = StyleSheet.create({
  selector: { gap: spacing[2] },
  question: { fontWeight: typography.fontWeight.bold },
});
