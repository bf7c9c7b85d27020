export const progressMetrics = ['weight', 'waist', 'hip', 'shoulder_width'] as const;
export type ProgressMetric = (typeof progressMetrics)[number];

/** The field names in `BodyMeasurementEntry`. */
export const measurementFields = {
  weight: 'weight_kg',
  waist: 'waist_circumference_cm',
  hip: 'hip_circumference_cm',
  shoulder_width: 'shoulder_width_cm',
} as const;

export type ProgressPreset = 'week' | 'four_weeks' | 'current_program';

export type ProgressContext = {
  /** Today's date in the member's time zone. */
  today: string;
  timezone: string;
  preset: ProgressPreset;
  /** The current week of the program; null without a program. */
  week_number?: number | null;
  /** True if the period was shortened to one year. */
  range_clipped: boolean;
  nutrition_enabled: boolean;
  training_enabled: boolean;
};

export type ProgressNutritionDay = {
  date: string;
  target_kcal: number | null;
  actual_kcal: number | null;
  in_progress: boolean;
  /** "invalid" if some of the day's entries have unknown calories. */
  logging_state: string;
};

export type ProgressNutritionSummary = {
  logged_days: number;
  elapsed_days: number;
  adherent_days: number | null;
  comparable_days: number;
  average_difference_kcal: number | null;
  /** One for each day of the period, future days included. */
  series: ProgressNutritionDay[];
};

export type ProgressTrainingWeek = { start_date: string; planned: number; completed: number };

export type SelfReportedProgress = 'declined' | 'unchanged' | 'improved';
export type RecoveryRating = 'poor' | 'average' | 'good';
export type ReportedDifficulty = 'too_easy' | 'easy' | 'appropriate' | 'hard' | 'too_hard';

export type ProgressTrainingSummary = {
  planned_sessions: number;
  due_sessions: number;
  completed_sessions: number;
  skipped_sessions: number;
  rescheduled_sessions: number;
  overdue_sessions: number;
  adherence_percent: number | null;
  /** Oldest first. */
  weeks: ProgressTrainingWeek[];
  self_reported_cycle_progress?: SelfReportedProgress | null;
};

/** `recorded_at` is an ISO date or a timestamp, as everywhere in these records. */
export type ProgressMetricPoint = { recorded_at: string; value: number; source: string };

export type ProgressMetricTrend = {
  unit: string;
  /** Oldest first. */
  points: ProgressMetricPoint[];
  start_value: number | null;
  latest_value: number | null;
  delta: number | null;
  legacy_coverage: string;
};

export type ProgressRecoveryEntry = { recorded_at: string; recovery: RecoveryRating; difficulty: ReportedDifficulty };

export type ProgressBodyAnalysisStatus = { latest_at?: string | null; latest_status?: string | null };

export type ProgressOverviewRecord = {
  context: ProgressContext;
  nutrition?: ProgressNutritionSummary | null;
  training?: ProgressTrainingSummary | null;
  body_measurements: Record<ProgressMetric, ProgressMetricTrend>;
  recovery: ProgressRecoveryEntry[];
  body_analysis?: ProgressBodyAnalysisStatus | null;
  insights: unknown[];
};

/** Values that weren't measured are left out. */
export type BodyMeasurementEntry = {
  weight_kg?: number;
  waist_circumference_cm?: number;
  hip_circumference_cm?: number;
  shoulder_width_cm?: number;
  /** The idempotency key: a retry with the same values sends the same one. */
  request_id: string;
};
