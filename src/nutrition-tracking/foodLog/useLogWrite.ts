import { InvalidReplyError } from '@/core/checkedReply';
import { announce } from '@/design/accessibility/announce';
import { type TrackingEntry } from '@/food-log/dailyTrackingRecords';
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

/** Logs something new. No reply tells that it has arrived, so the day does, by an entry that wasn't there before. */
export function newEntry(
  api: Pick<NutritionTrackingApi, 'getDailyTracking'>,
  date: string,
  { send, isSame, onLogged }: NewEntry,
): Deed<unknown, ReadonlySet<string>> {
  const findIn = async (known: ReadonlySet<string>) =>
    (await api.getDailyTracking(date)).entries.find((entry) => !known.has(entry.id) && isSame(entry));
  return {
    before: async () => new Set((await api.getDailyTracking(date)).entries.map(({ id }) => id)),
    async send(known) {
      await send();
      const logged = await findIn(known);
      if (!logged) throw new InvalidReplyError('The day has no such entry');
      return logged;
    },
    proof: findIn,
    onDone() {
      announce('ثبت شد.');
      onLogged?.();
    },
  };
}
