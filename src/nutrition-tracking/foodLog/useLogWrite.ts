import { InvalidReplyError } from '@/core/checkedReply';
import { announce } from '@/design/accessibility/announce';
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
): Deed<unknown, ReadonlySet<string>> {
  const findIn = async (known: ReadonlySet<string>, day?: DailyTrackingRecord | null) =>
    (day ?? (await api.getDailyTracking(date))).entries.find((entry) => !known.has(entry.id) && isSame(entry));
  return {
    before: async () => new Set((await api.getDailyTracking(date)).entries.map(({ id }) => id)),
    async send(known) {
      const logged = await findIn(known, dayIn(await send()));
      if (!logged) throw new InvalidReplyError('The day has no such entry');
      return logged;
    },
    proof: (known) => findIn(known),
    onDone() {
      announce('ثبت شد.');
      onLogged?.();
    },
  };
}
