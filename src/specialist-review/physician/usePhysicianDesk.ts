import { useQuery, useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import { type NutritionPlan } from '@/nutrition-plans/plans/nutritionPlanRecords';
import { numericValue } from '@/nutrition-tracking/numericValue';
import { useOneAtATime } from '@/nutrition-tracking/useOneAtATime';
import { useApi } from '@/session/useApi';
import { useConnectivityStatus } from '@/shell/connectivity/connectivityMonitor';
import { physicianKeys } from '@/shell/queries/queryKeys';
import {
  createPhysicianNutritionReviewApi,
  type NutritionReviewQueueItem,
  type PhysicianDecision,
  type PhysicianQueueView,
} from './physicianReviewApi';
import {
  hasRequiredPhysicianDecisionNotes,
  isPhysicianPlanReadOnly,
  physicianErrorMessage,
  samePhysicianPlanRevision,
} from './physicianReviewRules';

/** What has been typed about one case. */
type CaseWork = {
  notes: string;
  internalNotes: string;
  /** Not saved yet, by `gramsKey`. */
  grams: Record<string, string>;
};

const NOTHING_TYPED: CaseWork = { notes: '', internalNotes: '', grams: {} };

export const gramsKey = (mealId: string, foodId: string) => `${mealId}:${foodId}`;

type DeskNotice = {
  kind: 'danger' | 'success';
  text: string;
  /** Beside what was pressed; left out, at the top of the page. */
  place?: string;
};

/** One food of the shown plan, and where what becomes of it is said. */
export type FoodPlace = { mealId: string; foodId: string; place: string };

const LEAST_GRAMS = 1;
const MOST_GRAMS = 5000;

const MINUTE = 60_000;

/** What the service knows of the member beside the plan; it stays the same when the plan gets a new revision. */
const memberRecords = ['medical-context'] as const;
const memberKey = (planId: string, record: (typeof memberRecords)[number]) =>
  physicianKeys.detail(`${planId}:${record}`);

export type PhysicianDesk = ReturnType<typeof usePhysicianDesk>;

/** The physician's queues, the open case with what is typed about it, and what is done with them, one thing at a time. */
export function usePhysicianDesk() {
  const api = useApi(createPhysicianNutritionReviewApi);
  const queryClient = useQueryClient();
  const isOffline = useConnectivityStatus() === 'offline';
  const { isBusy, run } = useOneAtATime();
  const [view, setView] = useState<PhysicianQueueView>('pending');
  const [selected, setSelected] = useState<{ item: NutritionReviewQueueItem; planId: string } | null>(null);
  // Kept by case for as long as the desk is shown, so that neither an edit nor a look at the queue costs a word.
  const [works, setWorks] = useState<Record<string, CaseWork>>({});
  const [notice, setNotice] = useState<DeskNotice | null>(null);
  const [pressed, setPressed] = useState<string | null>(null);

  const planId = selected?.planId ?? 'selected';
  const access = useQuery({ queryKey: [...physicianKeys.all, 'access'], queryFn: api.getAccess, retry: false });
  const queue = useQuery({ queryKey: physicianKeys.list(view), queryFn: () => api.list(view) });
  const detail = useQuery({
    queryKey: physicianKeys.detail(planId),
    queryFn: () => api.getPlan(planId),
    enabled: selected !== null,
    // Every write reads the plan again first.
    staleTime: MINUTE,
  });
  const medicalContext = useQuery({
    queryKey: memberKey(planId, 'medical-context'),
    queryFn: () => api.getMedicalContext(planId),
    enabled: selected !== null,
  });

  const foods = useQuery({
    queryKey: [...physicianKeys.all, 'foods'],
    queryFn: api.listFoods,
    enabled: selected !== null,
    staleTime: 10 * MINUTE,
  });

  const plan = selected === null ? undefined : detail.data;
  const isReadOnly =
    isOffline ||
    (plan !== undefined &&
      (view === 'approved' ||
        selected?.item.status === 'approved' ||
        isPhysicianPlanReadOnly(plan.review_status, isOffline)));
  const work = (selected && works[selected.item.review_id]) || NOTHING_TYPED;

  function write(change: (work: CaseWork) => Partial<CaseWork>) {
    if (!selected) return;
    const { review_id } = selected.item;
    setWorks((kept) => {
      const latest = kept[review_id] ?? NOTHING_TYPED;
      return { ...kept, [review_id]: { ...latest, ...change(latest) } };
    });
  }

  const fail = (text: string, place?: string) => setNotice({ kind: 'danger', text, place });
  const succeed = (text: string, place?: string) => setNotice({ kind: 'success', text, place });

  type Operation = { button: string; place?: string; act: () => Promise<void>; onFailure?: () => Promise<unknown> };

  /** Answers whether it went through; not so when another one is still under way. */
  async function operate({ button, place, act, onFailure }: Operation): Promise<boolean> {
    let isDone = false;
    await run(async () => {
      setPressed(button);
      setNotice(null);
      try {
        await act();
        isDone = true;
      } catch (failure) {
        fail(physicianErrorMessage(failure), place);
        await onFailure?.();
      }
    });
    return isDone;
  }

  const reloadQueues = () => queryClient.invalidateQueries({ queryKey: physicianKeys.lists() });

  /** Shows the plan as it has become, unless the physician has left its case in the meantime. */
  function acceptPlan(from: string, next: NutritionPlan) {
    queryClient.setQueryData(physicianKeys.detail(next.id), next);
    for (const record of memberRecords) {
      const known = queryClient.getQueryState(memberKey(from, record));
      if (next.id !== from && known?.data !== undefined) {
        queryClient.setQueryData(memberKey(next.id, record), known.data, { updatedAt: known.dataUpdatedAt });
      }
    }
    setSelected((current) => (current?.planId === from ? { ...current, planId: next.id } : current));
    void reloadQueues();
  }

  /** The plan as the service has it, if that is still what the physician has before them. */
  async function revalidateSelected(shown: NutritionPlan): Promise<NutritionPlan | null> {
    const fresh = await api.getPlan(shown.id);
    if (samePhysicianPlanRevision(shown, fresh)) return fresh;
    acceptPlan(shown.id, fresh);
    write(() => ({ grams: {} }));
    fail('نسخهٔ پرونده تغییر کرده است؛ نسخهٔ تازه را دوباره بررسی کن.');
    return null;
  }

  const openCase = (item: NutritionReviewQueueItem) =>
    operate({
      button: item.review_id,
      onFailure: reloadQueues,
      async act() {
        if (isOffline) return fail('در حالت آفلاین امکان شروع یا بازخوانی پرونده وجود ندارد.');
        if (item.status === 'pending' || item.status === 'changes_requested') {
          await api.claim(item.review_id);
          setView('claimed');
        }
        const opened = await api.getPlan(item.plan_id);
        queryClient.setQueryData(physicianKeys.detail(opened.id), opened);
        setSelected({ item, planId: opened.id });
        void reloadQueues();
      },
    });

  const decide = (action: PhysicianDecision) =>
    operate({
      button: action,
      async act() {
        if (!plan || isReadOnly) return;
        if (action !== 'approve' && !hasRequiredPhysicianDecisionNotes(work.notes)) {
          return fail('برای درخواست اصلاح یا رد برنامه، توضیح الزامی است.');
        }
        const fresh = await revalidateSelected(plan);
        if (!fresh) return;
        const notes = work.notes.trim() || null;
        const internalNotes = work.internalNotes.trim() || null;
        acceptPlan(fresh.id, await api.action(fresh.id, fresh.id, action, notes, internalNotes));
        write(() => NOTHING_TYPED);
        succeed(action === 'approve' ? 'نسخه با موفقیت تأیید شد.' : 'تصمیم پزشک ثبت شد.');
      },
    });

  type Edit = {
    button: string;
    place: string;
    /** Sends the change of this revision, and yields the one that it makes. */
    change: (planId: string) => Promise<NutritionPlan>;
    success: string;
    successPlace?: string;
  };

  const edit = ({ button, place, change, success, successPlace = place }: Edit) =>
    operate({
      button,
      place,
      async act() {
        if (!plan || isReadOnly) return;
        const fresh = await revalidateSelected(plan);
        if (!fresh) return;
        acceptPlan(fresh.id, await change(fresh.id));
        succeed(success, successPlace);
      },
    });

  async function saveQuantity({ mealId, foodId, grams, place }: FoodPlace & { grams: number }) {
    const key = gramsKey(mealId, foodId);
    const field = `${place} grams`;
    const typed = numericValue(work.grams[key] ?? String(grams));
    if (typed === grams) return;
    // Nor for a text that is no number.
    if (!(typed >= LEAST_GRAMS && typed <= MOST_GRAMS)) return fail('مقدار باید بین ۱ تا ۵۰۰۰ گرم باشد.', field);
    const isSaved = await edit({
      button: field,
      place: field,
      change: (planId) => api.adjustFoodQuantity(planId, planId, mealId, foodId, typed),
      success: 'مقدار ماده غذایی ذخیره شد و نسخهٔ تازه ساخته شد.',
    });
    if (isSaved) write(({ grams: { [key]: _, ...others } }) => ({ grams: others }));
  }

  const replaceFood = ({ mealId, foodId, place }: FoodPlace, replacementId: string) =>
    edit({
      button: `${replacementId} ${place}`,
      place,
      change: (planId) => api.replaceFood(planId, planId, mealId, foodId, replacementId),
      success: 'جایگزینی ماده غذایی ذخیره شد و نسخهٔ تازه ساخته شد.',
    });

  const removeMeal = (mealId: string, place: string, dayPlace: string) =>
    edit({
      button: mealId,
      place,
      change: (planId) => api.removeMeal(planId, planId, mealId),
      success: 'وعده حذف شد و نسخهٔ تازه ساخته شد.',
      successPlace: dayPlace,
    });

  return {
    view,
    access,
    queue,
    detail,
    medicalContext,
    foods,
    /** The case as it stood in the queue. */
    review: selected?.item,
    work,
    isOffline,
    isReadOnly,
    isBusy,
    notice,
    /** Whether this button's operation is under way; it goes by the id of what it opens, the decision, and so on. */
    isWorking: (button: string) => isBusy && pressed === button,
    dismissNotice: () => setNotice(null),
    openCase,
    decide,
    saveQuantity,
    replaceFood,
    removeMeal,
    close: () => setSelected(null),
    showQueue(next: PhysicianQueueView) {
      setView(next);
      setSelected(null);
    },
    writeNotes: (notes: Partial<Pick<CaseWork, 'notes' | 'internalNotes'>>) => write(() => notes),
    writeGrams: (key: string, text: string) => write(({ grams }) => ({ grams: { ...grams, [key]: text } })),
  };
}
