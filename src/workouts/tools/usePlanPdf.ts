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
 * Opens a plan's PDF, and downloads it first if necessary. The component needs the plan's id as its `key`, so that a
 * pending download doesn't open after the member has switched to another plan.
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
