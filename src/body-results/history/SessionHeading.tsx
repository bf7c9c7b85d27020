/*
 * Renders the head of a session card: an optional eyebrow, the date of creation, the state, and
 * the number of photos out of three. Unfinished and submitted sessions share it.
 */
import { type ComponentProps } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { type BodyPhotoSessionState, type BodyProgressTimelineItem } from '@/body-capture/session/bodyPhotoRecords';
import { StateLabel } from '@/design';
import { RTL_ROW } from '@/design/text/direction';
import { formatPersianNumber } from '@/design/text/persianNumber';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { sessionDate } from '../sessionDate';
import { BODY_SESSION_STATE_LABELS_FA } from './bodySessionStates';

/**
 * Maps the session states to the looks of `StateLabel`. States left out, such as `draft` or
 * `uploading`, fall back to `idle` on rendering. Taking the type from the props of `StateLabel`
 * makes the compiler reject a look it does not have.
 */
const progress = new Map<BodyPhotoSessionState, ComponentProps<typeof StateLabel>['state']>([
  ['completed', 'done'],
  ['failed', 'failed'],
  ['review_pending', 'attention'],
  ['queued', 'now'],
  ['validating', 'now'],
  ['analyzing', 'now'],
]);

type SessionHeadingProps = { item: BodyProgressTimelineItem; eyebrow?: string };

export function SessionHeading({ item: { session, photos }, eyebrow }: SessionHeadingProps) {
  // The record covers the known states, but the value arrives at run time. For a state without a
  // label, the state line is left out while date and count remain.
  const label = BODY_SESSION_STATE_LABELS_FA[session.state];
  return (
    <View style={[RTL_ROW, styles.heading]}>
      <View style={styles.texts}>
        {eyebrow && <Text style={textStyles.eyebrow}>{eyebrow}</Text>}
        <Text style={textStyles.name}>{sessionDate(session.created_at)}</Text>
        {label && <StateLabel small label={label} state={progress.get(session.state) ?? 'idle'} />}
      </View>
      <Text style={textStyles.label}>{`${formatPersianNumber(photos.length)} / ۳ عکس`}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  heading: { alignItems: 'flex-start', gap: korvantaTokens.spacing[3], justifyContent: 'space-between' },
  texts: { flex: 1 },
});
