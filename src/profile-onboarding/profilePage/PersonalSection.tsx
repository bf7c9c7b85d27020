/*
 * Lays out the personal part of the profile page in two groups, one for identity and one for body
 * and goal. All the answer fields are bound to the same form through `control`, though they are
 * spread over four blocks. The optional circumferences sit between the body and goal questions,
 * and a note takes their place when the profile can't store them.
 */
import { type Control } from 'react-hook-form';
import { StyleSheet, Text, View } from 'react-native';
import { answerGroups } from '@/core/profile/profileAnswers';
import { Badge } from '@/design';
import { RTL_ROW } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type ProfileFormValues } from '../answers/profileForm';
import { AnswerFields } from '../questions/AnswerFields';
import { ProfileFormGroup } from './ProfileFormGroup';

const { identity, body, measures, goal } = answerGroups;

type PersonalSectionProps = {
  control: Control<ProfileFormValues>;
  /** Only a training profile stores circumferences. */
  hasCircumferences: boolean;
};

export function PersonalSection({ control, hasCircumferences }: PersonalSectionProps) {
  // Shared by the four blocks, so they stay on one form and in the same page layout.
  const page = { control, isOnPage: true };
  // Without circumferences their fields aren't rendered at all, so this section offers no way to
  // enter values that couldn't be stored.
  return (
    <>
      <ProfileFormGroup icon="profile" title="مشخصات فردی">
        <AnswerFields {...page} answers={identity} />
      </ProfileFormGroup>
      <ProfileFormGroup icon="target" title="بدن و هدف">
        <AnswerFields {...page} answers={body} />
        {hasCircumferences ? (
          <View style={styles.measures}>
            <View style={styles.subheading}>
              <Text accessibilityRole="header" aria-level={3} style={textStyles.name}>
                اندازه‌های بدنی
              </Text>
              <Badge label="اختیاری" tone="quiet" />
            </View>
            <AnswerFields {...page} answers={measures} />
          </View>
        ) : (
          <Text style={textStyles.mutedText}>اندازه دور بدن پس از ساخت پروفایل تمرینی در دسترس است.</Text>
        )}
        <AnswerFields {...page} answers={goal} />
      </ProfileFormGroup>
    </>
  );
}

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({
  measures: { gap: spacing[4] },
  subheading: { ...RTL_ROW, alignItems: 'center', gap: spacing[2] },
});
