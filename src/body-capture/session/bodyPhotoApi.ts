/*
 * Builds the client for body-photo sessions, their photos, analyses and timeline on top of the
 * transport functions it is given. Session, analysis, comparison and timeline replies go through a
 * `whole…` function before they are returned; those of listing, deleting and downloading are
 * handed on as they are. Paths to a single session come from `sessionPath`, which refuses a blank
 * id before a request is sent. A capture creates a session, uploads its views and submits it
 * before starting an analysis, whose result is then read with `getAnalysis`.
 */
import { pathId } from '@/core/pathId';
import { readFile } from '@/platform/files';
import { type SessionDownload, type SessionRequest, type SessionUpload } from '@/session/transport/nativeTransport';
import { type BodyPhotoPurpose, type BodyPhotoView, type PreparedBodyPhoto } from './bodyPhotoRecords';
import { wholeAnalysis, wholeComparison, wholeSession, wholeTimeline } from './wholeBodyRecords';

const SESSIONS = '/api/v1/body-photo-sessions';

/** `bodyPhotoUploadErrorMessage` recognises the error by these words. */
const UNAVAILABLE = 'The privacy-cropped body photo is unavailable';

/**
 * Without `upload` or `download` the client can still be built, and only the method that needs the
 * absent one throws.
 */
export function createBodyPhotoApi(request: SessionRequest, upload?: SessionUpload, download?: SessionDownload) {
  const session = async (path: string, method = 'GET', body?: object) =>
    wholeSession(await request({ path, method, body }));

  const analysis = async (path: string, isCurrent: boolean) =>
    wholeAnalysis(await request({ path, method: 'POST', body: { confirm_measurements_current: isCurrent } }));

  return {
    createSession: (purpose: BodyPhotoPurpose) => session(SESSIONS, 'POST', { purpose }),
    listSessions: () => request({ path: SESSIONS }),
    // `sessionPath` throws directly, and `async` turns that into a rejected promise, so callers
    // have one way to handle errors. The same goes for the other methods that take an id.
    getSession: async (id: string) => session(sessionPath(id)),
    deleteSession: async (id: string) => request({ path: sessionPath(id), method: 'DELETE' }),

    uploadPhoto: async (
      id: string,
      view: BodyPhotoView,
      photo: Pick<PreparedBodyPhoto, 'uri' | 'privacyCropApplied'>,
      signal?: AbortSignal,
    ) => {
      if (!upload) throw new Error('Body-photo uploads are not configured');
      // This comes before the file is read, so an uncropped photo is neither loaded nor sent.
      // Comparing with `true` also refuses a value that is missing at run time.
      if (photo.privacyCropApplied !== true) throw new Error('A body photo must be privacy-cropped before upload');
      // Whatever the reason for the read failure, the caller gets the fixed wording that the error
      // message depends on.
      const bytes = await readFile(photo.uri).catch(() => {
        throw new Error(UNAVAILABLE);
      });
      if (bytes.length === 0) throw new Error('The privacy-cropped body photo is empty');
      const part = { name: 'file', bytes, filename: `body-${view}.jpg`, contentType: 'image/jpeg' };
      // The path names the view, so a second photo of the same view goes to the same address with
      // `PUT`.
      const path = `${sessionPath(id)}/photos/${view}`;
      return wholeSession(await upload({ path, method: 'PUT', parts: [part], signal }));
    },

    downloadPhoto: async (id: string, view: BodyPhotoView) => {
      if (!download) throw new Error('Body-photo downloads are not configured');
      return download({
        path: `${sessionPath(id)}/photos/${view}/content`,
        headers: { 'Cache-Control': 'no-store', Pragma: 'no-cache' },
      });
    },

    // The two consents are independent. Both are plain booleans, so swapping the arguments would
    // compile and record the wrong consent: processing comes first here, although the body lists
    // training first.
    submitSession: async (id: string, isProcessingGranted: boolean, isTrainingGranted: boolean) =>
      session(`${sessionPath(id)}/submit`, 'POST', {
        model_training: { granted: isTrainingGranted, version: 'body-photo-model-training-v1' },
        operational_processing: { granted: isProcessingGranted, version: 'body-photo-processing-v1' },
      }),

    startAnalysis: async (id: string, areMeasurementsCurrent = true) =>
      analysis(`${sessionPath(id)}/analysis`, areMeasurementsCurrent),
    retryAnalysis: async (id: string, areMeasurementsCurrent = true) =>
      analysis(`${sessionPath(id)}/analysis/retry`, areMeasurementsCurrent),
    /** Null if there is none yet. */
    getAnalysis: async (id: string) => {
      // Null has to be handled before `wholeAnalysis`, because it is a normal answer here and not
      // a damaged record.
      const reply = await request({ path: `${sessionPath(id)}/analysis` });
      return reply === null ? null : wholeAnalysis(reply);
    },
    getComparison: async (id: string) => wholeComparison(await request({ path: `${sessionPath(id)}/comparison` })),
    getTimeline: async () => ({ items: wholeTimeline(await request({ path: '/api/v1/body-progress/timeline' })) }),
  };
}

export type BodyPhotoApi = ReturnType<typeof createBodyPhotoApi>;

/**
 * The id is trimmed before it is encoded, so `" abc "` and `"abc"` give the same path.
 */
function sessionPath(id: string): string {
  if (id.trim() === '') throw new Error('A body-photo session id is required');
  return `${SESSIONS}/${pathId(id.trim())}`;
}
