import { useCallback, useState } from 'react';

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
 * their place. `inputOf` gives a form as it is sent.
 */
export function useAnswers<Saved, Form extends object>(
  saved: Saved,
  formOf: (saved: Saved) => Form,
  inputOf: (form: Form) => object,
): Answers<Form> {
  const version = JSON.stringify(saved);
  const [loaded, setLoaded] = useState({ version, form: formOf(saved) });
  const [given, setGiven] = useState<{ version: string; form: Form } | null>(null);
  if (loaded.version !== version) {
    const form = formOf(saved);
    setLoaded({ version, form });
    // The same answers are the member's own, whose reply got lost.
    if (saved && given && JSON.stringify(inputOf(given.form)) === JSON.stringify(inputOf(form))) setGiven(null);
  }

  return {
    form: given?.form ?? loaded.form,
    isBegun: given !== null,
    isOvertaken: given !== null && given.version !== version,
    change: useCallback(
      (part: Partial<Form>) =>
        setGiven((before) => ({
          version: loaded.version,
          ...before,
          form: { ...(before?.form ?? loaded.form), ...part },
        })),
      [loaded, setGiven],
    ),
    giveUp: useCallback(() => setGiven(null), [setGiven]),
  };
}
