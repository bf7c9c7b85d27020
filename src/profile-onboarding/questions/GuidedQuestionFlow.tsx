import { type ReactNode, useRef, useState } from 'react';
import { Keyboard, StyleSheet, Text, View } from 'react-native';
import { Card, Outcome, ProgressBar } from '@/design';
import { RTL_ROW } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { getQuestionProgress, nextQuestionIndex, previousQuestionIndex } from '../course/onboardingProgress';
import { ActionBar } from './ActionBar';
import { type FieldMessages } from './fieldMessages';
import { useShowTop } from './QuestionPage';

export type Question = {
  /** The names of the fields whose errors this question shows. */
  fields: readonly string[];
  content: ReactNode;
};

type GuidedQuestionFlowProps = {
  /** The submitted answers are being saved. */
  busy: boolean;
  /** The error message of the last save. */
  failure?: string | null;
  /** The messages for the fields that the service has rejected. */
  refused?: FieldMessages;
  questions: readonly Question[];
  /** The label of the button on the last question. */
  nextLabel: string;
  /** Called when the user goes back from the first question. */
  onBack?: () => boolean | void;
  /** Submits the answers, or returns the errors of the fields that prevent it. */
  onSubmit: () => FieldMessages;
};

/** The questions of one stage, one at a time. */
export function GuidedQuestionFlow({
  busy,
  failure,
  refused,
  questions,
  nextLabel,
  onBack,
  onSubmit,
}: GuidedQuestionFlowProps) {
  const [position, setPosition] = useState(0);
  const [unplacedMessage, setUnplacedMessage] = useState<string | null>(null);
  const top = useRef<View>(null);
  const showTop = useShowTop();
  const [shownRefusals, setShownRefusals] = useState<FieldMessages | undefined>(undefined);
  if (refused !== shownRefusals) {
    setShownRefusals(refused);
    const question = firstWith(questions, refused ?? {});
    if (question >= 0) setPosition(question);
  }
  // Turning off a switch can remove the questions after it.
  if (position > 0 && position >= questions.length) setPosition(Math.max(0, questions.length - 1));

  const { current, progress, total } = getQuestionProgress(position, questions.length);
  const isLast = current === total;

  function moveTo(index: number) {
    setUnplacedMessage(null);
    setPosition(index);
    showTop(top);
  }

  function submit() {
    Keyboard.dismiss();
    const messages = onSubmit();
    const question = firstWith(questions, messages);
    if (question >= 0) moveTo(question);
    const shown = new Set(questions.flatMap(({ fields }) => fields));
    const unplaced = Object.keys(messages).filter((field) => !shown.has(field));
    setUnplacedMessage(unplaced.map((field) => messages[field]).join('\n') || null);
  }

  const next = () => (isLast ? submit() : moveTo(nextQuestionIndex(position, total)));

  function back() {
    if (position === 0) return onBack?.();
    moveTo(previousQuestionIndex(position));
  }

  return (
    <View ref={top} style={styles.flow}>
      <View style={styles.progress}>
        <View style={styles.line}>
          <Text style={textStyles.label}>مسیر هدایت‌شده</Text>
          <Text accessibilityLiveRegion="polite" style={textStyles.label}>{`سؤال ${current} از ${total}`}</Text>
        </View>
        <ProgressBar label="پیشرفت سؤال‌ها" progress={progress} thin />
      </View>
      <Card style={[styles.question, busy && styles.locked]} variant="glass">
        {questions[position]?.content}
      </Card>
      <Outcome message={unplacedMessage} variant="danger" />
      {/* A retry submits the form as it is now, including changes since the error. */}
      <Outcome actionLabel="تلاش دوباره" actionLoading={busy} message={failure} onAction={submit} variant="danger" />
      <ActionBar busy={busy} nextLabel={isLast ? nextLabel : 'ادامه'} onBack={back} onNext={next} />
    </View>
  );
}

const firstWith = (questions: readonly Question[], messages: FieldMessages) =>
  questions.findIndex(({ fields }) => fields.some((field) => field in messages));

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({
  flow: { gap: spacing[3] },
  progress: { gap: spacing[2] },
  line: { ...RTL_ROW, gap: spacing[3], justifyContent: 'space-between' },
  question: { gap: spacing[5] },
  // Locks the question during a save, because changes would be lost.
  locked: { pointerEvents: 'none' },
});
