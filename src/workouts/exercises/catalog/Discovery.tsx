/*
 * Draws the main filter panel of the catalog: quick filters, then up to three stages, then the
 * button for the advanced filters. Selections are read from `search`, and each change goes out
 * through `onChange` as a new search built by a `catalogSearch` helper, so the panel has no state
 * of its own. Only the stages need the loaded categories; the quick filters and the button sit
 * outside `QueryState` and are rendered regardless.
 */
import { type ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Button, Card, ChoiceCells, FilterPills, SegmentedControl, Tile } from '@/design';
import { getRowDirectionStyle } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { QueryState } from '@/shell/queries/QueryState';
import { exerciseCopy } from '../exerciseCopy';
import { formatExerciseCount } from '../exerciseNames';
import { type useExerciseCategories } from '../exerciseQueries';
import { type ExerciseCategories, type ExerciseCategoryOption } from '../exerciseRecords';
import {
  advancedFilterCount,
  type CatalogFilterState,
  type CatalogSearch,
  muscleOptions,
  narrowed,
  quickFiltered,
  type QuickFilter,
  selectedQuickFilter,
  withMuscle,
  withRegion,
} from './catalogSearch';

/**
 * The selected pill comes from `selectedQuickFilter(search)`, not from a remembered press, so it
 * is worked out again after changes made elsewhere, such as in the advanced sheet or by removing a
 * chip.
 */
const quickFilters: { value: QuickFilter; label: string }[] = [
  { value: 'all', label: exerciseCopy.allExercises },
  { value: 'full_body', label: exerciseCopy.fullBody },
  { value: 'cardio', label: exerciseCopy.labels.cardio },
  { value: 'mobility', label: exerciseCopy.mobility },
];

/**
 * `value` takes its type from the filter state, so a content type unknown to the search does not
 * compile.
 */
const contentTypes: { value: CatalogFilterState['contentType']; label: string }[] = [
  { value: 'exercise', label: exerciseCopy.contentTypes.exercise },
  { value: 'guide', label: exerciseCopy.contentTypes.guide },
];

type DiscoveryProps = {
  search: CatalogSearch;
  onChange: (search: CatalogSearch) => void;
  onOpenFilters: () => void;
  /**
   * The whole query, not just its data, because `QueryState` also handles the time before there is
   * data and being offline.
   */
  categories: ReturnType<typeof useExerciseCategories>;
};

/** The main filters of the library: four quick ones, and the steps from body region to muscle to muscle focus. */
export function Discovery({ search, onChange, onOpenFilters, categories }: DiscoveryProps) {
  // The count is added to the button's text only when it is not zero: with two advanced filters
  // set, the text is `moreFilters`, a dot and the formatted 2.
  const filterCount = advancedFilterCount(search.filters);
  return (
    <Card style={styles.panel}>
      <FilterPills
        accessibilityLabel="فیلترهای سریع"
        onChange={(quickFilter) => onChange(quickFiltered(search, quickFilter))}
        options={quickFilters}
        repeatable
        selectedValue={selectedQuickFilter(search)}
      />
      <QueryState offlineMessage="برای دریافت دسته‌بندی‌ها به اینترنت وصل شو." placeholder={96} query={categories}>
        {(data) => <Stages categories={data} onChange={onChange} search={search} />}
      </QueryState>
      <Button
        variant="ghost"
        label={
          filterCount === 0
            ? exerciseCopy.moreFilters
            : `${exerciseCopy.moreFilters} · ${formatExerciseCount(filterCount)}`
        }
        onPress={onOpenFilters}
      />
    </Card>
  );
}

/**
 * An empty English name becomes undefined, so the cell gets no note rather than a blank one.
 */
const cellOptions = (options: readonly ExerciseCategoryOption[]) =>
  options.map(({ value, name_fa, name_en }) => ({ value, label: name_fa, note: name_en || undefined }));

/** The value of «همه بخش‌های این عضله», which clears the muscle focus. */
const EVERY_PART = '';

type StagesProps = Pick<DiscoveryProps, 'search' | 'onChange'> & { categories: ExerciseCategories };

/**
 * Each stage appears once the one before has a choice: the muscle needs a region, and the focus
 * needs a muscle. In the third stage, switching between exercises and guides clears the muscle
 * focus, because the focus cells show only for exercises and the old focus would otherwise stay in
 * the search with no cell here to clear it.
 */
function Stages({ categories, search, onChange }: StagesProps) {
  const { bodyRegion, primaryMuscle, muscleFocus, contentType } = search.filters;
  // A muscle with no entry in `muscle_focuses` gives an empty list, so its stage shows just the
  // cell for all parts. With three focuses there are four cells.
  const focuses = (primaryMuscle && categories.muscle_focuses[primaryMuscle]) || [];
  return (
    <View style={styles.stages}>
      <DiscoveryStage number="01" title={exerciseCopy.bodyRegion} description={exerciseCopy.bodyRegionIntro}>
        <ChoiceCells
          accessibilityLabel={exerciseCopy.bodyRegion}
          onChange={(region) => onChange(withRegion(search, region))}
          options={cellOptions(categories.body_regions)}
          repeatable
          selectedValue={bodyRegion}
        />
      </DiscoveryStage>
      {bodyRegion && (
        <DiscoveryStage number="02" title={exerciseCopy.muscle} description={exerciseCopy.muscleIntro}>
          <ChoiceCells
            accessibilityLabel={exerciseCopy.muscle}
            columns={2}
            onChange={(muscle) => onChange(withMuscle(search, muscle))}
            options={cellOptions(muscleOptions(categories, bodyRegion))}
            repeatable
            selectedValue={primaryMuscle}
          />
        </DiscoveryStage>
      )}
      {primaryMuscle && (
        <DiscoveryStage number="03" title={exerciseCopy.focus} description={exerciseCopy.focusIntro}>
          <SegmentedControl
            accessibilityLabel={exerciseCopy.contentType}
            onChange={(type) => onChange(narrowed(search, { contentType: type, muscleFocus: null }))}
            options={contentTypes}
            selectedValue={contentType}
            testID="catalog-content-type-switcher"
          />
          {contentType === 'exercise' && (
            <ChoiceCells
              accessibilityLabel={exerciseCopy.focus}
              columns={2}
              onChange={(focus) => onChange(narrowed(search, { muscleFocus: focus || null }))}
              options={[
                { value: EVERY_PART, label: exerciseCopy.allMuscleFocuses },
                ...focuses.map(({ value, name_fa }) => ({ value, label: name_fa })),
              ]}
              repeatable
              selectedValue={muscleFocus ?? EVERY_PART}
            />
          )}
        </DiscoveryStage>
      )}
    </View>
  );
}

/**
 * `number` is display text such as "01"; the order of the stages comes from `Stages`, not from it.
 */
type DiscoveryStageProps = { number: string; title: string; description: string; children: ReactNode };

function DiscoveryStage({ number, title, description, children }: DiscoveryStageProps) {
  return (
    <View style={styles.stage}>
      <View style={[styles.stageHeading, getRowDirectionStyle()]}>
        <Tile size={36} text={number} />
        <View style={styles.stageTexts}>
          <Text accessibilityRole="header" aria-level={2} style={textStyles.name}>
            {title}
          </Text>
          <Text style={textStyles.label}>{description}</Text>
        </View>
      </View>
      {children}
    </View>
  );
}

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({
  panel: { gap: spacing[5] },
  stages: { gap: spacing[5] },
  stage: { gap: spacing[3] },
  stageHeading: { alignItems: 'center', gap: spacing[3] },
  stageTexts: { flex: 1 },
});
