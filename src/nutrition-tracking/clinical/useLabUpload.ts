import { useEffect, useRef, useState } from 'react';
import { pickDocument } from '@/platform/documentPicker';
import { readFile } from '@/platform/files';
import { picturePicker } from '@/platform/picturePicker';
import { randomUuid } from '@/platform/random';
import { type UploadJob } from '@/session/uploads/uploadJob';
import { useConnectivityStatus } from '@/shell/connectivity/connectivityMonitor';
import { ifSoon } from '@/shell/queries/ifSoon';
import { useIdempotencyKey } from '@/shell/queries/useIdempotencyKey';
import { useNutritionTrackingApi } from '../nutritionTrackingApi';
import {
  createLabDocumentUploadJob,
  LAB_DOCUMENT_MIME_TYPES,
  type LabDocumentMetadata,
  labMimeTypeForAsset,
  type NutritionUploadAsset,
} from '../uploads/nutritionUploads';
import { useCancellableUpload } from '../uploads/useCancellableUpload';
import { useCheckedWrite } from '../useCheckedWrite';
import { checkedLabUpload } from './clinicalApi';
import { clinicalErrorMessage } from './clinicalErrorMessage';
import { useLabRequests } from './clinicalQueries';
import { type LabRequest } from './clinicalRecords';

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

const waiting = (requests: readonly LabRequest[]) => requests.filter(({ status }) => status === 'requested');
const firstOf = (pending: readonly LabRequest[]) => pending.slice(0, 1).map(({ id }) => id);

/** A laboratory result on its way into the member's record. */
export function useLabUpload() {
  const api = useNutritionTrackingApi();
  const { isUploading, upload } = useCancellableUpload();
  const isOffline = useConnectivityStatus() === 'offline';
  const { data: requests } = useLabRequests();
  const pending = waiting(requests ?? []);

  const [details, setDetails] = useState(emptyDetails);
  /** Null until the member has chosen: then it is the first. */
  const [chosenIds, setChosenIds] = useState<readonly string[] | null>(null);
  const [selection, setSelection] = useState<LabFileSelection | null>(null);
  const answeredIds = chosenIds ?? firstOf(pending);
  const keyFor = useIdempotencyKey<string>();

  // While the picker is open, requests may come and be ticked.
  const shown = useRef({ chosenIds, details, requests });
  useEffect(() => {
    shown.current = { chosenIds, details, requests };
  });

  const { failure, isBusy, reply, run } = useCheckedWrite(
    (pick: () => Promise<LabFileSelection | null>) =>
      isOffline
        ? 'بارگذاری پرونده آزمایش در حالت آفلاین انجام نمی‌شود.'
        : {
            async before() {
              const chosen = await pick();
              if (!chosen) return null;
              setSelection(chosen);
              const known = shown.current.requests ?? (await ifSoon(api.getLabRequests()));
              const requestIds = shown.current.chosenIds ?? firstOf(waiting(known ?? []));
              // What is ticked stays so until the file has been sent with it.
              if (known) setChosenIds(requestIds);
              const texts = Object.entries(shown.current.details).map(([name, text]) => [
                name,
                text.trim() || undefined,
              ]);
              const { asset } = chosen;
              const metadata: LabDocumentMetadata = { ...Object.fromEntries(texts), requestIds };
              const idempotencyKey = keyFor([asset, JSON.stringify(metadata)], randomUuid);
              return createLabDocumentUploadJob({ asset, idempotencyKey, metadata });
            },
            async send(job: UploadJob | null) {
              const answer = job && (await upload(job));
              return answer && checkedLabUpload(answer.body);
            },
            isRepeatable: true,
            onDone(answer: { duplicate: boolean } | null) {
              if (!answer) return;
              setSelection(null);
              setChosenIds(null);
            },
          },
    { tell: (error) => ({ message: clinicalErrorMessage(error) }) },
  );

  function successOf({ duplicate }: { duplicate: boolean }): string {
    return duplicate
      ? 'این فایل قبلاً در پرونده سلامتت ثبت شده بود؛ همان سابقه استفاده شد.'
      : 'فایل آزمایش با موفقیت در پرونده خصوصی تو ثبت شد.';
  }

  return {
    isOffline,
    isUploading,
    isDisabled: isBusy || isOffline,
    details,
    changeDetails: (change: Partial<typeof emptyDetails>) => setDetails((typed) => ({ ...typed, ...change })),
    pending,
    answeredIds,
    answer: setChosenIds,
    selectedName: selection?.name ?? null,
    failure,
    success: reply && successOf(reply),
    chooseDocument: () => run(pickLabDocument),
    chooseImage: () => run(pickLabImage),
    tryAgain: selection ? () => run(async () => selection) : undefined,
  };
}
