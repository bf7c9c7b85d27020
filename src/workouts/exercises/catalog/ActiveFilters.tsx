/*
 * Shows the filters in force as a horizontal row of chips, each with a button that removes that
 * filter. The chips are derived from the search on each render and nothing is stored here: a press
 * builds a new search and passes it to `onChange`, and the chip goes when the parent renders with
 * that search.
 */
import { ScrollView, StyleSheet, Text, View, Pressable } from 'react-native';
import { AppIcon } from '@/design';
import { getRowDirectionStyle } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type ExerciseCategories } from '../exerciseRecords';
import { activeFilters, type CatalogSearch, narrowed } from './catalogSearch';

type ActiveFiltersProps = {
  search: CatalogSearch;
  onChange: (search: CatalogSearch) => void;
  categories: ExerciseCategories | undefined;
};

export function ActiveFilters({ search, onChange, categories }: ActiveFiltersProps) {
  // Each entry pairs the chip's text with `removal`, the change that `narrowed` applies to the
  // search when the chip is removed. The label is also the React key, so two active filters must
  // not share a label.
  const filters = activeFilters(search.filters, categories);
  // With no filter active, the heading is left out too, not just the chips.
  if (filters.length === 0) return null;
  return (
    <View style={styles.section}>
      <Text accessibilityRole="header" aria-level={2} style={textStyles.mutedText}>
        فیلترهای فعال
      </Text>
      <ScrollView
        horizontal
        contentContainerStyle={[styles.chips, getRowDirectionStyle()]}
        showsHorizontalScrollIndicator={false}
      >
        {filters.map(({ label, removal }) => (
          <View key={label} style={[styles.chip, getRowDirectionStyle()]}>
            <Text style={textStyles.text}>{label}</Text>
            <Pressable
              accessibilityLabel={`حذف فیلتر: ${label}`}
              accessibilityRole="button"
              onPress={() => onChange(narrowed(search, removal))}
              style={styles.remove}
            >
              <AppIcon color={korvantaTokens.colors.muted} name="close" size={16} />
            </Pressable>
          </View>
        ))}
      </ScrollView>
    </View>
  );
}

const { colors, layout, radii, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  section: { gap: spacing[2] },
  chips: { flexGrow: 1, gap: spacing[2] },
  chip: {
    alignItems: 'center',
    backgroundColor: colors.aquaAtmosphere,
    borderColor: colors.lineStrong,
    borderRadius: radii.pill,
    borderWidth: 1,
    paddingStart: spacing[3],
  },
  remove: {
    alignItems: 'center',
    height: layout.minimumTouchTarget,
    justifyContent: 'center',
    width: layout.minimumTouchTarget,
  },
});
