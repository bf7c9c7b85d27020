/** The names and media of an exercise, as included in a plan. */
export type PlannedExercise = {
  id: string;
  slug: string;
  name_fa: string;
  name_en: string;
  media_type: string;
  media_path: string;
};

export type ExerciseAlternative = {
  exercise: Pick<PlannedExercise, 'id' | 'slug' | 'name_fa' | 'name_en'>;
  reason_fa?: string | null;
  reason_en?: string | null;
};

/** An exercise as prescribed for one day. */
export type WorkoutPlanExercise = {
  id: string;
  /** "core" belongs to the core block of the day, any other value to the main one. */
  section: string;
  order_index: number;
  sets?: number | null;
  /** "duration"; any other value means repetitions. */
  prescription_mode: string;
  reps_min?: number | null;
  reps_max?: number | null;
  duration_min_seconds?: number | null;
  duration_max_seconds?: number | null;
  rest_seconds?: number | null;
  /** Repetitions in reserve. */
  rir?: number | null;
  notes_fa?: string | null;
  notes_en?: string | null;
  warmup_sets?: number | null;
  load_guidance?: string | null;
  progression_rule?: string | null;
  exercise: PlannedExercise;
  alternatives: ExerciseAlternative[];
};

export type WorkoutPlanDay = {
  id: string;
  /** 1-based. */
  day_number: number;
  title_fa: string;
  title_en: string;
  estimated_duration_minutes: number | null;
  ai_coach_explanation_fa?: string | null;
  cardio?: {
    duration_minutes: number;
    modality_name?: string | null;
    modality?: string | null;
    intensity?: string | null;
  } | null;
  exercises: WorkoutPlanExercise[];
};

export type WorkoutPlan = {
  id: string;
  /** "active", "pending_review", "failed" or "superseded". */
  status: string;
  is_active: boolean;
  created_at: string;
  plan_duration_weeks: number;
  /** "ai" or "internal_engine". */
  generation_source: string;
  coach_review?: {
    state: 'pending_coach_review' | 'coach_approved' | 'coach_rejected';
    coach_display_name?: string | null;
    coach_note?: string | null;
  } | null;
  days: WorkoutPlanDay[];
  warnings?: string[] | null;
  ai_coach_program_explanation_fa?: string | null;
  /** `provisional` while the plan uses findings that the specialists haven't confirmed. */
  body_analysis_provenance?: { provisional: boolean } | null;
};

export type WorkoutGenerationResult = { plan: WorkoutPlan; notice_code: string | null };
