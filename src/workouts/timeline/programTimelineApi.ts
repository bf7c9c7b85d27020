/*
 * Fetches today's program timeline for a time zone and rejects a reply in the wrong format.
 */
import { checkedRecord } from '@/core/checkedReply';
import { type SessionRequest } from '@/session/transport/nativeTransport';
import { type ProgramTimelineToday } from './programTimelineRecords';

export const createProgramTimelineApi = (request: SessionRequest) => ({
  // Encoding turns the slash in `Asia/Tehran` into `%2F`.
  getToday: async (timezone: string) =>
    checkedRecord<ProgramTimelineToday>(
      'program timeline',
      await request({ path: `/api/v1/program-timeline/today?timezone=${encodeURIComponent(timezone)}` }),
      ['local_date'],
    ),
});
