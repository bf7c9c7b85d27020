import { type ComponentProps } from 'react';
import { type FieldValues } from 'react-hook-form';
import { AnswerFields } from './AnswerFields';
import { type Question } from './GuidedQuestionFlow';

/** One question of a stage that asks for these answers and nothing else. */
export const questionOf = <Values extends FieldValues>(
  props: ComponentProps<typeof AnswerFields<Values>>,
): Question => ({
  fields: Object.keys(props.answers),
  content: <AnswerFields {...props} />,
});
