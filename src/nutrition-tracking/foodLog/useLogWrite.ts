import { InvalidReplyError } from '@/core/checkedReply';
import { type DailyTrackingRecord, type TrackingEntry } from '@/food-log/dailyTrackingRecords';
import { dayIn } from '@/food-log/wholeDays';
import { mobileRequestErrorMessage } from '@/shell/connectivity/viewState';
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

type NewEntry = {
  send: () => Promise<unknown>;
  /** Whether an entry is what was sent, by all that it tells. */
  isSame: (entry: TrackingEntry) => boolean;
  onLogged?: () => void;
};

/** Logs something new. It has arrived once the day has an entry that wasn't there before. */
export function newEntry(
  api: Pick<NutritionTrackingApi, 'getDailyTracking'>,
  date: string,
  { send, isSame, onLogged }: NewEntry,
): Deed<TrackingEntry, ReadonlySet<string>> {
  const newOnes = async (known: ReadonlySet<string>, day?: DailyTrackingRecord | null) =>
    (day ?? (await api.getDailyTracking(date))).entries.filter(({ id }) => !known.has(id));
  return {
    before: async () => new Set((await api.getDailyTracking(date)).entries.map(({ id }) => id)),
    async send(known) {
      const added = await newOnes(known, dayIn(await send()));
      // The service may call it by another name, and round its weight.
      const logged = added.find(isSame) ?? added.at(-1);
      if (!logged) throw new InvalidReplyError('The day has no such entry');
      return logged;
    },
    outlastsPlace: true,
    proof: async (known) => (await newOnes(known)).find(isSame),
    onDone: onLogged,
  };
}

/** Writes a new entry. What was logged stands further down the page, so that a word says so here. */
export const useEntryWrite = <Input = void>(deedFor: (input: Input) => ReturnType<typeof newEntry> | string) =>
  useCheckedWrite(deedFor, { ...options, tellDone: ({ display_name }) => `«${display_name}» ثبت شد.` });
