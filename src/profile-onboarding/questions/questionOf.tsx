import { type ComponentProps } from 'react';
import { type FieldValues } from 'react-hook-form';
import { AnswerFields } from './AnswerFields';
import { type Question } from './GuidedQuestionFlow';

/** A question that consists only of the fields for these answers. */
export const questionOf = <Values extends FieldValues>(
  props: ComponentProps<typeof AnswerFields<Values>>,
): Question => ({
  fields: Object.keys(props.answers),
  content: <AnswerFields {...props} />,
});
