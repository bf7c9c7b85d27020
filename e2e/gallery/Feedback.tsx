import { useState } from 'react';
import { Button, Dialog, EmptyState, Notice, Sheet, Skeleton, StateSkeleton, TextField } from '@/design';
import { ApiError } from '@/core/errors/apiError';
import { resolveAppError } from '@/core/errors/resolveAppError';
import { BodyText } from './BodyText';
import { Line, Specimen, Specimens } from './Specimens';

const adminDetails = resolveAppError(
  new ApiError(409, 'Stale revision', null, 'STALE_PLAN_REVISION', {
    requestId: 'req-41c9',
    meta: { current_revision: 7 },
  }),
  { audience: 'admin', context: 'nutrition', locale: 'fa' },
);

export function Feedback() {
  const [open, setOpen] = useState<'sheet' | 'dialog' | null>(null);
  const close = () => setOpen(null);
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
      <Specimen name="برگه و پنجره">
        <Line>
          <Button variant="secondary" label="باز کردن برگه" onPress={() => setOpen('sheet')} />
          <Button variant="secondary" label="باز کردن پنجره" onPress={() => setOpen('dialog')} />
        </Line>
        <Sheet visible={open === 'sheet'} title="ثبت وزن" onClose={close}>
          <BodyText>صبح و پیش از صبحانه وزن کن تا روند درست بماند.</BodyText>
          <TextField label="وزن (کیلوگرم)" keyboardType="decimal-pad" />
          <Button label="ثبت" onPress={close} />
        </Sheet>
        <Dialog
          visible={open === 'dialog'}
          title="حذف حساب"
          message="حساب و همه برنامه‌هایت پس از ۳۰ روز پاک می‌شود."
          confirmLabel="حذف حساب"
          destructive
          onConfirm={close}
          onClose={close}
        />
      </Specimen>
    </Specimens>
  );
}
