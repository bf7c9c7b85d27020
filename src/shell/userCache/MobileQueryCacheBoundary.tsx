/*
 * Ties the stored queries to the session: each change of user id goes to one
 * `UserQueryCachePersistence`, and the children are held until that change has ended. With nobody
 * signed in, nothing is held.
 */
import { useQueryClient } from '@tanstack/react-query';
import { type ReactNode, useEffect, useState } from 'react';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { RouteHold } from '../routing/RouteStateProvider';
import { openUserEncryptedDatabase } from './userDatabase';
import { UserQueryCachePersistence } from './UserQueryCachePersistence';

/** Shows the loading state until the user's stored queries have been restored. */
export function MobileQueryCacheBoundary({ children }: { children: ReactNode }) {
  const { status, user } = useMobileAuth();
  const queryClient = useQueryClient();
  // Created once, because the order of user changes is kept inside this object.
  const [persistence] = useState(() => new UserQueryCachePersistence({ openDatabase: openUserEncryptedDatabase }));
  const [restoredUserId, setRestoredUserId] = useState<string | null>(null);
  const userId = status === 'signed_in' && user ? user.id : null;

  useEffect(() => {
    let isCurrent = true;
    const finish = () => {
      if (isCurrent) setRestoredUserId(userId);
    };
    // `finish` also runs on failure, so a database that can't be opened doesn't hold the screens
    // forever.
    persistence.setUser(userId, queryClient).then(finish, finish);
    return () => {
      // A change that ends late must not report its user as restored after another has taken over.
      isCurrent = false;
      setRestoredUserId(null);
    };
  }, [persistence, queryClient, userId]);

  useEffect(
    () => () => {
      persistence.dispose(queryClient).catch(() => undefined);
    },
    [persistence, queryClient],
  );

  // Comparing ids holds the route from the first render with a new user, before the effect has
  // run.
  return <RouteHold isHolding={userId !== null && restoredUserId !== userId}>{children}</RouteHold>;
}
