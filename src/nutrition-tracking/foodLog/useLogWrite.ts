import { useQueryClient } from '@tanstack/react-query';
import { announce } from '@/design/accessibility/announce';
import { type DailyTrackingRecord, type TrackingEntry } from '@/food-log/dailyTrackingRecords';
import { mobileRequestErrorMessage } from '@/shell/connectivity/viewState';
import { ifSoon } from '@/shell/queries/ifSoon';
import { nutritionKeys } from '@/shell/queries/queryKeys';
import { type Deed } from '@/shell/queries/useWrite';
import { type NutritionTrackingApi } from '../nutritionTrackingApi';
import { useCheckedWrite } from '../useCheckedWrite';

export const nutritionTrackingError = (error: unknown): string =>
  mobileRequestErrorMessage(error, 'ثبت تغذیه انجام نشد؛ اتصال و وضعیت برنامه را بررسی کن.', {
    audience: 'member',
    context: 'nutrition',
  });

const options = { subject: 'food log', tell: (error: unknown) => ({ message: nutritionTrackingError(error) }) };

/** Writes to the food log. All that can be pressed on its page takes turns. */
export const useLogWrite = <Input = void, Reply = unknown, Before = unknown>(
  deedFor: (input: Input) => Deed<Reply, Before> | string,
) => useCheckedWrite(deedFor, options);

/** For a write that the service answers with the whole day: that takes the place of the one shown. */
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
  /** Whether an entry is what was sent, by all that it tells. */
  isSame: (entry: TrackingEntry) => boolean;
  onLogged?: () => void;
};

/** Logs something new and yields its name. Without an answer it has arrived if the day has it and hadn't before. */
export function newEntry(
  api: Pick<NutritionTrackingApi, 'getDailyTracking'>,
  date: string,
  { name, send, isSame, onLogged }: NewEntry,
): Deed<string, TrackingEntry[] | null> {
  const sameEntries = async () => (await api.getDailyTracking(date)).entries.filter(isSame);
  return {
    before: () => ifSoon(sameEntries()),
    send: () => send().then(() => name),
    outlastsPlace: true,
    proof: async (known) =>
      known && (await sameEntries()).some(({ id }) => known.every((old) => old.id !== id)) ? name : null,
    onDone: onLogged,
  };
}

/** Writes a new entry. What was logged stands further down the page, so that a word says so here. */
export const useEntryWrite = <Input = void>(deedFor: (input: Input) => ReturnType<typeof newEntry> | string) =>
  useCheckedWrite(deedFor, { ...options, tellDone: (name) => `«${name}» ثبت شد.` });
