import { emptyOutbox, type Outbox } from './outbox';

const outboxes = new Map<string, Outbox>();
const listeners = new Set<() => void>();

/** Outboxes outlive their screens: neither leaving one nor an expired session loses what was written. */
export const keptOutboxes = {
  read: (conversation: string): Outbox => outboxes.get(conversation) ?? emptyOutbox,
  keep(conversation: string, outbox: Outbox) {
    outboxes.set(conversation, outbox);
    listeners.forEach((listener) => listener());
  },
  subscribe(listener: () => void) {
    listeners.add(listener);
    return () => listeners.delete(listener);
  },
};
