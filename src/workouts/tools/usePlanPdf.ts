import { useMutation } from '@tanstack/react-query';
import { useEffect, useRef } from 'react';
import { openUrl } from '@/platform/urlOpener';
import { type PlanPdfStore } from '@/session/planPdfs/PlanPdfStore';
import { type DownloadedFile } from '@/session/transport/downloadedFile';

type PlanPdfSource = {
  planId: string;
  store: PlanPdfStore;
  download: (planId: string) => Promise<DownloadedFile>;
};

/**
 * Opens the PDF of a plan: the copy on the phone where there is one, also without a connection; otherwise it is fetched
 * and kept. One that comes after its part has gone is kept and not opened, so the part has the plan's id as its key.
 */
export function usePlanPdf({ planId, store, download }: PlanPdfSource) {
  const isShown = useRef(true);
  useEffect(() => {
    isShown.current = true;
    return () => {
      isShown.current = false;
    };
  }, []);

  return useMutation({
    mutationFn: async () => {
      const stored = await store.get(planId).catch(() => null);
      const pdf = stored ?? (await store.save(planId, await download(planId)));
      if (isShown.current) await openUrl(pdf.uri);
    },
  });
}
