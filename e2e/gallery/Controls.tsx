/*
 * Shows buttons, segmented controls, grouped lists, disclosure cards and icons in their different
 * states. Constant lists supply the repeated buttons and options, and `Controls` holds the three
 * values that can be changed: a period, a section and a date. Examples in a loading or disabled
 * state have fixed selections and empty handlers. The icon specimen goes through
 * `korvantaIconNames`, so a name added there appears without a change here.
 */
import { useState } from 'react';
import {
  AppIcon,
  Button,
  Card,
  CardFooter,
  DisclosureCard,
  GroupedList,
  PersianDatePicker,
  SegmentedControl,
} from '@/design';
import { korvantaIconNames } from '@/design/components/AppIcon';
import { korvantaTokens } from '@/design/tokens';
import { BodyText } from './BodyText';
import { Line, Specimen, Specimens } from './Specimens';

/**
 * Spread into `Button` three times: as it is, disabled and loading. `as const` keeps each
 * `variant` a literal type instead of widening it to `string`. The variant is also the React key,
 * so it must not occur twice.
 */
const variants = [
  { variant: 'primary', label: 'ذخیره برنامه' },
  { variant: 'secondary', label: 'بعداً' },
  { variant: 'ghost', label: 'بازگشت' },
  { variant: 'danger', label: 'حذف حساب' },
] as const;

/**
 * Serves three controls: one that can be changed, one that is loading with `week` selected and one
 * that is disabled with `year` selected. A renamed value has to be changed there and in the
 * initial state too.
 */
const periods = [
  { label: 'هفته', value: 'week' },
  { label: 'ماه', value: 'month' },
  { label: 'سال', value: 'year' },
];

/**
 * Label and value are the same text, so the initial section in `Controls` must match one of these
 * strings exactly.
 */
const sections = ['بررسی برنامه', 'آزمایش‌ها', 'مکمل‌ها', 'یادداشت‌ها'].map((label) => ({ label, value: label }));

export function Controls() {
  // Belongs only to the first control; the loading and disabled ones ignore it.
  const [period, setPeriod] = useState('month');
  // Starts at the third of the four sections, so the selection isn't at either end.
  const [section, setSection] = useState('مکمل‌ها');
  // Held as a Gregorian date, although the picker is Persian: this one is the first day of the
  // year 1405. The picker is the `control` of a disclosure card, so it shows a card that contains
  // an input of its own.
  const [since, setSince] = useState('2026-03-21');
  // One element serves as the trailing icon of two rows. React elements are immutable, so they can
  // be reused like this.
  const onward = <AppIcon name="arrowLeft" size={korvantaTokens.iconSize.sm} color={korvantaTokens.colors.muted} />;
  // The disclosure cards come both closed and with `defaultExpanded`, first on their own and then
  // `frameless` inside a card's footer.
  return (
    <Specimens title="دکمه‌ها و فهرست‌ها">
      <Specimen name="دکمه‌ها">
        <Line>
          {variants.map((button) => (
            <Button key={button.variant} {...button} />
          ))}
        </Line>
        <Line>
          <Button
            label="ادامه تمرین پایین‌تنه از همان حرکتی که دیروز ناتمام ماند"
            leadingIcon={<AppIcon name="arrowLeft" size={20} color={korvantaTokens.colors.canvas} />}
          />
        </Line>
      </Specimen>
      <Specimen name="دکمه‌های هر ردیف">
        <Line>
          <Button quiet variant="secondary" label="نصف مقدار" />
          <Button quiet variant="ghost" label="نخوردم" />
          <Button quiet variant="danger" label="حذف ثبت" />
          <Button quiet variant="danger" label="حذف ثبت" loading />
        </Line>
      </Specimen>
      <Specimen name="دکمه‌های غیرفعال">
        <Line>
          {variants.map((button) => (
            <Button key={button.variant} {...button} disabled />
          ))}
        </Line>
      </Specimen>
      <Specimen name="دکمه‌های در حال کار">
        <Line>
          {variants.map((button) => (
            <Button key={button.variant} {...button} loading />
          ))}
        </Line>
      </Specimen>
      <Specimen name="انتخاب یکی از چند گزینه">
        <SegmentedControl
          accessibilityLabel="بازه نمودار"
          options={periods}
          selectedValue={period}
          onChange={setPeriod}
          testID="period"
        />
        <SegmentedControl
          accessibilityLabel="بخش پرونده"
          options={sections}
          selectedValue={section}
          onChange={setSection}
        />
        <SegmentedControl
          accessibilityLabel="بازه در حال بارگذاری"
          options={periods}
          selectedValue="week"
          onChange={() => {}}
          loading
        />
        <SegmentedControl
          accessibilityLabel="بازه غیرفعال"
          options={periods}
          selectedValue="year"
          onChange={() => {}}
          disabled
        />
      </Specimen>
      <Specimen name="فهرست گروه‌بندی‌شده">
        <GroupedList
          sections={[
            {
              title: 'حساب من',
              items: [
                { label: 'پروفایل', icon: 'profile', trailing: onward, onPress: () => {} },
                {
                  label: 'برنامه‌های ذخیره‌شده',
                  subtitle: 'بدون اینترنت هم باز می‌شوند',
                  icon: 'document',
                  trailing: onward,
                  // Does nothing, since there is no page to open. The row for the app's version
                  // has no handler at all, so the list contains both kinds.
                  onPress: () => {},
                },
              ],
            },
            {
              title: 'سلامت',
              items: [
                { label: 'آزمایش‌ها', subtitle: 'به‌زودی', icon: 'lab', disabled: true, onPress: () => {} },
                { label: 'نسخه برنامه', subtitle: '۱.۰.۰' },
              ],
            },
          ]}
        />
      </Specimen>
      <Specimen name="کارت‌های بازشونده">
        <DisclosureCard title="روز اول: بالاتنه" summary="۶ حرکت، حدود ۵۰ دقیقه" icon="training">
          <BodyText>پرس سینه، زیربغل هالتر و سرشانه دمبل.</BodyText>
        </DisclosureCard>
        <DisclosureCard title="روز دوم: پایین‌تنه" summary="۵ حرکت، حدود ۴۵ دقیقه" icon="training" defaultExpanded>
          <BodyText>اسکوات، ددلیفت رومانیایی و ساق پا ایستاده.</BodyText>
        </DisclosureCard>
        <DisclosureCard
          title="روند پایبندی"
          control={<PersianDatePicker label="از تاریخ" value={since} onChange={setSince} testID="since" />}
        >
          <BodyText>شش روز از هفت روز طبق برنامه.</BodyText>
        </DisclosureCard>
      </Specimen>
      <Specimen name="بازشونده درون کارت">
        <Card>
          <BodyText>برنامه امروز</BodyText>
          <CardFooter style={{ marginTop: korvantaTokens.spacing[4] }}>
            <DisclosureCard frameless title="ماست یونانی و گردو" summary="میان‌وعده، ۱۸۰ کیلوکالری" icon="nutrition">
              <BodyText>ماست ۱۵۰ گرم، گردو ۱۵ گرم.</BodyText>
            </DisclosureCard>
            <DisclosureCard frameless defaultExpanded title="جوجه‌کباب با برنج قهوه‌ای" icon="nutrition">
              <BodyText>سینه مرغ ۱۸۰ گرم، برنج ۷۰ گرم.</BodyText>
            </DisclosureCard>
          </CardFooter>
        </Card>
      </Specimen>
      <Specimen name="نمادها" wide>
        <Line>
          {korvantaIconNames.map((name) => (
            <AppIcon key={name} name={name} />
          ))}
        </Line>
      </Specimen>
    </Specimens>
  );
}
