/*
 * Draws the message part of a support form and reports edits and presses to its parent. It holds
 * no state: the parent owns the text, does the sending and passes back the progress and the
 * outcome.
 */
import { StyleSheet, View } from 'react-native';
import { supportCopy } from '@/core/support/supportCopy';
import { Button, Outcome, TextField } from '@/design';
import { korvantaTokens } from '@/design/tokens';
import { writeFailureMessage } from '@/shell/queries/writeFailureMessage';
import { type FeatureLanguage } from '../progress/progressTexts';

type MessageFieldsProps = {
  language: FeatureLanguage;
  label: string;
  /**
   * Only the check for an empty message trims it; the parent still has the text as typed.
   */
  text: string;
  onChangeText: (text: string) => void;
  sendLabel: string;
  /**
   * Locks the text and hides the previous outcome, so that an old error doesn't stand beside a new
   * attempt.
   */
  sending: boolean;
  /** True if another field is empty or the ticket is closed. Disables the send button. */
  incomplete?: boolean;
  onSend: () => void;
  /**
   * Without an `error` no message appears. `at` tells one attempt from the next, even if both fail
   * with the same message.
   */
  outcome: { at: number; error?: unknown } | null;
};

/** The text field of a ticket or reply, with a privacy hint and the send button. */
export function MessageFields(props: MessageFieldsProps) {
  const { language, label, text, onChangeText, sendLabel, sending, incomplete = false, onSend, outcome } = props;
  return (
    <View style={styles.fields}>
      <TextField
        multiline
        editable={!sending}
        hint={supportCopy[language].privacy}
        label={label}
        maxLength={4000}
        numberOfLines={5}
        onChangeText={onChangeText}
        value={text}
      />
      <Button disabled={incomplete || text.trim() === ''} label={sendLabel} loading={sending} onPress={onSend} />
      {!sending && (
        <Outcome
          attempt={outcome?.at}
          message={
            outcome?.error !== undefined && writeFailureMessage(outcome.error, language, supportCopy[language].error)
          }
          variant="danger"
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ fields: { gap: korvantaTokens.spacing[4] } });
