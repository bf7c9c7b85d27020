/*
 * Renders QueryState in three situations without sending a request. Hand-made objects take the
 * place of query results, each built by spreading a settled base and overriding the fields that
 * differ.
 */
import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { TransportError } from '@/core/errors/apiError';
import { QueryState } from '@/shell/queries/QueryState';
import { BodyText } from './BodyText';
import { Specimen, Specimens } from './Specimens';

/**
 * Gives the subtree a client through the provider; no query is registered on it here.
 */
const queryClient = new QueryClient();

/**
 * Refetch does nothing, so a retry leaves the specimen in its state.
 */
const rest = { error: null, isError: false, isFetching: false, isPending: false, isStale: false, refetch: () => {} };
/**
 * Must be spread after rest, or the null error and false isError there would win.
 */
const failure = { error: new TransportError('timeout'), isError: true };

const queries = [
  { name: 'در حال بارگذاری', query: { ...rest, data: undefined, isFetching: true, isPending: true } },
  { name: 'ناموفق', query: { ...rest, ...failure, data: undefined } },
  { name: 'با دادهٔ پیشین', query: { ...rest, ...failure, data: 'سه جلسه در هفته، جلسه بعدی فردا ساعت ۱۸.' } },
];

/** `QueryState` while loading, after a failure, and after a failed refetch with earlier data. */
export function Queries() {
  return (
    <QueryClientProvider client={queryClient}>
      <Specimens title="دریافت داده">
        {queries.map(({ name, query }) => (
          <Specimen key={name} name={name}>
            <QueryState
              notRefreshedMessage="برنامه تازه‌سازی نشده است."
              offlineMessage="برای دریافت برنامه به اینترنت وصل شو."
              placeholder={120}
              query={query}
            >
              {(plan) => <BodyText>{plan}</BodyText>}
            </QueryState>
          </Specimen>
        ))}
      </Specimens>
    </QueryClientProvider>
  );
}
