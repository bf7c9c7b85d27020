/*
 * Carries a meal photo from the camera or gallery through upload, analysis, correction and
 * confirmation into the food log of one day. A picked photo is uploaded, its estimate is kept in
 * the history, and the estimate is then shown and polled while it runs. Corrections, confirmation
 * and deletion act on the shown estimate and write their outcome back to that history. Uploads and
 * item actions each run one at a time, but share the error and success texts. When an answer gets
 * lost, the code looks at the service's current state before it reports a failure.
 */
import { useQueryClient } from '@tanstack/react-query';
import { useEffect, useEffectEvent, useState } from 'react';
import { isRefusal, untilGone, writeOnce } from '@/core/errors/lostAnswers';
import { isAmount, numericValue } from '@/core/numericValue';
import { readFile } from '@/platform/files';
import { type PickedPicture, picturePicker } from '@/platform/picturePicker';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { UploadCancellationError } from '@/session/uploads/uploadFailure';
import { type UploadHandle } from '@/session/uploads/UploadManager';
import { useAndroidBackHandler } from '@/shell/androidBack';
import { refreshDaily } from '../foodLog/dailyLogQueries';
import { useNutritionTrackingApi } from '../nutritionTrackingApi';
import { createFoodPhotoUploadJob, nutritionMimeTypeForAsset } from '../uploads/nutritionUploads';
import { useUploadQueue } from '../uploads/useUploadQueue';
import { useOneAtATime } from '../useOneAtATime';
import { checkedPhotoEstimate } from './foodPhotoApi';
import { type FoodPhotoEstimate, type FoodPhotoEstimateItem, type FoodPhotoItemCorrection } from './foodPhotoRecords';
import { photoErrorMessage } from './photoEstimatePresentation';
import { usePhotoHistory, usePhotoPolling } from './usePhotoHistory';

/** What the member has typed and chosen for one detected item. */
export type ItemCorrection = { amount?: string; foodId?: string };

export type FoodPhotos = ReturnType<typeof useFoodPhotos>;

type FoodPhotosOptions = {
  /** The day into which an estimate is confirmed. */
  date: string;
  /** A photo has come back that was taken while the system had closed the app behind the camera. */
  onPhotoReturned: () => void;
};

/** Meal photos on their way into the food log. It goes on while their panel is closed. */
export function useFoodPhotos({ date, onPhotoReturned }: FoodPhotosOptions) {
  const { user } = useMobileAuth();
  const api = useNutritionTrackingApi();
  const queryClient = useQueryClient();
  const queue = useUploadQueue();
  const history = usePhotoHistory();
  const { isBusy, running, run: runItemAction } = useOneAtATime();
  // A runner of its own, so `isBusy` and `running` describe item actions and not an upload.
  const { run: runChoice } = useOneAtATime();

  const [hasConsent, setHasConsent] = useState(false);
  const [previewUri, setPreviewUri] = useState<string | null>(null);
  /** Undefined until one was chosen: then it is the newest. */
  const [shownId, setShownId] = useState<string | null>();
  const [corrections, setCorrections] = useState<Record<string, ItemCorrection>>({});
  const [upload, setUpload] = useState<UploadHandle | null>(null);
  const [error, setError] = useState<string | null>(null);
  const [success, setSuccess] = useState<string | null>(null);

  const { estimates } = history;
  // Null matches no id, so after a confirmation or deletion nothing is shown, whereas undefined
  // falls back to the newest estimate.
  const current = shownId === undefined ? estimates[0] : estimates.find(({ id }) => id === shownId);

  function show(estimateId: string | null) {
    setShownId(estimateId);
    // Typed corrections are keyed by item id alone and belong to the estimate that was on screen,
    // so they must not carry over.
    setCorrections({});
  }

  usePhotoPolling(current, {
    onUpdate: history.keep,
    // A refusal ends the polling, so the member is told here.
    onRefused: (refusal) => setError(photoErrorMessage(refusal)),
  });

  // What was sent already goes on; its answer is dropped.
  useAndroidBackHandler(
    'upload',
    () => {
      upload?.cancel();
      return true;
    },
    upload !== null,
  );

  // Resolves once the estimate is stored and shown, and throws otherwise; `choose` turns the
  // failure into a message.
  async function estimate(photo: PickedPicture) {
    setPreviewUri(photo.uri);
    const mimeType = nutritionMimeTypeForAsset(photo.mimeType, photo.uri);
    // `photoErrorMessage` recognizes the word "format" in this text, so rewording it can change
    // what the member reads.
    if (!mimeType) throw new Error('Unsupported food-photo format');
    const { width, height, orientation } = photo;
    const asset = { bytes: await readFile(photo.uri), filename: 'meal-photo', height, mimeType, orientation, width };
    const handle = queue.enqueue(createFoodPhotoUploadJob({ asset, consent: true, language: 'fa' }));
    // Kept in state so that the Android back button can cancel the upload while it runs.
    setUpload(handle);
    const estimated = await handle.promise.then(checkedPhotoEstimate).catch(async (failure: unknown) => {
      // A cancellation or a refusal is final. After any other failure the photo may have reached
      // the service, so the history is searched for an estimate that wasn't known before, and the
      // original failure is thrown if there is none.
      const isDecided = failure instanceof UploadCancellationError || isRefusal(failure);
      const arrived = isDecided ? undefined : await history.findArrived();
      if (!arrived) throw failure;
      return arrived;
    });
    // Must come before `show`: `current` is looked up by id in the history, and an estimate
    // missing there would show as nothing.
    await history.keep(estimated);
    show(estimated.id);
  }

  // Shared by camera, gallery and a returned photo. A pick that yields null ends quietly, as does
  // a cancelled upload.
  const choose = (pick: () => Promise<PickedPicture | null>) =>
    runChoice(async () => {
      setError(null);
      setSuccess(null);
      try {
        const photo = await pick();
        if (photo) await estimate(photo);
      } catch (failure) {
        if (!(failure instanceof UploadCancellationError)) setError(photoErrorMessage(failure));
      } finally {
        // Runs on every outcome; a handle left behind would keep `isUploading` true and the back
        // button captured.
        setUpload(null);
      }
    });

  // Includes the user's id, so a photo taken under one account isn't asked for under another. A
  // new id also runs the effect below again.
  const purpose = `meal of ${user?.id}`;
  // An effect event sees the latest props and state, so the effect can depend on `purpose` alone
  // and doesn't ask again on each render.
  const takeUp = useEffectEvent((photo: PickedPicture | null) => {
    if (!photo) return;
    onPhotoReturned();
    // Whoever had pressed the camera button had agreed.
    setHasConsent(true);
    // Wrapped as a pick that answers at once, so it takes the same path as a fresh photo, error
    // handling included.
    void choose(async () => photo);
  });
  useEffect(() => {
    // A photo that can't be had any more is taken anew.
    picturePicker.takeInterrupted(purpose).then(takeUp, () => {});
  }, [purpose]);

  // Runs an action on the estimate shown when it was called. `deed` is the label that `isDoing`
  // compares, so both must be spelled alike, as in `remove 12` for item 12.
  const act = (deed: string, action: (shown: FoodPhotoEstimate) => Promise<void>) =>
    runItemAction(async () => {
      if (!current) return;
      setError(null);
      try {
        await action(current);
      } catch (failure) {
        setError(photoErrorMessage(failure));
      }
    }, deed);

  const changeItem = (itemId: string, correction: FoodPhotoItemCorrection) =>
    act(`${correction.remove ? 'remove' : 'correct'} ${itemId}`, async ({ id }) => {
      try {
        await history.keep(await api.correctPhotoItem(id, itemId, correction));
      } catch (failure) {
        // It may have been done all the same, and what is shown would then lead nowhere.
        const latest = await api.getPhotoEstimate(id).catch(() => null);
        if (latest) await history.keep(latest);
        const item = latest?.items.find(({ item_id }) => item_id === itemId);
        // A removal is done when the item is gone. A correction to 150 is done when the item is
        // resolved and its amount is 150.
        const isDone = correction.remove
          ? !item
          : item?.mapping_status === 'resolved' && item.estimated_amount === correction.estimated_amount;
        // The test of `latest` matters for removals: without a fresh estimate `item` is undefined
        // too, and the removal would pass as done.
        if (!latest || !isDone) throw failure;
      }
    });

  return {
    estimates,
    current,
    hasConsent,
    toggleConsent: () => setHasConsent(!hasConsent),
    previewUri,
    isUploading: upload !== null,
    isBusy,
    isDoing: (deed: 'confirm' | 'clear' | `correct ${string}` | `remove ${string}`) => running === deed,
    error,
    success,

    photograph: () => choose(() => picturePicker.photograph(purpose)),
    pickFromGallery: () => choose(() => picturePicker.pick()),

    select(estimateId: string) {
      // The preview belongs to the photo chosen last, not to an older estimate picked from the
      // history.
      setPreviewUri(null);
      show(estimateId);
    },

    correctionOf: (itemId: string): ItemCorrection => corrections[itemId] ?? {},
    // Merges by field: an amount of '150' followed by a chosen food leaves both in the entry.
    changeCorrection: (itemId: string, change: ItemCorrection) =>
      setCorrections((known) => ({ ...known, [itemId]: { ...known[itemId], ...change } })),

    correct(item: FoodPhotoEstimateItem) {
      const { amount: typed, foodId } = corrections[item.item_id] ?? {};
      // An untouched field uses the estimated amount. A field that was emptied holds '' rather
      // than undefined, so it is checked as typed and doesn't fall back.
      const amount = numericValue(typed ?? String(item.estimated_amount));
      if (!isAmount(amount)) return setError('مقدار عکس باید بیشتر از صفر باشد.');
      if (item.mapping_status === 'unresolved' && !foodId) {
        return setError('برای مورد نامشخص، یک ماده غذایی انتخاب کن.');
      }
      // Without a chosen food the spread adds nothing, so `food_id` is absent from the request
      // instead of undefined.
      const correction = { estimated_amount: amount, ...(foodId && { food_id: foodId }), remove: false } as const;
      void changeItem(item.item_id, correction);
    },

    removeItem: (itemId: string) => changeItem(itemId, { remove: true }),

    confirm: () =>
      act('confirm', async (shown) => {
        // The second and third arguments read the estimate again and test for 'confirmed', which
        // shows whether a confirmation took effect when its answer is missing.
        await writeOnce(
          () => api.confirmPhoto(shown.id, { entry_date: date }),
          () => api.getPhotoEstimate(shown.id),
          ({ status }) => status === 'confirmed',
        );
        // The new status is set locally, so the history is right without another fetch.
        await history.keep({ ...shown, status: 'confirmed', needs_user_confirmation: false });
        show(null);
        setSuccess('برآورد عکس پس از تأیید تو در ثبت امروز ذخیره شد.');
        await refreshDaily(queryClient, date);
      }),

    clear: () =>
      act('clear', async ({ id }) => {
        await untilGone(api.deletePhotoEstimate(id));
        // Reached after the deletion has succeeded; if it fails, the estimate stays in the list
        // and on screen.
        await history.remove(id);
        show(null);
        setSuccess('برآورد عکس پاک شد.');
      }),
  };
}
