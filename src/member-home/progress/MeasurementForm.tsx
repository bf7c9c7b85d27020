import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { resolvedIanaTimeZone } from '@/core/calendar/tehranTime';
import { InvalidReplyError } from '@/core/checkedReply';
import { numericValue } from '@/core/numericValue';
import { Button, Outcome, TextField } from '@/design';
import { korvantaTokens } from '@/design/tokens';
import { createMessageRequestId } from '@/session/communicationApi';
import { useApi } from '@/session/useApi';
import { useWrite } from '@/shell/queries/useWrite';
import { deedFailureMessage } from '../deedFailure';
import { PageText } from '../PageText';
import { createProgressApi } from './progressApi';
import { progressCopy } from './progressCopy';
import {
  type BodyMeasurementEntry,
  type ProgressMetric,
  progressMetrics,
  type ProgressOverviewRecord,
} from './progressRecords';
import { type FeatureLanguage } from './progressTexts';

type MeasurementFormProps = {
  language: FeatureLanguage;
  onSaved: () => void;
};

const noTexts: Record<ProgressMetric, string> = { weight: '', waist: '', hip: '', shoulder_width: '' };

const fields = {
  weight: 'weight_kg',
  waist: 'waist_circumference_cm',
  hip: 'hip_circumference_cm',
  shoulder_width: 'shoulder_width_cm',
} as const;

export function MeasurementForm({ language, onSaved }: MeasurementFormProps) {
  const [texts, setTexts] = useState(noTexts);
  const [isUnreadable, setIsUnreadable] = useState(false);
  const lastRequest = useRef({ key: '', id: '' });
  const api = useApi(createProgressApi);
  const { isBusy, outcome, run } = useWrite((entry: BodyMeasurementEntry) => ({
    send: async () => {
      await api.recordMeasurement(entry);
      // The reply tells nothing, so the progress has to.
      const { body_measurements } = await api.overview('week', resolvedIanaTimeZone());
      if (!isRecorded(entry, body_measurements)) throw new InvalidReplyError('The measurement is not in the progress');
    },
    // The service knows the entry again by its request id.
    isRepeatable: true,
    onDone: onSaved,
  }));
  const copy = progressCopy[language];

  function save() {
    const measured = measurements(texts);
    setIsUnreadable(!measured);
    if (!measured) return;
    // The same values are the same measurement, however often they have to be sent.
    const key = JSON.stringify(measured);
    if (key !== lastRequest.current.key) lastRequest.current = { key, id: createMessageRequestId() };
    run({ ...measured, request_id: lastRequest.current.id });
  }

  return (
    <View style={styles.form}>
      <PageText as="mutedText">{copy.measurementHint}</PageText>
      {progressMetrics.map((metric) => (
        <TextField
          key={metric}
          editable={!isBusy}
          keyboardType="decimal-pad"
          label={`${copy[metric]} (${metric === 'weight' ? 'kg' : 'cm'})`}
          onChangeText={(text) => setTexts((typed) => ({ ...typed, [metric]: text }))}
          value={texts[metric]}
        />
      ))}
      <Button
        disabled={Object.values(texts).every((text) => text === '')}
        label={copy.save}
        loading={isBusy}
        onPress={save}
      />
      {!isBusy && (
        <Outcome
          deed={outcome?.at}
          message={
            isUnreadable
              ? copy.recordError
              : outcome?.error !== undefined && deedFailureMessage(outcome.error, language, copy.recordError)
          }
          variant="danger"
        />
      )}
    </View>
  );
}

const isRecorded = (entry: BodyMeasurementEntry, trends: ProgressOverviewRecord['body_measurements']) =>
  progressMetrics.every((metric) => {
    const measured = entry[fields[metric]];
    // The service may round what it keeps.
    return measured === undefined || trends[metric].points.some(({ value }) => Math.abs(value - measured) < 0.1);
  });

type Measurements = Omit<BodyMeasurementEntry, 'request_id'>;

/** Null when nothing is filled in, or when something is no number. */
function measurements(texts: Record<ProgressMetric, string>): Measurements | null {
  const filled = progressMetrics.filter((metric) => texts[metric].trim() !== '');
  const values = filled.map((metric) => [fields[metric], numericValue(texts[metric])] as const);
  if (values.length === 0 || values.some(([, value]) => Number.isNaN(value))) return null;
  return Object.fromEntries(values) as Measurements;
}

const styles = StyleSheet.create({ form: { gap: korvantaTokens.spacing[4] } });
