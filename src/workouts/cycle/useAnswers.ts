import { useCallback, useMemo, useState } from 'react';
import { useTypedWork } from '@/shell/typedWork/useTypedWork';

export type Answers<Form> = {
  form: Form;
  /** Somebody has answered something that isn't saved yet. */
  isBegun: boolean;
  /** The service has got other answers in the meantime. */
  isOvertaken: boolean;
  change: (part: Partial<Form>) => void;
  /** Back to what is saved. */
  giveUp: () => void;
};

/**
 * The answers of a form over what the service has saved. Once somebody has begun to answer, nothing from the service takes
 * their place. They are kept under the name of their `place`.
 */
export function useAnswers<Saved, Form extends object>(
  place: string,
  saved: Saved,
  formOf: (saved: Saved) => Form,
): Answers<Form> {
  const version = JSON.stringify(saved);
  const [loaded, setLoaded] = useState({ version, form: formOf(saved) });
  const [given, setGiven] = useTypedWork<{ version: string; form: Form } | null>(place, null);
  if (loaded.version !== version) setLoaded({ version, form: formOf(saved) });

  return {
    // An earlier version of the app may have left fewer answers.
    form: useMemo(() => (given ? { ...loaded.form, ...given.form } : loaded.form), [given, loaded]),
    isBegun: given !== null,
    isOvertaken: given !== null && given.version !== version,
    change: useCallback(
      (part: Partial<Form>) =>
        setGiven((before) => ({
          version: loaded.version,
          ...before,
          form: { ...loaded.form, ...before?.form, ...part },
        })),
      [loaded, setGiven],
    ),
    giveUp: useCallback(() => setGiven(null), [setGiven]),
  };
}
