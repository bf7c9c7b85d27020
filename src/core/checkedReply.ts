import { isRecord } from './isRecord';

/** What has come is no answer to what was asked. */
export class InvalidReplyError extends Error {
  override readonly name = 'InvalidReplyError';
}

/** The reply under its type, once `isValid` has found in it what the screens count on. */
export function checkedReply<Reply>(name: string, reply: unknown, isValid: (reply: Partial<Reply>) => boolean): Reply {
  if (!isValid(reply ?? {})) throw new InvalidReplyError(`Invalid ${name} response`);
  return reply as Reply;
}

/**
 * For replies of which nothing decides anything: a Wi-Fi's login page answers 200 too. The `needed` fields are those that a
 * screen can't do without.
 */
export function checkedRecord<Reply>(name: string, reply: unknown, needed: readonly (keyof Reply)[] = []): Reply {
  return checkedReply<Reply>(name, reply, (record) => isRecord(reply) && needed.every((field) => field in record));
}

/** Like `checkedRecord`, where a bare list of records is due. */
export function checkedList<Item>(name: string, reply: unknown): Item[] {
  return checkedReply<Item[]>(name, reply, () => Array.isArray(reply) && reply.every(isRecord));
}

/** The records of a list within a reply: a missing list is empty, and what is no record in it says nothing. */
export const recordsOf = <Item>(list: unknown): Item[] =>
  Array.isArray(list) ? (list.filter(isRecord) as Item[]) : [];
