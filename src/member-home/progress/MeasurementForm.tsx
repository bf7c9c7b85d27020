import { useMutation } from '@tanstack/react-query';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { numericValue } from '@/core/numericValue';
import { Button, TextField } from '@/design';
import { korvantaTokens } from '@/design/tokens';
import { createMessageRequestId } from '@/session/communicationApi';
import { PageText } from '../PageText';
import { type ProgressApi } from './progressApi';
import { progressCopy } from './progressCopy';
import { type BodyMeasurementEntry, type ProgressMetric, progressMetrics } from './progressRecords';
import { type FeatureLanguage } from './progressTexts';

type MeasurementFormProps = {
  language: FeatureLanguage;
  api: Pick<ProgressApi, 'recordMeasurement'>;
  onSaved: () => void;
};

const noTexts: Record<ProgressMetric, string> = { weight: '', waist: '', hip: '', shoulder_width: '' };

const fields = {
  weight: 'weight_kg',
  waist: 'waist_circumference_cm',
  hip: 'hip_circumference_cm',
  shoulder_width: 'shoulder_width_cm',
} as const;

export function MeasurementForm({ language, api, onSaved }: MeasurementFormProps) {
  const [texts, setTexts] = useState(noTexts);
  const [isUnreadable, setIsUnreadable] = useState(false);
  const lastRequest = useRef({ key: '', id: '' });
  const { isPending, isError, mutate } = useMutation({ mutationFn: api.recordMeasurement, onSuccess: onSaved });
  const copy = progressCopy[language];

  function save() {
    if (isPending) return;
    const measured = measurements(texts);
    setIsUnreadable(!measured);
    if (!measured) return;
    // The same values are the same measurement, however often they have to be sent.
    const key = JSON.stringify(measured);
    if (key !== lastRequest.current.key) lastRequest.current = { key, id: createMessageRequestId() };
    mutate({ ...measured, request_id: lastRequest.current.id });
  }

  return (
    <View style={styles.form}>
      <PageText as="mutedText">{copy.measurementHint}</PageText>
      {progressMetrics.map((metric) => (
        <TextField
          key={metric}
          editable={!isPending}
          keyboardType="decimal-pad"
          label={`${copy[metric]} (${metric === 'weight' ? 'kg' : 'cm'})`}
          onChangeText={(text) => setTexts((typed) => ({ ...typed, [metric]: text }))}
          value={texts[metric]}
        />
      ))}
      {(isUnreadable || isError) && !isPending && (
        <PageText role="alert" style={styles.failure}>
          {copy.recordError}
        </PageText>
      )}
      <Button
        disabled={Object.values(texts).every((text) => text === '')}
        label={copy.save}
        loading={isPending}
        onPress={save}
      />
    </View>
  );
}

type Measurements = Omit<BodyMeasurementEntry, 'request_id'>;

/** Null when nothing is filled in, or when something is no number. */
function measurements(texts: Record<ProgressMetric, string>): Measurements | null {
  const filled = progressMetrics.filter((metric) => texts[metric].trim() !== '');
  const values = filled.map((metric) => [fields[metric], numericValue(texts[metric])] as const);
  if (values.length === 0 || values.some(([, value]) => Number.isNaN(value))) return null;
  return Object.fromEntries(values) as Measurements;
}

const { colors, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  form: { gap: spacing[4] },
  failure: { color: colors.danger },
});
