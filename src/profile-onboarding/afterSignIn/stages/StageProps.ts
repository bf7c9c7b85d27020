import { type ComponentProps } from 'react';
import { type GuidedQuestionFlow } from '../../questions/GuidedQuestionFlow';

/** The props of a stage with questions. The stage only holds the form; its parent sends and stores the answers. */
export type StageProps<FormValues, Answers> = Pick<
  ComponentProps<typeof GuidedQuestionFlow>,
  'busy' | 'failure' | 'onBack' | 'refused'
> & {
  /** Only read on mount. */
  initialValues: FormValues;
  onSubmit: (answers: Answers) => void;
};
