import { StyleSheet, Text, View } from 'react-native';
import { SegmentedControl } from '@/design';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { mobileRequestErrorMessage } from '@/shell/connectivity/viewState';
import { type useSaveGenerationMethod, useTrainingProfile } from './workoutPlanQueries';

const options = [
  { label: 'موتور داخلی', value: 'korvanta_coach' },
  { label: 'هوش مصنوعی', value: 'ai' },
];

type GenerationMethodSelectorProps = { save: ReturnType<typeof useSaveGenerationMethod> };

/** Who writes the next plan; the choice is kept in the training profile. */
export function GenerationMethodSelector({ save }: GenerationMethodSelectorProps) {
  const profile = useTrainingProfile();
  const saved = profile.data?.workout_generation_method ?? 'korvanta_coach';
  const shown = save.isPending ? save.variables : saved;
  return (
    <View style={styles.selector}>
      <Text style={[textStyles.text, styles.question]}>چه کسی برنامه‌ات را بنویسد؟</Text>
      <SegmentedControl
        accessibilityLabel="روش ساخت برنامه"
        actsAtOnce
        disabled={save.isPending}
        onChange={(method) => save.isPending || method === shown || save.mutate(method)}
        options={options}
        selectedValue={shown}
      />
      {save.isPending && <Text style={textStyles.label}>در حال ذخیره…</Text>}
      {save.isError && (
        <Text accessibilityLiveRegion="polite" style={[textStyles.label, styles.error]}>
          {mobileRequestErrorMessage(save.error, 'ذخیره روش ساخت برنامه انجام نشد؛ دوباره تلاش کن.', {
            audience: 'member',
            context: 'profile',
          })}
        </Text>
      )}
    </View>
  );
}

const { colors, spacing, typography } = korvantaTokens;

const styles = StyleSheet.create({
  selector: { gap: spacing[2] },
  question: { fontWeight: typography.fontWeight.bold },
  error: { color: colors.danger },
});
