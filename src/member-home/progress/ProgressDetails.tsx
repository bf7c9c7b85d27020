/*
 * Chooses the detail view for a tab and owns the selections that the views show. The state sits
 * here because a view unmounts when the tab changes, while this component stays. Selections go
 * down as props and come back through callbacks. A saved measurement resets the body selection
 * first and is then reported to the caller, and a tab whose data is absent ends in a short notice.
 */
import { useState } from 'react';
import { PageText } from '../PageText';
import { BodyDetails } from './BodyDetails';
import { CalorieDetails } from './CalorieDetails';
import { type ProgressApi } from './progressApi';
import { progressPresentationCopy } from './progressCopy';
import { type ProgressTabId } from './progressPresentation';
import { type ProgressMetric, type ProgressOverviewRecord } from './progressRecords';
import { type FeatureLanguage } from './progressTexts';
import { RecoveryDetails } from './RecoveryDetails';
import { TrainingDetails } from './TrainingDetails';

type ProgressDetailsProps = {
  tab: ProgressTabId;
  data: ProgressOverviewRecord;
  language: FeatureLanguage;
  api: ProgressApi;
  /** Called after new measurements were saved. */
  onSaved?: () => void;
};

/**
 * Shows the calories, body, training or recovery tab. Keeps the selected metric, point and day when the member switches
 * between these four tabs.
 */
export function ProgressDetails({ tab, data, language, api, onSaved }: ProgressDetailsProps) {
  const [metric, setMetric] = useState<ProgressMetric>('weight');
  const [point, setPoint] = useState<number | null>(null);
  const [day, setDay] = useState<number | null>(null);
  // Kept across tab switches and after the remount that follows a save, so the form has to be
  // closed explicitly. The texts typed into it live in the form itself and don't survive a switch.
  const [isRecording, setIsRecording] = useState(false);
  // Counts the saves and serves only as the key of the body view.
  const [recordings, setRecordings] = useState(0);
  const { nutrition, training, context } = data;

  // The point must be cleared along with the metric, because it's an index into that metric's
  // points. Index 8 of the weight points may be another date in the waist points, or not exist at
  // all.
  function selectMetric(next: ProgressMetric) {
    setMetric(next);
    setPoint(null);
  }

  if (tab === 'body') {
    return (
      <BodyDetails
        // Remounts after a save, to clear the point selected in the chart.
        key={recordings}
        api={api}
        data={data}
        isRecording={isRecording}
        language={language}
        metric={metric}
        onRecord={setIsRecording}
        onSaved={() => {
          // Also clears the point held here, which the new key alone wouldn't do, since this state
          // lives outside the remounted view.
          selectMetric('weight');
          setRecordings((count) => count + 1);
          onSaved?.();
        }}
        onSelectMetric={selectMetric}
        onSelectPoint={setPoint}
        selectedPoint={point}
      />
    );
  }
  // Without nutrition data this branch is skipped, no later one matches, and the notice at the end
  // appears. Training works the same way.
  if (tab === 'calories' && nutrition) {
    return (
      <CalorieDetails
        context={context}
        language={language}
        nutrition={nutrition}
        onSelectDay={setDay}
        selectedDay={day}
      />
    );
  }
  if (tab === 'training' && training) {
    return <TrainingDetails language={language} timeZone={context.timezone} training={training} />;
  }
  // Has no data check here: the recovery view gets the whole record, so handling absent values is
  // left to it.
  if (tab === 'recovery') return <RecoveryDetails data={data} language={language} />;
  return <PageText as="mutedText">{progressPresentationCopy[language].notAvailable}</PageText>;
}
