/*
 * Compares the user's id with the last one seen and, after a change, cuts the stack inside the
 * open root route down to its top page.
 */
import { useNavigationContainerRef } from 'expo-router';
import { useEffect, useRef } from 'react';
import { useMobileAuth } from '@/session/MobileAuthProvider';

/** Clears the navigation history on sign-in and sign-out, so that Back doesn't open pages from before. */
export function UserHistoryBootstrap() {
  const navigation = useNavigationContainerRef();
  const userId = useMobileAuth().user?.id;
  const lastUserId = useRef(userId);

  useEffect(() => {
    if (userId === lastUserId.current) return;
    lastUserId.current = userId;
    const root = navigation.isReady() ? navigation.getRootState() : undefined;
    const stack = root?.routes[root.index]?.state;
    // A single page has nothing behind it. From the routes a, b and c only c stays, so the index
    // becomes 0.
    if (!stack?.key || stack.routes.length < 2) return;
    const payload = { ...stack, index: 0, routes: stack.routes.slice(-1) };
    navigation.dispatch({ type: 'RESET', target: stack.key, payload });
  }, [navigation, userId]);

  return null;
}
