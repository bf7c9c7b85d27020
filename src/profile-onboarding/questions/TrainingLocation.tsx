/*
 * Asks where the member trains and, for 'home' only, which setup is there. Three form values
 * depend on each other: the location, the home setup and the equipment. The equipment isn't asked
 * for here but derived from the setup, and the handlers keep both in step with the location.
 */
import { type UseFormReturn, useWatch } from 'react-hook-form';
import { equipmentForHomeTrainingSetup, type HomeTrainingSetup } from '@/core/profile/profileOptions';
import { answerGroups } from '@/core/profile/profileAnswers';
import { type ProfileFormValues } from '../answers/profileForm';
import { ControlledChoice } from './controlledFields';

type TrainingLocationProps = Pick<UseFormReturn<ProfileFormValues>, 'control' | 'setValue'> & { isOnPage?: boolean };

const { training_location: location, home_training_setup: setup } = answerGroups.location;

/** Where the member trains, and with which equipment at home. */
export function TrainingLocation({ control, setValue, isOnPage = false }: TrainingLocationProps) {
  const chosenLocation = useWatch({ control, name: 'training_location' });
  return (
    <>
      <ControlledChoice
        control={control}
        label={location.label}
        name="training_location"
        onChange={(chosen) => {
          // Choosing the gym clears the home answers, because their question disappears and the
          // member could no longer correct them. Pressing 'home' doesn't touch them, so a setup
          // already chosen stays.
          if (chosen !== 'gym') return;
          setValue('home_training_setup', '');
          setValue('available_equipment', []);
        }}
        options={location.options!}
      />
      {chosenLocation === 'home' && (
        <ControlledChoice
          control={control}
          label={(isOnPage && setup.onPage?.label) || setup.label}
          name="home_training_setup"
          onChange={(chosen) =>
            setValue('available_equipment', equipmentForHomeTrainingSetup(chosen as HomeTrainingSetup))
          }
          options={setup.options!}
        />
      )}
    </>
  );
}
