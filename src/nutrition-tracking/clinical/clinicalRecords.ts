/** A laboratory result that the member has uploaded. */
export type LabDocument = {
  id: string;
  original_filename: string;
  content_type: string;
  byte_size: number | null;
  review_status: 'uploaded' | 'pending_review' | 'reviewed' | 'requires_follow_up' | 'cancelled' | (string & {});
  test_date: string | null;
  laboratory_name: string | null;
  category: string | null;
  user_note: string | null;
  /** Written by the physician. */
  review_notes: string | null;
};

/** Tests that the physician has requested. */
export type LabRequest = {
  id: string;
  /** Only "requested" still waits for a file. */
  status: 'requested' | 'uploaded' | 'reviewed' | 'cancelled' | (string & {});
  requested_tests: string[];
  user_visible_reason: string | null;
};

/** A supplement that the physician prescribes. */
export type SupplementOrder = {
  id: string;
  supplement_id: string;
  name: string;
  status: 'draft' | 'prescribed' | 'active' | 'completed' | 'discontinued' | 'cancelled' | (string & {});
  dose_amount: number | null;
  dose_unit: string | null;
  daily_units: number | null;
  frequency: string | null;
  duration_days: number | null;
  instructions: string | null;
  rationale: string | null;
  /** With a hard block, the member must not take the supplement and can't confirm the order. */
  combined_exposure_safety: { hard_blocks: unknown[] };
  /** Amounts by nutrient code. */
  supplement_nutrient_contribution: Record<string, number | string>;
  acknowledged_at: string | null;
};

export type SupplementCatalogueItem = {
  id: string;
  name_fa: string;
  name_en: string;
  /** Members see only supplements with the status "verified". */
  verification_status: string;
};
