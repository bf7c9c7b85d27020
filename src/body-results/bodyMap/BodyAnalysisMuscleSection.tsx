/*
 * Shows an analysis as a tappable body map with a detail panel above it and two summaries below.
 * The chosen view and the sex from the analysis input decide which regions can be tapped, and the
 * selected area is looked up among those. A tap flows through `select`, which keeps the scroll
 * position steady while the panel changes and then brings the panel into view. The summaries use
 * all regions of the analysis, so switching the view doesn't change them.
 */
import { use, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { bodyPhotoCopy } from '@/body-capture/bodyPhotoCopy';
import { type BodyAnalysisExperienceResult, type BodyRegion } from '@/body-capture/session/bodyPhotoRecords';
import { Badge, Card, SectionHeader, SegmentedControl } from '@/design';
import { showInView } from '@/design/accessibility/showInView';
import { PageScroller } from '@/design/components/pageScroller';
import { RTL_ROW } from '@/design/text/direction';
import { useScrollAnchor } from '@/design/components/scrollAnchor';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { bodyAreaLabel, bodyRegionClassificationLabel, bodyRegionInsight } from '../bodyResultCopy';
import { PictureCardHeading } from '../experience/PictureCardHeading';
import { focusRegions, strongRegions, tappableRegions } from './bodyMapFindings';
import { BodyMapFigure, bodyMapSexNames } from './BodyMapFigure';
import { bodyMapSex, type BodyMapView } from './bodyMapRegions';

/**
 * The literal values double as the map's view state, so they have to stay members of
 * `BodyMapView`.
 */
const views = [
  { value: 'front', label: 'نمای روبه‌رو' },
  { value: 'back', label: 'نمای پشت' },
] as const;

/** The body map: a tap on an area shows what this analysis has found there. */
export function BodyAnalysisMuscleSection({ experience }: { experience: BodyAnalysisExperienceResult }) {
  const [view, setView] = useState<BodyMapView>('front');
  // Holds the area's name rather than the region, so the details come from the current
  // `experience` in each render.
  const [selectedArea, setSelectedArea] = useState<string | null>(null);
  const map = useRef<View>(null);
  // Anchored to the map because the detail panel above it appears and disappears, which would
  // otherwise push the map away under the finger.
  const { hold } = useScrollAnchor(map);
  const detail = useRef<View>(null);
  const scroller = use(PageScroller);
  const sex = bodyMapSex(experience.input_snapshot.sex);
  const regions = tappableRegions(experience.regions, sex, view);
  // Undefined when nothing is selected or when the area isn't among the regions of the current
  // view. The detail panel is then empty.
  const selected = regions.find(({ area }) => area === selectedArea)?.region;

  // Takes null to clear the selection. The order matters: the anchor has to be held before the
  // state change alters the layout.
  function select(area: string | null) {
    // Tapping the selected area again changes no layout, so there is nothing to hold.
    if (area !== selectedArea) hold();
    setSelectedArea(area);
    // Also runs for a repeated tap, which brings the details back after the member has scrolled
    // away. Clearing the selection doesn't scroll to the panel.
    if (area) showInView(detail, scroller);
  }

  return (
    <View style={styles.section} testID="body-analysis-muscle-section">
      <View>
        <SectionHeader eyebrow="نقشهٔ بدن" title="یافته‌های همین تحلیل" />
        <Text style={textStyles.mutedText}>برای دیدن یک ناحیه، روی خود بدن بزن.</Text>
      </View>
      {/* Always mounted, because screen readers only announce changes inside an existing live region. */}
      <View accessibilityLiveRegion="polite" ref={detail} style={!selected && styles.nothing}>
        {selected && <SelectedRegion region={selected} />}
      </View>
      <View ref={map}>
        <Card style={styles.card} testID="body-analysis-map-card" variant="hero">
          <PictureCardHeading
            badge={<Badge icon="bodyAnalysis" label={bodyMapSexNames[sex]} />}
            eyebrow="BODY MAP"
            title="روی هر ناحیه بزن تا جزئیاتش رو ببینی"
          />
          <SegmentedControl
            accessibilityLabel="نمای نقشهٔ بدن"
            onChange={(next) => {
              // Cleared before the switch, as an area that exists in both views would otherwise
              // stay selected on the other side.
              select(null);
              setView(next);
            }}
            options={views}
            selectedValue={view}
            testID="body-analysis-map-views"
          />
          <BodyMapFigure onSelect={select} regions={regions} selectedArea={selectedArea} sex={sex} view={view} />
        </Card>
      </View>
      <RegionSummaryCard
        emptyText="فعلاً نقطه‌ضعف واضحی ثبت نشده."
        regions={focusRegions(experience.regions)}
        title="نقاط نیازمند تمرکز"
      />
      <RegionSummaryCard
        emptyText="فعلاً نقطه‌قوت مشخصی ثبت نشده."
        regions={strongRegions(experience.regions)}
        title="نقاط قوت مهم"
      />
    </View>
  );
}

/**
 * Shows one finding with its classification, its insight and the photos that support it. It is
 * mounted only while a region is selected.
 */
function SelectedRegion({ region }: { region: BodyRegion }) {
  // These are the photo views behind the finding, not the map's `views` above, which this name
  // shadows. Two views give two labels with one Persian comma between them.
  const views = region.supporting_views.map((view) => bodyPhotoCopy.views[view]).join('، ');
  return (
    <Card style={styles.selected} testID="body-analysis-selected-detail" variant="glass">
      <Text style={textStyles.eyebrow}>ناحیهٔ انتخاب‌شده</Text>
      <View style={[RTL_ROW, styles.finding]}>
        <Text style={textStyles.name}>{bodyAreaLabel(region.area)}</Text>
        <Text style={[textStyles.text, styles.classification]}>
          {bodyRegionClassificationLabel(region.display_classification)}
        </Text>
      </View>
      <Text style={textStyles.text}>{bodyRegionInsight(region)}</Text>
      <Text style={textStyles.label}>{`نماهای پشتیبان: ${views}`}</Text>
    </Card>
  );
}

type RegionSummaryCardProps = { title: string; emptyText: string; regions: readonly BodyRegion[] };

/**
 * Shows `emptyText` in place of the badges when the list is empty, so the card keeps its title.
 * The badges are keyed by position, so an area that occurs twice causes no duplicate key.
 */
function RegionSummaryCard({ title, emptyText, regions }: RegionSummaryCardProps) {
  return (
    <Card style={styles.summary}>
      <Text accessibilityRole="header" aria-level={3} style={textStyles.name}>
        {title}
      </Text>
      {regions.length === 0 ? (
        <Text style={textStyles.mutedText}>{emptyText}</Text>
      ) : (
        <View style={[RTL_ROW, styles.chips]}>
          {regions.map(({ area }, index) => (
            <Badge key={index} dot label={bodyAreaLabel(area)} style={styles.chip} tone="quiet" />
          ))}
        </View>
      )}
    </Card>
  );
}

const { colors, spacing, typography } = korvantaTokens;

/**
 * The selected card's accent uses the `start` side, so it follows the layout direction instead of
 * being fixed to left or right.
 */
const styles = StyleSheet.create({
  section: { gap: spacing[3] },
  // Out of the layout flow, so that the empty view adds no second `gap`.
  nothing: { position: 'absolute' },
  card: { gap: spacing[4] },
  selected: { borderStartColor: colors.aqua, borderStartWidth: 4, gap: spacing[1] },
  finding: { columnGap: spacing[3], flexWrap: 'wrap', justifyContent: 'space-between' },
  classification: { color: colors.aqua, fontWeight: typography.fontWeight.bold },
  summary: { gap: spacing[3] },
  chips: { flexWrap: 'wrap', gap: spacing[2] },
  chip: { paddingHorizontal: spacing[3], paddingVertical: spacing[1] },
});
