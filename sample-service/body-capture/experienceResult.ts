/*
 * Computes an analysis result from a member's measurements and converts results to findings. Body
 * composition comes from formulas, while the region classes follow a fixed pattern that depends on
 * sex and on how many analyses came before. The regions then decide the first impression. Nothing
 * is random or stored, so equal input gives an equal result each time it is computed.
 */
import {
  type BodyAnalysisExperienceResult,
  type BodyAnalysisNormalizedResult,
  type BodyMeasurementSnapshot,
} from '@/body-capture/session/bodyPhotoRecords';
import { bodyRegionInsight } from '@/body-results/bodyResultCopy';

type Region = BodyAnalysisExperienceResult['regions'][number];

const areas: [area: string, views: Region['supporting_views']][] = [
  ['shoulders', ['front', 'back']],
  ['chest', ['front']],
  ['back', ['back']],
  ['lats', ['back']],
  ['arms', ['front', 'back']],
  ['forearms', ['front']],
  ['waist_midsection', ['front', 'side']],
  ['glutes', ['side', 'back']],
  ['quads', ['front']],
  ['hamstrings', ['back']],
  ['calves', ['back']],
];

/**
 * Assigned to the areas in order, starting again after the eighth; the repeated entries are
 * intended as part of the sequence.
 */
const kinds = [
  'balanced',
  'room_to_grow',
  'balanced',
  'stronger',
  'primary_priority',
  'balanced',
  'stronger',
  'room_to_grow',
];

const tenth = (value: number) => Math.round(value * 10) / 10;

/** `index` counts the member's analyses: later ones show fewer priorities and better scores. */
export function experienceResult(
  { height_cm, weight_kg, waist_circumference_cm, sex }: BodyMeasurementSnapshot,
  { goal, index }: { goal: string | null; index: number },
): BodyAnalysisExperienceResult {
  // Example: a man of 180 cm and 80 kg with a 90 cm waist gets a BMI of 80 / 3.24 ≈ 24.7 and a fat
  // share of 64 − 3600 / 90 = 24.
  const bmi = tenth(weight_kg / (height_cm / 100) ** 2);
  // Relative fat mass, from height and waist.
  const fat = tenth((sex === 'female' ? 76 : 64) - (20 * height_cm) / waist_circumference_cm);
  const regions = areas.map(([area, supporting_views], regionIndex): Region => {
    // For women the pattern starts three places later, so their shoulders are `stronger` and men's
    // are `balanced`. The remainder keeps the index within the list.
    const kind = kinds[(regionIndex + (sex === 'female' ? 3 : 0)) % kinds.length]!;
    // `index` starts at 0, so priorities turn into `room_to_grow` from the third analysis on.
    const isImproved = kind === 'primary_priority' && index > 1;
    return { area, display_classification: isImproved ? 'room_to_grow' : kind, supporting_views };
  });
  const priorities = regions.filter(({ display_classification }) => display_classification === 'primary_priority');
  const room = regions.filter(({ display_classification }) => display_classification === 'room_to_grow');
  // Without priorities, the message names up to three areas with room to grow instead; its key
  // depends on the same condition.
  const named = priorities.length > 0 ? priorities : room;
  // The third analysis has index 2 and gains 6 points, for a muscle balance of 77. The gain stops
  // at 12, from the fifth analysis on.
  const gain = Math.min(index, 4) * 3;
  return {
    input_snapshot: { sex },
    regions,
    body_composition: { estimated_body_fat_percent: fat, bmi },
    indicators: {
      muscle_balance: { score_percent: 71 + gain, status: 'balanced' },
      visible_symmetry: { score_percent: 88, status: 'no_clear_difference' },
      upper_lower_balance: { score_percent: 64 + gain, status: index > 1 ? 'balanced' : 'needs_improvement' },
    },
    first_impression: {
      message_key: `body_analysis.first_impression.${priorities.length > 0 ? 'primary_priority' : 'room_to_grow'}`,
      parameters: { areas: named.map(({ area }) => area).slice(0, 3) },
    },
    direction: { reason_codes: bmi < 18.5 ? ['low_body_mass_gain_priority'] : [], goal },
  };
}

/**
 * `balanced` has no entry, because the conversion below uses it as the default.
 */
const findingKinds = new Map([
  ['stronger', 'strength'],
  ['room_to_grow', 'mild_lag'],
  ['primary_priority', 'clear_lag'],
]);

/** Converts a result to findings, the older format. */
export const normalizedResult = ({ regions }: BodyAnalysisExperienceResult): BodyAnalysisNormalizedResult => ({
  overall_confidence: 0.87,
  findings: regions.map((region, regionIndex) => ({
    body_area: region.area,
    classification: findingKinds.get(region.display_classification) ?? 'balanced',
    explanation: bodyRegionInsight(region),
    confidence: 0.9 - regionIndex * 0.02,
  })),
});
