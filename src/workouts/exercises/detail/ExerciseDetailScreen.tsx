/*
 * Shows one exercise, found by its slug: media with a choice of demonstrator on top, information
 * below. `useDemonstrator` loads the data and holds the selection. `QueryState` presents the
 * progress of the main query and renders the panels once there is a detail. An empty slug and a
 * null detail both end in the same "not found" state. The back button, that state's action and
 * Android's back button share one way out.
 */
import { useRouter } from 'expo-router';
import { StyleSheet, Text, View } from 'react-native';
import { Button, Card, EmptyState, Skeleton } from '@/design';
import { getRowDirectionStyle, languageForDirection, withDirectionMark } from '@/design/text/direction';
import { useTextDirection } from '@/design/text/pageDirection';
import { Screen } from '@/design/components/Screen';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { getMobileRuntimeConfig } from '@/session/runtimeConfig';
import { useAndroidBackHandler } from '@/shell/androidBack';
import { mobileRequestErrorMessage } from '@/shell/connectivity/viewState';
import { QueryState } from '@/shell/queries/QueryState';
import { ExerciseMediaCarousel } from '../../media/ExerciseMediaCarousel';
import { GenderMediaSelector } from '../../media/GenderMediaSelector';
import { exerciseTitle } from '../exerciseNames';
import { type ExerciseDetail } from '../exerciseRecords';
import { ExerciseInformation } from './ExerciseInformation';
import { exerciseDetailCopy } from './exerciseTerms';
import { useDemonstrator } from './useDemonstrator';

/**
 * A missing slug becomes an empty string, so a page opened without one shows "not found" instead
 * of failing.
 */
export function ExerciseDetailScreen({ slug = '' }: { slug?: string }) {
  const language = languageForDirection();
  const copy = exerciseDetailCopy[language];
  const leave = useWayToLibrary();
  // Runs for an empty slug too, because hooks must be called in the same order on each render; the
  // check for the slug comes later, in the JSX.
  const demonstrator = useDemonstrator(slug);
  // One element for two cases: the URL has no slug, or the query finished with null as its data.
  const unknown = <EmptyState actionLabel={copy.back} onAction={leave} title={copy.unknownExercise} />;

  return (
    <Screen contentWidth="reading" contentContainerStyle={styles.page} direction={language === 'en' ? 'ltr' : 'rtl'}>
      <Breadcrumb language={language} onBack={leave} />
      {slug === '' ? (
        unknown
      ) : (
        <QueryState
          canRefresh
          notRefreshedMessage={{
            offline: copy.saved,
            failed: mobileRequestErrorMessage(demonstrator.exercise.error, '', {
              locale: language,
            }),
          }}
          offlineMessage={copy.offline}
          placeholder={<DetailSkeleton />}
          query={demonstrator.exercise}
        >
          {(detail) =>
            detail ? (
              <View style={styles.exercise}>
                <ExerciseMediaPanel demonstrator={demonstrator} detail={detail} language={language} />
                <ExerciseInformation detail={detail} language={language} />
              </View>
            ) : (
              unknown
            )
          }
        </QueryState>
      )}
    </Screen>
  );
}

/** Goes back, or to the library if the page was opened by its URL. */
function useWayToLibrary() {
  const router = useRouter();
  // A page opened by its URL may have no history to go back to. `replace` then puts the library in
  // its place, so that going back from the library doesn't return here.
  const leave = () => (router.canGoBack() ? router.back() : router.replace('/member/exercises'));
  // Gives Android's back button the same fallback to the library as the button on the page.
  useAndroidBackHandler('wizard', () => {
    leave();
    return true;
  });
  return leave;
}

/**
 * Takes its direction from the language instead of from the page, for both the row and its texts:
 * left to right in English, right to left in Persian.
 */
function Breadcrumb({ language, onBack }: { language: 'fa' | 'en'; onBack: () => void }) {
  const copy = exerciseDetailCopy[language];
  const textDirection = useTextDirection(language === 'en' ? 'ltr' : 'rtl');
  return (
    <View
      style={[styles.breadcrumb, getRowDirectionStyle(language === 'en' ? 'ltr' : 'rtl')]}
      testID="exercise-detail-breadcrumb"
    >
      <View style={styles.titles}>
        <Text style={[textStyles.label, textDirection]}>{copy.library}</Text>
        <Text accessibilityRole="header" aria-level={1} style={[textStyles.title, textDirection]}>
          {copy.guide}
        </Text>
      </View>
      <Button variant="ghost" label={copy.back} onPress={onBack} />
    </View>
  );
}

/**
 * The heights double as keys, so they must differ from each other.
 */
const DetailSkeleton = () => (
  <View style={styles.exercise}>
    {[232, 130, 180].map((height) => (
      <Skeleton key={height} height={height} radius={radii.card} />
    ))}
  </View>
);

type ExerciseMediaPanelProps = {
  detail: ExerciseDetail;
  demonstrator: ReturnType<typeof useDemonstrator>;
  language: 'fa' | 'en';
};

/**
 * Media and information come from different queries. The carousel's items may belong to the chosen
 * demonstrator, while `detail` is the exercise as loaded by default, so the name and the
 * information below don't change with the choice. The selected index lives in `useDemonstrator`,
 * which starts again at 0 when other media are shown.
 */
function ExerciseMediaPanel({ detail, demonstrator, language }: ExerciseMediaPanelProps) {
  // Both base URLs are passed on because the carousel's items come from service records, not from
  // files bundled with the app.
  const { apiBaseUrl, publicMediaBaseUrl } = getMobileRuntimeConfig();
  // The page's language decides which name is preferred; `exerciseTitle` uses the other one if
  // that is blank.
  const name = exerciseTitle(detail.name_fa, detail.name_en, language);
  const textDirection = useTextDirection(undefined, 'center');
  return (
    <Card variant="hero" style={styles.media}>
      <ExerciseMediaCarousel
        apiBaseUrl={apiBaseUrl}
        items={demonstrator.items}
        language={language}
        name={name}
        onIndexChange={demonstrator.setIndex}
        publicMediaBaseUrl={publicMediaBaseUrl}
        selectedIndex={demonstrator.index}
      />
      <View style={styles.demonstrator}>
        <GenderMediaSelector
          available={demonstrator.available}
          language={language}
          onChange={demonstrator.choose}
          selected={demonstrator.shown}
        />
        <QueryState
          offlineMessage={exerciseDetailCopy[language].offline}
          placeholder={<></>}
          query={demonstrator.wish}
        />
        <Text
          accessibilityRole="header"
          aria-level={2}
          style={[textStyles.sectionTitle, textDirection]}
          testID="exercise-media-card-title"
        >
          {withDirectionMark(name)}
        </Text>
      </View>
    </Card>
  );
}

/**
 * Declared below the components that use it. That works because they read `radii` and `styles`
 * only when they render, after the whole module has run; code at module level further up could not
 * use them.
 */
const { radii, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  page: { gap: spacing[4], paddingVertical: spacing[5] },
  exercise: { gap: spacing[4] },
  breadcrumb: { alignItems: 'center', gap: spacing[3], justifyContent: 'space-between' },
  titles: { flexShrink: 1 },
  // The media fills the card up to its edges.
  media: { overflow: 'hidden', padding: 0 },
  demonstrator: { gap: spacing[3], padding: spacing[4] },
});
