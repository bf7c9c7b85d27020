/*
 * Reads the progress overview and records body measurements through the session's request
 * function. An overview is checked only for being a record with a context, then completed with
 * defaults, so that the screens needn't handle absent lists or trends. The reply to a measurement
 * is passed on as it came.
 */
import { InvalidReplyError } from '@/core/checkedReply';
import { isRecord } from '@/core/isRecord';
import { type SessionRequest } from '@/session/transport/nativeTransport';
import {
  type BodyMeasurementEntry,
  type ProgressMetric,
  progressMetrics,
  type ProgressMetricTrend,
  type ProgressOverviewRecord,
  type ProgressPreset,
} from './progressRecords';

export function createProgressApi(request: SessionRequest) {
  return {
    overview: async (preset: ProgressPreset = 'week', timezone?: string): Promise<ProgressOverviewRecord> => {
      // Encoded because zone names contain a slash: `Asia/Tehran` is sent as `Asia%2FTehran`.
      // Without a zone the parameter is left out.
      const zone = timezone ? `&timezone=${encodeURIComponent(timezone)}` : '';
      return normalizeOverview(await request({ path: `/api/v1/progress/overview?preset=${preset}${zone}` }));
    },
    recordMeasurement: (entry: BodyMeasurementEntry) =>
      request({ path: '/api/v1/profile/body-measurements', method: 'POST', body: { ...entry } }),
  };
}

export type ProgressApi = ReturnType<typeof createProgressApi>;

/** Fills in the fields that the service may omit. */
function normalizeOverview(reply: unknown): ProgressOverviewRecord {
  // The cast checks nothing at run time; the next line does.
  const overview = reply as Partial<ProgressOverviewRecord> | null | undefined;
  if (!isRecord(overview) || !isRecord(overview.context)) throw new InvalidReplyError('Invalid progress overview');
  const given = (overview.body_measurements ?? {}) as Partial<Record<ProgressMetric, Partial<ProgressMetricTrend>>>;
  // Going through the known metrics gives each a trend, even if the service sent none, and drops
  // unknown ones.
  const trends = progressMetrics.map((metric) => [metric, wholeTrend(metric, given[metric] ?? {})]);
  return {
    ...(overview as ProgressOverviewRecord),
    body_measurements: Object.fromEntries(trends),
    recovery: overview.recovery ?? [],
    insights: overview.insights ?? [],
  };
}

/**
 * Missing figures become null and not 0, so that they appear as a dash instead of a measured
 * value.
 */
const wholeTrend = (metric: ProgressMetric, trend: Partial<ProgressMetricTrend>): ProgressMetricTrend => ({
  ...trend,
  unit: trend.unit ?? (metric === 'weight' ? 'kg' : 'cm'),
  points: trend.points ?? [],
  start_value: trend.start_value ?? null,
  latest_value: trend.latest_value ?? null,
  delta: trend.delta ?? null,
  legacy_coverage: trend.legacy_coverage ?? 'changed_values_only',
});
