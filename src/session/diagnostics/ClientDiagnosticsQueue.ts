/*
 * Accepts failure events, refuses invalid and repeated ones, and uploads the rest in order, one
 * batch at a time. `enqueue` starts a flush, which loops until the queue is empty or an upload
 * fails; then a timer starts the next flush after a growing delay. Events leave the array only
 * after their upload has succeeded, so a failed batch stays at the front. `clear` may run during
 * an upload: the flush notices it through `epoch` and leaves the new contents alone.
 */
import { isClientDiagnosticEvent, type ClientDiagnosticEvent } from './clientDiagnosticEvent';

type ClientDiagnosticsQueueOptions = {
  send: (batch: { events: ClientDiagnosticEvent[] }) => Promise<unknown>;
  now?: () => number;
  schedule?: (task: () => void, delayMilliseconds: number) => unknown;
  cancel?: (timer: unknown) => void;
};

const CAPACITY = 30;
const BATCH_SIZE = 10;
const REPEAT_WINDOW_MILLISECONDS = 60_000;
const REMEMBERED_KEYS = 128;
const MOST_RETRIES = 3;

/** Holds failure events in memory, drops repeats and sends the rest in small batches. */
export class ClientDiagnosticsQueue {
  private readonly options: Required<ClientDiagnosticsQueueOptions>;
  private events: ClientDiagnosticEvent[] = [];
  /**
   * How many events at the front of `events` are being uploaded. `enqueue` must not remove these,
   * as the splice after a successful upload counts on them.
   */
  private batchInFlight = 0;
  private retries = 0;
  private retryTimer: unknown = null;
  private flushInProgress: Promise<void> | null = null;
  private readonly acceptedAt = new Map<string, number>();
  /** Counts the calls of `clear`. A running flush stops when it changes. */
  private epoch = 0;

  constructor({
    send,
    now = Date.now,
    schedule = (task, delay) => setTimeout(task, delay),
    cancel = (timer) => clearTimeout(timer as ReturnType<typeof setTimeout>),
  }: ClientDiagnosticsQueueOptions) {
    this.options = { send, now, schedule, cancel };
  }

  /** Returns false if the event is invalid or repeats one of the last minute. */
  enqueue(event: ClientDiagnosticEvent): boolean {
    if (!isClientDiagnosticEvent(event) || this.isRepeat(event)) return false;
    // Drops the oldest event that isn't part of the batch in flight.
    if (this.events.length >= CAPACITY) this.events.splice(this.batchInFlight, 1);
    this.events.push(event);
    // Once the count has reached its limit, a new event starts the delays afresh. Below the limit
    // the count stays, and a further failure waits longer than the last.
    if (this.retries >= MOST_RETRIES) this.retries = 0;
    void this.flush();
    return true;
  }

  size(): number {
    return this.events.length;
  }

  clear(): void {
    this.epoch += 1;
    this.cancelRetry();
    this.events = [];
    this.batchInFlight = 0;
    this.retries = 0;
    this.acceptedAt.clear();
  }

  /** Resolves when the flush has ended, even if it failed. */
  flush(): Promise<void> {
    if (this.flushInProgress) return this.flushInProgress;
    this.cancelRetry();
    if (this.events.length === 0) return Promise.resolve();

    const { epoch } = this;
    this.flushInProgress = this.flushQueued().then(() => {
      this.flushInProgress = null;
      // Only a flush cut short by `clear` restarts here. After a failed upload events remain too,
      // but they must wait for the retry timer.
      if (epoch !== this.epoch && this.events.length > 0) void this.flush();
    });
    return this.flushInProgress;
  }

  private async flushQueued(): Promise<void> {
    const { epoch } = this;
    while (this.events.length > 0) {
      const batch = this.events.slice(0, BATCH_SIZE);
      this.batchInFlight = batch.length;
      const isSent = await this.trySending(batch);
      // After a `clear` the array holds other events, which the splice below would remove unsent.
      if (epoch !== this.epoch) return;

      this.batchInFlight = 0;
      if (!isSent) return this.scheduleRetry();
      this.events.splice(0, batch.length);
      this.retries = 0;
    }
  }

  private async trySending(events: ClientDiagnosticEvent[]): Promise<boolean> {
    try {
      await this.options.send({ events });
      return true;
    } catch {
      return false;
    }
  }

  private scheduleRetry(): void {
    this.retries += 1;
    // The delays are 1000, 2000 and 4000 ms for `retries` 1, 2 and 3; a fourth failure in a row
    // schedules nothing.
    if (this.retries > MOST_RETRIES) return;
    this.retryTimer = this.options.schedule(() => void this.flush(), 1000 * 2 ** (this.retries - 1));
  }

  private cancelRetry(): void {
    if (this.retryTimer !== null) this.options.cancel(this.retryTimer);
    this.retryTimer = null;
  }

  /**
   * Also remembers a new event as accepted, so it must run once per event and only after
   * validation. A repeat doesn't renew the stored time, so a lasting failure gets through once a
   * minute.
   */
  private isRepeat(event: ClientDiagnosticEvent): boolean {
    const now = this.options.now();
    for (const [key, time] of this.acceptedAt) {
      if (now - time >= REPEAT_WINDOW_MILLISECONDS) this.acceptedAt.delete(key);
    }

    // Request ID and duration are left out because they differ between occurrences of one failure.
    // Valid fields can't contain `|`, so the parts can't run into each other; missing ones become
    // empty.
    const key = [
      event.component,
      event.operation,
      event.stage,
      event.error_code,
      event.http_status,
      event.exception_type,
      event.source_location,
    ].join('|');
    if (this.acceptedAt.has(key)) return true;

    // A Map keeps insertion order and a key is set only when absent, so the first key is the
    // oldest.
    if (this.acceptedAt.size >= REMEMBERED_KEYS) this.acceptedAt.delete([...this.acceptedAt.keys()][0]!);
    this.acceptedAt.set(key, now);
    return false;
  }
}
