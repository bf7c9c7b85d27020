/*
 * Adapts the session transport to the executor that `UploadManager` expects. Progress has just two
 * steps: zero before the request and the size of all files after the reply.
 */
import { type SessionUpload } from '../transport/nativeTransport';
import { UploadCancellationError } from './uploadFailure';
import { type UploadExecutor } from './UploadManager';

export function createTransportUploadExecutor(transport: { upload: SessionUpload }): UploadExecutor {
  return async (request, reportLoadedBytes, signal) => {
    if (signal.aborted) throw new UploadCancellationError();
    reportLoadedBytes(0);
    const reply = await transport.upload({ ...request, signal });
    // The signal may have been aborted while the reply was on its way.
    if (signal.aborted) throw new UploadCancellationError();
    reportLoadedBytes(request.parts.reduce((sum, { bytes }) => sum + (bytes?.length ?? 0), 0));
    return reply;
  };
}
