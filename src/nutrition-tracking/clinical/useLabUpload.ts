import { useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import { pickDocument } from '@/platform/documentPicker';
import { readFile } from '@/platform/files';
import { picturePicker } from '@/platform/picturePicker';
import { UploadCancellationError } from '@/session/uploads/uploadFailure';
import { type UploadHandle } from '@/session/uploads/UploadManager';
import { useAndroidBackHandler } from '@/shell/androidBack';
import { useConnectivityStatus } from '@/shell/connectivity/connectivityMonitor';
import { nutritionKeys } from '@/shell/queries/queryKeys';
import {
  createLabDocumentUploadJob,
  LAB_DOCUMENT_MIME_TYPES,
  labMimeTypeForAsset,
  type NutritionUploadAsset,
} from '../uploads/nutritionUploads';
import { useUploadQueue } from '../uploads/useUploadQueue';
import { useOneAtATime } from '../useOneAtATime';
import { clinicalErrorMessage } from './clinicalErrorMessage';
import { useLabRequests } from './clinicalQueries';

/** As typed; an empty text is left out. */
const emptyDetails = { testDate: '', laboratoryName: '', category: '', userNote: '' };

/** What the member has chosen, kept for another try. */
type LabFileSelection = { asset: NutritionUploadAsset; name: string };

async function pickLabDocument(): Promise<LabFileSelection | null> {
  const document = await pickDocument(LAB_DOCUMENT_MIME_TYPES);
  if (!document) return null;
  const mimeType = labMimeTypeForAsset(document.mimeType, document.name);
  if (!mimeType) throw new Error('Unsupported laboratory document format');
  const asset = { bytes: await readFile(document.uri), filename: document.name, mimeType };
  return { asset, name: document.name };
}

async function pickLabImage(): Promise<LabFileSelection | null> {
  const picture = await picturePicker.pick();
  if (!picture) return null;
  const mimeType = labMimeTypeForAsset(picture.mimeType, picture.uri);
  if (!mimeType || mimeType === 'application/pdf') throw new Error('Unsupported laboratory image format');
  const name = mimeType === 'image/png' ? 'lab-image.png' : 'lab-image.jpg';
  const { width, height, orientation } = picture;
  const asset = { bytes: await readFile(picture.uri), filename: name, height, mimeType, orientation, width };
  return { asset, name };
}

/** A laboratory result on its way into the member's record. */
export function useLabUpload() {
  const queryClient = useQueryClient();
  const queue = useUploadQueue();
  const isOffline = useConnectivityStatus() === 'offline';
  const { isBusy, run } = useOneAtATime();
  const pending = useLabRequests().data?.filter(({ status }) => status === 'requested') ?? [];

  const [details, setDetails] = useState(emptyDetails);
  /** Null until the member has chosen: then it is the first. */
  const [chosenIds, setChosenIds] = useState<string[] | null>(null);
  const [selection, setSelection] = useState<LabFileSelection | null>(null);
  /** The same for every try with the same file, so that the service keeps it once. */
  const [idempotencyKey, setIdempotencyKey] = useState<string>();
  const [upload, setUpload] = useState<UploadHandle | null>(null);
  const [error, setError] = useState<string | null>(null);
  const [notice, setNotice] = useState<string | null>(null);
  const answeredIds = chosenIds ?? pending.slice(0, 1).map(({ id }) => id);

  // What was sent already goes on; its answer is dropped.
  useAndroidBackHandler(
    'upload',
    () => {
      upload?.cancel();
      return true;
    },
    upload !== null,
  );

  async function send({ asset }: LabFileSelection, key?: string) {
    if (isOffline) return setError('بارگذاری پرونده آزمایش در حالت آفلاین انجام نمی‌شود.');
    setError(null);
    setNotice(null);
    try {
      const texts = Object.entries(details).map(([name, text]) => [name, text.trim() || undefined]);
      const metadata = { ...Object.fromEntries(texts), requestIds: answeredIds };
      const handle = queue.enqueue(createLabDocumentUploadJob({ asset, idempotencyKey: key, metadata }));
      setIdempotencyKey(handle.idempotencyKey);
      setUpload(handle);
      const reply = (await handle.promise) as { duplicate?: boolean } | null;
      setNotice(
        reply?.duplicate === true
          ? 'این فایل قبلاً در پرونده سلامتت ثبت شده بود؛ همان سابقه استفاده شد.'
          : 'فایل آزمایش با موفقیت در پرونده خصوصی تو ثبت شد.',
      );
      setSelection(null);
      setChosenIds(null);
      setIdempotencyKey(undefined);
      await Promise.all(
        [nutritionKeys.labs(), nutritionKeys.labRequests()].map((queryKey) =>
          queryClient.invalidateQueries({ queryKey }),
        ),
      );
    } catch (failure) {
      if (!(failure instanceof UploadCancellationError)) setError(clinicalErrorMessage(failure));
    } finally {
      setUpload(null);
    }
  }

  const choose = (pick: () => Promise<LabFileSelection | null>) =>
    run(async () => {
      setError(null);
      setNotice(null);
      try {
        const chosen = await pick();
        if (!chosen) return;
        setSelection(chosen);
        setIdempotencyKey(undefined);
        await send(chosen);
      } catch (failure) {
        setError(clinicalErrorMessage(failure));
      }
    });

  return {
    isOffline,
    isUploading: upload !== null,
    isDisabled: isBusy || isOffline,
    details,
    changeDetails: (change: Partial<typeof emptyDetails>) => setDetails((typed) => ({ ...typed, ...change })),
    pending,
    answeredIds,
    /** With other answers it is another upload. */
    answer(requestIds: string[]) {
      setIdempotencyKey(undefined);
      setChosenIds(requestIds);
    },
    selectedName: selection?.name ?? null,
    error,
    notice,
    chooseDocument: () => choose(pickLabDocument),
    chooseImage: () => choose(pickLabImage),
    tryAgain: selection ? () => void run(() => send(selection, idempotencyKey)) : undefined,
  };
}
