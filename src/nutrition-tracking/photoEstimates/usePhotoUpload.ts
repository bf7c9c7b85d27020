import { useEffect, useEffectEvent, useState } from 'react';
import { readFile } from '@/platform/files';
import { type PickedPicture, picturePicker } from '@/platform/picturePicker';
import { randomUuid } from '@/platform/random';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { type UploadJob } from '@/session/uploads/uploadJob';
import { useIsUnderway } from '@/shell/queries/useWrite';
import { createFoodPhotoUploadJob, nutritionMimeTypeForAsset } from '../uploads/nutritionUploads';
import { useCancellableUpload } from '../uploads/useCancellableUpload';
import { useCheckedWrite } from '../useCheckedWrite';
import { checkedPhotoEstimate } from './foodPhotoApi';
import { type FoodPhotoEstimate } from './foodPhotoRecords';
import { photoErrorMessage } from './photoEstimatePresentation';

const SUBJECT = 'meal photo';

export type PhotoUpload = ReturnType<typeof usePhotoUpload>;

type PhotoUploadOptions = {
  /** Sent without a press. */
  returnedPhoto: PickedPicture | null;
  onPhoto: (photo: PickedPicture) => void;
  onEstimate: (estimate: FoodPhotoEstimate) => void;
};

/** Takes or picks a meal's photo and sends it to be estimated. */
export function usePhotoUpload({ returnedPhoto, onPhoto, onEstimate }: PhotoUploadOptions) {
  const purpose = usePhotoPurpose();
  const { isUploading, upload } = useCancellableUpload();
  /** The meal may be eaten before there is a connection again. Under its key it is the same photo, however often it is sent. */
  const [unsent, setUnsent] = useState<UploadJob | null>(null);
  const { failure, isBusy, run } = useCheckedWrite(
    (prepare: () => Promise<UploadJob | null>) => ({
      before: prepare,
      async send(job: UploadJob | null) {
        const reply = job && (await upload(job));
        return reply && checkedPhotoEstimate(reply.body);
      },
      outlastsPlace: true,
      // Under one key, so that the service takes it as one.
      isRepeatable: true,
      onDone(estimate: FoodPhotoEstimate | null) {
        if (!estimate) return;
        setUnsent(null);
        onEstimate(estimate);
      },
    }),
    { subject: SUBJECT, tell: (error) => ({ message: photoErrorMessage(error) }) },
  );
  const isAnyUnderway = useIsUnderway(SUBJECT);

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
    /** A photo is on its way, from this opening of the page or an earlier one. */
    isAnyUnderway,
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

/** Names for whom and for what the camera was opened. */
const usePhotoPurpose = () => `meal of ${useMobileAuth().user?.id}`;

/** Hears of a photo that was taken while the system had closed the app behind the camera. */
export function useReturnedPhoto(onReturn: (photo: PickedPicture) => void): void {
  const purpose = usePhotoPurpose();
  const takeUp = useEffectEvent((photo: PickedPicture | null) => photo && onReturn(photo));
  useEffect(() => {
    // A photo that can't be had any more is taken anew.
    picturePicker.takeInterrupted(purpose).then(takeUp, () => {});
  }, [purpose]);
}
