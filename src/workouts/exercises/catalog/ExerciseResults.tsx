/*
 * Lists one page of the exercises that match the search, with the total above and page buttons
 * below. `useExerciseList` loads the page, `QueryState` decides what to show for the state of that
 * query, and a page press goes up through `onPage` to change the search, which comes back as a new
 * prop. Refs carry the rest of a page turn: where focus goes, where to scroll, and whether the new
 * page came from a press.
 */
import { type RefObject, use, useEffect, useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Button, EmptyState, Skeleton } from '@/design';
import { handOverFocus } from '@/design/accessibility/handOverFocus';
import { showInView } from '@/design/accessibility/showInView';
import { PageScroller } from '@/design/components/pageScroller';
import { getRowDirectionStyle, RTL_MARK } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { PerformanceMeasuredCommit } from '@/session/performance/PerformanceMeasuredCommit';
import { QueryState } from '@/shell/queries/QueryState';
import { exerciseCopy } from '../exerciseCopy';
import { formatExerciseCount } from '../exerciseNames';
import { useExerciseList } from '../exerciseQueries';
import { type ExercisePage } from '../exerciseRecords';
import { canListExercises, type CatalogSearch, listFilters } from './catalogSearch';
import { ExerciseCard } from './ExerciseCard';

type ExerciseResultsProps = { search: CatalogSearch; onPage: (page: number) => void };

export function ExerciseResults({ search, onPage }: ExerciseResultsProps) {
  const results = useExerciseList(listFilters(search), canListExercises(search));
  // Wraps the whole `QueryState`, so it stays mounted while the list inside is replaced.
  const frame = useRef<View>(null);
  const count = useRef<View>(null);
  const scroller = use(PageScroller);
  // A ref, not state, since setting it needs no render. It tells a page turn from a page number
  // that changes because of a new filter, which must not scroll.
  const isTurning = useRef(false);
  // The page of the loaded data, not the requested one, so the effect below waits for the new
  // list.
  const shownPage = results.data?.page;

  function turnTo(page: number) {
    isTurning.current = true;
    handOverFocus(frame);
    onPage(page);
  }

  // The page buttons are below the list, so turning the page scrolls back to the start of the list.
  useEffect(() => {
    // From page 1 to 2: the press sets the flag, and once the data says page 2 the effect runs,
    // clears the flag and scrolls. If the data is undefined in between, the flag is kept.
    if (shownPage === undefined || !isTurning.current) return;
    isTurning.current = false;
    showInView(count, scroller);
  }, [shownPage, scroller]);

  return (
    <View ref={frame}>
      <QueryState
        notRefreshedMessage={{ offline: 'نمایش فهرست ذخیره‌شده؛ اتصال اینترنت برقرار نیست.' }}
        offlineMessage="برای دریافت حرکت‌ها به اینترنت وصل شو."
        placeholder={<ListSkeleton />}
        query={results}
      >
        {(page) => <ExerciseList countRef={count} onPage={turnTo} page={page} />}
      </QueryState>
    </View>
  );
}

/**
 * `CARD_HEIGHT` and `radii` are declared further down, which works because they are read only when
 * this renders.
 */
const ListSkeleton = () => (
  <View style={styles.list}>
    <Skeleton height={CARD_HEIGHT} radius={radii.card} />
    <Skeleton height={CARD_HEIGHT} radius={radii.card} />
  </View>
);

type ExerciseListProps = PageButtonsProps & { countRef: RefObject<View | null> };

function ExerciseList({ page, onPage, countRef }: ExerciseListProps) {
  if (page.items.length === 0) return <EmptyState title={exerciseCopy.noResults} />;
  // The page number as key mounts the measured block anew for each page instead of updating the
  // last one.
  return (
    <View style={styles.list}>
      <View ref={countRef}>
        <Text accessibilityLiveRegion="polite" style={textStyles.mutedText}>
          {`${formatExerciseCount(page.total)} نتیجه`}
        </Text>
      </View>
      <PerformanceMeasuredCommit key={page.page} metric="large_list_render">
        {page.items.map((exercise) => (
          <ExerciseCard key={exercise.id} exercise={exercise} />
        ))}
      </PerformanceMeasuredCommit>
      {page.total_pages > 1 && <PageButtons onPage={onPage} page={page} />}
    </View>
  );
}

type PageButtonsProps = { page: ExercisePage; onPage: (page: number) => void };

/**
 * Both ends are guarded twice: on page 3 of 3 the next button is disabled, and `Math.min(3, 4)`
 * would still give 3.
 */
function PageButtons({ page: { page, total_pages: count }, onPage }: PageButtonsProps) {
  return (
    <View style={[styles.pages, getRowDirectionStyle()]}>
      <Button
        disabled={page <= 1}
        label={exerciseCopy.previousPage}
        onPress={() => onPage(Math.max(1, page - 1))}
        quiet
        variant="secondary"
      />
      <Text style={textStyles.text}>{`${RTL_MARK}${formatExerciseCount(page)} / ${formatExerciseCount(count)}`}</Text>
      <Button
        disabled={page >= count}
        label={exerciseCopy.nextPage}
        onPress={() => onPage(Math.min(count, page + 1))}
        quiet
        variant="secondary"
      />
    </View>
  );
}

const CARD_HEIGHT = 320;

const { radii, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  list: { gap: spacing[3] },
  pages: { alignItems: 'center', justifyContent: 'space-between' },
});
