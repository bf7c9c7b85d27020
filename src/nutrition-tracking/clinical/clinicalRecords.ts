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
  /** The physician's. */
  review_notes: string | null;
};

/** Tests that the physician asks for. */
export type LabRequest = {
  id: string;
  /** Waits for a file only while "requested". */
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
  /** A block keeps the member from taking it, and from confirming the order. */
  combined_exposure_safety: { hard_blocks: unknown[] };
  /** By nutrient code. */
  supplement_nutrient_contribution: Record<string, number | string>;
  acknowledged_at: string | null;
};

export type SupplementCatalogueItem = {
  id: string;
  name_fa: string;
  name_en: string;
  /** Members see the "verified" ones only. */
  verification_status: string;
};
