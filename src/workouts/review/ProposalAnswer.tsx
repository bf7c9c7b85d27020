/*
 * Renders the member's two answers to a coach's proposal: a reason field with a button that asks
 * for corrections, and a button that accepts. Both buttons go through the same `run` from
 * `answers`, where a null explanation means acceptance. The field and the buttons work only while
 * the review awaits the member. The spinners and the failure message come from that shared write,
 * so one answer in progress shows on both buttons.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button, TextField } from '@/design';
import { RTL_ROW } from '@/design/text/direction';
import { korvantaTokens } from '@/design/tokens';
import { AnswerFailure } from './AnswerFailure';
import { type ProposalAnswers } from './reviewQueries';
import { type WorkoutReview } from './workoutReviewRecords';

type ProposalAnswerProps = { review: WorkoutReview; answers: ProposalAnswers };

/** Accepts the coach's changes, or sends them back with a reason. */
export function ProposalAnswer({ review, answers }: ProposalAnswerProps) {
  const [explanation, setExplanation] = useState('');
  const { run, isBusy, outcome } = answers;
  const isAwaiting = review.status === 'awaiting_member_acceptance';
  // The trimmed text is what gets sent and also what enables the button, so a reason of only
  // spaces counts as empty. The field itself keeps the text as typed.
  const reason = explanation.trim();
  return (
    <View style={styles.answer}>
      <TextField
        multiline
        editable={isAwaiting && !isBusy}
        label="دلیل درخواست اصلاح"
        maxLength={2000}
        numberOfLines={4}
        onChangeText={setExplanation}
        value={explanation}
      />
      <View style={styles.buttons}>
        <Button
          quiet
          disabled={!isAwaiting || !reason}
          label="درخواست اصلاح"
          loading={isBusy}
          onPress={() => run({ review, explanation: reason })}
          variant="danger"
        />
        <Button
          disabled={!isAwaiting}
          label="تأیید تغییرات مربی"
          loading={isBusy}
          onPress={() => run({ review, explanation: null })}
          style={styles.accept}
        />
      </View>
      <AnswerFailure outcome={outcome} />
    </View>
  );
}

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({
  answer: { gap: spacing[3] },
  buttons: { ...RTL_ROW, flexWrap: 'wrap', gap: spacing[2] },
  accept: { flexGrow: 1 },
});
