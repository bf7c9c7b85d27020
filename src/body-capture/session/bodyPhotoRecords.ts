/** In the order in which they are taken and shown. */
export const bodyPhotoViews = ['front', 'side', 'back'] as const;
/**
 * Derived from the array, so a view added there becomes part of the type as well.
 */
export type BodyPhotoView = (typeof bodyPhotoViews)[number];

/**
 * `sessionStart` compares this with the purpose it asked for before it accepts a session as its
 * own.
 */
export type BodyPhotoPurpose = 'initial_plan' | 'cycle_completion' | 'progress_check';

/**
 * `sessionStart` treats a `draft` without photos as empty. The values from `queued` to `failed`
 * also occur in `BodyAnalysisStatus`, but the two types describe different records.
 */
export type BodyPhotoSessionState =
  | 'draft'
  | 'awaiting_consent'
  | 'uploading'
  | 'uploaded'
  | 'queued'
  | 'validating'
  | 'analyzing'
  | 'review_pending'
  | 'completed'
  | 'failed'
  | 'deleted';

export type BodyPhotoItem = {
  /**
   * Changes when the photo of a view is replaced. `photoUpload` relies on that to prove that an
   * upload arrived.
   */
  id: string;
  view: BodyPhotoView;
  /** Private: can only be fetched while signed in. */
  content_url: string;
};

type Consent = { granted: boolean };

export type BodyPhotoSession = {
  id: string;
  state: BodyPhotoSessionState;
  purpose: BodyPhotoPurpose;
  created_at: string;
  /**
   * May be empty or lack some views, so a lookup by view has to expect undefined.
   */
  photos: BodyPhotoItem[];
  /**
   * Can be absent or null as well as refused, so only `granted: true` counts as given.
   */
  operational_processing_consent?: Consent | null;
  model_training_consent?: Consent | null;
};

/** A photo on the device, cropped at the privacy line and ready to upload. */
export type PreparedBodyPhoto = {
  uri: string;
  width: number;
  height: number;
  mimeType: 'image/jpeg';
  /**
   * `uploadPhoto` throws unless this is true.
   */
  privacyCropApplied: boolean;
  source: 'camera' | 'library';
};

export type BodyPhotoValidation = {
  /** Whether the three photos were usable. */
  accepted: boolean;
  /** From 0 to 1. */
  confidence: number | null;
  /**
   * Grouped by view, and one view can have several reasons.
   */
  issues: { view: BodyPhotoView; reasons: string[] }[];
};

/**
 * `string & {}` accepts areas that aren't listed, while editors still suggest the listed ones.
 * Code that branches on the area therefore needs a fallback.
 */
export type BodyArea =
  | 'shoulders'
  | 'chest'
  | 'back'
  | 'lats'
  | 'arms'
  | 'forearms'
  | 'waist_midsection'
  | 'glutes'
  | 'quads'
  | 'hamstrings'
  | 'calves'
  | 'symmetry'
  | 'visible_alignment_or_posture'
  | (string & {});

export type BodyRegionClassification =
  'stronger' | 'balanced' | 'room_to_grow' | 'primary_priority' | 'not_assessable' | (string & {});

export type BodyRegion = {
  area: BodyArea;
  display_classification: BodyRegionClassification;
  supporting_views: BodyPhotoView[];
};

/**
 * A score of 0 is a value and differs from a missing one, so test for null or undefined and not
 * for falsiness.
 */
export type BodyIndicator = { score_percent?: number | null; status?: string | null };

/** The newer result format. */
export type BodyAnalysisExperienceResult = {
  input_snapshot: { sex: string };
  regions: BodyRegion[];
  body_composition: { estimated_body_fat_percent: number | null; bmi: number | null };
  indicators: {
    muscle_balance?: BodyIndicator | null;
    /** Used if `muscle_balance` is missing. */
    body_shape?: BodyIndicator | null;
    visible_symmetry?: BodyIndicator | null;
    upper_lower_balance?: BodyIndicator | null;
  };
  /**
   * `areas` is unknown, so its shape has to be checked before use.
   */
  first_impression: { message_key: string; parameters: { areas?: unknown } };
  direction: { reason_codes: string[]; goal: string | null };
};

/** The older result format. */
export type BodyAnalysisNormalizedResult = {
  overall_confidence: number | null;
  findings: {
    body_area: BodyArea;
    classification: 'strength' | 'mild_lag' | 'clear_lag' | 'uncertain' | (string & {});
    explanation: string;
    confidence: number | null;
  }[];
};

export type BodyReviewDecision = { decision?: string | null };

/**
 * `isProcessing` counts the first three as running. Polling stops at `review_pending`, just as it
 * does at `completed` and `failed`.
 */
export type BodyAnalysisStatus = 'queued' | 'validating' | 'analyzing' | 'review_pending' | 'completed' | 'failed';

/**
 * Either result format may be absent or null, whatever the status, so readers have to check which
 * one is there.
 */
export type BodyPhotoAnalysis = {
  session_id: string;
  status: BodyAnalysisStatus;
  error_code?: string | null;
  safe_error_message?: string | null;
  provider?: string | null;
  photo_validation?: BodyPhotoValidation | null;
  normalized_result?: BodyAnalysisNormalizedResult | null;
  experience_result?: BodyAnalysisExperienceResult | null;
  /** Set once a result is recorded. */
  result_version?: unknown;
  /** "coach" or "doctor"; any other value is the automatic analysis. */
  result_source?: string | null;
  overall_confidence?: number | null;
  doctor_review?: BodyReviewDecision | null;
  coach_review?: BodyReviewDecision | null;
  fully_reviewed?: boolean | null;
};

/**
 * Weight is `weight_kg` here but `current_weight_kg` in the profile measurements, so one record
 * can't simply be spread into the other.
 */
export type BodyMeasurementSnapshot = {
  weight_kg: number;
  height_cm: number;
  waist_circumference_cm: number;
  shoulder_circumference_cm: number;
  hip_circumference_cm: number;
  sex: string;
};

/**
 * Height isn't among the measurements compared. Either side may be null, and then there is no
 * difference to calculate.
 */
export type BodyMeasurementDelta = {
  measurement: 'weight_kg' | 'waist_circumference_cm' | 'shoulder_circumference_cm' | 'hip_circumference_cm';
  unit: string;
  previous: number | null;
  current: number | null;
  /** "exact"; with any other value, the delta isn't shown. */
  availability: string;
};

export type BodyVisualTransition = {
  body_area: BodyArea;
  state: 'improved' | 'declined_or_less_balanced' | 'unchanged' | (string & {});
  change_confidence: number;
};

export type BodyComparisonResultV2 = {
  schema_version: '2.0';
  interval_days: number | null;
  previous_session_date: string;
  current_session_date: string;
  measurement_deltas: BodyMeasurementDelta[];
  visual_transitions: BodyVisualTransition[];
};

/**
 * `schema_version` can be any string here, so comparing it with "2.0" doesn't let TypeScript rule
 * this type out. Testing for `areas` does.
 */
export type BodyComparisonResultLegacy = { schema_version?: string | null; areas: BodyVisualTransition[] };

/** A session compared with the previous one. */
export type BodyProgressComparison = {
  previous_session_id: string;
  current_session_id: string;
  previous_session_date: string;
  current_session_date: string;
  before_photos: BodyPhotoItem[];
  after_photos: BodyPhotoItem[];
  normalized_result: BodyComparisonResultV2 | BodyComparisonResultLegacy;
};

/**
 * The session in this record has no purpose, which is why `sessionStart` fetches a session by its
 * id before comparing purposes.
 */
export type BodyProgressTimelineItem = {
  session: {
    id: string;
    state: BodyPhotoSessionState;
    created_at: string;
    /** Null while the session is unfinished. */
    submitted_at: string | null;
  };
  photos: BodyPhotoItem[];
  snapshot: BodyMeasurementSnapshot | null;
  review_state: { coach: BodyReviewDecision; doctor: BodyReviewDecision };
  analysis: { experience_result: BodyAnalysisExperienceResult | null } | null;
  /**
   * Null when there is no comparison, as for the oldest session in the sample timeline.
   */
  comparison: BodyProgressComparison | null;
};
