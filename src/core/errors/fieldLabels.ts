/*
 * Names form fields in Persian and English for error messages. Several service names can stand for
 * one field, such as `weight_kg` and `current_weight_kg`, and these share one text object. A
 * lookup needs the exact name: a path such as `meals.0.grams` does not find `grams`.
 */
import { type BilingualText } from './ErrorCatalogEntry';

const weight = { fa: 'وزن', en: 'Weight' };
const dateOfBirth = { fa: 'تاریخ تولد', en: 'Date of birth' };
const trainingDays = { fa: 'تعداد روزهای تمرین', en: 'Training days' };

/**
 * The annotation makes the compiler check each label here; `Object.create(null)` is typed any, so
 * the merged result below would not be checked.
 */
const labels: Record<string, BilingualText> = {
  weight_kg: weight,
  current_weight_kg: weight,
  height_cm: { fa: 'قد', en: 'Height' },
  date_of_birth: dateOfBirth,
  birth_date: dateOfBirth,
  start_date: { fa: 'تاریخ شروع', en: 'Start date' },
  training_days: trainingDays,
  training_days_per_week: trainingDays,
  session_duration_minutes: { fa: 'زمان جلسه تمرین', en: 'Session duration' },
  plan_duration_weeks: { fa: 'مدت برنامه', en: 'Plan duration' },
  preferred_weekdays: { fa: 'روزهای انتخابی تمرین', en: 'Preferred weekdays' },
  grams: { fa: 'مقدار به گرم', en: 'Weight in grams' },
  estimated_amount: { fa: 'مقدار', en: 'Amount' },
  calories: { fa: 'کالری', en: 'Calories' },
  test_date: { fa: 'تاریخ آزمایش', en: 'Test date' },
  laboratory_name: { fa: 'نام آزمایشگاه', en: 'Laboratory' },
  category: { fa: 'دسته‌بندی', en: 'Category' },
  user_note: { fa: 'یادداشت', en: 'Note' },
  email: { fa: 'ایمیل', en: 'Email' },
  password: { fa: 'رمز عبور', en: 'Password' },
};

/** Labels of form fields by the service's field names. Has no prototype, so that only these names match. */
export const ERROR_FIELD_LABELS: Readonly<Record<string, BilingualText>> = Object.assign(Object.create(null), labels);
