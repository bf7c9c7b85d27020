/*
 * Turns an overview record into what the progress screens show: the tabs, the cards of the
 * overview tab and the series for charts. `overviewCards` chooses the cards from the context's
 * flags and the summaries present, and a function for each card picks its texts and series.
 * Everything is computed from the arguments, without any shared state. The texts come from the
 * copy tables and the formatters in `progressTexts`.
 */
import { progressCopy, progressPresentationCopy, recoveryLabels } from './progressCopy';
import {
  type ProgressNutritionSummary,
  type ProgressOverviewRecord,
  type ProgressTrainingWeek,
  type RecoveryRating,
} from './progressRecords';
import {
  analysisStatus,
  type FeatureLanguage,
  progressCount,
  progressDate,
  progressNumber,
  progressQuantity,
} from './progressTexts';

/**
 * The tabs are listed in this order.
 */
const progressTabIds = ['overview', 'calories', 'body', 'training', 'recovery', 'analysis'] as const;
export type ProgressTabId = (typeof progressTabIds)[number];

/**
 * A null value keeps its date, so that a chart shows a gap there.
 */
export type ProgressSeriesPoint = { date: string; value: number | null };

export type ProgressCard = {
  /** The tab that the card opens. */
  tab: ProgressTabId;
  title: string;
  value: string;
  support: string;
  extra?: string;
  /**
   * One inner array for each line of the chart; empty if there is nothing to draw.
   */
  series: ProgressSeriesPoint[][];
  bars?: ProgressTrainingWeek[];
  status?: RecoveryRating;
};

/**
 * Compares with `false`, so that no tab is disabled before the overview has arrived.
 */
export function progressTabs(overview?: ProgressOverviewRecord | null): { id: ProgressTabId; disabled: boolean }[] {
  const isDisabled = (id: ProgressTabId) => {
    if (id === 'calories') return overview?.context.nutrition_enabled === false;
    return (id === 'training' || id === 'recovery') && overview?.context.training_enabled === false;
  };
  return progressTabIds.map((id) => ({ id, disabled: isDisabled(id) }));
}

/**
 * The texts of these two tabs are in the other copy table.
 */
export const progressTabLabel = (id: ProgressTabId, language: FeatureLanguage): string =>
  id === 'overview' || id === 'calories' ? progressPresentationCopy[language][id] : progressCopy[language][id];

/** The target first, then the intake. */
export const calorieSeries = ({ series }: Pick<ProgressNutritionSummary, 'series'>): ProgressSeriesPoint[][] => [
  series.map(({ date, target_kcal }) => ({ date, value: target_kcal })),
  series.map(({ date, actual_kcal }) => ({ date, value: actual_kcal })),
];

/**
 * Puts the ratings on a numeric scale for the chart. A rating not listed here becomes null, which
 * leaves a gap.
 */
const recoveryValues: Record<string, number | undefined> = { poor: 1, average: 2, good: 3 };

export const recoverySeries = ({ recovery }: Pick<ProgressOverviewRecord, 'recovery'>): ProgressSeriesPoint[][] => [
  recovery.map(({ recorded_at, recovery: rating }) => ({ date: recorded_at, value: recoveryValues[rating] ?? null })),
];

/** Leaves out the cards of disabled features, and of summaries that the service didn't send. */
export function overviewCards(overview: ProgressOverviewRecord, language: FeatureLanguage): ProgressCard[] {
  // The body and analysis cards are there whatever the flags say, so the result is never empty.
  // The order here is the order of the cards.
  const { nutrition, training, context } = overview;
  return [
    ...(context.nutrition_enabled && nutrition ? [calorieCard(nutrition, context.today, language)] : []),
    bodyCard(overview, language),
    ...(context.training_enabled && training ? [trainingCard(training, language)] : []),
    ...(context.training_enabled ? [recoveryCard(overview, language)] : []),
    analysisCard(overview, language),
  ];
}

function calorieCard(nutrition: ProgressNutritionSummary, today: string, language: FeatureLanguage): ProgressCard {
  // The series may reach into the future, so later days go first; otherwise the last seven could
  // all be still to come. ISO dates sort as text. With days from December 14 to 31 and today the
  // 24th, the 18th to the 24th remain.
  const lastDays = nutrition.series.filter(({ date }) => date <= today).slice(-7);
  return {
    tab: 'calories',
    title: progressPresentationCopy[language].caloriesTitle,
    value: progressCount(nutrition.logged_days, nutrition.elapsed_days, language, 'days'),
    support: `${progressCopy[language].alignment}: ${progressNumber(nutrition.adherent_days, language)}`,
    series: calorieSeries({ series: lastDays }),
  };
}

/**
 * The headline is the latest weight, even when there are too few points for a change or a chart.
 * The other measurements aren't on this card.
 */
function bodyCard({ body_measurements }: ProgressOverviewRecord, language: FeatureLanguage): ProgressCard {
  const { weight } = body_measurements;
  const copy = progressPresentationCopy[language];
  const card = {
    tab: 'body',
    title: copy.bodyTitle,
    value: weight.latest_value === null ? '—' : progressQuantity(weight.latest_value, weight.unit, language),
  } as const;
  // A change needs two points and a delta. Otherwise the card says whether there is one weight or
  // none, and has no chart.
  if (weight.points.length < 2 || weight.delta === null) {
    const { onePoint, noBody } = progressCopy[language];
    return { ...card, support: copy.currentWeight, extra: weight.points.length > 0 ? onePoint : noBody, series: [] };
  }
  return {
    ...card,
    support: `${copy.change}: ${progressQuantity(weight.delta, weight.unit, language, true)}`,
    extra: `${copy.start}: ${progressQuantity(weight.start_value, weight.unit, language)}`,
    series: [weight.points.map(({ recorded_at, value }) => ({ date: recorded_at, value }))],
  };
}

function trainingCard(
  training: NonNullable<ProgressOverviewRecord['training']>,
  language: FeatureLanguage,
): ProgressCard {
  const { adherence_percent: percent, planned_sessions: planned } = training;
  // The loose comparison also covers undefined. An adherence of 0 is a real value and shows as 0%.
  const adherence = percent == null ? '—' : `${progressNumber(percent, language)}%`;
  // With no planned sessions, `extra` explains why the counts are empty. With some, the spread of
  // `false` adds no field.
  return {
    tab: 'training',
    title: progressCopy[language].training,
    value: progressCount(training.completed_sessions, training.due_sessions, language, 'sessions'),
    support: `${progressPresentationCopy[language].adherence}: ${adherence}`,
    ...(!planned && { extra: progressCopy[language].noTraining }),
    series: [],
    bars: training.weeks,
  };
}

function recoveryCard(overview: ProgressOverviewRecord, language: FeatureLanguage): ProgressCard {
  // Takes the last entry as the latest, so the entries have to come oldest first.
  const latest = overview.recovery.at(-1);
  const copy = progressPresentationCopy[language];
  const card = { tab: 'recovery', title: progressCopy[language].recovery } as const;
  if (!latest) return { ...card, value: '—', support: copy.noRecovery, series: [] };
  // The chart needs at least two check-ins, while the rating and its date need only one.
  return {
    ...card,
    value: recoveryLabels[language][latest.recovery],
    support: `${copy.latestCheckIn}: ${progressDate(latest.recorded_at, language, overview.context.timezone)}`,
    series: overview.recovery.length > 1 ? recoverySeries(overview) : [],
    status: latest.recovery,
  };
}

function analysisCard({ body_analysis: analysis, context }: ProgressOverviewRecord, language: FeatureLanguage) {
  // `satisfies` checks the fields but keeps `tab` as the literal that `ProgressCard` requires.
  const card = { tab: 'analysis', title: progressCopy[language].analysis, series: [] } satisfies Partial<ProgressCard>;
  // An analysis without a date counts as none, whatever its status.
  if (!analysis?.latest_at) return { ...card, value: '—', support: progressCopy[language].noAnalysis };
  return {
    ...card,
    value: analysisStatus(analysis.latest_status, language),
    support: progressDate(analysis.latest_at, language, context.timezone),
  };
}
