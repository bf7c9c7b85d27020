/*
 * Takes uploads from `enqueue` to a final result. Each job becomes an entry, filed under its
 * idempotency key, that goes from `queued` to `uploading` and then to `completed`, `failed` or
 * `cancelled`. A retryable failure of a queueable operation puts the entry back to `queued`, where
 * it stays until the owner calls `reconnect`; nothing here listens for the connection to return.
 * The entry's promise stays pending through such retries and settles only with the final status.
 * Status and progress changes go through `update`, which reports them to `onProgress`.
 */
import { onlineManager } from '@tanstack/react-query';
import { randomUuid } from '@/platform/random';
import { type MobilePerformanceRecorder, mobilePerformanceRecorder } from '../performance/performanceRecorder';
import { type UploadOptions } from '../transport/nativeTransport';
import { isRetryableUploadError, UploadCancellationError } from './uploadFailure';
import { checkedIdempotencyKey, isQueueableUploadOperation, type UploadJob, validateUploadJob } from './uploadJob';

export type UploadStatus = 'queued' | 'uploading' | 'completed' | 'failed' | 'cancelled';

export type UploadSnapshot = {
  jobId: string;
  status: UploadStatus;
  loadedBytes: number;
  totalBytes: number;
  /** From 0 to 1. */
  fraction: number;
};

export type UploadHandle = {
  id: string;
  idempotencyKey: string;
  /** Resolves with the service's response; rejects with an `UploadCancellationError` after `cancel`. */
  promise: Promise<unknown>;
  cancel: () => void;
  getSnapshot: () => UploadSnapshot;
};

/** Sends the request; `signal` is the same as `request.signal`. */
export type UploadExecutor = (
  request: UploadOptions,
  reportLoadedBytes: (loadedBytes: number) => void,
  signal: AbortSignal,
) => Promise<unknown>;

export type UploadManagerOptions = {
  executor: UploadExecutor;
  isOnline?: () => boolean;
  idempotencyKeyFactory?: () => string;
  onProgress?: (snapshot: UploadSnapshot) => void;
  performanceRecorder?: Pick<MobilePerformanceRecorder, 'measureAsync'>;
};

type UploadEntry = {
  readonly id: string;
  readonly idempotencyKey: string;
  readonly job: UploadJob;
  readonly totalBytes: number;
  /**
   * Belongs to the entry, not to one attempt, so an abort holds for the rest of the upload's life.
   */
  readonly cancellation: AbortController;
  readonly outcome: Deferred;
  status: UploadStatus;
  loadedBytes: number;
};

/** Sends uploads, at most one at a time per idempotency key. Lives as long as the screen that owns it. */
export class UploadManager {
  /**
   * Holds unfinished uploads only, by idempotency key; `finish` removes them.
   */
  private readonly entries = new Map<string, UploadEntry>();
  private readonly options: Required<UploadManagerOptions>;

  constructor({
    executor,
    isOnline = () => onlineManager.isOnline(),
    idempotencyKeyFactory = randomUuid,
    onProgress = () => {},
    performanceRecorder = mobilePerformanceRecorder,
  }: UploadManagerOptions) {
    this.options = { executor, isOnline, idempotencyKeyFactory, onProgress, performanceRecorder };
  }

  /** A job with the idempotency key of an unfinished upload joins that upload. */
  enqueue(job: UploadJob): UploadHandle {
    // Validation throws before an entry exists, so an invalid job leaves nothing behind. A job
    // that joins another upload is validated too.
    const totalBytes = validateUploadJob(job);
    const idempotencyKey = checkedIdempotencyKey(job.idempotencyKey ?? this.options.idempotencyKeyFactory());
    // When a job joins, its own path, parts and id are dropped: the handle describes the upload
    // that came first.
    const entry = this.entries.get(idempotencyKey) ?? this.begin(job, idempotencyKey, totalBytes);
    return {
      id: entry.id,
      idempotencyKey,
      promise: entry.outcome.promise,
      // Joined handles share one entry, so cancelling through one of them cancels the upload for
      // all.
      cancel: () => this.cancel(entry),
      getSnapshot: () => snapshotOf(entry),
    };
  }

  /** Sends the queued uploads if the phone is online. */
  async reconnect(): Promise<void> {
    if (!this.options.isOnline()) return;
    // Entries that are already uploading are skipped by `attempt`. A failed upload doesn't reject
    // this promise, as the failure goes to the upload's own promise.
    await Promise.all([...this.entries.values()].map((entry) => this.attempt(entry)));
  }

  private begin(job: UploadJob, idempotencyKey: string, totalBytes: number): UploadEntry {
    const entry: UploadEntry = {
      id: job.id ?? idempotencyKey,
      idempotencyKey,
      job,
      totalBytes,
      cancellation: new AbortController(),
      outcome: createDeferred(),
      status: 'queued',
      loadedBytes: 0,
    };
    // Comes before the first report, so that an `onProgress` callback that enqueues the same key
    // joins this entry instead of starting another.
    this.entries.set(idempotencyKey, entry);
    this.options.onProgress(snapshotOf(entry));
    void this.attempt(entry);
    return entry;
  }

  private async attempt(entry: UploadEntry): Promise<void> {
    // Other operations are tried even when the phone seems offline, and then succeed or fail with
    // their request.
    const isWaiting = isQueueableUploadOperation(entry.job.operation) && !this.options.isOnline();
    if (entry.status !== 'queued' || isWaiting) return;
    // No `await` comes between the check above and this change, so overlapping `reconnect` calls
    // can't send an entry twice.
    this.update(entry, { status: 'uploading' });
    // The `async` wrapper turns an exception thrown directly by the executor into a rejection, so
    // it also reaches `handleFailure`.
    await this.options.performanceRecorder
      .measureAsync('upload', async () => this.send(entry))
      .then(
        (reply) => this.handleReply(entry, reply),
        (failure: unknown) => this.handleFailure(entry, failure),
      );
  }

  private send(entry: UploadEntry): Promise<unknown> {
    const { job, cancellation, totalBytes } = entry;
    const { signal } = cancellation;
    const request = {
      path: job.path,
      method: job.method ?? 'POST',
      headers: { ...withoutIdempotencyKey(job.headers), 'Idempotency-Key': entry.idempotencyKey },
      parts: job.parts,
      signal,
    };
    const reportLoadedBytes = (loadedBytes: number) => {
      // Ignores late reports, which would otherwise change the progress of an upload that has
      // ended or is queued again.
      if (entry.status !== 'uploading') return;
      // Keeps the fraction between 0 and 1: with a total of 10 bytes, a report of 12 counts as 10
      // and one of -1 as 0.
      this.update(entry, { loadedBytes: Math.min(Math.max(loadedBytes, 0), totalBytes) });
    };
    return this.options.executor(request, reportLoadedBytes, signal);
  }

  private handleReply(entry: UploadEntry, reply: unknown) {
    // A reply can still arrive after `cancel`. The upload then ends as cancelled, even though the
    // service has answered.
    if (entry.cancellation.signal.aborted) return this.finishCancelled(entry);
    entry.outcome.resolve(reply);
    this.finish(entry, { status: 'completed', loadedBytes: entry.totalBytes });
  }

  private handleFailure(entry: UploadEntry, failure: unknown) {
    // Must be checked first: `isRetryableUploadError` accepts errors other than `ApiError`, so a
    // cancelled check-in would go back to the queue.
    if (entry.cancellation.signal.aborted || failure instanceof UploadCancellationError) {
      this.finishCancelled(entry);
    } else if (isQueueableUploadOperation(entry.job.operation) && isRetryableUploadError(failure)) {
      // The promise stays pending and the entry keeps its key, so the next attempt sends the same
      // one. The number of attempts has no limit.
      this.update(entry, { status: 'queued' });
    } else {
      entry.outcome.reject(failure);
      this.finish(entry, { status: 'failed' });
    }
  }

  /** If the upload is running, it ends as cancelled once its request has stopped. */
  private cancel(entry: UploadEntry) {
    entry.cancellation.abort();
    // A queued entry has no request whose end could finish it. For an upload that has already
    // ended, `cancel` changes nothing.
    if (entry.status === 'queued') this.finishCancelled(entry);
  }

  private finishCancelled(entry: UploadEntry) {
    entry.outcome.reject(new UploadCancellationError());
    this.finish(entry, { status: 'cancelled' });
  }

  /** Also frees the idempotency key. */
  private finish(entry: UploadEntry, changes: Partial<UploadEntry>) {
    // The key is freed before the final report, so an `onProgress` callback can already start a
    // new upload with it.
    this.entries.delete(entry.idempotencyKey);
    this.update(entry, changes);
  }

  private update(entry: UploadEntry, changes: Partial<UploadEntry>) {
    Object.assign(entry, changes);
    this.options.onProgress(snapshotOf(entry));
  }
}

function snapshotOf({ id, status, loadedBytes, totalBytes }: UploadEntry): UploadSnapshot {
  return { jobId: id, status, loadedBytes, totalBytes, fraction: totalBytes === 0 ? 0 : loadedBytes / totalBytes };
}

/**
 * Compares names in any letter case, because HTTP does too: "idempotency-key" left beside
 * "Idempotency-Key" would be combined with it into one wrong value.
 */
function withoutIdempotencyKey(headers: Record<string, string> = {}): Record<string, string> {
  return Object.fromEntries(Object.entries(headers).filter(([name]) => name.toLowerCase() !== 'idempotency-key'));
}

type Deferred = { promise: Promise<unknown>; resolve: (value: unknown) => void; reject: (reason: unknown) => void };

function createDeferred(): Deferred {
  // The `!` holds because a promise runs its callback synchronously, so `settle` is set before it
  // is read.
  let settle!: Omit<Deferred, 'promise'>;
  const promise = new Promise<unknown>((resolve, reject) => {
    settle = { resolve, reject };
  });
  return { promise, ...settle };
}
