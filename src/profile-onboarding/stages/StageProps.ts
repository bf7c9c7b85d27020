/** A stage of questions holds the answers while they are given; it neither sends nor stores them. */
export type StageProps<FormValues, Answers> = {
  /** What was handed over is being saved. */
  busy: boolean;
  /** Read once, when the stage is first shown. */
  initialValues: FormValues;
  onBack: () => void;
  onSubmit: (answers: Answers) => void;
};
