import { resolvedIanaTimeZone } from '@/core/calendar/tehranTime';
import { InvalidReplyError } from '@/core/checkedReply';
import { type SessionRequest } from '@/session/transport/nativeTransport';
import { createProgressApi, type ProgressApi } from './progressApi';
import {
  type BodyMeasurementEntry,
  measurementFields,
  progressMetrics,
  type ProgressOverviewRecord,
} from './progressRecords';

/** The reply to a measurement tells nothing, so that the progress has to: a Wi-Fi's login page answers 200 too. */
export function createCheckedProgressApi(request: SessionRequest): ProgressApi {
  const api = createProgressApi(request);
  return {
    ...api,
    async recordMeasurement(entry) {
      const reply = await api.recordMeasurement(entry);
      const overview = await api.overview('week', resolvedIanaTimeZone());
      if (!isRecorded(entry, overview)) throw new InvalidReplyError('The progress has no such measurement');
      return reply;
    },
  };
}

const isRecorded = (entry: BodyMeasurementEntry, { body_measurements }: ProgressOverviewRecord) =>
  progressMetrics.every((metric) => {
    const measured = entry[measurementFields[metric]];
    // The service may round what it keeps.
    return (
      measured === undefined || body_measurements[metric].points.some(({ value }) => Math.abs(value - measured) < 0.1)
    );
  });
