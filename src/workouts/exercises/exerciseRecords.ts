export type ExerciseListFilters = {
  content_type?: string;
  body_region?: string;
  primary_muscle?: string;
  muscle_focus?: string;
  equipment?: string;
  difficulty?: string;
  exercise_type?: string;
  labels?: string[];
  search?: string;
  /** 1-based. */
  page?: number;
  page_size?: number;
};

export type ExerciseSummary = {
  id: string;
  slug: string;
  name_fa: string;
  name_en: string;
  /** "guide"; any other value is an exercise. */
  content_type: string;
  difficulty: string;
  /** "video" or "placeholder"; any other value is an image. */
  media_type: string;
  media_path: string;
  primary_muscle: string | null;
  equipment: string[];
  muscle_focus?: string | null;
};

export type ExercisePage = { items: ExerciseSummary[]; page: number; total: number; total_pages: number };

export type ExerciseMediaAsset = {
  /** Who demonstrates the exercise: "male", "female" or another value. */
  presentation: string;
  role: string;
  sort_order: number;
  media_path: string;
  media_type: string;
  media_attribution?: unknown;
};

export type ExerciseDetail = {
  slug: string;
  name_fa: string;
  name_en: string;
  body_region: string | null;
  primary_muscle: string | null;
  muscle_focus?: string | null;
  difficulty: string;
  equipment: string[];
  secondary_muscles: string[];
  instructions_fa: string[];
  instructions_en: string[];
  safety_notes_fa: string[];
  safety_notes_en: string[];
  /** Who demonstrates the exercise in this response's media: "male", "female" or another value. */
  media_presentation: string;
  media_assets?: ExerciseMediaAsset[];
  media_path: string;
  media_type: string;
  media_attribution?: unknown;
};

export type ExerciseCategoryOption = { value: string; name_fa: string; name_en: string };

export type ExerciseCategories = Record<
  'body_regions' | 'upper_body' | 'lower_body' | 'core',
  ExerciseCategoryOption[]
> & {
  /** By muscle; a muscle without an entry has no focuses. */
  muscle_focuses: Record<string, ExerciseCategoryOption[]>;
};
