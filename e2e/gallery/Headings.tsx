/*
 * Shows the brand mark and the page, screen and section headings in their variants: full and
 * compact, right-to-left and left-to-right, with and without an action. All content is fixed and
 * there is no state, so the page looks the same on each render. The last specimen feeds
 * hand-written groups to the review queue's header.
 */
import { Badge, BrandMark, Button, PageHeading, ReviewQueueGroupHeader, ScreenHeader, SectionHeader } from '@/design';
import { Line, Specimen, Specimens } from './Specimens';

/**
 * One element shared by the screen header and the page heading; the left-to-right heading has its
 * own button because its label is English.
 */
const backButton = <Button variant="ghost" label="بازگشت" />;

/**
 * The two queue groups cover both shapes used here: a day has a single date, while a week has an
 * offset and a first and last date, with 1 to 7 March counting both ends. Their items are empty
 * and their children null, so only the headers are on show.
 */
export function Headings() {
  return (
    <Specimens title="عنوان‌ها">
      <Specimen name="نشان">
        <Line>
          <BrandMark label="کروانتا" onPress={() => {}} />
          <BrandMark compact label="KORVANTA" />
        </Line>
      </Specimen>
      <Specimen name="سربرگ صفحه">
        <ScreenHeader
          eyebrow="تغذیه"
          title="برنامه این هفته"
          subtitle="هفت روز، چهار وعده در روز، با تأیید پزشک."
          action={backButton}
        />
      </Specimen>
      <Specimen name="سربرگ فشرده">
        <ScreenHeader compact title="پروفایل" />
      </Specimen>
      <Specimen name="عنوان بخش">
        <PageHeading
          eyebrow="تمرین"
          title="چرخه تمرینی چهار هفته‌ای با تمرکز بر قدرت پایین‌تنه"
          supportingText="سه جلسه در هفته؛ جلسه بعدی فردا ساعت ۱۸."
          action={backButton}
        />
      </Specimen>
      <Specimen name="عنوان چپ‌به‌راست">
        <PageHeading
          direction="ltr"
          eyebrow="Workouts"
          title="This week"
          supportingText="Three sessions left."
          action={<Button variant="ghost" label="Back" />}
        />
      </Specimen>
      <Specimen name="عنوان با کنش">
        <SectionHeader eyebrow="امروز" title="وعده‌ها" actionLabel="همه" onAction={() => {}} />
        <SectionHeader
          small
          eyebrow="آخرین مرحله امروز"
          title="وضعیت امروز را ثبت کن"
          trailing={<Badge tone="quiet" label="اختیاری" />}
        />
      </Specimen>
      <Specimen name="گروه‌های صف بازبینی">
        <ReviewQueueGroupHeader group={{ kind: 'day', key: '2026-03-21', date: '2026-03-21', items: [] }}>
          {null}
        </ReviewQueueGroupHeader>
        <ReviewQueueGroupHeader
          group={{
            kind: 'week',
            key: 'week-2',
            weekOffset: 2,
            startDate: '2026-03-01',
            endDate: '2026-03-07',
            items: [],
          }}
        >
          {null}
        </ReviewQueueGroupHeader>
      </Specimen>
    </Specimens>
  );
}
