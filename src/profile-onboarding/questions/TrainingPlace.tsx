/*
 * Asks for the place of training and, at home, for the setup that determines the equipment list.
 * The caller words the home question through `homeLabel`, while the options are fixed.
 * `ControlledChoice` stores the pressed value first and then calls the handler here, which adjusts
 * the dependent fields with `setValue`.
 */
import { type UseFormReturn, useWatch } from 'react-hook-form';
import { type ProfileFormValues } from '../profile/profileForm';
import { equipmentForHomeTrainingSetup, type HomeTrainingSetup } from '../profile/profileOptions';
import { homeSetupOptions, locationOptions } from '../stages/answerOptions';
import { ControlledChoice } from './controlledFields';

type TrainingPlaceProps = Pick<UseFormReturn<ProfileFormValues>, 'control' | 'setValue'> & { homeLabel: string };

/** Where the member trains, and what there is at home. */
export function TrainingPlace({ control, setValue, homeLabel }: TrainingPlaceProps) {
  const location = useWatch({ control, name: 'training_location' });
  return (
    <>
      <ControlledChoice
        control={control}
        label="محل تمرین"
        name="training_location"
        onChange={(chosen) => {
          // Without this reset, a member who changes from 'home' to 'gym' would keep the equipment
          // of a setup that is no longer on the screen.
          if (chosen !== 'gym') return;
          setValue('home_training_setup', '');
          setValue('available_equipment', []);
        }}
        options={locationOptions}
      />
      {location === 'home' && (
        <ControlledChoice
          control={control}
          label={homeLabel}
          name="home_training_setup"
          onChange={(setup) =>
            setValue('available_equipment', equipmentForHomeTrainingSetup(setup as HomeTrainingSetup))
          }
          options={homeSetupOptions}
        />
      )}
    </>
  );
}
