import { type FieldValues, type Path, type UseFormSetError } from 'react-hook-form';
import { type ProfileFormValues } from '../profile/profileForm';
import {
  type OnboardingFormValidationError,
  type ProfileErrors,
  profileValidationMessage,
} from '../profile/profileValidation';

/** What the member reads of each refused field, by its name. */
export type FieldMessages = Readonly<Record<string, string>>;

/** Shows each message at its field; fields without one stay as they are. */
export function setFieldMessages<Values extends FieldValues>(
  setError: UseFormSetError<Values>,
  messages: FieldMessages,
): FieldMessages {
  for (const [name, message] of Object.entries(messages)) setError(name as Path<Values>, { type: 'manual', message });
  return messages;
}

/** `names` belong to fields of another stage: their messages stand alone and have to say what they are about. */
export function setProfileErrors(
  setError: UseFormSetError<ProfileFormValues>,
  errors: ProfileErrors,
  names: Partial<Record<keyof ProfileFormValues, string>> = {},
): FieldMessages {
  const messages = (Object.keys(errors) as (keyof ProfileFormValues)[]).map((field) => {
    const message = profileValidationMessage(errors[field]!);
    return [field, names[field] ? `${names[field]}: ${message}` : message];
  });
  return setFieldMessages(setError, Object.fromEntries(messages));
}

export const isOnboardingFormValidationError = (error: unknown): error is OnboardingFormValidationError =>
  error instanceof Error && error.name === 'OnboardingFormValidationError';
