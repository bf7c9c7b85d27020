import { useNavigationContainerRef } from 'expo-router';
import { useEffect, useRef } from 'react';
import { useMobileAuth } from '@/session/MobileAuthProvider';

/** Gives each user a history of their own: Back must not lead to what was open before signing in or out. */
export function UserHistoryBootstrap() {
  const navigation = useNavigationContainerRef();
  const userId = useMobileAuth().user?.id;
  const lastUserId = useRef(userId);

  useEffect(() => {
    if (userId === lastUserId.current) return;
    lastUserId.current = userId;
    const root = navigation.isReady() ? navigation.getRootState() : undefined;
    const stack = root?.routes[root.index]?.state;
    if (!stack?.key || stack.routes.length < 2) return;
    const payload = { ...stack, index: 0, routes: stack.routes.slice(-1) };
    navigation.dispatch({ type: 'RESET', target: stack.key, payload });
  }, [navigation, userId]);

  return null;
}
