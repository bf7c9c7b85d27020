import { useEffect, useEffectEvent } from 'react';
import { readFile } from '@/platform/files';
import { type PickedPicture, picturePicker } from '@/platform/picturePicker';
import { randomUuid } from '@/platform/random';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { type UploadJob } from '@/session/uploads/uploadJob';
import { createFoodPhotoUploadJob, nutritionMimeTypeForAsset } from '../uploads/nutritionUploads';
import { useCancellableUpload } from '../uploads/useCancellableUpload';
import { useCheckedWrite } from '../useCheckedWrite';
import { checkedPhotoEstimate } from './foodPhotoApi';
import { type FoodPhotoEstimate } from './foodPhotoRecords';
import { photoErrorMessage } from './photoEstimatePresentation';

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
  const { failure, isBusy, run } = useCheckedWrite(
    (pick: () => Promise<PickedPicture | null>) => ({
      async before() {
        const photo = await pick();
        if (photo) onPhoto(photo);
        return photo && photoJob(photo);
      },
      async send(job: UploadJob | null) {
        const reply = job && (await upload(job));
        return reply && checkedPhotoEstimate(reply.body);
      },
      // Under one key, so that the service takes it as one.
      isRepeatable: true,
      onDone: (estimate: FoodPhotoEstimate | null) => estimate && onEstimate(estimate),
    }),
    { tell: (error) => ({ message: photoErrorMessage(error) }) },
  );

  const sendReturned = useEffectEvent(() => returnedPhoto && run(async () => returnedPhoto));
  useEffect(() => void sendReturned(), [returnedPhoto]);

  return {
    isUploading,
    isBusy,
    failure,
    photograph: () => run(() => picturePicker.photograph(purpose)),
    pickFromGallery: () => run(() => picturePicker.pick()),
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
