import { type Control, useWatch } from 'react-hook-form';
import { type SearchCatalogueOptions } from '../catalogue/useCatalogueSearch';
import { ControlledChoice, ControlledTextField, ToggleField } from '../questions/controlledFields';
import { activityOptions, budgetStyleOptions, dietaryPatternOptions, planStartOptions } from '../stages/answerOptions';
import { ControlledTargetPicker } from '../stages/ControlledTargetPicker';
import { type NutritionEditValues } from './profileEdit';
import { ProfileFormGroup } from './ProfileFormGroup';
import { mealCountOptions, snackCountOptions, weightRateOptions } from './profilePageOptions';

type NutritionSectionProps = { control: Control<NutritionEditValues>; searchOptions: SearchCatalogueOptions };

export function NutritionSection({ control, searchOptions }: NutritionSectionProps) {
  const hasCheckIn = useWatch({ control, name: 'daily_check_in_enabled' });
  const picker = { control, searchOptions };
  return (
    <ProfileFormGroup icon="nutrition" title="ترجیحات تغذیه‌ای">
      <ControlledChoice control={control} label="فعالیت روزانه" name="daily_activity_level" options={activityOptions} />
      <ControlledTextField
        control={control}
        keyboardType="number-pad"
        label="بودجه ماهانه غذا (تومان)"
        name="monthly_food_budget_toman"
        normalizeDigits
      />
      <ControlledChoice control={control} label="نوع بودجه" name="budget_style" options={budgetStyleOptions} />
      <ControlledTextField
        control={control}
        keyboardType="decimal-pad"
        label="نرخ تغییر وزن هفتگی (اختیاری)"
        name="target_weight_change_kg_per_week"
        normalizeDigits
      />
      <ControlledChoice control={control} label="حالت نرخ وزن" name="weight_rate_mode" options={weightRateOptions} />
      <ControlledChoice control={control} label="الگوی غذایی" name="dietary_pattern" options={dietaryPatternOptions} />
      <ControlledTargetPicker {...picker} includeDetails label="حساسیت‌های غذایی" name="allergies" />
      <ControlledTargetPicker {...picker} includeDetails label="عدم‌تحمل‌های غذایی" name="intolerances" />
      <ControlledChoice control={control} label="وعده اصلی در روز" name="meals_per_day" options={mealCountOptions} />
      <ControlledChoice control={control} label="میان‌وعده در روز" name="snacks_per_day" options={snackCountOptions} />
      <ControlledChoice
        control={control}
        label="روز شروع برنامه"
        name="preferred_plan_start_day"
        options={planStartOptions}
      />
      <ControlledTargetPicker {...picker} label="غذاهای مورد علاقه" name="favourite_foods" />
      <ControlledTargetPicker {...picker} label="غذاهای نامطلوب" name="disliked_foods" />
      <ControlledTextField control={control} label="محدودیت مذهبی یا فرهنگی" name="religious_cultural_exclusions" />
      <ControlledTextField control={control} label="شرایط شیفت کاری" name="work_shift_context" />
      <ToggleField control={control} label="یادآوری ثبت روزانه" name="daily_check_in_enabled" />
      {hasCheckIn && (
        <ControlledTextField
          control={control}
          keyboardType="numbers-and-punctuation"
          label="زمان یادآوری"
          name="preferred_check_in_time"
          normalizeDigits
          placeholder="۲۱:۰۰"
        />
      )}
    </ProfileFormGroup>
  );
}
