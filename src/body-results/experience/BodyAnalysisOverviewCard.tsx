/*
 * Builds the overview of an analysis: a body image to look at from different sides, cards for body
 * fat and BMI, a short first impression and a list of indicators. The experience result is the
 * single source, and the helpers of bodyResultCopy turn it into texts, bar positions and indicator
 * items. The layout here mostly passes these on to smaller cards. The one piece of state is the
 * chosen view of the body image, which lives in BodyScan so that changing it doesn't render the
 * metrics again.
 */
import { useState } from 'react';
import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { bodyAnalysisCopy, bodyPhotoCopy } from '@/body-capture/bodyPhotoCopy';
import {
  type BodyAnalysisExperienceResult,
  type BodyPhotoView,
  bodyPhotoViews,
} from '@/body-capture/session/bodyPhotoRecords';
import { AppIcon, Badge, Card, SectionHeader, Tile } from '@/design';
import { announcedState } from '@/design/accessibility/announcedState';
import { RTL_CENTER_TEXT, RTL_ROW } from '@/design/text/direction';
import { figureText } from '@/design/text/figureText';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { bodyResultAssets } from '../bodyResultAssets';
import {
  bodyBmiLabel,
  bodyMetricProgress,
  buildBodyAnalysisExperienceCopy,
  buildBodyIndicatorSummary,
} from '../bodyResultCopy';
import { BodyMetricCard } from './BodyMetricCard';
import { IndicatorCard } from './IndicatorCard';
import { PictureCardHeading } from './PictureCardHeading';

const copy = bodyAnalysisCopy.topOverview;

/**
 * Shows the male images for each value of `sex` other than 'female', because the assets exist
 * under just these two keys.
 */
export function BodyAnalysisOverviewCard({ experience }: { experience: BodyAnalysisExperienceResult }) {
  // Each figure is used twice, once as a number for the bar and once as text. BMI can be null: its
  // badge is then an empty string, which BodyMetricCard leaves out, and bodyBmiLabel isn't called.
  const { estimated_body_fat_percent: bodyFat, bmi } = experience.body_composition;
  // An empty `route` means that there is nothing to add, and its line is dropped so that it
  // doesn't leave a gap in the card.
  const { firstLookTitle, firstLook, route } = buildBodyAnalysisExperienceCopy(experience);
  return (
    <>
      <View style={styles.group}>
        <SectionHeader eyebrow={bodyAnalysisCopy.tabs.overview} title={copy.title} />
        <BodyScan sex={experience.input_snapshot.sex === 'female' ? 'female' : 'male'} />
        <BodyMetricCard
          badge={copy.bodyFatMethod}
          info={copy.infoTooltipBodyFat}
          label={copy.bodyFatTitle}
          progress={bodyMetricProgress(bodyFat, 10, 35)}
          trackHint={copy.estimateNotice}
          value={figureText(bodyFat, { maximumFractionDigits: 1, unit: '٪' })}
        />
        <BodyMetricCard
          badge={bmi === null ? '' : bodyBmiLabel(bmi)}
          info={copy.infoTooltipBmi}
          label={copy.bmiTitle}
          progress={bodyMetricProgress(bmi, 15, 35)}
          trackHint={copy.bmiCategory}
          value={figureText(bmi, { maximumFractionDigits: 1 })}
        />
        <Card style={styles.card} variant="glass">
          <View style={[RTL_ROW, styles.firstLook]}>
            <Tile icon="bodyAnalysis" />
            <Text accessibilityRole="header" aria-level={3} style={textStyles.sectionTitle}>
              {firstLookTitle}
            </Text>
          </View>
          <Text style={textStyles.mutedText}>{firstLook}</Text>
          {route !== '' && <Text style={textStyles.text}>{route}</Text>}
        </Card>
      </View>
      <View style={styles.group}>
        <SectionHeader eyebrow="نشانه‌های کاربردی" title="شاخص‌های بصری بدن" />
        {buildBodyIndicatorSummary(experience).map((indicator) => (
          <IndicatorCard key={indicator.id} indicator={indicator} />
        ))}
      </View>
    </>
  );
}

/** A body image that switches between front, side and back. */
function BodyScan({ sex }: { sex: 'female' | 'male' }) {
  // Selects the image, its spoken description, the tag on the picture and the highlighted tab. It
  // doesn't depend on `sex`, so the view would stay the same if that changed.
  const [view, setView] = useState<BodyPhotoView>('front');
  // Read once for both the image's accessibility label and the visible tag, which keeps them in
  // step.
  const viewName = bodyPhotoCopy.views[view];
  return (
    <Card style={styles.card} variant="hero">
      <PictureCardHeading
        badge={<Badge dot label="۳ نمای استاندارد" />}
        eyebrow="BODY SCAN"
        title="بدن، نقطه شروع مسیر تو"
      />
      <View style={styles.picture}>
        <View style={styles.body}>
          <Image
            accessible
            accessibilityLabel={`نمای ${viewName} آنالیز بدن ${sex === 'female' ? 'زن' : 'مرد'}`}
            resizeMode="contain"
            source={bodyResultAssets.overview[sex][view]}
            style={styles.bodyPicture}
          />
        </View>
        <View style={[RTL_ROW, styles.tag]}>
          <AppIcon accessibilityLabel="نمای بدن" color={colors.aqua} name="bodyAnalysis" size={16} />
          <Text style={textStyles.label}>{viewName}</Text>
        </View>
      </View>
      <View accessibilityRole="tablist" style={[RTL_ROW, styles.views]}>
        {bodyPhotoViews.map((option) => {
          // The options come from bodyPhotoViews, the list that also belongs to the photo records,
          // so a view added there gets a tab here and then needs an image and a name as well.
          const isSelected = option === view;
          return (
            <Pressable
              key={option}
              accessibilityLabel={`نمای ${bodyPhotoCopy.views[option]}`}
              accessibilityRole="tab"
              {...announcedState({ selected: isSelected })}
              onPress={() => setView(option)}
              style={({ pressed }) => [styles.view, isSelected && styles.selectedView, pressed && styles.pressedView]}
            >
              <Text style={[textStyles.mutedText, RTL_CENTER_TEXT, isSelected && styles.selectedLabel]}>
                {bodyPhotoCopy.views[option]}
              </Text>
            </Pressable>
          );
        })}
      </View>
    </Card>
  );
}

const { colors, layout, radii, spacing, typography } = korvantaTokens;

/**
 * `body` reserves the space of the image before it has loaded: its height follows from its width,
 * so a box 198 points wide is about 297 high (198 × 1280 / 853). The image fills that box, and
 * `contain` keeps it uncropped. The tag is positioned absolutely, so it lies over the picture
 * without moving it, and `overflow: 'hidden'` cuts the content off at the rounded corners.
 */
const styles = StyleSheet.create({
  group: { gap: spacing[3] },
  card: { gap: spacing[4] },
  firstLook: { alignItems: 'center', gap: spacing[3] },
  picture: {
    alignItems: 'center',
    backgroundColor: colors.canvas,
    borderRadius: radii.medium,
    overflow: 'hidden',
    padding: spacing[3],
  },
  body: { aspectRatio: 853 / 1280, width: '66%' },
  bodyPicture: { height: '100%', width: '100%' },
  tag: {
    alignItems: 'center',
    backgroundColor: colors.scrim,
    borderRadius: radii.pill,
    end: spacing[3],
    gap: spacing[1],
    paddingHorizontal: spacing[2],
    paddingVertical: spacing[1],
    position: 'absolute',
    top: spacing[3],
  },
  views: { gap: spacing[2] },
  view: {
    alignItems: 'center',
    borderColor: colors.line,
    borderRadius: radii.pill,
    borderWidth: 1,
    flex: 1,
    justifyContent: 'center',
    minHeight: layout.minimumTouchTarget,
    paddingHorizontal: spacing[1],
  },
  selectedView: { backgroundColor: colors.aqua, borderColor: colors.aqua },
  pressedView: { opacity: 0.8 },
  selectedLabel: { color: colors.canvas, fontWeight: typography.fontWeight.bold },
});
