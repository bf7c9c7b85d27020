import { useRef } from 'react';
import { View } from 'react-native';
import { Notice } from '@/design';
import { useShowInView } from './AuthScaffold';

/** How a request ended. On a turned phone or with large text it may stand outside the window, so it comes into view. */
export function OutcomeNotice({ message, variant }: { message: string; variant: 'success' | 'warning' | 'danger' }) {
  const notice = useRef<View>(null);
  const showInView = useShowInView();
  return (
    <View onLayout={() => showInView(notice)} ref={notice}>
      <Notice message={message} variant={variant} />
    </View>
  );
}
