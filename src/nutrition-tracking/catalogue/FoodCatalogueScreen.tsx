/*
 * Lets the user search the food catalogue by text and category and leaf through the results. The
 * screen holds the last submitted search; the toolbar changes it, and its `number` is the key of
 * the result list, which therefore starts anew with each search. The toolbar, the list and the
 * prefetch build their queries from the same options, so they share cache entries, such as page 1
 * of a search. Administrators get other requests, cache keys and cards than members.
 */
import { queryOptions, useQueryClient } from '@tanstack/react-query';
import { useRouter } from 'expo-router';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Keyboard, type ScrollView, StyleSheet, Text, View } from 'react-native';
import { Button, EmptyState, PageHeading, TextField } from '@/design';
import { RTL_MARK, RTL_ROW } from '@/design/text/direction';
import { Screen } from '@/design/components/Screen';
import { ProgressiveList } from '@/design/components/ProgressiveList';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type CatalogueFood, type FoodCataloguePage } from '@/food-catalogue/catalogueRecords';
import { createNutritionCatalogueApi } from '@/food-catalogue/nutritionCatalogueApi';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { useApi } from '@/session/useApi';
import { nutritionKeys } from '@/shell/queries/queryKeys';
import { QueryState } from '@/shell/queries/QueryState';
import { useQuery } from '@/shell/queries/useQuery';
import { AddFood } from '../catalogueAdministration/AddFood';
import { AdministeredFoodCard } from '../catalogueAdministration/AdministeredFoodCard';
import { useFoodSheets } from '../catalogueAdministration/useFoodSheets';
import { CategoryStrip } from './CategoryStrip';
import { FoodCatalogueCard } from './FoodCatalogueCard';
import { FoodDetailsSheet } from './FoodDetailsSheet';
import { foodCatalogueCategoryLabel, formatCatalogueDisplayNumber } from './foodValues';

/**
 * Sent with each request and part of the query key. The page count relies on the `page_size` in
 * the answer instead, so it stays right if the two differ.
 */
const PAGE_SIZE = 24;
/** In points, at the default font scale. */
const CARD_HEIGHT = 258;
const HEAD_HEIGHT = 230;
const EXAMPLE = 'مثلاً عدس یا سینه مرغ';

/** The last submitted search. Each one gets a new `number`, which takes the list back to its first page. */
type FoodSearch = { number: number; query: string; category: string };

/** The catalogue of verified foods, which administrators also edit here. */
export function FoodCatalogueScreen() {
  const router = useRouter();
  const [search, setSearch] = useState<FoodSearch>({ number: 0, query: '', category: '' });
  const scroll = useRef<ScrollView>(null);
  // Merges only what changed, so that choosing a category keeps the submitted text and the other
  // way round. The number goes up even if nothing else changes: submitting the same text again
  // turns 3 into 4, which remounts the list at page 1.
  const find = (change: Partial<FoodSearch>) => setSearch({ ...search, ...change, number: search.number + 1 });
  return (
    <Screen contentContainerStyle={styles.page} contentWidth="reading" scrollRef={scroll}>
      <PageHeading
        action={<Button label="تغذیه" onPress={() => router.push('/member/nutrition')} quiet variant="ghost" />}
        title="کاتالوگ مواد غذایی"
      />
      <FoodCatalogueToolbar onSearch={find} search={search} />
      {/* Keeps the page number in its own state, so that paging doesn't re-render what is above. */}
      <FoodPages
        key={search.number}
        onLeaf={() => scroll.current?.scrollTo({ y: 0, animated: false })}
        search={search}
      />
    </Screen>
  );
}

/**
 * A missing user counts as a member, so the member request and cards are used until a user with
 * `is_admin` is there.
 */
const useIsAdmin = () => useMobileAuth().user?.is_admin === true;

/**
 * `onLeaf` runs when the user chooses another page, but not when a deletion moves the list back by
 * one.
 */
type FoodPagesProps = { search: FoodSearch; onLeaf: () => void };

/** The results of a search, page by page. */
function FoodPages({ search, onLeaf }: FoodPagesProps) {
  const isAdmin = useIsAdmin();
  const [page, setPage] = useState(1);
  // One sheet serves the whole list: a card opens it by storing its food here, and null closes it.
  const [shownFood, setShownFood] = useState<CatalogueFood | null>(null);
  const foods = useFoodPage(search, page);
  useNextPageAhead(search, foods.data);
  // With one food left on page 3, its deletion leads to page 2. Page 1 has none before it, so the
  // list stays there even when it becomes empty.
  const administration = useFoodSheets(() => {
    // If the deleted food was the only one on this page, the page is gone too.
    if (page > 1 && foods.data?.items.length === 1) setPage(page - 1);
  });
  return (
    <>
      <QueryState
        audience={isAdmin ? 'admin' : 'member'}
        notRefreshedMessage="نتایج کاتالوگ تازه‌سازی نشده‌اند."
        offlineMessage="برای مرور کاتالوگ مواد غذایی به اینترنت وصل شو."
        placeholder={420}
        query={foods}
      >
        {(found) => (
          <View style={styles.foods}>
            {found.items.length === 0 && (
              <EmptyState title="ماده غذایی پیدا نشد">عبارت جستجو یا دسته‌بندی را تغییر بده.</EmptyState>
            )}
            <ProgressiveList key={page} headHeight={HEAD_HEIGHT} partHeight={CARD_HEIGHT}>
              {found.items.map((food) =>
                isAdmin ? (
                  <AdministeredFoodCard
                    key={food.id}
                    food={food}
                    onDetails={setShownFood}
                    onSheet={administration.openSheet}
                  />
                ) : (
                  <FoodCatalogueCard key={food.id} food={food} onDetails={setShownFood} />
                ),
              )}
            </ProgressiveList>
            <FoodPagination
              onPage={(wanted) => {
                // The buttons are below the foods, so without the scroll to the top the user would
                // land at the end of the new page.
                setPage(wanted);
                onLeaf();
              }}
              page={found}
            />
          </View>
        )}
      </QueryState>
      <FoodDetailsSheet food={shownFood} onClose={() => setShownFood(null)} />
      {administration.sheet}
    </>
  );
}

const useFoodPage = (search: FoodSearch, page: number) => useQuery(useFoodPageOptions(search, page));

/**
 * Leaves out the search's `number`, so that a repeated search finds its cached pages. The `scope`
 * in the key has to follow the same condition as the choice of request; otherwise the answers for
 * administrators and members would share one cache entry.
 */
function useFoodPageOptions({ query, category }: FoodSearch, page: number) {
  const api = useApi(createNutritionCatalogueApi);
  const isAdmin = useIsAdmin();
  const search = { query, category, page, pageSize: PAGE_SIZE };
  return queryOptions({
    queryKey: nutritionKeys.foodCatalogue({ ...search, scope: isAdmin ? 'admin' : 'member' }),
    queryFn: () => (isAdmin ? api.getAdminFoodCatalogue(search) : api.getFoodCatalogue(search)),
    // The catalogue hardly changes, but administrators have to see their own changes.
    staleTime: isAdmin ? 0 : 'static',
  });
}

/** Prefetches the next page, so that paging forward needs no wait. */
function useNextPageAhead(search: FoodSearch, shown: FoodCataloguePage | undefined) {
  const queryClient = useQueryClient();
  // Goes by the page that has arrived and not by the one asked for: with page 2 loaded this
  // describes page 3. Before anything is loaded it describes page 1, but then `hasNext` is false
  // and nothing is prefetched.
  const next = useFoodPageOptions(search, (shown?.page ?? 0) + 1);
  const hasNext = shown !== undefined && shown.page < pageCount(shown);
  // `next` is a new object on each render. The effect event reads the latest one without making it
  // a dependency, which would run the effect after each render. `prefetchQuery` doesn't reject, so
  // its promise can be ignored.
  const askAhead = useEffectEvent(() => void queryClient.prefetchQuery(next));
  useEffect(() => {
    if (hasNext) askAhead();
  }, [hasNext, shown?.page]);
}

/**
 * Rounds up, so that 50 foods at 24 per page make 3 pages. An empty result counts as one page.
 */
const pageCount = ({ page_size, total }: FoodCataloguePage) => Math.max(1, Math.ceil(total / page_size));

type FoodCatalogueToolbarProps = { search: FoodSearch; onSearch: (change: Partial<FoodSearch>) => void };

function FoodCatalogueToolbar({ search, onSearch }: FoodCatalogueToolbarProps) {
  const isAdmin = useIsAdmin();
  // The text being typed. It enters the search only on submit, so choosing a category in the
  // meantime still uses the last submitted text.
  const [text, setText] = useState('');
  // Asks for page 1 whatever page the list shows, so that paging starts no further request from
  // here.
  const known = useFoodPage(search, 1).data?.categories;
  // Kept while another search loads, so that the selected category doesn't disappear under the finger.
  const [categories, setCategories] = useState<readonly string[]>([]);
  // Setting state during rendering makes React render again at once, before the children. The
  // comparison ends this, because the second time both are the same array.
  if (known && known !== categories) setCategories(known);
  function submit() {
    Keyboard.dismiss();
    onSearch({ query: text.trim() });
  }
  return (
    <View style={styles.toolbar}>
      <View style={styles.search} testID="food-search-row">
        <View style={styles.searchField}>
          <TextField
            accessibilityLabel="جستجوی مواد غذایی"
            onChangeText={setText}
            onSubmitEditing={submit}
            placeholder={EXAMPLE}
            returnKeyType="search"
            selectTextOnFocus
            value={text}
          />
        </View>
        <Button label="جست‌وجو" onPress={submit} />
      </View>
      {isAdmin && <AddFood search={search.number} />}
      <CategoryStrip
        label="گروه مواد غذایی"
        onChange={(category) => onSearch({ category })}
        options={[
          { value: '', label: 'همه گروه‌ها' },
          ...categories.map((value) => ({ value, label: foodCatalogueCategoryLabel(value) })),
        ]}
        selected={search.category}
        testID="food-category-scroll"
      />
    </View>
  );
}

type FoodPaginationProps = { page: FoodCataloguePage; onPage: (page: number) => void };

/**
 * Takes the page number from the loaded answer, so that the text and the buttons match the foods
 * shown above them.
 */
function FoodPagination({ page: shown, onPage }: FoodPaginationProps) {
  const { page } = shown;
  const count = pageCount(shown);
  if (count === 1) return null;
  return (
    <View style={styles.pages}>
      <Button disabled={page <= 1} label="قبلی" onPress={() => onPage(page - 1)} quiet variant="secondary" />
      <Text style={textStyles.text}>
        {RTL_MARK}
        {formatCatalogueDisplayNumber(page, 0)} / {formatCatalogueDisplayNumber(count, 0)}
      </Text>
      <Button disabled={page >= count} label="بعدی" onPress={() => onPage(page + 1)} quiet variant="secondary" />
    </View>
  );
}

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({
  page: { gap: spacing[5], paddingVertical: spacing[5] },
  toolbar: { gap: spacing[3] },
  search: { ...RTL_ROW, flexWrap: 'wrap', gap: spacing[2] },
  // Wide enough for the whole placeholder; with a large font scale the button wraps below.
  searchField: { flexBasis: 200, flexGrow: 1, flexShrink: 1 },
  foods: { gap: spacing[3] },
  pages: { ...RTL_ROW, alignItems: 'center', justifyContent: 'space-between' },
});
