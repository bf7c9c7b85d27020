import { useState } from 'react';
import { nutritionKeys } from '@/shell/queries/queryKeys';
import { useQuery } from '@/shell/queries/useQuery';
import { useSettledText } from '@/shell/useSettledText';
import { type CatalogueTarget } from './catalogueRecords';

export type SearchCatalogueOptions = (search: {
  limit: number;
  query: string;
}) => Promise<{ items: CatalogueTarget[] }>;

const TYPING_PAUSE = 250;
const LIMIT = 20;

/** Searches while it is wanted, one pause after the last letter. */
export function useCatalogueSearch(searchOptions: SearchCatalogueOptions, isWanted: boolean) {
  const [query, setQuery] = useState('');
  const search = { limit: LIMIT, query: useSettledText(query, TYPING_PAUSE).trim() };
  const { data, isError, isFetching, refetch } = useQuery({
    queryKey: nutritionKeys.catalogueOptions(search),
    queryFn: () => searchOptions(search),
    enabled: isWanted,
    // Offline too it fails at once, and says so with another try.
    networkMode: 'always',
    retry: false,
    refetchOnWindowFocus: false,
  });
  return {
    query,
    setQuery,
    /** Undefined while it is searched, and after a failure. */
    found: isError ? undefined : data?.items,
    hasFailed: isError && !isFetching,
    retry: () => void refetch(),
  };
}
