/*
 * Has the member check five measurements before an analysis and saves corrections to the profile.
 * The outer component loads the profile and leaves the states before that to `QueryState`; the
 * form mounts once there is data and keeps its own copy of the values as text. Continuing needs
 * valid values and the confirmation switch, which an edit turns off again. Saving sends a patch,
 * or no request if the patch is empty, and leads to `onConfirmed` when it succeeds.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { InvalidReplyError } from '@/core/checkedReply';
import { ApiError } from '@/core/errors/apiError';
import { type TrainingProfile, type TrainingProfilePatch } from '@/core/profile/profileRecords';
import { Button, Card, Notice, Outcome, PageHeading, SwitchRow, TextField, Tile } from '@/design';
import { Screen } from '@/design/components/Screen';
import { RTL_ROW } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { normalizeOnboardingDigits } from '@/profile-onboarding/questions/onboardingDigits';
import { useApi } from '@/session/useApi';
import { createProfileApi } from '@/shell/profile/profileApi';
import { QueryState } from '@/shell/queries/QueryState';
import { useQuery } from '@/shell/queries/useQuery';
import { useWrite } from '@/shell/queries/useWrite';
import { bodyFailureMessage } from '../bodyFailureMessage';
import { bodyPhotoCopy, onboardingCopy } from '../bodyPhotoCopy';
import { LoadingBars } from '../LoadingBars';
import {
  type BodyMeasurement,
  isPatched,
  measurementErrorMessage,
  measurementErrors,
  measurementPatch,
  type MeasurementValues,
  measurementValuesFromProfile,
} from './bodyMeasurements';

const copy = bodyPhotoCopy.measurements;

type BodyAnalysisRequirementsProps = {
  onCancel: () => void;
  /** Called once the profile contains today's measurements. */
  onConfirmed: () => void;
};

/** The analysis uses today's measurements, so the member confirms them first. */
export function BodyAnalysisRequirements({ onCancel, onConfirmed }: BodyAnalysisRequirementsProps) {
  const api = useApi(createProfileApi);
  const query = useQuery({
    queryKey: ['body-analysis', 'measured-profile'],
    queryFn: async () => {
      const found = await api.getProfile();
      // The form has nothing to start from without a profile, so a missing one becomes an error.
      // Returned as it is, the falsy value would never open the form, and the failure would have
      // no message.
      if (!found) throw new ApiError(404, copy.loadError, undefined, 'PROFILE_NOT_FOUND');
      return found;
    },
    // Fetched again for each capture, but never refetched while the member corrects the values.
    gcTime: 0,
    staleTime: 'static',
    subscribed: true,
  });

  // Mounting the form only now lets its state start from the loaded profile.
  if (query.data) return <MeasurementForm onCancel={onCancel} onConfirmed={onConfirmed} profile={query.data} />;
  return (
    <Screen contentContainerStyle={styles.page} contentWidth="reading">
      <PageHeading eyebrow={copy.eyebrow} title={copy.title} />
      <QueryState
        offlineMessage="برای دریافت اندازه‌ها به اینترنت وصل شو."
        placeholder={<LoadingBars label="در حال خواندن اندازه‌ها" />}
        query={query}
      />
      <Button label={copy.back} onPress={onCancel} variant="secondary" />
    </Screen>
  );
}

/**
 * The form shows the groups and fields in this order. Each `name` selects the value and the error
 * of its field, and `number` is also the React key, so it must be unique.
 */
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
  // Read once, on mount: a later `profile` doesn't overwrite what the member has typed.
  const [values, setValues] = useState<MeasurementValues>(() => measurementValuesFromProfile(profile));
  const [isConfirmed, setIsConfirmed] = useState(false);
  // The patch of the last save that had to be looked up. `profile` stays as it was loaded, so it
  // can't tell what the server holds after such a save. Suppose a weight of 80 is changed to 82,
  // the reply is lost and the member enters 80 again: the value equals `profile`, although 82 may
  // be stored.
  const [possiblySaved, setPossiblySaved] = useState<TrainingProfilePatch>({});
  const { reset, isBusy, outcome, run } = useWrite((patch: TrainingProfilePatch) => ({
    send: () =>
      api.updateProfile(patch).catch((error: unknown) => {
        // The response isn't used, so an invalid one counts as success.
        if (!(error instanceof InvalidReplyError)) throw error;
      }),
    proof: async () => {
      // Set before the request, so the patch is remembered even if reading the profile fails too.
      setPossiblySaved(patch);
      const now = await api.getProfile();
      // The profile is proof only if it has the patched values; null means that the save isn't
      // proven.
      return now && isPatched(now, patch) ? now : null;
    },
    // The result is ignored, as it is undefined after an invalid reply.
    onDone: (_, caller) => {
      if (caller.isHere()) onConfirmed();
    },
  }));
  const errors = measurementErrors(values);
  // The switch can be turned on while a field is invalid, so both are checked.
  const canContinue = isConfirmed && Object.keys(errors).length === 0;

  function change(name: BodyMeasurement, text: string) {
    setValues({ ...values, [name]: normalizeOnboardingDigits(text) });
    // The confirmation applied to the values before this edit, so the member has to give it again.
    setIsConfirmed(false);
    reset();
  }

  function save() {
    const patch = measurementPatch(values, profile, possiblySaved);
    // With nothing to write, the confirmation alone is enough and no request is sent.
    if (Object.keys(patch).length > 0) run(patch);
    else onConfirmed();
  }

  // While a save runs, the fields, the switch and the back button are disabled, so the values on
  // screen stay those the patch was made from.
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
                editable={!isBusy}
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
        <SwitchRow disabled={isBusy} label={copy.confirmLabel} onValueChange={setIsConfirmed} value={isConfirmed} />
      </Card>
      <View style={[RTL_ROW, styles.actions]}>
        <Button disabled={isBusy} label={copy.back} onPress={onCancel} style={styles.action} variant="secondary" />
        <Button
          disabled={!canContinue}
          label={copy.continue}
          loading={isBusy}
          loadingAccessibilityLabel={copy.saving}
          onPress={save}
          style={styles.action}
        />
      </View>
      <Outcome attempt={outcome?.at} message={bodyFailureMessage(outcome?.error)} variant="danger" />
    </Screen>
  );
}

/**
 * On Android, the live region lets a screen reader announce the new status when the switch is
 * turned on, or when an edit turns it off.
 */
function MeasurementStatus({ isConfirmed }: { isConfirmed: boolean }) {
  const { confirmed, confirmedHint, pending, pendingHint } = copy.status;
  return (
    <View accessibilityLiveRegion="polite">
      <Card style={[RTL_ROW, styles.heading, isConfirmed && styles.confirmed]}>
        {isConfirmed ? <Tile icon="check" tone="filled" /> : <Tile text="۰۱" />}
        <View style={styles.texts}>
          <Text style={textStyles.name}>{isConfirmed ? confirmed : pending}</Text>
          <Text style={textStyles.label}>{isConfirmed ? confirmedHint : pendingHint}</Text>
        </View>
      </Card>
    </View>
  );
}

const { colors, spacing } = korvantaTokens;

/**
 * The two buttons share a row and wrap onto separate ones if it is too narrow; `flexGrow` lets
 * them fill the width either way.
 */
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
