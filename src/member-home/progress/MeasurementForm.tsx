/*
 * Collects up to four body measurements as text and sends the filled ones as a single entry.
 * Typing only updates the texts; reading them as numbers waits until the save button is pressed.
 * `save` stops at unreadable input and shows an error, or else adds a request id and starts the
 * write, which calls `onSaved` on success. While the write runs, the fields are locked and the
 * message area is hidden.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { numericValue } from '@/core/numericValue';
import { Button, Outcome, TextField } from '@/design';
import { korvantaTokens } from '@/design/tokens';
import { createMessageRequestId } from '@/session/communicationApi';
import { writeFailureMessage } from '@/shell/queries/writeFailureMessage';
import { useIdempotencyKey } from '@/shell/queries/useIdempotencyKey';
import { useWrite } from '@/shell/queries/useWrite';
import { PageText } from '../PageText';
import { type ProgressApi } from './progressApi';
import { progressCopy } from './progressCopy';
import { type BodyMeasurementEntry, measurementFields, type ProgressMetric, progressMetrics } from './progressRecords';
import { type FeatureLanguage } from './progressTexts';

/**
 * The form needs just the one call, so any object with `recordMeasurement` will do as `api`.
 */
type MeasurementFormProps = {
  language: FeatureLanguage;
  api: Pick<ProgressApi, 'recordMeasurement'>;
  onSaved: () => void;
};

/**
 * Has a key for each metric, so the fields are controlled from the first render and the check for
 * empty texts sees all of them.
 */
const noTexts: Record<ProgressMetric, string> = { weight: '', waist: '', hip: '', shoulder_width: '' };

export function MeasurementForm({ language, api, onSaved }: MeasurementFormProps) {
  // Holds the raw text, so half-typed input stays as typed. It's lost when the form unmounts.
  const [texts, setTexts] = useState(noTexts);
  // Set only by `save`, so the message stays while the member corrects the field and goes away on
  // the next readable save. It takes precedence over the error of an earlier write.
  const [isUnreadable, setIsUnreadable] = useState(false);
  const keyFor = useIdempotencyKey<string>();
  const { isBusy, outcome, run } = useWrite(
    (entry: BodyMeasurementEntry) => ({
      send: () => api.recordMeasurement(entry),
      // The service recognizes a retry by its `request_id`.
      isRepeatable: true,
      onDone: onSaved,
    }),
    // A form reopened during a save stays disabled. New input would be lost, because a successful save closes the form.
    { subject: 'body measurement' },
  );
  const copy = progressCopy[language];

  function save() {
    const measured = measurements(texts);
    setIsUnreadable(!measured);
    if (!measured) return;
    // The id is requested for the measurements as JSON. Their keys follow the order of
    // `progressMetrics`, not of typing, so equal values give equal text. `request_id` is left out
    // of that text, because it's what is being determined.
    run({ ...measured, request_id: keyFor([JSON.stringify(measured)], createMessageRequestId) });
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
          attempt={outcome?.at}
          message={
            isUnreadable
              ? copy.recordError
              : outcome?.error !== undefined && writeFailureMessage(outcome.error, language, copy.recordError)
          }
          variant="danger"
        />
      )}
    </View>
  );
}

type Measurements = Omit<BodyMeasurementEntry, 'request_id'>;

/** Null if all fields are empty, or if one isn't a number. */
function measurements(texts: Record<ProgressMetric, string>): Measurements | null {
  // Empty fields are left out rather than sent as 0. A field with only spaces enables the save
  // button but counts as empty here, so saving it alone shows the error.
  const filled = progressMetrics.filter((metric) => texts[metric].trim() !== '');
  const values = filled.map((metric) => [measurementFields[metric], numericValue(texts[metric])] as const);
  // One unreadable field rejects the whole entry: a weight of 72.5 with a waist of "abc" sends
  // nothing, so the member never gets half of the input saved.
  if (values.length === 0 || values.some(([, value]) => Number.isNaN(value))) return null;
  // Holds just the filled fields, under the names that `measurementFields` maps the metrics to.
  return Object.fromEntries(values) as Measurements;
}

const styles = StyleSheet.create({ form: { gap: korvantaTokens.spacing[4] } });
