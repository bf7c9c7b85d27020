import { type GuidedQuestionFlow } from '../../questions/GuidedQuestionFlow';
import { type ComponentProps } from 'react';

/** A stage of questions holds the answers while they are given; it neither sends nor stores them. */
export type StageProps<FormValues, Answers> = Pick<
  ComponentProps<typeof GuidedQuestionFlow>,
  'busy' | 'failure' | 'onBack' | 'refused'
> & {
  /** Read once, when the stage is first shown. */
  initialValues: FormValues;
  onSubmit: (answers: Answers) => void;
};
