import { useEffect } from 'react';
import { type DefaultValues, type FieldValues, type Path, useForm } from 'react-hook-form';

/** The answers of one stage. A message goes when its field changes; the next press judges everything anew. */
export function useQuestionForm<Values extends FieldValues>(initialValues: Values) {
  const form = useForm<Values>({ defaultValues: initialValues as DefaultValues<Values> });
  const { clearErrors, subscribe } = form;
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
