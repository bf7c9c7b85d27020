import { StyleSheet, View } from 'react-native';
import { Notice, Outcome } from '@/design';
import { type AuthAction } from '../useAuthAction';

/** Shows the last failure. The next attempt hides it but keeps its space, so that no button moves under the finger. */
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
