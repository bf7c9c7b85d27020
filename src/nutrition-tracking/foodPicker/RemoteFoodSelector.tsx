/*
 * Lets a member select one food from the catalogue, in a box that opens and closes in place. The
 * parent owns the selected id, while this component keeps whether the list is open, the search
 * text and the food last picked. The text goes to `useFoodSearch`, whose pages become the rows.
 * Pressing a row runs `pick`, which closes the list, reports the food to the parent and brings the
 * toggle back into view.
 */
import { use, useRef, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';
import { AppIcon, TextField, TextLink } from '@/design';
import { announcedState } from '@/design/accessibility/announcedState';
import { RTL_ROW, withDirectionMark } from '@/design/text/direction';
import { handOverFocus } from '@/design/accessibility/handOverFocus';
import { radioKeys } from '@/design/accessibility/radioKeys';
import { showInView } from '@/design/accessibility/showInView';
import { PageScroller } from '@/design/components/pageScroller';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type CatalogueFood } from '@/food-catalogue/catalogueRecords';
import { useFoodSearch } from './useFoodSearch';

type RemoteFoodSelectorProps = {
  /** Foods that are already loaded, to look up the name of the selected one. */
  foods: readonly CatalogueFood[];
  /**
   * Null while nothing is selected; the toggle then asks the member to choose.
   */
  selectedFoodId: string | null;
  onSelect: (foodId: string, food: CatalogueFood) => void;
  testID?: string;
};

/** Shows the selected food, and opens the catalogue to select another one. */
export function RemoteFoodSelector({ foods, selectedFoodId, onSelect, testID }: RemoteFoodSelectorProps) {
  const [isOpen, setIsOpen] = useState(false);
  // Kept here and not in the list, which unmounts on closing, so the last search is there again on
  // reopening.
  const [search, setSearch] = useState('');
  // A food found by searching may be absent from `foods`, and its name could then not be looked
  // up.
  const [picked, setPicked] = useState<CatalogueFood | null>(null);
  // Called while the list is closed too, because hooks must run on each render; `isOpen` is what
  // holds back the requests.
  const found = useFoodSearch(search, isOpen);
  const toggle = useRef<View>(null);
  const list = useRef<View>(null);
  // Scrolls the page around this component; the ScrollView below moves only the results.
  const scroller = use(PageScroller);
  // The id from the parent decides, not the last pick. If `picked` is b but the parent now selects
  // a, b is passed over and a is taken from `foods`. With a null id nothing matches, because the
  // id of an empty `picked` is undefined and not null, so the placeholder shows.
  const chosen = [picked, ...foods].find((food) => food?.id === selectedFoodId);

  // Also runs for the food that is already selected, which closes the list and calls `onSelect`
  // again. The new state is rendered only after this handler, so the list is still mounted while
  // the focus is handed over.
  function pick(food: CatalogueFood) {
    // The list unmounts, so the focus moves to the toggle.
    handOverFocus(list, toggle);
    setPicked(food);
    setIsOpen(false);
    onSelect(food.id, food);
    // Scrolls back to the toggle, because the field for the amount is right below it.
    showInView(toggle, scroller);
  }

  // After a failure the rows already loaded stay, and the retry link takes the place of the link
  // for more. The text for an empty result waits until no search is running and none has failed,
  // so that it is not shown for an answer still to come.
  return (
    <View style={[styles.selector, isOpen && styles.openSelector]}>
      <Pressable
        accessibilityLabel={chosen ? `ماده غذایی: ${chosen.name_fa}` : 'انتخاب ماده غذایی'}
        accessibilityRole="button"
        {...announcedState({ expanded: isOpen })}
        onPress={() => setIsOpen(!isOpen)}
        ref={toggle}
        style={({ pressed }) => [styles.toggle, pressed && styles.pressed]}
        testID={testID}
      >
        <Text style={[textStyles.text, styles.chosen]}>{withDirectionMark(chosen?.name_fa ?? 'انتخاب کن…')}</Text>
        <AppIcon color={colors.aqua} name={isOpen ? 'chevronUp' : 'chevronDown'} size={20} />
      </Pressable>
      {isOpen && (
        <View ref={list} style={styles.search}>
          <TextField
            accessibilityLabel="جست‌وجوی غذا"
            autoCorrect={false}
            onChangeText={setSearch}
            placeholder="جست‌وجوی غذا"
            // The field still contains the last search, which typing replaces.
            selectTextOnFocus
            value={search}
          />
          <ScrollView keyboardShouldPersistTaps="handled" nestedScrollEnabled style={styles.results}>
            {found.foods.map((food) => (
              <FoodLine key={food.id} food={food} isSelected={food.id === selectedFoodId} onPress={pick} />
            ))}
            {found.hasMore && !found.hasFailed && (
              <View style={styles.more}>
                <TextLink disabled={found.isSearching} label="نمایش بیشتر" onPress={found.loadMore} />
              </View>
            )}
          </ScrollView>
          {found.isSearching && <Text style={textStyles.mutedText}>در حال جست‌وجو…</Text>}
          {found.hasFailed && <TextLink label="جست‌وجو ناموفق؛ تلاش دوباره" onPress={found.tryAgain} />}
          {!found.isSearching && !found.hasFailed && found.foods.length === 0 && (
            <Text style={textStyles.mutedText}>غذایی پیدا نشد.</Text>
          )}
        </View>
      )}
    </View>
  );
}

type FoodLineProps = { food: CatalogueFood; isSelected: boolean; onPress: (food: CatalogueFood) => void };

/**
 * Hands the whole food back, so one `pick` serves all rows and the selector can keep the name
 * without another lookup.
 */
function FoodLine({ food, isSelected, onPress }: FoodLineProps) {
  return (
    <Pressable
      accessibilityLabel={food.name_fa}
      accessibilityRole="radio"
      {...radioKeys(isSelected, true)}
      onPress={() => onPress(food)}
      style={({ pressed }) => [styles.food, pressed && styles.pressed]}
    >
      <Text style={[textStyles.text, styles.name, isSelected && styles.chosen]}>{withDirectionMark(food.name_fa)}</Text>
      {isSelected && <AppIcon color={colors.aqua} name="check" size={18} />}
    </Pressable>
  );
}

/**
 * Must stand above `styles`, which reads these values as the module loads. The components further
 * up read them only when they render.
 */
const { colors, layout, radii, spacing, typography } = korvantaTokens;

/**
 * Opening changes just the colour of the border, so the box keeps its width. In a row the name
 * grows and thereby pushes the check mark to the far end. The negative outline offset draws the
 * outline inside the row, where the edge of the scrolling list does not cut it off.
 */
const styles = StyleSheet.create({
  selector: { borderColor: colors.line, borderRadius: radii.medium, borderWidth: 1 },
  openSelector: { borderColor: colors.lineStrong },
  toggle: {
    ...RTL_ROW,
    alignItems: 'center',
    borderRadius: radii.medium,
    gap: spacing[3],
    justifyContent: 'space-between',
    minHeight: layout.minimumTouchTarget,
    paddingHorizontal: spacing[4],
    paddingVertical: spacing[3],
  },
  pressed: { opacity: 0.8 },
  chosen: { color: colors.aqua, flexShrink: 1, fontWeight: typography.fontWeight.bold },
  search: { gap: spacing[3], padding: spacing[3], paddingTop: 0 },
  // About seven foods, so that the fields below the list stay within reach.
  results: { maxHeight: 7 * layout.minimumTouchTarget },
  food: {
    ...RTL_ROW,
    alignItems: 'center',
    borderTopColor: colors.line,
    borderTopWidth: 1,
    gap: spacing[3],
    minHeight: layout.minimumTouchTarget,
    outlineOffset: -2,
    paddingHorizontal: spacing[2],
    paddingVertical: spacing[2],
  },
  name: { flexGrow: 1, flexShrink: 1 },
  more: { paddingHorizontal: spacing[2] },
});
