import { Button } from '@/design';

type OlderPagesProps = {
  label: string;
  query: { hasNextPage: boolean; isFetchingNextPage: boolean; fetchNextPage: () => unknown };
};

/** A button that fetches the next older page, as long as there is one. */
export const OlderPages = ({ label, query }: OlderPagesProps) =>
  query.hasNextPage && (
    <Button
      label={label}
      loading={query.isFetchingNextPage}
      onPress={() => void query.fetchNextPage()}
      variant="ghost"
    />
  );
