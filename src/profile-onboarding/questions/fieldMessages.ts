import { type FieldValues, type Path, type UseFormSetError } from 'react-hook-form';
import { type OnboardingFormValidationError, profileValidationMessage } from '../answers/profileValidation';

/** Error messages by field name. */
export type FieldMessages = Readonly<Record<string, string>>;

/** Sets the fields' errors and returns their messages. `names` labels the fields that aren't on this form. */
export function setProfileErrors<Values extends FieldValues>(
  setError: UseFormSetError<Values>,
  errors: Partial<Record<string, string>>,
  names: Partial<Record<string, string>> = {},
): FieldMessages {
  const messages = Object.entries(errors).map(([field, reason = '']) => {
    const message = /^\w*$/.test(reason) ? profileValidationMessage(reason) : reason;
    // The form asks for the home setup instead of the equipment.
    const fieldWithError = field === 'available_equipment' ? 'home_training_setup' : field;
    return [fieldWithError, names[field] ? `${names[field]}: ${message}` : message] as const;
  });
  for (const [name, message] of messages) setError(name as Path<Values>, { type: 'manual', message });
  return Object.fromEntries(messages);
}

export const isOnboardingFormValidationError = (error: unknown): error is OnboardingFormValidationError =>
  error instanceof Error && error.name === 'OnboardingFormValidationError';
