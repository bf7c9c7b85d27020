/*
 * Checks the upload queue through the handles that `enqueue` returns. Most tests use a stub
 * executor that answers "stored", so they can count requests and inspect them. The cancellation
 * test instead puts the real executor and native transport over a fake `fetch`, to see the abort
 * reach the connection.
 */
import { ApiError, TransportError } from '@/core/errors/apiError';
import { createNativeTransport } from '../transport/nativeTransport';
import { createTransportUploadExecutor } from './transportUploadExecutor';
import { type UploadExecutor, UploadManager, type UploadManagerOptions } from './UploadManager';
import { type UploadJob, validateUploadJob } from './uploadJob';

/**
 * Its 10 bytes are what the size limits and progress figures below are based on.
 */
const file = { name: 'file', bytes: new Uint8Array(10), filename: 'meal.jpg', contentType: 'image/jpeg' };
/**
 * A photo upload fails at once when its request fails, while the check-in below may wait and be
 * sent again.
 */
const photo: UploadJob = { path: '/api/v1/photos', parts: [file], operation: 'photo', idempotencyKey: 'photo-key-1' };
const checkIn: UploadJob = { ...photo, operation: 'check-in' };

/**
 * Online, and with an executor that succeeds, unless a test passes other options.
 */
function createQueue(options: Partial<UploadManagerOptions> = {}) {
  const executor = jest.fn<ReturnType<UploadExecutor>, Parameters<UploadExecutor>>().mockResolvedValue('stored');
  return { executor, queue: new UploadManager({ executor, isOnline: () => true, ...options }) };
}

// Each row changes a valid photo job just enough to break one rule. Several rows share a message,
// so the title includes the row number.
test.each<[message: string, change: Partial<UploadJob>]>([
  ['An upload path is required', { path: ' ' }],
  ['An upload requires at least one non-empty file', { parts: [] }],
  ['An upload requires at least one non-empty file', { parts: [{ name: 'note', value: 'text' }] }],
  ['An upload requires at least one non-empty file', { parts: [{ ...file, bytes: new Uint8Array() }] }],
  ['Upload size limit must be a positive integer', { maxBytes: 0 }],
  ['Upload size limit must be a positive integer', { maxBytes: 1.5 }],
  ['Each multipart part must contain exactly one value', { parts: [{ name: 'file' }] }],
  ['Each multipart part must contain exactly one value', { parts: [{ ...file, value: 'text' } as never] }],
  ['Uploaded filenames must be safe and non-empty', { parts: [{ ...file, filename: '../meal.jpg' }] }],
  ['Uploaded filenames must be safe and non-empty', { parts: [{ ...file, filename: 'meal\t.jpg' }] }],
  ['Uploaded files require a content type', { parts: [{ ...file, contentType: undefined }] }],
  ['Unsupported upload content type: image/jpeg', { allowedContentTypes: ['image/png'] }],
  ['Upload exceeds its size limit', { parts: [file, file], maxBytes: 19 }],
  ['Idempotency keys must be 8-128 non-whitespace characters', { idempotencyKey: '7 chars' }],
  ['Idempotency keys must be 8-128 non-whitespace characters', { idempotencyKey: 'k'.repeat(129) }],
])('an invalid upload is not sent and throws "%s" (row %#)', (message, change) => {
  const { executor, queue } = createQueue();
  // `enqueue` itself throws here, so an invalid job never gets a handle or a promise.
  expect(() => queue.enqueue({ ...photo, ...change })).toThrow(
    expect.objectContaining({ name: 'UploadValidationError', code: 'INVALID_UPLOAD', message }),
  );
  expect(executor).not.toHaveBeenCalled();
});

test('only files count towards the size limit of an upload', () => {
  // The text adds nothing: two files of 10 bytes make exactly 20, which the limit still allows.
  // With a limit of 19, the same files are refused in the table above.
  const parts = [{ name: 'note', value: 'text' }, file, file];
  expect(validateUploadJob({ ...photo, parts, maxBytes: 20 })).toBe(20);
});

test('uploads with the same idempotency key share one request until it has completed', async () => {
  const { executor, queue } = createQueue();
  // The lower-case header must give way to the job's own key, while the unrelated header must get
  // through.
  const first = queue.enqueue({ ...photo, headers: { 'idempotency-key': 'other', 'Accept-Language': 'fa' } });
  // Only the key decides whether uploads are joined. The different path is dropped, and the
  // request goes to the first job's path.
  const second = queue.enqueue({ ...photo, path: '/api/v1/elsewhere' });

  expect(second.promise).toBe(first.promise);
  await expect(first.promise).resolves.toBe('stored');
  // The second handle reads the same entry as the first, so it also shows the finished upload.
  expect(second.getSnapshot()).toEqual({
    jobId: 'photo-key-1',
    status: 'completed',
    loadedBytes: 10,
    totalBytes: 10,
    fraction: 1,
  });
  expect(executor).toHaveBeenCalledTimes(1);
  expect(executor.mock.calls[0]?.[0]).toMatchObject({ path: '/api/v1/photos', method: 'POST', parts: [file] });
  expect(executor.mock.calls[0]?.[0].headers).toEqual({ 'Accept-Language': 'fa', 'Idempotency-Key': 'photo-key-1' });

  // Completion has freed the key, so the same job now starts a second request.
  await queue.enqueue(photo).promise;
  expect(executor).toHaveBeenCalledTimes(2);
});

test('cancelling stops the transfer under way', async () => {
  let connection: AbortSignal | null | undefined;
  const transport = createNativeTransport({
    apiBaseUrl: 'https://service.example',
    trustedOrigin: null,
    // This `fetch` never settles, so the upload can end only if the transport reacts to the abort
    // signal. The signal is kept to show that the abort gets as far as the connection.
    fetchImpl: (_, { signal }) => {
      connection = signal;
      return new Promise(() => {});
    },
  });
  const upload = createQueue({ executor: createTransportUploadExecutor(transport) }).queue.enqueue(photo);
  // The status has already changed when `enqueue` returns, because the first attempt starts
  // synchronously.
  expect(upload.getSnapshot().status).toBe('uploading');
  expect(connection?.aborted).toBe(false);

  upload.cancel();

  await expect(upload.promise).rejects.toMatchObject({ code: 'UPLOAD_CANCELLED' });
  expect(connection?.aborted).toBe(true);
  expect(upload.getSnapshot().status).toBe('cancelled');
});

test('an upload queued offline is sent after reconnecting, unless it was cancelled', async () => {
  let isOnline = false;
  const { executor, queue } = createQueue({ isOnline: () => isOnline });
  const waiting = queue.enqueue(checkIn);
  const unwanted = queue.enqueue({ ...checkIn, idempotencyKey: 'photo-key-2' });
  // Reconnecting while still offline must leave the upload queued.
  await queue.reconnect();
  expect(waiting.getSnapshot().status).toBe('queued');

  unwanted.cancel();
  // No request is running that could end this upload, so `cancel` has to reject the promise
  // itself.
  await expect(unwanted.promise).rejects.toMatchObject({ code: 'UPLOAD_CANCELLED' });
  isOnline = true;
  await queue.reconnect();

  await expect(waiting.promise).resolves.toBe('stored');
  // The one call is for the waiting upload; the cancelled one was never sent.
  expect(executor).toHaveBeenCalledTimes(1);
});

// An upload goes back to the queue only if its operation is queueable and the failure is
// retryable. The 400 row breaks the second condition, and the photo rows break the first.
test.each([
  { job: checkIn, failure: new ApiError(503, 'Busy'), status: 'queued' },
  { job: checkIn, failure: new TransportError('network'), status: 'queued' },
  { job: checkIn, failure: new ApiError(400, 'Refused'), status: 'failed' },
  { job: photo, failure: new ApiError(503, 'Busy'), status: 'failed' },
  { job: photo, failure: new TransportError('network'), status: 'failed' },
])('a $job.operation upload has status $status after "$failure.message"', async ({ job, failure, status }) => {
  const { executor, queue } = createQueue();
  // Only the first attempt fails, so a second one would get "stored".
  executor.mockRejectedValueOnce(failure);
  const upload = queue.enqueue(job);
  // The handler is attached before anything can fail, or a rejection during the wait below would
  // count as unhandled. It also turns the failure into a value that can be compared.
  const outcome = upload.promise.catch((error: unknown) => error);
  // Lets the pending promise callbacks run, so that the failure has been handled before the status
  // is read.
  await new Promise(setImmediate);
  expect(upload.getSnapshot().status).toBe(status);

  await queue.reconnect();

  expect(await outcome).toBe(status === 'queued' ? 'stored' : failure);
  // A retry has to repeat the key of the first attempt. A failed upload shows one key, because
  // reconnecting doesn't send it again.
  const keys = executor.mock.calls.map(([request]) => request.headers?.['Idempotency-Key']);
  expect(keys).toEqual(status === 'queued' ? ['photo-key-1', 'photo-key-1'] : ['photo-key-1']);
});
