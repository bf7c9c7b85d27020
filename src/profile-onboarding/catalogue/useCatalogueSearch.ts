import { useEffect, useState } from 'react';
import { type CatalogueTarget } from './catalogueRecords';

export type SearchCatalogueOptions = (search: {
  limit: number;
  query: string;
}) => Promise<{ items: CatalogueTarget[] }>;

const TYPING_PAUSE = 250;
const LIMIT = 20;

type Search = { status: 'searching' | 'failed' } | { status: 'found'; items: CatalogueTarget[] };

/** Searches while it is wanted, one pause after the last letter; only the latest answer counts. */
export function useCatalogueSearch(searchOptions: SearchCatalogueOptions, isWanted: boolean) {
  const [query, setQuery] = useState('');
  const [attempt, setAttempt] = useState(0);
  const [search, setSearch] = useState<Search>({ status: 'searching' });

  useEffect(() => {
    if (!isWanted) return;
    let isLatest = true;
    const settle = (outcome: Search) => isLatest && setSearch(outcome);
    const timer = setTimeout(() => {
      setSearch({ status: 'searching' });
      searchOptions({ limit: LIMIT, query: query.trim() }).then(
        ({ items }) => settle({ status: 'found', items }),
        () => settle({ status: 'failed' }),
      );
    }, TYPING_PAUSE);
    return () => {
      isLatest = false;
      clearTimeout(timer);
    };
  }, [attempt, isWanted, query, searchOptions]);

  /** A failure belongs to what was searched for before. */
  const forgetFailure = () => setSearch((last) => (last.status === 'failed' ? { status: 'searching' } : last));

  return {
    query,
    search,
    setQuery(text: string) {
      forgetFailure();
      setQuery(text);
    },
    retry() {
      forgetFailure();
      setAttempt((count) => count + 1);
    },
  };
}
