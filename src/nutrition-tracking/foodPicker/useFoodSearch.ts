import { type CatalogueFood } from '@/food-catalogue/catalogueRecords';
import { createNutritionCatalogueApi } from '@/food-catalogue/nutritionCatalogueApi';
import { useApi } from '@/session/useApi';
import { nutritionKeys } from '@/shell/queries/queryKeys';
import { useInfiniteQuery } from '@/shell/queries/useQuery';
import { useDebouncedText } from '@/shell/useDebouncedText';

const PAGE_SIZE = 40;
const TYPING_PAUSE = 300;

/** A debounced search for foods, page by page; fetches nothing while the list is closed. */
export function useFoodSearch(text: string, isOpen: boolean) {
  const api = useApi(createNutritionCatalogueApi);
  const query = useDebouncedText(text, TYPING_PAUSE).trim();
  const search = useInfiniteQuery({
    queryKey: [...nutritionKeys.foodCatalogue({ query, pageSize: PAGE_SIZE }), 'pages'],
    queryFn: ({ pageParam }) => api.getFoodCatalogue({ query, page: pageParam, pageSize: PAGE_SIZE }),
    initialPageParam: 1,
    getNextPageParam: (last, pages) => (foodsOf(pages).length < last.total ? pages.length + 1 : undefined),
    enabled: isOpen,
    staleTime: 'static',
    // Without a connection the search fails at once, so that the retry link shows.
    networkMode: 'always',
    retry: false,
  });
  return {
    foods: foodsOf(search.data?.pages ?? []),
    isSearching: search.isFetching,
    hasFailed: search.isError && !search.isFetching,
    hasMore: search.hasNextPage,
    loadMore: () => void search.fetchNextPage(),
    tryAgain: () => void (search.isFetchNextPageError ? search.fetchNextPage() : search.refetch()),
  };
}

/** Removes duplicates: pages can overlap if the catalogue changes in between. */
function foodsOf(pages: readonly { items: CatalogueFood[] }[]): CatalogueFood[] {
  return [...new Map(pages.flatMap(({ items }) => items).map((food) => [food.id, food])).values()];
}
