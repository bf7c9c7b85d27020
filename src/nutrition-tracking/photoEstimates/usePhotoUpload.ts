import { useEffect, useEffectEvent, useState } from 'react';
import { readFile } from '@/platform/files';
import { type PickedPicture, picturePicker } from '@/platform/picturePicker';
import { randomUuid } from '@/platform/random';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { type UploadJob } from '@/session/uploads/uploadJob';
import { useIsWritePending } from '@/shell/queries/useWrite';
import { useCheckedWrite } from '@/shell/queries/useCheckedWrite';
import { createFoodPhotoUploadJob, nutritionMimeTypeForAsset } from '../uploads/nutritionUploads';
import { useCancellableUpload } from '../uploads/useCancellableUpload';
import { checkedPhotoEstimate } from './foodPhotoApi';
import { type FoodPhotoEstimate } from './foodPhotoRecords';
import { photoErrorMessage } from './photoEstimatePresentation';

const SUBJECT = 'meal photo';

export type PhotoUpload = ReturnType<typeof usePhotoUpload>;

type PhotoUploadOptions = {
  /** From `useReturnedPhoto`. Uploaded at once, without a press. */
  returnedPhoto: PickedPicture | null;
  onPhoto: (photo: PickedPicture) => void;
  onEstimate: (estimate: FoodPhotoEstimate) => void;
};

/** Takes or picks the photo of a meal and uploads it for an estimate. */
export function usePhotoUpload({ returnedPhoto, onPhoto, onEstimate }: PhotoUploadOptions) {
  const purpose = usePhotoPurpose();
  const { isUploading, upload } = useCancellableUpload();
  /** Kept until the upload succeeds, so that the member can retry with the same photo. */
  const [unsent, setUnsent] = useState<UploadJob | null>(null);
  const { failure, isBusy, run } = useCheckedWrite(
    (prepare: () => Promise<UploadJob | null>) => ({
      before: prepare,
      async send(job: UploadJob | null) {
        const reply = job && (await upload(job));
        return reply && checkedPhotoEstimate(reply.body);
      },
      outlastsCaller: true,
      // The idempotency key prevents a second estimate.
      isRepeatable: true,
      onDone(estimate: FoodPhotoEstimate | null) {
        if (!estimate) return;
        setUnsent(null);
        onEstimate(estimate);
      },
    }),
    { subject: SUBJECT, tell: (error) => ({ message: photoErrorMessage(error) }) },
  );
  const isAnyPending = useIsWritePending(SUBJECT);

  const send = (pick: () => Promise<PickedPicture | null>) =>
    run(async () => {
      const photo = await pick();
      if (!photo) return null;
      onPhoto(photo);
      setUnsent(null);
      const job = await photoJob(photo);
      setUnsent(job);
      return job;
    });

  const sendReturned = useEffectEvent(() => returnedPhoto && send(async () => returnedPhoto));
  useEffect(() => void sendReturned(), [returnedPhoto]);

  return {
    isUploading,
    isBusy,
    /** True while any meal photo is being sent, even if the member has left the page and returned. */
    isAnyPending,
    failure,
    photograph: () => send(() => picturePicker.photograph(purpose)),
    pickFromGallery: () => send(() => picturePicker.pick()),
    tryAgain: unsent ? () => run(async () => unsent) : undefined,
  };
}

async function photoJob(photo: PickedPicture): Promise<UploadJob> {
  const mimeType = nutritionMimeTypeForAsset(photo.mimeType, photo.uri);
  if (!mimeType) throw new Error('Unsupported food-photo format');
  const { width, height, orientation } = photo;
  const asset = { bytes: await readFile(photo.uri), filename: 'meal-photo', height, mimeType, orientation, width };
  return createFoodPhotoUploadJob({ asset, consent: true, idempotencyKey: randomUuid(), language: 'fa' });
}

/** Identifies the screen and the user, so that `takeInterrupted` returns the photo to nobody else. */
const usePhotoPurpose = () => `meal of ${useMobileAuth().user?.id}`;

/** Picks up a photo if Android closed the app while the camera was open. */
export function useReturnedPhoto(onReturn: (photo: PickedPicture) => void): void {
  const purpose = usePhotoPurpose();
  const takeUp = useEffectEvent((photo: PickedPicture | null) => photo && onReturn(photo));
  useEffect(() => {
    // Errors are ignored: the member can take another photo.
    picturePicker.takeInterrupted(purpose).then(takeUp, () => {});
  }, [purpose]);
}
