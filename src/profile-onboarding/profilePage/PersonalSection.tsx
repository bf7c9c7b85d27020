import { type Control } from 'react-hook-form';
import { StyleSheet, Text, View } from 'react-native';
import { Badge } from '@/design';
import { RTL_ROW } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type ProfileFormValues } from '../profile/profileForm';
import { ControlledChoice, ControlledPersianDatePicker, ControlledTextField } from '../questions/controlledFields';
import { FieldPair } from '../stages/FieldPair';
import { ProfileFormGroup } from './ProfileFormGroup';
import { offeredGoalOptions, offeredSexOptions } from './profilePageOptions';

type PersonalSectionProps = {
  control: Control<ProfileFormValues>;
  /** Only a training profile keeps them. */
  hasCircumferences: boolean;
};

export function PersonalSection({ control, hasCircumferences }: PersonalSectionProps) {
  const decimal = { control, keyboardType: 'decimal-pad', normalizeDigits: true } as const;
  return (
    <>
      <ProfileFormGroup icon="profile" title="مشخصات فردی">
        <ControlledTextField control={control} label="نام نمایشی" name="display_name" />
        <ControlledPersianDatePicker control={control} label="تاریخ تولد" name="birth_date" />
        <ControlledChoice control={control} label="جنسیت" name="sex" options={offeredSexOptions} />
      </ProfileFormGroup>
      <ProfileFormGroup icon="target" title="بدن و هدف">
        <FieldPair>
          <ControlledTextField {...decimal} keyboardType="number-pad" label="قد (سانتی‌متر)" name="height_cm" />
          <ControlledTextField {...decimal} label="وزن (کیلوگرم)" name="current_weight_kg" />
        </FieldPair>
        {hasCircumferences ? (
          <View style={styles.measures}>
            <View style={styles.subheading}>
              <Text accessibilityRole="header" aria-level={3} style={textStyles.name}>
                اندازه‌های بدنی
              </Text>
              <Badge label="اختیاری" tone="quiet" />
            </View>
            <FieldPair>
              <ControlledTextField {...decimal} label="دور شانه (سانتی‌متر)" name="shoulder_circumference_cm" />
              <ControlledTextField {...decimal} label="دور کمر (سانتی‌متر)" name="waist_circumference_cm" />
            </FieldPair>
            <ControlledTextField {...decimal} label="دور باسن (سانتی‌متر)" name="hip_circumference_cm" />
          </View>
        ) : (
          <Text style={textStyles.mutedText}>اندازه دور بدن پس از ساخت پروفایل تمرینی در دسترس است.</Text>
        )}
        <ControlledChoice control={control} label="هدف اصلی" name="fitness_goal" options={offeredGoalOptions} />
      </ProfileFormGroup>
    </>
  );
}

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({
  measures: { gap: spacing[4] },
  subheading: { ...RTL_ROW, alignItems: 'center', gap: spacing[2] },
});
