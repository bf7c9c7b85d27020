/*
 * Checks the nutrition estimates through the service's own API: each case saves a shared profile,
 * requests an estimate and inspects the returned body. One test covers the energy minimum, the
 * other the age limits of three micronutrients.
 */
import { openTestService } from '../testing/openTestService';

/**
 * The given fields are spread last, so they replace the defaults, and each call opens its own test
 * service.
 */
async function estimateOf(shared: object) {
  const { call } = openTestService();
  const as = 'both';
  const profile = { display_name: 'مریم', height_cm: 160, current_weight_kg: 60, fitness_goal: 'lose_weight' };
  await call('/api/v1/profile/shared', { as, method: 'PUT', body: { ...profile, ...shared } });
  return (await call('/api/v1/nutrition/estimates', { as, method: 'POST' })).body;
}

test('the applied weight rate is limited by the minimum of 1200 kcal a day', async () => {
  const small = { sex: 'female', birth_date: '1950-05-01', height_cm: 145, current_weight_kg: 42 };
  const { targets, input_snapshot, confidence_reasons } = await estimateOf(small);
  expect(targets.goal_calories.preferred).toBe(1200);
  // The expected rate comes from the returned tdee, so no activity level is assumed. A tdee of
  // 1365 would give -165 × 7 / 7700 = -0.15 kg a week.
  const rate = ((1200 - targets.tdee.preferred) * 7) / 7700;
  expect(input_snapshot.applied_weight_change_kg_per_week).toBeCloseTo(rate, 2);
  expect(input_snapshot.recommended_weight_change_kg_per_week).toBe(-0.5);
  expect(confidence_reasons).toContain('WEIGHT_RATE_CLAMPED_FOR_AUTOMATIC_SAFETY');
});

// The ages lie on both sides of the limits at 51 and 71.
test.each([
  { sex: 'female', age: 50, iron: 18, calcium: 1000, vitaminD: 15 },
  { sex: 'female', age: 51, iron: 8, calcium: 1200, vitaminD: 15 },
  { sex: 'female', age: 71, iron: 8, calcium: 1200, vitaminD: 20 },
  { sex: 'male', age: 70, iron: 8, calcium: 1000, vitaminD: 15 },
  { sex: 'male', age: 71, iron: 8, calcium: 1200, vitaminD: 20 },
])(
  'iron, calcium and vitamin D follow the reference intakes for a $sex aged $age',
  async ({ sex, age, iron, calcium, vitaminD }) => {
    // Age is the difference in calendar years, so these values need a service clock in 2025: age
    // 51 gives 1974-01-01.
    const { micronutrients } = await estimateOf({ sex, birth_date: `${2025 - age}-01-01` });
    expect(micronutrients).toMatchObject({
      iron_mg: { target_value: iron },
      calcium_mg: { target_value: calcium },
      vitamin_d_mcg: { target_value: vitaminD },
    });
  },
);
