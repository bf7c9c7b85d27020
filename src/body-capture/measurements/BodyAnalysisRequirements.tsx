import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { ApiError } from '@/core/errors/apiError';
import { type TrainingProfile } from '@/core/profile/profileRecords';
import { Button, Card, Notice, PageHeading, Skeleton, SwitchRow, TextField, Tile } from '@/design';
import { Screen } from '@/design/components/Screen';
import { RTL_ROW } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { normalizeOnboardingDigits } from '@/profile-onboarding/onboardingDigits';
import { useApi } from '@/session/useApi';
import { mobileRequestErrorMessage } from '@/shell/connectivity/viewState';
import { createProfileApi } from '@/shell/profile/profileApi';
import { useQuery } from '@/shell/queries/useQuery';
import { bodyPhotoCopy, onboardingCopy } from '../bodyPhotoCopy';
import {
  type BodyMeasurement,
  measurementErrorMessage,
  measurementErrors,
  measurementPatch,
  type MeasurementValues,
  measurementValuesFromProfile,
} from './bodyMeasurements';

const copy = bodyPhotoCopy.measurements;
const LOADING = 'در حال خواندن اندازه‌ها';

type BodyAnalysisRequirementsProps = {
  onCancel: () => void;
  /** The profile holds today's measurements. */
  onConfirmed: () => void;
};

/** The analysis counts with today's measurements, so the member confirms them first. */
export function BodyAnalysisRequirements({ onCancel, onConfirmed }: BodyAnalysisRequirementsProps) {
  const api = useApi(createProfileApi);
  const { data: profile, error: failure } = useQuery({
    queryKey: ['body-analysis', 'measured-profile'],
    queryFn: async () => {
      const found = await api.getProfile();
      if (!found) throw new ApiError(404, copy.loadError, undefined, 'PROFILE_NOT_FOUND');
      return found;
    },
    gcTime: 0,
    // What is being corrected isn't loaded over.
    staleTime: Infinity,
  });

  if (profile) return <MeasurementForm onCancel={onCancel} onConfirmed={onConfirmed} profile={profile} />;
  return (
    <Screen contentContainerStyle={styles.page} contentWidth="reading">
      {failure ? (
        <>
          <PageHeading eyebrow={copy.eyebrow} title={copy.title} />
          <Notice
            message={mobileRequestErrorMessage(failure, copy.loadError, {
              audience: 'member',
              context: 'body_analysis',
            })}
            variant="danger"
          />
          <Button label={copy.back} onPress={onCancel} variant="secondary" />
        </>
      ) : (
        <>
          <Skeleton accessibilityLabel={LOADING} height={32} width="60%" />
          <Skeleton accessibilityLabel={LOADING} height={320} radius={korvantaTokens.radii.card} />
        </>
      )}
    </Screen>
  );
}

const groups: { number: string; title: string; text: string; fields: { name: BodyMeasurement; label: string }[] }[] = [
  {
    number: '۰۱',
    title: copy.essentialTitle,
    text: copy.essentialBody,
    fields: [
      { name: 'height_cm', label: onboardingCopy.fields.height },
      { name: 'current_weight_kg', label: onboardingCopy.fields.weight },
    ],
  },
  {
    number: '۰۲',
    title: copy.proportionsTitle,
    text: copy.proportionsBody,
    fields: [
      { name: 'shoulder_circumference_cm', label: copy.fields.shoulderCircumference },
      { name: 'waist_circumference_cm', label: copy.fields.waistCircumference },
      { name: 'hip_circumference_cm', label: copy.fields.hipCircumference },
    ],
  },
];

type MeasurementFormProps = BodyAnalysisRequirementsProps & { profile: TrainingProfile };

function MeasurementForm({ profile, onCancel, onConfirmed }: MeasurementFormProps) {
  const api = useApi(createProfileApi);
  const [values, setValues] = useState<MeasurementValues>(() => measurementValuesFromProfile(profile));
  const [isConfirmed, setIsConfirmed] = useState(false);
  const [isSaving, setIsSaving] = useState(false);
  const [failure, setFailure] = useState<unknown>(null);
  const errors = measurementErrors(values);
  const canContinue = isConfirmed && Object.keys(errors).length === 0;

  function change(name: BodyMeasurement, text: string) {
    setValues({ ...values, [name]: normalizeOnboardingDigits(text) });
    setIsConfirmed(false);
    setFailure(null);
  }

  async function save() {
    setIsSaving(true);
    setFailure(null);
    try {
      const patch = measurementPatch(values, profile);
      if (Object.keys(patch).length > 0) await api.updateProfile(patch);
      onConfirmed();
    } catch (error) {
      setFailure(error);
    }
    setIsSaving(false);
  }

  return (
    <Screen contentContainerStyle={styles.page} contentWidth="reading" keyboardFocusAware>
      <PageHeading eyebrow={copy.eyebrow} supportingText={copy.body} title={copy.title} />
      <MeasurementStatus isConfirmed={isConfirmed} />
      <Card style={styles.card}>
        <Text style={textStyles.label}>{copy.fieldsLegend}</Text>
        {groups.map(({ number, title, text, fields }) => (
          <View key={number} accessibilityLabel={title} role="group" style={styles.group}>
            <View style={[RTL_ROW, styles.heading]}>
              <Tile size={36} text={number} />
              <View style={styles.texts}>
                <Text style={textStyles.name}>{title}</Text>
                <Text style={textStyles.label}>{text}</Text>
              </View>
            </View>
            {fields.map(({ name, label }) => (
              <TextField
                key={name}
                required
                error={measurementErrorMessage(errors[name])}
                keyboardType={name === 'height_cm' ? 'number-pad' : 'decimal-pad'}
                label={label}
                onChangeText={(entry) => change(name, entry)}
                value={values[name]}
              />
            ))}
          </View>
        ))}
      </Card>
      <Notice message={copy.snapshotNote} variant="warning" />
      <Card variant={isConfirmed ? 'interactive' : 'default'}>
        <SwitchRow label={copy.confirmLabel} onValueChange={setIsConfirmed} value={isConfirmed} />
      </Card>
      {failure !== null && (
        <Notice
          message={mobileRequestErrorMessage(failure, copy.saveError, { audience: 'member', context: 'profile' })}
          variant="danger"
        />
      )}
      <View style={[RTL_ROW, styles.actions]}>
        <Button disabled={isSaving} label={copy.back} onPress={onCancel} style={styles.action} variant="secondary" />
        <Button
          disabled={!canContinue}
          label={copy.continue}
          loading={isSaving}
          loadingAccessibilityLabel={copy.saving}
          onPress={save}
          style={styles.action}
        />
      </View>
    </Screen>
  );
}

function MeasurementStatus({ isConfirmed }: { isConfirmed: boolean }) {
  const { confirmed, confirmedHint, pending, pendingHint } = copy.status;
  return (
    <View accessibilityLiveRegion="polite">
      <Card style={[RTL_ROW, styles.heading, isConfirmed && styles.confirmed]}>
        <Tile text={isConfirmed ? '✓' : '۰۱'} tone={isConfirmed ? 'filled' : 'accent'} />
        <View style={styles.texts}>
          <Text style={textStyles.name}>{isConfirmed ? confirmed : pending}</Text>
          <Text style={textStyles.label}>{isConfirmed ? confirmedHint : pendingHint}</Text>
        </View>
      </Card>
    </View>
  );
}

const { colors, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  page: { gap: spacing[5], paddingVertical: spacing[5] },
  card: { gap: spacing[4] },
  group: { gap: spacing[3] },
  heading: { alignItems: 'center', gap: spacing[3] },
  texts: { flex: 1 },
  confirmed: { backgroundColor: colors.successSurface, borderColor: colors.success },
  actions: { flexWrap: 'wrap', gap: spacing[3] },
  action: { flexGrow: 1 },
});
