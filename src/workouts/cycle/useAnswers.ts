import { useCallback, useState } from 'react';

export type Answers<Form> = {
  form: Form;
  /** The member has answers that aren't saved yet. */
  isDirty: boolean;
  /** Other answers have been saved since the member began to fill in the form. */
  isOutdated: boolean;
  change: (part: Partial<Form>) => void;
  /** Discards the unsaved answers. */
  reset: () => void;
};

/** Keeps a form's unsaved answers when the saved ones are refetched. `inputOf` converts a form to its request body. */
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
    // Answers that equal the saved ones no longer count as unsaved.
    if (saved && given && JSON.stringify(inputOf(given.form)) === JSON.stringify(inputOf(form))) setGiven(null);
  }

  return {
    form: given?.form ?? loaded.form,
    isDirty: given !== null,
    isOutdated: given !== null && given.version !== version,
    change: useCallback(
      (part: Partial<Form>) =>
        setGiven((before) => ({
          version: loaded.version,
          ...before,
          form: { ...(before?.form ?? loaded.form), ...part },
        })),
      [loaded, setGiven],
    ),
    reset: useCallback(() => setGiven(null), [setGiven]),
  };
}
