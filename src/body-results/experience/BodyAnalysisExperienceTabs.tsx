/*
 * Splits the result of a body analysis into three tabs and shows the panel of the selected one.
 * The selection is the only state here; the analysis, the timeline items and the review card come
 * from the parent. Pressing a tab changes the selection, which then decides the tab's look, its
 * announced state and the panel's content and label.
 */
import { type ReactNode, useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { bodyAnalysisCopy } from '@/body-capture/bodyPhotoCopy';
import {
  type BodyAnalysisExperienceResult,
  type BodyProgressTimelineItem,
} from '@/body-capture/session/bodyPhotoRecords';
import { AppIcon } from '@/design';
import { announcedState } from '@/design/accessibility/announcedState';
import { RTL_CENTER_TEXT, RTL_ROW } from '@/design/text/direction';
import { shadowStyle } from '@/design/shadow';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { BodyAnalysisMuscleSection } from '../bodyMap/BodyAnalysisMuscleSection';
import { BodyAnalysisProgressStrip } from '../progress/BodyAnalysisProgressStrip';
import { BodyAnalysisOverviewCard } from './BodyAnalysisOverviewCard';

/**
 * Listed in the order in which the tabs appear. `as const` keeps the keys as literal types, from
 * which the selection takes its type, so a new key also needs a label and a panel below.
 */
const tabs = [
  { key: 'overview', icon: 'bodyAnalysis' },
  { key: 'muscles', icon: 'training' },
  { key: 'progress', icon: 'clock' },
] as const;

/**
 * The same label names a tab and, once it is selected, its panel, so screen readers hear matching
 * names.
 */
const labels = bodyAnalysisCopy.tabs;

type BodyAnalysisExperienceTabsProps = {
  experience: BodyAnalysisExperienceResult;
  /** Undefined until they have loaded. */
  progressItems: readonly BodyProgressTimelineItem[] | undefined;
  /** The session on this page, which the progress strip highlights. */
  progressSessionId: string;
  /** The card with the specialists' review. */
  review: ReactNode;
};

export function BodyAnalysisExperienceTabs({
  experience,
  progressItems,
  progressSessionId,
  review,
}: BodyAnalysisExperienceTabsProps) {
  // Only the selected panel is mounted. Leaving the overview therefore discards what its
  // components remember: the body image starts from the front again and opened explanations are
  // closed. In the progress panel, the review doesn't wait for the timeline: while the items are
  // undefined just the strip is left out, whereas an empty list still renders it.
  const [selected, setSelected] = useState<(typeof tabs)[number]['key']>('overview');
  return (
    <>
      <View accessibilityLabel="تب‌های نتیجه تحلیل بدن" accessibilityRole="tablist" style={[RTL_ROW, styles.tabs]}>
        {tabs.map(({ key, icon }) => {
          // Drives colour, style and announced state together, so that what is seen and what is
          // read aloud can't disagree.
          const isSelected = key === selected;
          return (
            <Pressable
              key={key}
              accessibilityLabel={labels[key]}
              accessibilityRole="tab"
              {...announcedState({ selected: isSelected })}
              onPress={() => setSelected(key)}
              style={({ pressed }) => [styles.tab, isSelected && styles.selectedTab, pressed && styles.pressedTab]}
            >
              <AppIcon color={isSelected ? colors.ink : colors.muted} name={icon} />
              <Text style={[textStyles.label, RTL_CENTER_TEXT, isSelected && styles.selectedLabel]}>{labels[key]}</Text>
            </Pressable>
          );
        })}
      </View>
      <View accessibilityLabel={labels[selected]} role="tabpanel" style={styles.panel}>
        {selected === 'overview' && <BodyAnalysisOverviewCard experience={experience} />}
        {selected === 'muscles' && <BodyAnalysisMuscleSection experience={experience} />}
        {selected === 'progress' && (
          <>
            {progressItems && <BodyAnalysisProgressStrip currentSessionId={progressSessionId} items={progressItems} />}
            {review}
          </>
        )}
      </View>
    </>
  );
}

const { colors, layout, radii, spacing, typography } = korvantaTokens;

/**
 * The selected and pressed styles come after `tab` in the style array, so their values win. The
 * tabs have equal shares of the row through `flex: 1`.
 */
const styles = StyleSheet.create({
  tabs: { gap: spacing[2] },
  tab: {
    alignItems: 'center',
    backgroundColor: colors.surface,
    borderColor: colors.line,
    borderRadius: radii.medium,
    borderWidth: 1,
    flex: 1,
    gap: spacing[1],
    justifyContent: 'center',
    minHeight: layout.minimumTouchTarget,
    paddingHorizontal: spacing[1],
    paddingVertical: spacing[2],
  },
  selectedTab: { ...shadowStyle('glow'), backgroundColor: colors.hero, borderColor: colors.aqua },
  pressedTab: { opacity: 0.8 },
  selectedLabel: { color: colors.ink, fontWeight: typography.fontWeight.bold },
  panel: { gap: spacing[5] },
});
