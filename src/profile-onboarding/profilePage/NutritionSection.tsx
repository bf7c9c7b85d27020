/*
 * Shows the basic nutrition questions and the preferences as one group on the profile page, with
 * the form's control and the catalogue search options passed straight through to the answer
 * fields.
 */
import { type Control } from 'react-hook-form';
import { basicsAnswers, preferenceAnswers } from '@/core/profile/nutritionAnswers';
import { type SearchCatalogueOptions } from '../catalogue/useCatalogueSearch';
import { AnswerFields } from '../questions/AnswerFields';
import { type NutritionEditValues } from '../answers/storedNutrition';
import { ProfileFormGroup } from './ProfileFormGroup';

type NutritionSectionProps = { control: Control<NutritionEditValues>; searchOptions: SearchCatalogueOptions };

/**
 * Merged once at module load; on a shared key the preference would win.
 */
const answers = { ...basicsAnswers, ...preferenceAnswers };

export const NutritionSection = (props: NutritionSectionProps) => (
  <ProfileFormGroup icon="nutrition" title="ترجیحات تغذیه‌ای">
    <AnswerFields {...props} isOnPage answers={answers} />
  </ProfileFormGroup>
);
