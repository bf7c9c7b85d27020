import { useState } from 'react';
import { nutritionKeys } from '@/shell/queries/queryKeys';
import { useQuery } from '@/shell/queries/useQuery';
import { useDebouncedText } from '@/shell/useDebouncedText';
import { type CatalogueTarget } from '@/food-catalogue/catalogueRecords';

export type SearchCatalogueOptions = (search: {
  limit: number;
  query: string;
}) => Promise<{ items: CatalogueTarget[] }>;

const TYPING_PAUSE = 250;
const LIMIT = 20;

/** A debounced search of the catalogue, which only runs while `isWanted`. */
export function useCatalogueSearch(searchOptions: SearchCatalogueOptions, isWanted: boolean) {
  const [query, setQuery] = useState('');
  const search = { limit: LIMIT, query: useDebouncedText(query, TYPING_PAUSE).trim() };
  const { data, isError, isFetching, refetch } = useQuery({
    queryKey: nutritionKeys.catalogueOptions(search),
    queryFn: () => searchOptions(search),
    enabled: isWanted,
    // Offline, the search fails at once and offers a retry, instead of pausing.
    networkMode: 'always',
    retry: false,
    refetchOnWindowFocus: false,
  });
  return {
    query,
    setQuery,
    /** Undefined while loading, and after an error. */
    found: isError ? undefined : data?.items,
    hasFailed: isError && !isFetching,
    retry: () => void refetch(),
  };
}
