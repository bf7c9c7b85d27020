import { TitledPage } from '@/shell/TitledPage';
import { useLabDocuments, useLabRequests, useSupplementCatalogue, useSupplementOrders } from './clinicalQueries';
import { LabDocumentsCard } from './LabDocumentsCard';
import { LabRequestsCard } from './LabRequestsCard';
import { LabUploadCard } from './LabUploadCard';
import { SupplementOrdersCard } from './SupplementOrdersCard';
import { VerifiedSupplementCatalogue } from './VerifiedSupplementCatalogue';

const titles = { labs: 'آزمایش‌های من', supplements: 'مکمل‌های من', all: 'آزمایش‌ها و مکمل‌ها' };

/** The member's health record: laboratory results, prescribed supplements, or both. */
export function NutritionClinicalSection({ mode = 'all' }: { mode?: keyof typeof titles }) {
  // The pages for laboratory results and for supplements each load the data of both, so that the other page opens
  // faster.
  useLabDocuments();
  useLabRequests();
  useSupplementOrders();
  useSupplementCatalogue();
  return (
    <TitledPage
      eyebrow="پرونده سلامت"
      supportingText="مدارک آزمایش و دستورهای ثبت‌شده را در فضای عضو و با کنترل ایمنی دنبال کن."
      title={titles[mode]}
    >
      {mode !== 'supplements' && (
        <>
          <LabUploadCard />
          <LabRequestsCard />
          <LabDocumentsCard />
        </>
      )}
      {mode !== 'labs' && (
        <>
          <SupplementOrdersCard />
          <VerifiedSupplementCatalogue />
        </>
      )}
    </TitledPage>
  );
}
