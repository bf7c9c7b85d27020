/*
 * Gives the safety flags their Persian labels; the record type makes a flag without a label, or a
 * label without a flag, a compile error.
 */
import { type SafetyFlag } from './nutritionIntakeRecords';

export const safetyFlagLabels: Readonly<Record<SafetyFlag, string>> = {
  dangerous_food_reaction_history: 'سابقه واکنش خطرناک غذایی',
  pregnant: 'بارداری',
  breastfeeding: 'شیردهی',
  eating_disorder_diagnosed: 'اختلال خوردن تشخیص داده‌شده',
  eating_disorder_active_symptoms: 'علائم فعال اختلال خوردن',
  emergency_or_danger_symptoms: 'علائم اورژانسی یا خطرناک',
  complex_medication_food_interaction: 'تداخل پیچیده دارو و غذا',
};
