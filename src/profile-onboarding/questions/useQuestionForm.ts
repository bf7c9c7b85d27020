import { useEffect } from 'react';
import { type DefaultValues, type FieldValues, type Path, useForm } from 'react-hook-form';
import { type FieldMessages, setProfileErrors } from './fieldMessages';

/** A form that clears the error of a field when the field changes. `refused` has the errors from the service. */
export function useQuestionForm<Values extends FieldValues>(initialValues: Values, refused?: FieldMessages) {
  const form = useForm<Values>({ defaultValues: initialValues as DefaultValues<Values> });
  const { clearErrors, setError, subscribe } = form;
  useEffect(() => {
    if (refused) setProfileErrors(setError, refused);
  }, [refused, setError]);
  useEffect(
    () =>
      subscribe({
        formState: { values: true },
        callback: ({ name }) => name && clearErrors(name as Path<Values>),
      }),
    [clearErrors, subscribe],
  );
  return form;
}
