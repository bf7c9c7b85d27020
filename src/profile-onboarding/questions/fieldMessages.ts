import { type FieldValues, type Path, type UseFormSetError } from 'react-hook-form';
import { type OnboardingFormValidationError, profileValidationMessage } from '../answers/profileValidation';

/** Error messages by field name. */
export type FieldMessages = Readonly<Record<string, string>>;

/**
 * Sets the error of each field, given as a code or a message, and returns the messages. `names` has the labels of
 * another stage's fields: their errors show away from the field and have to name it.
 */
export function setProfileErrors<Values extends FieldValues>(
  setError: UseFormSetError<Values>,
  errors: Partial<Record<string, string>>,
  names: Partial<Record<string, string>> = {},
): FieldMessages {
  const messages = Object.entries(errors).map(([field, reason = '']) => {
    const message = /^\w*$/.test(reason) ? profileValidationMessage(reason) : reason;
    // The equipment at home has no field of its own; it follows from the home setup.
    const fieldWithError = field === 'available_equipment' ? 'home_training_setup' : field;
    return [fieldWithError, names[field] ? `${names[field]}: ${message}` : message] as const;
  });
  for (const [name, message] of messages) setError(name as Path<Values>, { type: 'manual', message });
  return Object.fromEntries(messages);
}

export const isOnboardingFormValidationError = (error: unknown): error is OnboardingFormValidationError =>
  error instanceof Error && error.name === 'OnboardingFormValidationError';
