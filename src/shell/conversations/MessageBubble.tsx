/*
 * Renders one message with its sender, its text and a note below. The same bubble serves messages
 * from the history and those still being sent: `step` decides between the sending note and the
 * time, and `isOwn` decides the sender's name, side and colours.
 */
import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { withDirectionMark } from '@/design/text/direction';
import { useDirection, useTextDirection } from '@/design/text/pageDirection';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type ConversationMessage } from '@/session/communicationApi';
import { conversationLanguage, formatMessageTime } from './conversationLanguage';
import { type OutgoingMessage } from './outbox';

export type ShownMessage = ConversationMessage & { step?: OutgoingMessage['step'] };

/**
 * Memoised by shallow comparison, so a bubble skips re-rendering only if the list passes the same
 * `message` object again, not an equal copy.
 */
export const MessageBubble = memo(function MessageBubble({
  message,
  isOwn,
}: {
  message: ShownMessage;
  isOwn: boolean;
}) {
  const { copy, locale } = conversationLanguage();
  // Other steps, and messages without a step, look like delivered ones and show their time.
  const isUnderway = message.step === 'underway';
  const textDirection = useTextDirection();
  const noteStyle = [textStyles.label, textDirection];
  // The body falls back to `bodyPersian` if the text direction brings no font. `useDirection` is a
  // hook, so it must stay unconditional here.
  return (
    // Screen readers read the bubble as one element, not three.
    <View accessible style={[styles.bubble, isOwn ? styles.own : styles.other, isUnderway && styles.underway]}>
      <Text style={noteStyle}>{isOwn ? copy.ownSender : copy.otherSender}</Text>
      <Text selectable style={[styles.body, { fontFamily: textDirection.fontFamily ?? bodyPersian }]}>
        {withDirectionMark(message.body, useDirection())}
      </Text>
      <Text style={noteStyle}>{isUnderway ? copy.sending : formatMessageTime(message.created_at, locale)}</Text>
    </View>
  );
});

const { colors, radii, spacing, typography } = korvantaTokens;
const { bodyPersian } = typography.fontFamily;

/**
 * Own messages sit at the start edge and others at the end edge, so the sides swap with the layout
 * direction. The maximum width of 88% keeps that offset visible for long messages.
 */
const styles = StyleSheet.create({
  bubble: {
    borderRadius: radii.large,
    borderWidth: 1,
    gap: spacing[1],
    marginTop: spacing[2],
    maxWidth: '88%',
    paddingHorizontal: spacing[3],
    paddingVertical: spacing[2],
  },
  own: { alignSelf: 'flex-start', backgroundColor: colors.aquaAtmosphere, borderColor: colors.lineStrong },
  other: { alignSelf: 'flex-end', backgroundColor: colors.surfaceRaised, borderColor: colors.line },
  underway: { opacity: 0.7 },
  body: { color: colors.ink, fontSize: typography.fontSize.body, lineHeight: 26, writingDirection: 'auto' },
});
