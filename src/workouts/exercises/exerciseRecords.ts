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
  /** From 1. */
  page?: number;
  page_size?: number;
};

export type ExerciseSummary = {
  id: string;
  slug: string;
  name_fa: string;
  name_en: string;
  /** "guide", or an exercise. */
  content_type: string;
  difficulty: string;
  /** "video", "placeholder", or a picture. */
  media_type: string;
  media_path: string;
  primary_muscle: string | null;
  equipment: string[];
  muscle_focus?: string | null;
};

export type ExercisePage = { items: ExerciseSummary[]; page: number; total: number; total_pages: number };

export type ExerciseMediaAsset = {
  /** "male", "female" or another value. */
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
  /** Whose media the reply holds. */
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
  /** By muscle; one without an entry has none. */
  muscle_focuses: Record<string, ExerciseCategoryOption[]>;
};
