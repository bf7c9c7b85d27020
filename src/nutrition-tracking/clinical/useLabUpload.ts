import { useEffect, useRef, useState } from 'react';
import { pickDocument } from '@/platform/documentPicker';
import { readFile } from '@/platform/files';
import { picturePicker } from '@/platform/picturePicker';
import { randomUuid } from '@/platform/random';
import { type UploadJob } from '@/session/uploads/uploadJob';
import { useConnectivityStatus } from '@/shell/connectivity/connectivityMonitor';
import { ifSoon } from '@/shell/queries/ifSoon';
import { useIdempotencyKey } from '@/shell/queries/useIdempotencyKey';
import { useCheckedWrite } from '@/shell/queries/useCheckedWrite';
import { useNutritionTrackingApi } from '../nutritionTrackingApi';
import {
  createLabDocumentUploadJob,
  LAB_DOCUMENT_MIME_TYPES,
  type LabDocumentMetadata,
  labMimeTypeForAsset,
  type NutritionUploadAsset,
} from '../uploads/nutritionUploads';
import { useCancellableUpload } from '../uploads/useCancellableUpload';
import { checkedLabUpload } from './clinicalApi';
import { clinicalErrorMessage } from './clinicalErrorMessage';
import { useLabRequests } from './clinicalQueries';
import { type LabRequest } from './clinicalRecords';

/** The form's initial values. Empty fields aren't sent. */
const emptyDetails = { testDate: '', laboratoryName: '', category: '', userNote: '' };

/** The chosen file, kept for a retry. */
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

/** Ids of the requests that the file answers: those chosen by the member, or by default the first open one. */
function answered(requests: readonly LabRequest[], chosenIds: readonly string[] | null): string[] {
  const ids = waiting(requests).map(({ id }) => id);
  const chosen = chosenIds?.filter((id) => ids.includes(id)) ?? [];
  return chosen.length > 0 || chosenIds?.length === 0 ? chosen : ids.slice(0, 1);
}

const isSameFile = (one: Uint8Array, other: Uint8Array | undefined) =>
  one === other || (one.length === other?.length && one.every((byte, at) => byte === other[at]));

/** The form and the upload of a laboratory result. */
export function useLabUpload() {
  const api = useNutritionTrackingApi();
  const { isUploading, upload } = useCancellableUpload();
  const isOffline = useConnectivityStatus() === 'offline';
  const { data: requests = [] } = useLabRequests();

  const [details, setDetails] = useState(emptyDetails);
  /** The ids of the selected requests; null selects the first open one. */
  const [chosenIds, setChosenIds] = useState<readonly string[] | null>(null);
  const [selection, setSelection] = useState<LabFileSelection | null>(null);
  const keyFor = useIdempotencyKey<string>();

  // A ref, because `before` needs the latest values after the picker has closed.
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
              const isAskedFor = waiting(shown.current.requests).length > 0;
              const latest = (isAskedFor ? null : await ifSoon(api.getLabRequests())) ?? shown.current.requests;
              const { asset } = chosen;
              const isAgain = isSameFile(asset.bytes, selection?.asset.bytes);
              const known = latest.filter(({ status }) => isAgain && status !== 'cancelled').map(({ id }) => id);
              const { chosenIds: ownIds } = shown.current;
              const again = ownIds?.filter((id) => known.includes(id)) ?? [];
              const requestIds = again.length > 0 ? again : answered(latest, ownIds);
              // Selects these requests, so that a retry answers the same ones.
              setChosenIds(requestIds.length > 0 || ownIds?.length === 0 ? requestIds : null);
              const texts = Object.entries(shown.current.details).map(([name, text]) => [
                name,
                text.trim() || undefined,
              ]);
              const metadata: LabDocumentMetadata = { ...Object.fromEntries(texts), requestIds };
              const idempotencyKey = keyFor([asset, JSON.stringify(metadata)], randomUuid);
              return createLabDocumentUploadJob({ asset, idempotencyKey, metadata });
            },
            async send(job: UploadJob | null) {
              const answer = job && (await upload(job));
              return answer && checkedLabUpload(answer.body);
            },
            outlastsCaller: true,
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
    pending: waiting(requests),
    answeredIds: answered(requests, chosenIds),
    answer: setChosenIds,
    selectedName: selection?.name ?? null,
    failure,
    success: reply && successOf(reply),
    chooseDocument: () => run(pickLabDocument),
    chooseImage: () => run(pickLabImage),
    tryAgain: selection ? () => run(async () => selection) : undefined,
  };
}
