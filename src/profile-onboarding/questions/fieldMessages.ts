import { type FieldValues, type Path, type UseFormSetError } from 'react-hook-form';
import { type OnboardingFormValidationError, profileValidationMessage } from '../answers/profileValidation';

/** What the member reads of each refused field, by its name. */
export type FieldMessages = Readonly<Record<string, string>>;

/**
 * Shows at each field why it is refused, told as a code or in words; fields without a reason stay as they are. `names`
 * belong to fields of another stage: their messages stand alone and have to say what they are about.
 */
export function setProfileErrors<Values extends FieldValues>(
  setError: UseFormSetError<Values>,
  errors: Partial<Record<string, string>>,
  names: Partial<Record<string, string>> = {},
): FieldMessages {
  const messages = Object.entries(errors).map(([field, reason = '']) => {
    const message = /^\w*$/.test(reason) ? profileValidationMessage(reason) : reason;
    // The choice of the equipment at home shows what is missing there.
    const place = field === 'available_equipment' ? 'home_training_setup' : field;
    return [place, names[field] ? `${names[field]}: ${message}` : message] as const;
  });
  for (const [name, message] of messages) setError(name as Path<Values>, { type: 'manual', message });
  return Object.fromEntries(messages);
}

export const isOnboardingFormValidationError = (error: unknown): error is OnboardingFormValidationError =>
  error instanceof Error && error.name === 'OnboardingFormValidationError';
