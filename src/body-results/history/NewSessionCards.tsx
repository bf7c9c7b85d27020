/*
 * Provides the two cards that start a new session: a full one with the steps explained, for a
 * member without sessions, and a compact one with a count, for a member who has some. Both share
 * the viewfinder picture and the camera button, and both leave the navigation to `onStart`.
 */
import { StyleSheet, Text, View } from 'react-native';
import { AppIcon, Badge, Button, Card, Tile } from '@/design';
import { RTL_CENTER_TEXT, RTL_ROW } from '@/design/text/direction';
import { formatPersianNumber } from '@/design/text/persianNumber';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { BodyAnalysisViewfinder } from './BodyAnalysisViewfinder';

/**
 * Keeps the icon and its colour the same on both cards. `colors` is declared further down, which
 * works because it is read on rendering, after the module has loaded.
 */
function BodyAnalysisCameraButton({ label, onPress }: { label: string; onPress: () => void }) {
  return <Button label={label} leadingIcon={<AppIcon color={colors.canvas} name="camera" />} onPress={onPress} />;
}

/**
 * `number` is both the text of the tile and the React key, so it must be unique. The digits are
 * written in Persian here and are not formatted later.
 */
const steps = [
  { number: '۱', title: 'عکاسی ۳ زاویه', subtitle: 'روبه‌رو، نیم‌رخ، پشت' },
  { number: '۲', title: 'برش امن چهره', subtitle: 'کاملاً محرمانه در گوشی' },
  { number: '۳', title: 'تحلیل و دورسنجی', subtitle: 'نمودار و روند پیشرفت' },
];

/** Replaces the list of sessions while there are none. */
export function BodyAnalysisEmptyState({ onStart }: { onStart: () => void }) {
  // The badge is a child of the viewfinder and positioned absolutely, so it floats over the lower
  // part of the picture and takes no space in the layout.
  return (
    <Card style={styles.card}>
      <BodyAnalysisViewfinder style={styles.picture}>
        <Badge dot label="اسکن هوشمند دوربین و بیومتریک بدن" style={styles.pictureBadge} tone="picture" />
      </BodyAnalysisViewfinder>
      <View>
        <Text accessibilityRole="header" aria-level={2} style={[textStyles.sectionTitle, RTL_CENTER_TEXT]}>
          هیچ عکسی ثبت نشده است
        </Text>
        <Text style={[textStyles.mutedText, RTL_CENTER_TEXT]}>
          برای شروع تحلیل، از بدن خود در حالت ایستاده عکس‌های استاندارد بگیر.
        </Text>
      </View>
      {steps.map(({ number, title, subtitle }) => (
        <View key={number} style={[RTL_ROW, styles.step]}>
          <Tile size={36} style={styles.stepNumber} text={number} />
          <View style={styles.texts}>
            <Text style={textStyles.name}>{title}</Text>
            <Text style={textStyles.label}>{subtitle}</Text>
          </View>
        </View>
      ))}
      <BodyAnalysisCameraButton label="ثبت عکس‌های جدید" onPress={onStart} />
    </Card>
  );
}

type BodyAnalysisStartCardProps = {
  /** Includes the unfinished sessions. */
  sessionCount: number;
  onStart: () => void;
};

export function BodyAnalysisStartCard({ sessionCount, onStart }: BodyAnalysisStartCardProps) {
  // The count covers the whole list: with two submitted sessions and one unfinished, the badge
  // shows 3 in Persian digits.
  return (
    <Card style={styles.card}>
      <View style={[RTL_ROW, styles.start]}>
        <View style={styles.startTexts}>
          <Text accessibilityRole="header" aria-level={2} style={textStyles.sectionTitle}>
            جلسه جدید آنالیز بدن
          </Text>
          <Badge dot label={`${formatPersianNumber(sessionCount)} جلسه تحلیل ثبت‌شده`} />
        </View>
        <BodyAnalysisViewfinder style={styles.thumbnail} />
      </View>
      <BodyAnalysisCameraButton label="شروع جلسه عکس" onPress={onStart} />
    </Card>
  );
}

const { colors, radii, spacing } = korvantaTokens;

/**
 * Both pictures have the same 3:4 shape. The large one takes 80% of the width available, so 300
 * gives 240 wide and 320 high; the thumbnail is fixed at 72 by 96.
 */
const styles = StyleSheet.create({
  card: { gap: spacing[4] },
  picture: { alignSelf: 'center', aspectRatio: 3 / 4, width: '80%' },
  pictureBadge: { alignSelf: 'center', bottom: spacing[4], position: 'absolute' },
  step: { alignItems: 'center', gap: spacing[3] },
  stepNumber: { borderRadius: radii.pill },
  texts: { flex: 1 },
  start: { alignItems: 'center', gap: spacing[3] },
  startTexts: { flex: 1, gap: spacing[2] },
  thumbnail: { height: 96, width: 72 },
});
