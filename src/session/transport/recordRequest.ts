import { checkedRecord } from '@/core/checkedReply';
import { type SessionRequest } from './nativeTransport';

/** Creates a function that sends requests below `base` and checks that responses have the `needed` fields. */
export const recordRequest =
  (request: SessionRequest, base = '') =>
  async <Reply>(name: string, needed: readonly (keyof Reply)[], path: string, method = 'GET', body?: object) =>
    checkedRecord<Reply>(name, await request({ path: base + path, method, body }), needed);
