/*
 * Loads the member's progress for the chosen period and shows it in the chosen tab. The period,
 * the tab and the query live in one component, and the children report choices back through
 * callbacks. The heading, tabs and period switch are drawn outside the query's state, so they stay
 * usable while a period loads or after it has failed. Once there is data, it flows through a
 * single function that picks the overview, the body analysis history or the details of an area.
 */
import { useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { PageHeading } from '@/design';
import { BodyAnalysisHistoryScreen } from '@/body-results/history/BodyAnalysisHistoryScreen';
import { resolvedIanaTimeZone } from '@/core/calendar/tehranTime';
import { Screen } from '@/design/components/Screen';
import { DirectionArea } from '@/design/text/pageDirection';
import { korvantaTokens } from '@/design/tokens';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { useApi } from '@/session/useApi';
import { QueryState } from '@/shell/queries/QueryState';
import { useQuery } from '@/shell/queries/useQuery';
import { directionOf, useMemberFeatureLanguage } from '../featureLanguage';
import { LanguageButton } from '../LanguageButton';
import { PageText } from '../PageText';
import { createProgressApi } from './progressApi';
import { progressCopy, progressPresentationCopy } from './progressCopy';
import { ProgressDetails } from './ProgressDetails';
import { ProgressOverview } from './ProgressOverview';
import { type ProgressTabId, progressTabLabel, progressTabs } from './progressPresentation';
import { type ProgressContext, type ProgressOverviewRecord, type ProgressPreset } from './progressRecords';
import { ProgressStrip } from './ProgressStrip';
import { type FeatureLanguage } from './progressTexts';

/**
 * The order in which the periods are offered. Each id is also the key of its label in the copy.
 */
const presets = ['week', 'four_weeks', 'current_program'] as const;

/** The member's progress over a selectable period. */
export function ProgressScreen() {
  // As a key, the id remounts the content when another member signs in, so the period and tab of
  // the previous one are not carried over.
  const userId = useMobileAuth().user?.id;
  return <ProgressContent key={userId} />;
}

function ProgressContent() {
  const [language] = useMemberFeatureLanguage();
  const [preset, setPreset] = useState<ProgressPreset>('week');
  const [tab, setTab] = useState<ProgressTabId>('overview');
  const api = useApi(createProgressApi);
  // The period is part of the key, so each one has its own result. The language is not, because
  // texts are chosen while rendering: switching it needs no new request.
  const overview = useQuery({
    queryKey: ['progress', 'overview', preset],
    queryFn: () => api.overview(preset, resolvedIanaTimeZone()),
  });
  // Undefined until the first answer. The tabs and the context line below are drawn even then, so
  // both have to cope with that.
  const { data } = overview;
  const copy = progressCopy[language];

  // Called by `QueryState` with the loaded record, so nothing in here has to handle missing data.
  function content(shown: ProgressOverviewRecord) {
    if (tab === 'overview') return <ProgressOverview data={shown} language={language} onSelect={setTab} />;
    if (tab === 'analysis') {
      return (
        // `BodyAnalysisHistoryScreen` is always in Persian.
        <DirectionArea direction="rtl">
          <BodyAnalysisHistoryScreen embedded tabRoot />
        </DirectionArea>
      );
    }
    // The period as key gives each period fresh details. State kept inside them, such as a date
    // selected by its index in a chart, would otherwise point into another period's data.
    return <ProgressDetails key={preset} api={api} data={shown} language={language} tab={tab} />;
  }

  return (
    <Screen
      keyboardFocusAware
      contentContainerStyle={styles.page}
      contentWidth="reading"
      direction={directionOf(language)}
    >
      <PageHeading action={<LanguageButton />} title={copy.title} />
      <ProgressStrip
        items={progressTabs(data).map((item) => ({ ...item, label: progressTabLabel(item.id, language) }))}
        kind="tabs"
        onSelect={setTab}
        selectedId={tab}
      />
      <View style={styles.period}>
        <PageText as="mutedText">{contextLine(data?.context, preset, language)}</PageText>
        <ProgressStrip
          accessibilityLabel={progressPresentationCopy[language].period}
          items={presets.map((id) => ({ id, label: copy[id] }))}
          kind="periods"
          onSelect={setPreset}
          selectedId={preset}
        />
      </View>
      {data?.context.range_clipped && <PageText as="mutedText">{copy.clipped}</PageText>}
      <QueryState
        failureMessage={copy.error}
        notRefreshedMessage={copy.notRefreshed}
        offlineMessage={copy.offline}
        placeholder={<ActivityIndicator accessibilityLabel={copy.loading} color={korvantaTokens.colors.aqua} />}
        query={overview}
      >
        {content}
      </QueryState>
    </Screen>
  );
}

/**
 * Names the week of the program if the record has one, or else the chosen period. Before loading,
 * the context is undefined and the period's label is shown. The explicit comparisons let a week 0
 * through, which a truthiness check would drop. The number is written in the digits of the
 * language: week 3 becomes ۳ in Persian.
 */
function contextLine(context: ProgressContext | undefined, preset: ProgressPreset, language: FeatureLanguage) {
  const copy = progressCopy[language];
  const week = context?.week_number;
  if (week === undefined || week === null) return copy[preset];
  return `${copy.programWeek} ${week.toLocaleString(language)} · ${copy.program}`;
}

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({
  page: { gap: spacing[4], paddingVertical: spacing[5] },
  period: { gap: spacing[1] },
});
