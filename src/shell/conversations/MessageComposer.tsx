/*
 * Draws the field for writing a message, its send button and a notice for a failed send. It keeps
 * no text of its own: the draft comes from `outbox`, each edit goes out through `onWrite`, and
 * both the button and the retry action end in `onSend`. The steps of the outbox messages decide
 * whether the button loads and the notice shows.
 */
import { useRef } from 'react';
import { StyleSheet, type TextInput, View } from 'react-native';
import { Button, Outcome, TextField } from '@/design';
import { korvantaTokens } from '@/design/tokens';
import { conversationLanguage } from './conversationLanguage';
import { canSend, type Outbox } from './outbox';

/**
 * A failed text of 1500 characters put back before a new draft of 900 makes 2401 with the line
 * break. The limit is then 2401, so the user can shorten the text but not extend it.
 */
const LONGEST_MESSAGE = 2000;

type MessageComposerProps = { outbox: Outbox; onWrite: (draft: string) => void; onSend: () => void };

export function MessageComposer({ outbox, onWrite, onSend }: MessageComposerProps) {
  const { copy } = conversationLanguage();
  const { draft, messages } = outbox;
  const input = useRef<TextInput>(null);
  const canBeSent = canSend(outbox);
  const isUnderway = messages.some(({ step }) => step === 'underway');
  // The notice also needs `canBeSent`: once the user clears the field, there is no text left to
  // retry.
  const hasFailed = messages.some(({ step }) => step === 'failed');

  function sendAndWriteOn() {
    // Returns the focus to the field, which lost it to the button.
    input.current?.focus();
    onSend();
  }

  return (
    <View style={styles.composer}>
      <Outcome
        compact
        actionLabel={copy.retry}
        message={hasFailed && canBeSent && copy.sendFailed}
        onAction={onSend}
        variant="danger"
      />
      <View style={styles.row}>
        <View style={styles.field}>
          <TextField
            label={copy.composer}
            // Android cuts off text beyond `maxLength`, so a draft that is already longer raises the limit.
            maxLength={Math.max(LONGEST_MESSAGE, draft.length)}
            multiline
            onChangeText={onWrite}
            ref={input}
            style={styles.input}
            textDirection="auto"
            value={draft}
          />
        </View>
        <Button
          disabled={!canBeSent}
          label={copy.send}
          loading={isUnderway}
          loadingAccessibilityLabel={copy.sending}
          onPress={sendAndWriteOn}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  composer: { gap: korvantaTokens.spacing[3] },
  row: { alignItems: 'flex-end', flexDirection: 'row', flexWrap: 'wrap', gap: korvantaTokens.spacing[2] },
  field: { flexBasis: 160, flexGrow: 1, flexShrink: 1 },
  // Grows with its text up to this height, then scrolls.
  input: { maxHeight: 120 },
});
