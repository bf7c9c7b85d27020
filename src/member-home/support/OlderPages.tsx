import { Button } from '@/design';

type OlderPagesProps = {
  label: string;
  query: { hasNextPage: boolean; isFetchingNextPage: boolean; fetchNextPage: () => unknown };
};

/** Leads further back, as long as there is more. */
export const OlderPages = ({ label, query }: OlderPagesProps) =>
  query.hasNextPage && (
    <Button
      label={label}
      loading={query.isFetchingNextPage}
      onPress={() => void query.fetchNextPage()}
      variant="ghost"
    />
  );
