import { isRecord } from './isRecord';

/** The service's response doesn't have the expected shape. */
export class InvalidReplyError extends Error {
  override readonly name = 'InvalidReplyError';
}

export function checkedReply<Reply>(name: string, reply: unknown, isValid: (reply: Partial<Reply>) => boolean): Reply {
  if (!isValid(reply ?? {})) throw new InvalidReplyError(`Invalid ${name} response`);
  return reply as Reply;
}

/** Checks only that the reply is a record with the `needed` fields, which a screen can't do without. */
export function checkedRecord<Reply>(name: string, reply: unknown, needed: readonly (keyof Reply)[] = []): Reply {
  return checkedReply<Reply>(name, reply, (record) => isRecord(reply) && needed.every((field) => field in record));
}

/** Like `checkedRecord`, for a reply that is a list of records. */
export function checkedList<Item>(name: string, reply: unknown): Item[] {
  return checkedReply<Item[]>(name, reply, () => Array.isArray(reply) && reply.every(isRecord));
}

/** Reads a list within a reply: a missing list is empty, and entries that aren't records are dropped. */
export const recordsOf = <Item>(list: unknown): Item[] =>
  Array.isArray(list) ? (list.filter(isRecord) as Item[]) : [];
