import { type Answers } from './answer';
import { exerciseAnswers, preferenceAnswers, safetyAnswers, basicsAnswers } from './nutritionAnswers';
import { profileAnswers } from './profileAnswers';

export type AnswerFact = {
  /** As the service's records call it. */
  field: string;
  label: string;
  unit?: string;
  /** What the codes of a choice are called. */
  optionLabels: ReadonlyMap<string, string>;
};

const factsOf = (answers: Answers): AnswerFact[] =>
  Object.entries(answers).map(([name, answer]) => ({
    field: (answer as { storedAs?: string }).storedAs ?? name,
    label: answer.label,
    unit: answer.unit,
    optionLabels: new Map(answer.options?.map(({ value, label }) => [value, label])),
  }));

/** How a member's answers read, for whoever shows them to somebody else. */
export const answerFacts = {
  profile: factsOf(profileAnswers),
  safety: factsOf(safetyAnswers),
  exercise: factsOf(exerciseAnswers),
  nutrition: factsOf({ ...basicsAnswers, ...preferenceAnswers }),
};
