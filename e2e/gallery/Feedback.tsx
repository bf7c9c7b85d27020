/*
 * Renders the design system's notices, empty state and loading skeletons with fixed sample
 * content, grouped under named specimens. The component holds no state, and its action handlers do
 * nothing, so pressing a button here leaves the page as it was. The notice for an admin differs
 * from the others: its text comes out of the app's own error resolver, so it changes when that
 * resolver's wording does.
 */
import { EmptyState, Notice, Skeleton, StateSkeleton } from '@/design';
import { ApiError } from '@/core/errors/apiError';
import { resolveAppError } from '@/core/errors/resolveAppError';
import { Specimen, Specimens } from './Specimens';

/**
 * Resolved once, when the module loads, from an invented 409 conflict with a request ID and a
 * current revision of 7. The result supplies the title and message, and is also passed whole as
 * the technical details.
 */
const adminDetails = resolveAppError(
  new ApiError(409, 'Stale revision', null, 'STALE_PLAN_REVISION', {
    requestId: 'req-41c9',
    meta: { current_revision: 7 },
  }),
  { audience: 'admin', context: 'nutrition', locale: 'fa' },
);

export function Feedback() {
  return (
    <Specimens title="پیام‌ها">
      <Specimen name="اعلان‌ها">
        <Notice title="برنامه در راه است" message="مربی تا فردا آن را بازبینی می‌کند." />
        <Notice variant="success" message="وزن امروز ثبت شد." />
        <Notice variant="warning" title="آب کافی ننوشته‌ای" message="دو لیوان تا هدف امروز مانده است." />
      </Specimen>
      <Specimen name="اعلان‌های خطا">
        <Notice variant="offline" compact message="اینترنت قطع است؛ آخرین داده ذخیره‌شده را می‌بینی." />
        <Notice
          variant="danger"
          title="برنامه بارگذاری نشد"
          message="اتصال را بررسی کن و دوباره تلاش کن."
          actionLabel="تلاش دوباره"
          onAction={() => {}}
        />
      </Specimen>
      <Specimen name="جزئیات فنی برای مدیر">
        <Notice
          variant="danger"
          title={adminDetails.title}
          message={adminDetails.message}
          technicalDetails={adminDetails}
        />
      </Specimen>
      <Specimen name="جای خالی">
        <EmptyState title="هنوز پیامی نداری" actionLabel="نوشتن به مربی" onAction={() => {}}>
          پرسش‌هایت درباره برنامه همین‌جا می‌ماند.
        </EmptyState>
      </Specimen>
      <Specimen name="در حال بارگذاری">
        <StateSkeleton />
        <StateSkeleton variant="row" />
        <Skeleton width="50%" />
      </Specimen>
      <Specimen name="بارگذاری کارت اصلی">
        <StateSkeleton variant="hero" />
      </Specimen>
    </Specimens>
  );
}
