/*
 * Wraps the deletion of a session in `useWrite`: a check before sending, the request itself, and
 * the cleaning up after it. The screen gets the remaining fields of the write and a `failure` text
 * in place of the raw outcome.
 */
import { useQueryClient } from '@tanstack/react-query';
import { useMemo } from 'react';
import { bodyFailureMessage } from '@/body-capture/bodyFailureMessage';
import { createBodyPhotoApi } from '@/body-capture/session/bodyPhotoApi';
import { type BodyProgressTimelineItem } from '@/body-capture/session/bodyPhotoRecords';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { useApi } from '@/session/useApi';
import { bodyAnalysisKeys } from '@/shell/queries/queryKeys';
import { useWrite } from '@/shell/queries/useWrite';
import { createPrivateBodyPhotoClient, removePrivateBodyPhotos } from '../photos/privateBodyPhotos';
import { isUnfinished, withoutSession } from './bodySessionStates';

/** The session was submitted for analysis before it could be deleted. */
class FinishedSessionError extends Error {
  override readonly name = 'FinishedSessionError';
}

/** Deletes a session from the service, the query cache and the phone's files. */
export function useBodySessionDeletion(onDeleted: () => void) {
  const api = useApi(createBodyPhotoApi);
  const queryClient = useQueryClient();
  const { download, user } = useMobileAuth();
  const userId = user?.id;
  // Can be null, in which case no files are removed. The memo keeps one client until `download` or
  // the user changes.
  const photos = useMemo(() => createPrivateBodyPhotoClient(download, userId), [download, userId]);

  const { outcome, ...deletion } = useWrite((item: BodyProgressTimelineItem) => {
    const { id } = item.session;
    return {
      removes: true,
      // The cached item may be out of date, so an unfinished session is looked up again on the
      // service. If it has been submitted meanwhile, the error stops the deletion. A session that
      // is no longer listed passes, and a submitted one skips the lookup.
      async before() {
        if (!isUnfinished(item)) return;
        const { items } = await api.getTimeline();
        const now = items.find(({ session }) => session.id === id);
        if (now && !isUnfinished(now)) throw new FinishedSessionError();
      },
      send: () => api.deleteSession(id),
      onDone() {
        onDeleted();
        // Removes the session from the list first: a session that is still rendered would download its photos again.
        queryClient.setQueryData<BodyProgressTimelineItem[]>(
          bodyAnalysisKeys.sessions(),
          (shown) => shown && withoutSession(shown, id),
        );
        queryClient.removeQueries({ predicate: ({ queryKey }) => isAbout(queryKey, id) });
        // Not awaited, so the deletion does not wait for the files to be removed.
        if (photos) void removePrivateBodyPhotos(id, photos);
      },
    };
  });

  const failure =
    outcome?.error instanceof FinishedSessionError
      ? 'این نشست در این فاصله برای تحلیل ارسال شده است. اگر هنوز می‌خواهی حذف شود، دوباره تأیید کن.'
      : bodyFailureMessage(outcome?.error);
  return { ...deletion, failure };
}

/**
 * Compares the first and third elements of a query key: the family must be body analysis and the
 * id that of the session. Keys without that id, such as those of other sessions, are kept.
 */
const isAbout = ([family, , id]: readonly unknown[], sessionId: string) =>
  family === bodyAnalysisKeys.all[0] && id === sessionId;
