/*
 * Explains a body photo before it is taken: what to wear, which parts to keep in view, how to
 * pose, and how far the member has come. All of it is derived from the props and the translated
 * copy, without state or callbacks. The two guide cards share a title with a shield, and the step
 * indicator and the introduction look up their texts by the name of the view.
 */
import { StyleSheet, Text, View } from 'react-native';
import { fillPlaceholder } from '@/core/translations/fillPlaceholder';
import { AppIcon, Badge, Card } from '@/design';
import { TextIcon } from '@/design/components/AppIcon';
import { announcedState } from '@/design/accessibility/announcedState';
import { RTL_CENTER_TEXT, RTL_ROW } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { bodyPhotoCopy as copy } from '../bodyPhotoCopy';
import { type BodyPhotoView, bodyPhotoViews } from '../session/bodyPhotoRecords';

export function PhotoClothingGuide() {
  return (
    <Card accessibilityLabel={copy.clothingTitle} role="group" style={styles.card}>
      <ShieldedTitle title={copy.clothingTitle} />
      <Text style={textStyles.mutedText}>{copy.clothingBody}</Text>
      <Text style={textStyles.mutedText}>{copy.coverage}</Text>
    </Card>
  );
}

/** Lists the parts of the body that must stay visible on the photo. */
export function HeadlessPhotoGuide() {
  // Picked by name to fix the order from the shoulders down to the feet. Each text is also the
  // React key of its line, so no two may be equal.
  const { shouldersArms, waistHips, legsKnees, anklesFeet } = copy.retained;
  return (
    <Card accessibilityLabel={copy.headlessGuideLabel} role="group" style={styles.card}>
      <ShieldedTitle title={copy.headlessInstruction} />
      <Text style={textStyles.mutedText}>{copy.headlessGuideIntro}</Text>
      {[shouldersArms, waistHips, legsKnees, anklesFeet].map((part) => (
        <Text key={part} style={textStyles.text}>
          <TextIcon name="check" /> {part}
        </Text>
      ))}
    </Card>
  );
}

/**
 * A heading of level 2, so that screen reader users can jump from card to card.
 */
function ShieldedTitle({ title }: { title: string }) {
  return (
    <View style={[RTL_ROW, styles.title]}>
      <AppIcon color={colors.aqua} name="shield" />
      <Text accessibilityRole="header" aria-level={2} style={[textStyles.name, styles.titleText]}>
        {title}
      </Text>
    </View>
  );
}

type CaptureStepIndicatorProps = { completedViews: readonly BodyPhotoView[]; currentView: BodyPhotoView };

/**
 * Shows the steps in the order of `bodyPhotoViews`, which also gives the numbers: the first is 01,
 * the second 02.
 */
export function CaptureStepIndicator({ completedViews, currentView }: CaptureStepIndicatorProps) {
  return (
    <View accessibilityLabel="مراحل ثبت عکس" role="list" style={[RTL_ROW, styles.steps]}>
      {bodyPhotoViews.map((view, index) => {
        // Done wins over current in the color and the spoken state. A finished view that is opened
        // again stays in the success color and is read as done, but is still announced as
        // selected.
        const isDone = completedViews.includes(view);
        const isCurrent = view === currentView;
        const color = isDone ? colors.success : isCurrent ? colors.aqua : colors.muted;
        // Puts the state into words for the label, since the colors say nothing to a screen
        // reader. A step that is still to come gets no addition.
        const state = isDone ? '، انجام‌شده' : isCurrent ? '، مرحله فعلی' : '';
        // `accessible` makes the step a single element, so its label is read instead of the
        // number, name and check mark one after another. A step still to come has muted text but
        // the fainter line color as its border.
        return (
          <View
            key={view}
            accessible
            accessibilityLabel={`نمای ${copy.views[view]}${state}`}
            role="listitem"
            {...announcedState({ selected: isCurrent })}
            style={[styles.step, { borderColor: isDone || isCurrent ? color : colors.line }]}
          >
            <Text style={[textStyles.label, RTL_CENTER_TEXT, { color }]}>{`0${index + 1}`}</Text>
            <Text style={[textStyles.label, RTL_CENTER_TEXT, styles.stepName, { color }]}>
              {copy.views[view]}
              {isDone && (
                <>
                  {' '}
                  <TextIcon name="check" />
                </>
              )}
            </Text>
          </View>
        );
      })}
    </View>
  );
}

/**
 * The badge shows the view's key in capitals, so `side` gives SCAN VIEW: SIDE, while the heading
 * puts the translated name into the placeholder of the title.
 */
export function ViewIntroduction({ view }: { view: BodyPhotoView }) {
  return (
    <View style={styles.introduction}>
      <Badge label={`SCAN VIEW: ${view.toUpperCase()}`} />
      <Text accessibilityRole="header" aria-level={2} style={textStyles.sectionTitle}>
        {fillPlaceholder(copy.captureTitle, 'view', copy.views[view])}
      </Text>
      <Text style={textStyles.text}>{copy.pose[view]}</Text>
      <Text style={textStyles.mutedText}>{copy.cameraGuidance}</Text>
    </View>
  );
}

/**
 * The components above use these constants only when they render, which is after the whole module
 * has run, so they can stand at the end.
 */
const { colors, radii, spacing, typography } = korvantaTokens;

const styles = StyleSheet.create({
  card: { gap: spacing[2] },
  title: { alignItems: 'center', gap: spacing[2] },
  titleText: { flexShrink: 1 },
  steps: { gap: spacing[2] },
  step: {
    borderRadius: radii.medium,
    borderWidth: 1,
    flex: 1,
    paddingHorizontal: spacing[1],
    paddingVertical: spacing[2],
  },
  stepName: { fontWeight: typography.fontWeight.bold },
  introduction: { gap: spacing[1] },
});
