/*
 * Lays out the training questions of the profile page as one form group. The answers come from the
 * shared groups, and the questions for days and location have components of their own, which also
 * get `setValue`.
 */
import { type UseFormReturn } from 'react-hook-form';
import { answerGroups } from '@/core/profile/profileAnswers';
import { type ProfileFormValues } from '../answers/profileForm';
import { AnswerFields } from '../questions/AnswerFields';
import { TrainingDays } from '../questions/TrainingDays';
import { TrainingLocation } from '../questions/TrainingLocation';
import { ProfileFormGroup } from './ProfileFormGroup';

const { experience, trainingAge, session, duration, cautions, focus } = answerGroups;
/**
 * Merged so that one `AnswerFields` shows them after the location. If two groups had the same key,
 * the later one would win.
 */
const practice = { ...session, ...duration, ...cautions, ...focus };

export function TrainingSection({ control, setValue }: Pick<UseFormReturn<ProfileFormValues>, 'control' | 'setValue'>) {
  const page = { control, isOnPage: true };
  return (
    <ProfileFormGroup icon="training" title="تنظیمات تمرین">
      <AnswerFields {...page} answers={experience} />
      <TrainingDays {...page} setValue={setValue} />
      <AnswerFields {...page} answers={trainingAge} />
      <TrainingLocation {...page} setValue={setValue} />
      <AnswerFields {...page} answers={practice} />
    </ProfileFormGroup>
  );
}
