import { useQueryClient } from '@tanstack/react-query';
import { announce } from '@/design/accessibility/announce';
import { type DailyTrackingRecord, type TrackingEntry } from '@/food-log/dailyTrackingRecords';
import { mobileRequestErrorMessage } from '@/shell/connectivity/viewState';
import { ifSoon } from '@/shell/queries/ifSoon';
import { nutritionKeys } from '@/shell/queries/queryKeys';
import { type Write } from '@/shell/queries/useWrite';
import { useCheckedWrite } from '@/shell/queries/useCheckedWrite';
import { type NutritionTrackingApi } from '../nutritionTrackingApi';

export const nutritionTrackingError = (error: unknown): string =>
  mobileRequestErrorMessage(error, 'ثبت تغذیه انجام نشد؛ اتصال و وضعیت برنامه را بررسی کن.');

const options = { subject: 'food log', tell: (error: unknown) => ({ message: nutritionTrackingError(error) }) };

/** A write to the food log. Each page runs only one at a time. */
export const useLogWrite = <Input = void, Reply = unknown, Before = unknown>(
  writeFor: (input: Input) => Write<Reply, Before> | string,
) => useCheckedWrite(writeFor, options);

/** For writes whose response is the whole day, which replaces the cached one. */
export function useDayWrite<Input>(date: string, send: (input: Input) => Promise<DailyTrackingRecord>) {
  const queryClient = useQueryClient();
  return useLogWrite((input: Input) => ({
    send: () => send(input),
    isRepeatable: true,
    onDone(day: DailyTrackingRecord) {
      queryClient.setQueryData(nutritionKeys.tracking(date), day);
      announce('ذخیره شد.');
    },
  }));
}

type NewEntry = {
  name: string;
  send: () => Promise<unknown>;
  /** Whether an entry has the same content as the new one. */
  isSame: (entry: TrackingEntry) => boolean;
  onLogged?: () => void;
};

/** Creates the write that logs an entry. If the response is lost, it looks for a new entry with the same content. */
export function newEntry(
  api: Pick<NutritionTrackingApi, 'getDailyTracking'>,
  date: string,
  { name, send, isSame, onLogged }: NewEntry,
): Write<string, TrackingEntry[] | null> {
  const sameEntries = async () => (await api.getDailyTracking(date)).entries.filter(isSame);
  return {
    before: () => ifSoon(sameEntries()),
    send: () => send().then(() => name),
    outlastsCaller: true,
    proof: async (known) =>
      known && (await sameEntries()).some(({ id }) => known.every((old) => old.id !== id)) ? name : null,
    onDone: onLogged,
  };
}

/** Logs a new entry, and confirms it beside the button: the entry itself appears further down the page. */
export const useEntryWrite = <Input = void>(writeFor: (input: Input) => ReturnType<typeof newEntry> | string) =>
  useCheckedWrite(writeFor, { ...options, tellDone: (name) => `«${name}» ثبت شد.` });
