/*
 * Holds the one search state of the exercise catalog and passes it to the filter panel, the chips,
 * the advanced sheet and the results. Each of them answers with a complete new search, which
 * replaces the old one. Results are mounted only when `canListExercises` accepts the search; until
 * then a prompt asks for the next choice, a region or a muscle.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Button, ScreenHeader, SectionHeader, TextField } from '@/design';
import { Screen } from '@/design/components/Screen';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { useGoBack } from '@/shell/routing/useGoBack';
import { exerciseCopy } from '../exerciseCopy';
import { useExerciseCategories } from '../exerciseQueries';
import { ActiveFilters } from './ActiveFilters';
import { AdvancedFilters } from './AdvancedFilters';
import { canListExercises, emptySearch, muscleOptions, narrowed } from './catalogSearch';
import { Discovery } from './Discovery';
import { ExerciseResults } from './ExerciseResults';

export function ExerciseCatalogScreen() {
  // The search as last set, before the check below. Pass `search` to the children, not `chosen`,
  // or they would show and request a muscle that is gone.
  const [chosen, setSearch] = useState(emptySearch);
  const [isSheetOpen, setIsSheetOpen] = useState(false);
  const categories = useExerciseCategories();
  const leave = useGoBack();

  // Drops the chosen muscle if newly loaded categories no longer contain it.
  const muscles = muscleOptions(categories.data, chosen.filters.bodyRegion);
  const isMuscleGone =
    chosen.filters.primaryMuscle !== null && !muscles.some(({ value }) => value === chosen.filters.primaryMuscle);
  // Worked out during render, without writing the state, so the children are not rendered with the
  // missing muscle first. The focus goes too, as it belongs to that muscle. Later changes start
  // from `search`, so the next one also stores the removal; until then the muscle returns if the
  // categories list it again.
  const search = isMuscleGone ? narrowed(chosen, { primaryMuscle: null, muscleFocus: null }) : chosen;

  // Turning the page keeps the filters and replaces just `page`.
  return (
    <Screen contentWidth="reading" contentContainerStyle={styles.page} keyboardFocusAware>
      <ScreenHeader
        compact
        action={<Button quiet variant="ghost" label="بازگشت" onPress={leave} />}
        eyebrow="حرکت مناسب امروزت را پیدا کن"
        title={exerciseCopy.library}
        subtitle={exerciseCopy.catalogIntro}
      />
      <TextField
        label={exerciseCopy.search}
        onChangeText={(text) => setSearch(narrowed(search, { search: text }))}
        placeholder={exerciseCopy.searchPlaceholder}
        returnKeyType="search"
        selectTextOnFocus
        value={search.filters.search}
      />
      <Discovery
        categories={categories}
        onChange={setSearch}
        onOpenFilters={() => setIsSheetOpen(true)}
        search={search}
      />
      <ActiveFilters categories={categories.data} onChange={setSearch} search={search} />
      {canListExercises(search) ? (
        <View style={styles.results}>
          <SectionHeader title={exerciseCopy.resultsTitle} />
          <ExerciseResults onPage={(page) => setSearch({ ...search, page })} search={search} />
        </View>
      ) : (
        <View style={styles.prompt}>
          <Text style={textStyles.mutedText}>
            {search.filters.bodyRegion ? exerciseCopy.selectMusclePrompt : exerciseCopy.selectRegionPrompt}
          </Text>
        </View>
      )}
      <AdvancedFilters
        isOpen={isSheetOpen}
        onChange={setSearch}
        onClose={() => setIsSheetOpen(false)}
        search={search}
      />
    </Screen>
  );
}

const { colors, radii, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  page: { gap: spacing[5], paddingVertical: spacing[5] },
  results: { gap: spacing[3] },
  prompt: { borderColor: colors.line, borderRadius: radii.card, borderWidth: 1, padding: spacing[4] },
});
