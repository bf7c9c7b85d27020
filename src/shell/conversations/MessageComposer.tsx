import { useRef } from 'react';
import { StyleSheet, type TextInput, View } from 'react-native';
import { Button, TextField } from '@/design';
import { korvantaTokens } from '@/design/tokens';
import { ConversationFailure } from './ConversationFailure';
import { conversationLanguage } from './conversationLanguage';
import { type MessageSending } from './useMessageSending';

const LONGEST_MESSAGE = 2000;

export function MessageComposer({ sending }: { sending: MessageSending }) {
  const { copy, direction } = conversationLanguage();
  const { canSend, draft, hasFailed, isUnderway, send, setDraft } = sending;
  const input = useRef<TextInput>(null);

  function sendAndWriteOn() {
    // The press took the focus from the field.
    input.current?.focus();
    void send();
  }

  return (
    <View style={styles.composer}>
      {hasFailed && <ConversationFailure onRetry={send} text={copy.sendFailed} />}
      <TextField
        label={copy.composer}
        labelDirection={direction}
        maxLength={LONGEST_MESSAGE}
        multiline
        // Takes no text while a message is under way. Switched off, it would close the keyboard after every message.
        onChangeText={isUnderway ? undefined : setDraft}
        ref={input}
        style={styles.input}
        textDirection="auto"
        // A message under way stands among the others; it comes back here when it fails.
        value={isUnderway ? '' : draft}
      />
      <Button disabled={!canSend} label={isUnderway ? copy.sending : copy.send} onPress={sendAndWriteOn} />
    </View>
  );
}

const styles = StyleSheet.create({
  composer: { gap: korvantaTokens.spacing[3] },
  // Grows with its text, then scrolls.
  input: { maxHeight: 120 },
});
