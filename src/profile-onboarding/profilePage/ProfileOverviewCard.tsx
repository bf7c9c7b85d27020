/*
 * Summarises a member in one card: photo, name, email and chosen path on top, and a row of facts
 * below. The values come from the shared record, apart from the training days, which come from the
 * training profile. The card holds no state; its button hands over to the parent through `onEdit`.
 */
import { StyleSheet, Text, View } from 'react-native';
import { ageInYears } from '@/core/profile/birthDate';
import { goalLabels } from '@/core/profile/answerOptions';
import { type ProductMode, type SharedProfile, type TrainingProfile } from '@/core/profile/profileRecords';
import { Button, Card, Facts } from '@/design';
import { LTR_TEXT, RTL_ROW, withDirectionMark } from '@/design/text/direction';
import { figureText, wrappingAddress } from '@/design/text/figureText';
import { textStyles } from '@/design/text/textStyles';
import { useWordRoom } from '@/design/text/wordRoom';
import { korvantaTokens } from '@/design/tokens';
import { PersonCircle } from './PersonCircle';

type ProfileOverviewCardProps = {
  email: string | null | undefined;
  mode: ProductMode;
  /**
   * May be null, in which case the training days become undefined and that fact shows `UNKNOWN`.
   */
  profile: TrainingProfile | null;
  shared: SharedProfile;
  onEdit: () => void;
};

/**
 * The Record type makes the compiler ask for a label here as soon as a mode is added to
 * `ProductMode`.
 */
const paths: Record<ProductMode, string> = {
  training: 'مسیر تمرین',
  nutrition: 'مسیر تغذیه',
  both: 'مسیر تمرین و تغذیه',
};

const UNKNOWN = 'ثبت نشده';

export function ProfileOverviewCard({ email, mode, profile, shared, onEdit }: ProfileOverviewCardProps) {
  // Any falsy value counts as not recorded: null, undefined, 0 and the empty string. The empty
  // string is in the type because `birth_date && ageInYears(...)` passes an empty date straight
  // through. A real figure keeps at most one decimal, and the age is given without a unit.
  const figure = (value: number | '' | null | undefined, unit?: string) =>
    value ? figureText(value, { maximumFractionDigits: 1, unit }) : UNKNOWN;
  const { birth_date, display_name, fitness_goal, profile_photo_url } = shared;
  // Takes the same text and font size as the name drawn below, and its result styles the column
  // around that name. If the name gets another text style, this call has to follow.
  const nameRoom = useWordRoom({ texts: [display_name ?? ''], fontSize: textStyles.name.fontSize, inset: 0 });
  return (
    <Card accessibilityLabel="خلاصه پروفایل" role="group" style={styles.card} variant="raised">
      <View style={styles.identity}>
        <PersonCircle filled name={display_name ?? ''} photoUrl={profile_photo_url} size={56} />
        <View style={[styles.texts, nameRoom]}>
          <Text style={[textStyles.name, styles.name]}>{withDirectionMark(display_name)}</Text>
          {email ? <Text style={[textStyles.label, styles.email]}>{wrappingAddress(email)}</Text> : null}
          <Text style={textStyles.mutedText}>{paths[mode]}</Text>
        </View>
        <Button quiet accessibilityLabel="ویرایش پروفایل" onPress={onEdit} variant="ghost">
          ویرایش
        </Button>
      </View>
      <Facts
        columns={3}
        facts={[
          { label: 'قد', value: figure(shared.height_cm, 'سانتی‌متر') },
          { label: 'وزن', value: figure(shared.current_weight_kg, 'کیلوگرم') },
          { label: 'سن', value: figure(birth_date && ageInYears(birth_date, new Date())) },
          { label: 'فعالیت', value: figure(profile?.training_days_per_week, 'روز در هفته') },
          { label: 'هدف', value: goalLabels.get(fitness_goal ?? '') ?? '' },
        ]}
      />
    </Card>
  );
}

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({
  card: { gap: spacing[4] },
  // With a large font scale, the button wraps below the name.
  identity: { ...RTL_ROW, alignItems: 'center', flexWrap: 'wrap', gap: spacing[3] },
  texts: { alignItems: 'flex-start', flex: 1 },
  name: { alignSelf: 'stretch' },
  email: { ...LTR_TEXT },
});
