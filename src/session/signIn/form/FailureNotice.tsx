import { StyleSheet, View } from 'react-native';
import { Notice, Outcome } from '@/design';
import { type AuthAction } from '../useAuthAction';

/** What went wrong the last time. The next try takes it away but keeps its place, so that no button slips under a finger. */
export function FailureNotice({ action: { message, runningFlow } }: { action: AuthAction }) {
  if (!message) return null;
  if (runningFlow === null) return <Outcome message={message} variant="danger" />;
  return (
    <View aria-hidden style={styles.unseen}>
      <Notice message={message} variant="danger" />
    </View>
  );
}

const styles = StyleSheet.create({ unseen: { opacity: 0 } });
