/*
 * Offers equipment, difficulty and exercise type as single-choice rows in a sheet. The sheet keeps
 * no draft: each choice makes a new search and hands it to `onChange`, so the footer button that
 * shows the results only has to close the sheet. `ChoiceRow` gives the rows one shape and
 * translates between the pills' string values and the null that means no filter.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Button, FilterPills, Sheet } from '@/design';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { exerciseCopy } from '../exerciseCopy';
import { type CatalogSearch, emptySearch, narrowed, withExerciseType } from './catalogSearch';

/**
 * These codes go into the search as they are and also index `labels`, so a new code needs a text
 * in `exerciseCopy`. The pills appear in this order, after the one for everything.
 */
const equipments = [
  'bodyweight',
  'dumbbell',
  'barbell',
  'cable',
  'machine',
  'resistance_band',
  'bench',
  'pull_up_bar',
  'other',
] as const;
const difficulties = ['beginner', 'intermediate', 'advanced'] as const;
const exerciseTypes = ['compound', 'isolation', 'core', 'mobility', 'other'] as const;

type AdvancedFiltersProps = {
  isOpen: boolean;
  onClose: () => void;
  search: CatalogSearch;
  onChange: (search: CatalogSearch) => void;
};

/** Each choice filters the list behind the sheet immediately. */
export function AdvancedFilters({ isOpen, onClose, search, onChange }: AdvancedFiltersProps) {
  const { equipment, difficulty, exerciseType } = search.filters;
  // Clearing passes `emptySearch`, the search the catalog screen starts with, so it resets the
  // whole search and not just these three rows. The sheet stays open.
  return (
    <Sheet
      footer={
        <View style={styles.buttons}>
          <Button variant="ghost" label={exerciseCopy.clearFilters} onPress={() => onChange(emptySearch)} />
          <Button label="نمایش نتایج" onPress={onClose} />
        </View>
      }
      onClose={onClose}
      title={exerciseCopy.advancedFilters}
      visible={isOpen}
    >
      <ChoiceRow
        codes={equipments}
        labels={exerciseCopy.equipments}
        onChange={(code) => onChange(narrowed(search, { equipment: code }))}
        selected={equipment}
        title={exerciseCopy.equipment}
      />
      <ChoiceRow
        codes={difficulties}
        labels={exerciseCopy.difficulties}
        onChange={(code) => onChange(narrowed(search, { difficulty: code }))}
        selected={difficulty}
        title={exerciseCopy.difficulty}
      />
      <ChoiceRow
        codes={exerciseTypes}
        labels={exerciseCopy.exerciseTypes}
        onChange={(code) => onChange(withExerciseType(search, code))}
        selected={exerciseType}
        title="نوع حرکت"
      />
    </Sheet>
  );
}

/**
 * The pill value for no filter. A null `selected` is shown as this pill, and choosing it reports
 * null through `onChange`.
 */
const EVERYTHING = '';

type ChoiceRowProps<Code extends string> = {
  title: string;
  codes: readonly Code[];
  labels: Readonly<Record<Code, string>>;
  selected: string | null;
  onChange: (code: string | null) => void;
};

function ChoiceRow<Code extends string>({ title, codes, labels, selected, onChange }: ChoiceRowProps<Code>) {
  return (
    <View style={styles.row}>
      <Text accessibilityRole="header" aria-level={3} style={textStyles.name}>
        {title}
      </Text>
      <FilterPills<string>
        accessibilityLabel={title}
        onChange={(code) => onChange(code || null)}
        options={[{ value: EVERYTHING, label: 'همه' }, ...codes.map((code) => ({ value: code, label: labels[code] }))]}
        repeatable
        selectedValue={selected ?? EVERYTHING}
      />
    </View>
  );
}

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({
  row: { gap: spacing[2] },
  buttons: { gap: spacing[2] },
});
