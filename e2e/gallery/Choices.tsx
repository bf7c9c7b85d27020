/*
 * Shows the choice components of the design system with working selections, grouped into titled
 * specimens. The options are constants outside the component, while `Choices` holds each selection
 * in state and passes it back down, so a tap changes what is shown. The home equipment appears
 * twice, as cells and as filter pills, and both share one selection. The disabled cells have a
 * fixed answer and a handler that does nothing.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { Card, ChoiceCells, FilterPills, Tile } from '@/design';
import { HeldValue } from './HeldValue';
import { Specimen, Specimens } from './Specimens';

/**
 * Each label is also its value, so `HeldValue` can show the chosen reason as it is.
 */
const reasons = ['درد دارم', 'وسیله ندارم', 'خیلی سخت است'].map((label) => ({ value: label, label }));

/**
 * Here the values differ from the labels, so the initial state below has to be a value such as
 * `mostly`.
 */
const adherence = [
  { value: 'on_plan', label: 'طبق برنامه' },
  { value: 'mostly', label: 'تقریباً طبق برنامه' },
  { value: 'off_plan', label: 'خارج از برنامه' },
  { value: 'skipped', label: 'ثبت نمی‌کنم' },
];

/**
 * Only the first option has a badge, which puts cells with and without one side by side.
 */
const regions = [
  { value: 'upper', label: 'بالاتنه', note: 'Upper body', badge: 'پیشنهاد کروانتا' },
  { value: 'lower', label: 'پایین‌تنه', note: 'Lower body' },
  { value: 'core', label: 'میان‌تنه', note: 'Core' },
];

/**
 * The initial selection in `Choices` has to repeat these strings exactly, because they are also
 * the values.
 */
const equipment = ['وزن بدن', 'دمبل', 'کش', 'میله بارفیکس', 'نیمکت'].map((label) => ({ value: label, label }));

const sources = ['همه', 'ثبت از فهرست غذا', 'برآورد سریع', 'عکس تأییدشده', 'وعده برنامه‌ریزی‌شده'].map((label) => ({
  value: label,
  label,
}));

export function Choices() {
  const [day, setDay] = useState('mostly');
  // `null` means that nothing has been chosen yet; `reason` starts the same way.
  const [region, setRegion] = useState<string | null>(null);
  // Shared by two specimens: a change in the cells also changes the filter pills, and the reverse.
  const [owned, setOwned] = useState(['دمبل', 'کش']);
  const [reason, setReason] = useState<string | null>(null);
  const [source, setSource] = useState('همه');
  return (
    <Specimens title="انتخاب‌ها">
      <Specimen name="یک پاسخ">
        <Card>
          <ChoiceCells accessibilityLabel="وضعیت امروز" options={adherence} selectedValue={day} onChange={setDay} />
        </Card>
      </Specimen>
      <Specimen name="پاسخ‌های کوتاه">
        <ChoiceCells accessibilityLabel="ناحیه بدن" options={regions} selectedValue={region} onChange={setRegion} />
        <ChoiceCells
          accessibilityLabel="ناحیه بدن، غیرفعال"
          options={regions}
          selectedValue="core"
          onChange={() => {}}
          disabled
        />
      </Specimen>
      <Specimen name="پاسخی که فوری فرستاده می‌شود">
        <ChoiceCells
          accessibilityLabel="دلیل تعویض"
          actsAtOnce
          options={reasons}
          selectedValue={reason}
          onChange={setReason}
        />
        <HeldValue>{reason ?? 'فرستاده نشده'}</HeldValue>
      </Specimen>
      <Specimen name="چند پاسخ">
        <ChoiceCells
          multiple
          accessibilityLabel="امکانات خانه"
          options={equipment}
          selectedValues={owned}
          onChange={setOwned}
        />
      </Specimen>
      <Specimen name="فیلتر فهرست">
        <Card>
          <FilterPills accessibilityLabel="نوع ثبت" options={sources} selectedValue={source} onChange={setSource} />
        </Card>
        <FilterPills
          multiple
          accessibilityLabel="تجهیزات"
          options={equipment}
          selectedValues={owned}
          onChange={setOwned}
        />
      </Specimen>
      <Specimen name="کاشی">
        <View style={{ flexDirection: 'row-reverse', gap: 12 }}>
          <Tile icon="training" />
          <Tile icon="target" tone="filled" />
          <Tile text="۰۸" tone="quiet" />
          <Tile size={36} text="۱" />
          <Tile icon="nutrition" size={56} />
        </View>
      </Specimen>
    </Specimens>
  );
}
