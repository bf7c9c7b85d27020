/*
 * Renders a fixed introduction: a badge, the title with two lines of text, and one row for each
 * entry of `features`. It takes no props and keeps no state, so its content changes only through
 * the constants in this module.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Badge, Tile } from '@/design';
import { LTR_TEXT, RTL_ROW } from '@/design/text/direction';
import { figureText } from '@/design/text/figureText';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';

/**
 * Each `title` is also the React key of its row, so titles must stay distinct. The first one is
 * put together once, when the module loads, because `figureText` formats the 100 with its percent
 * sign.
 */
const features = [
  {
    emoji: '🔒',
    title: `حفظ ${figureText(100, { unit: '٪' })} حریم خصوصی`,
    subtitle: 'برش خودکار چهره روی گوشی پیش از بارگذاری',
  },
  { emoji: '📐', title: 'راهنمای استاندارد Ghost', subtitle: 'عکاسی دقیق در ۳ زاویه روبه‌رو، نیم‌رخ و پشت' },
  { emoji: '📊', title: 'دورسنجی و تحلیل روند', subtitle: 'پایش دور کمر، باسن، شانه و اسلایدر قبل/بعد' },
] as const;

/** Introduces the body analysis, above the member's sessions. */
export function BodyAnalysisLandingHero() {
  // The inner `Text` inherits the font of the title and changes only the colour. The wrapper
  // around each tile is a single accessible image, labelled with the emoji itself.
  return (
    <View style={styles.hero}>
      <View style={styles.introduction}>
        <Badge dot label="آنالیز هوشمند ترکیب و فرم بدن" />
        <Text accessibilityRole="header" style={[textStyles.largeTitle, LTR_TEXT, styles.title]}>
          Body <Text style={styles.accent}>Analysis</Text>
        </Text>
        <Text style={textStyles.text}>پایش دقیق روند تغییرات فیزیکی، دورسنجی‌ها و ثبت بصری پیشرفت بدن</Text>
        <Text style={textStyles.mutedText}>
          اختیاری — برای برنامه تمرینی دقیق‌تر و شخصی‌تر، عکس‌های استاندارد بدن را اضافه کن.
        </Text>
      </View>
      <View accessibilityLabel="امکانات آنالیز بدن" role="group" style={styles.features}>
        {features.map(({ emoji, title, subtitle }) => (
          <View key={title} style={[RTL_ROW, styles.feature]}>
            <View accessible accessibilityLabel={emoji} accessibilityRole="image">
              <Tile emoji={emoji} />
            </View>
            <View style={styles.texts}>
              <Text style={textStyles.name}>{title}</Text>
              <Text style={textStyles.label}>{subtitle}</Text>
            </View>
          </View>
        ))}
      </View>
    </View>
  );
}

const { colors, spacing, typography } = korvantaTokens;

/**
 * The English title reads left to right but is aligned to the right, in line with the Persian
 * text; `title` comes after `LTR_TEXT` in the style array, so its alignment wins. `texts` takes
 * the width left beside the tile, which makes long subtitles wrap.
 */
const styles = StyleSheet.create({
  hero: { gap: spacing[5] },
  introduction: { gap: spacing[2] },
  title: { fontFamily: typography.fontFamily.displayEnglish, textAlign: 'right' },
  accent: { color: colors.aqua },
  features: { gap: spacing[3] },
  feature: { alignItems: 'center', gap: spacing[3] },
  texts: { flex: 1 },
});
