import { type Answers } from './answer';
import { exerciseAnswers, preferenceAnswers, safetyAnswers, basicsAnswers } from './nutritionAnswers';
import { profileAnswers } from './profileAnswers';

export type AnswerFact = {
  /** The field's name in the service's records. */
  field: string;
  label: string;
  unit?: string;
  /** The labels of a choice's options, by code. */
  optionLabels: ReadonlyMap<string, string>;
};

const factsOf = (answers: Answers): AnswerFact[] =>
  Object.entries(answers).map(([name, answer]) => ({
    field: (answer as { storedAs?: string }).storedAs ?? name,
    label: answer.label,
    unit: answer.unit,
    optionLabels: new Map(answer.options?.map(({ value, label }) => [value, label])),
  }));

/** Labels and units for showing a member's answers to coaches and physicians. */
export const answerFacts = {
  profile: factsOf(profileAnswers),
  safety: factsOf(safetyAnswers),
  exercise: factsOf(exerciseAnswers),
  nutrition: factsOf({ ...basicsAnswers, ...preferenceAnswers }),
};
