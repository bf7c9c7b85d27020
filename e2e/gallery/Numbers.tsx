/*
 * Shows progress rings, progress bars and rows of figures with sample values, including ones at
 * and beyond the ends of the range. A progress of 1 stands for a full ring or bar. One ring is
 * driven by state and grows when its button is pressed; the other values are fixed.
 */
import { useState } from 'react';
import { Button, Card, MetricRing, MetricStrip, ProgressBar } from '@/design';
import { korvantaTokens } from '@/design/tokens';
import { Line, Specimen, Specimens } from './Specimens';

const { colors } = korvantaTokens;

/**
 * Among the fixed rings, 1.3 is more than full and NaN stands for a missing score. The NaN ring
 * passes a dash as its valueLabel, so that the text does not depend on formatting the number.
 */
export function Numbers() {
  // Each press adds a quarter until the ring is full, then starts again at a quarter: 0.5, 0.75,
  // 1, 0.25. Quarters are exact in binary, so the sum reaches exactly 1 and the comparison with 1
  // holds.
  const [eaten, setEaten] = useState(0.5);
  return (
    <Specimens title="عددها">
      <Specimen name="حلقه‌ها">
        <Line>
          <MetricRing progress={0.25} label="کالری امروز" />
          <MetricRing progress={0.57} label="پیشرفت کالری امروز" />
          <MetricRing progress={0} label="آب" color={colors.blue} />
          <MetricRing progress={1.3} label="پروتئین" color={colors.success} />
          <MetricRing
            progress={0.82}
            label="وضعیت شانه‌ها"
            valueLabel="۸۲"
            showLabel={false}
            size={76}
            strokeWidth={6}
          />
          <MetricRing progress={Number.NaN} label="بدون امتیاز" valueLabel="—" color={colors.amber} />
        </Line>
      </Specimen>
      <Specimen name="حلقه‌ای که پر می‌شود">
        <Line>
          <MetricRing animateOnFocus progress={eaten} label="کالری امروز" size={112} />
          <Button variant="secondary" label="ثبت یک وعده" onPress={() => setEaten(eaten < 1 ? eaten + 0.25 : 0.25)} />
        </Line>
      </Specimen>
      <Specimen name="نوارهای پیشرفت">
        <ProgressBar progress={0} label="پیشرفت پرسش‌نامه" />
        <ProgressBar progress={0.456} label="پیشرفت پرسش‌نامه" />
        <ProgressBar progress={1} label="دور کمر" color={colors.amber} />
        <ProgressBar thin progress={0.6} label="پروتئین" />
      </Specimen>
      <Specimen name="ردیف عددها">
        <MetricStrip
          items={[
            { label: 'پروتئین', value: '۱۲۰ گرم', accent: colors.aqua },
            { label: 'کربوهیدرات', value: '۲۱۰ گرم', accent: colors.amber },
            { label: 'چربی', value: '۶۴ گرم', accent: colors.coral },
          ]}
        />
        <MetricStrip
          items={[
            { label: 'قد', value: '۱۷۲ سانتی‌متر' },
            { label: 'وزن فعلی', value: '—' },
          ]}
        />
        <Card>
          <MetricStrip
            items={[
              { label: 'قد', value: '۱۷۸ سانتی‌متر' },
              { label: 'وزن فعلی', value: '۷۹ کیلوگرم' },
              { label: 'هدف', value: 'عضله‌سازی' },
              { label: 'تمرین', value: '۴ روز' },
            ]}
          />
        </Card>
      </Specimen>
    </Specimens>
  );
}
