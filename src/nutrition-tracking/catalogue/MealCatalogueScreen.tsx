/*
 * Lists the meals of one category or of all, with cards that open to show their ingredients. The
 * screen holds the chosen category and the ids of the open meals, and passes each card its state
 * and `toggle`. The heading, the category strip and the query's state form the list's header, so
 * they scroll along with the cards and are there even when no meals are.
 */
import { useState } from 'react';
import { FlatList, StyleSheet, Text, View } from 'react-native';
import Svg, { Defs, LinearGradient, Path, Rect, Stop } from 'react-native-svg';
import { EmptyState } from '@/design';
import { Screen } from '@/design/components/Screen';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { createNutritionCatalogueApi } from '@/food-catalogue/nutritionCatalogueApi';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { useApi } from '@/session/useApi';
import { OpenedPageHeading } from '@/shell/OpenedPageHeading';
import { nutritionKeys } from '@/shell/queries/queryKeys';
import { QueryState } from '@/shell/queries/QueryState';
import { useQuery } from '@/shell/queries/useQuery';
import { CategoryStrip } from './CategoryStrip';
import { MealCatalogueCard } from './MealCatalogueCard';
import { mealCatalogueCategories } from './mealCategories';

const categories = [{ value: '', label: 'همه' }, ...mealCatalogueCategories];

/**
 * Both the initial value and the one for a reset. Because it is one shared object, resetting twice
 * in a row leaves the state unchanged, and the read-only type keeps code from adding to it.
 */
const noMeals: ReadonlySet<string> = new Set();

export function MealCatalogueScreen() {
  const api = useApi(createNutritionCatalogueApi);
  // Only selects the audience for `QueryState`; the request and its key are the same for
  // administrators and members.
  const isAdmin = useMobileAuth().user?.is_admin === true;
  const [category, setCategory] = useState('');
  // Stored here and not in the cards, because `FlatList` unmounts cards that are scrolled far away.
  const [openMeals, setOpenMeals] = useState(noMeals);
  // Each category has its own cache entry, so going back to one that is still cached needs no
  // request.
  const meals = useQuery({
    queryKey: nutritionKeys.mealCatalogue(category),
    queryFn: () => api.getMealCatalogue(category || undefined),
    staleTime: 'static',
  });

  function toggle(mealId: string) {
    // Makes a new set, because React compares state by identity and would ignore a change inside
    // the old one. With a and b open, toggling a leaves b, and toggling a again gives b and a. The
    // updater form starts from the latest set, so quick taps don't undo each other.
    setOpenMeals((open) => new Set(open.has(mealId) ? [...open].filter((id) => id !== mealId) : [...open, mealId]));
  }

  // The backdrop comes first so that it lies beneath the page, whose own background is made
  // transparent for it. `Screen` doesn't scroll, since the list does that itself. `extraData`
  // tells the list that its rows also depend on the open meals.
  return (
    <View style={styles.screen}>
      <Backdrop />
      <Screen contentWidth="reading" scroll={false} style={styles.transparent}>
        <FlatList
          contentContainerStyle={styles.list}
          data={meals.data?.items}
          extraData={openMeals}
          initialNumToRender={8}
          keyExtractor={({ id }) => id}
          renderItem={({ item }) => <MealCatalogueCard isOpen={openMeals.has(item.id)} meal={item} onToggle={toggle} />}
          showsVerticalScrollIndicator={false}
          style={styles.wide}
          ListHeaderComponent={
            <View style={styles.head}>
              <OpenedPageHeading
                eyebrow="ترکیب‌های کنترل‌شده تغذیه"
                supportingText="ترکیب معتبر هر وعده و بازه مجاز مواد غذایی را مشاهده کنید. مقدار نهایی را موتور تغذیه تعیین می‌کند."
                title="کاتالوگ وعده‌های غذایی"
              />
              <View style={styles.filter}>
                <Text style={textStyles.mutedText}>دسته‌بندی وعده‌ها:</Text>
                <CategoryStrip
                  label="دسته‌بندی وعده‌ها"
                  onChange={(chosen) => {
                    // The open ids are dropped along with the category, so on a return to it the
                    // meals are closed again.
                    setCategory(chosen);
                    setOpenMeals(noMeals);
                  }}
                  options={categories}
                  selected={category}
                />
              </View>
              <QueryState
                audience={isAdmin ? 'admin' : 'member'}
                offlineMessage="برای مرور کاتالوگ وعده‌ها به اینترنت وصل شو."
                placeholder={420}
                query={meals}
              >
                {({ items }) =>
                  items.length === 0 && (
                    <EmptyState title="در این دسته وعده‌ای ثبت نشده است">دسته‌بندی دیگری را انتخاب کن.</EmptyState>
                  )
                }
              </QueryState>
            </View>
          }
        />
      </Screen>
    </View>
  );
}

/**
 * Two subpaths in the units of the 24 by 24 view box below, which is drawn 15 times larger, at 360
 * points.
 */
const FORK_AND_KNIFE =
  'M11,9H9V2H7V9H5V2H3V9C3,11.12 4.66,12.84 6.75,12.97V22H9.25V12.97C11.34,12.84 13,11.12 13,9V2H11V9' +
  'M16,6V14H18.5V22H21V2C18.24,2 16,4.24 16,6Z';

/**
 * The second drawing covers the first with the canvas colour, from 70% opacity at the top to 94%
 * at the bottom, so that the icon fades downwards. The backdrop is hidden from screen readers and
 * lets touches through.
 */
function Backdrop() {
  return (
    <View aria-hidden style={styles.backdrop}>
      <Svg height={360} opacity={0.16} viewBox="0 0 24 24" width={360}>
        <Path d={FORK_AND_KNIFE} fill={colors.aqua} />
      </Svg>
      <Svg height="100%" style={StyleSheet.absoluteFill} width="100%">
        <Defs>
          <LinearGradient id="veil" x1="0" x2="0" y1="0" y2="1">
            <Stop offset="0" stopColor={colors.canvas} stopOpacity={0.7} />
            <Stop offset="1" stopColor={colors.canvas} stopOpacity={0.94} />
          </LinearGradient>
        </Defs>
        <Rect fill="url(#veil)" height="100%" width="100%" />
      </Svg>
    </View>
  );
}

const { colors, layout, spacing } = korvantaTokens;

/**
 * `wide` and `list` have to use the same `layout.screenPadding`: the negative margin widens the
 * list beyond the page's padding, and the list's padding brings the cards back in line.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  transparent: { backgroundColor: 'transparent' },
  backdrop: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    backgroundColor: colors.surfaceRaised,
    justifyContent: 'center',
    overflow: 'hidden',
    pointerEvents: 'none',
  },
  // As wide as the page, because the list clips the category strip.
  wide: { marginHorizontal: -layout.screenPadding },
  list: { gap: spacing[3], paddingHorizontal: layout.screenPadding, paddingVertical: spacing[5] },
  head: { gap: spacing[5], paddingBottom: spacing[2] },
  filter: { gap: spacing[2] },
});
