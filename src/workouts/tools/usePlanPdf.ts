import { openUrl } from '@/platform/urlOpener';
import { type PlanPdfStore } from '@/session/planPdfs/PlanPdfStore';
import { type DownloadedFile } from '@/session/transport/downloadedFile';
import { useWrite } from '@/shell/queries/useWrite';

type PlanPdfSource = {
  planId: string;
  store: PlanPdfStore;
  download: (planId: string) => Promise<DownloadedFile>;
};

/**
 * Opens the PDF of a plan: the copy on the phone where there is one, also without a connection; otherwise it is fetched
 * and kept. One that comes when nobody waits for it any more is kept and not opened, so the part has the plan's id as its
 * key.
 */
export function usePlanPdf({ planId, store, download }: PlanPdfSource) {
  return useWrite(
    () => ({
      before: async () => {
        const stored = await store.get(planId).catch(() => null);
        return stored ?? (await store.save(planId, await download(planId)));
      },
      send: ({ uri }) => openUrl(uri),
    }),
    { changesNothing: true },
  );
}
