/*
 * Loads the profile of the signed-in member and hands it to the editor, with a waiting or failure
 * view until the data is there. The query runs only with a user and a mode, and not while a
 * profile write is pending. Its data is then left alone, because the editor works on it.
 */
import { StyleSheet } from 'react-native';
import { BrandMark, Button } from '@/design';
import { Screen } from '@/design/components/Screen';
import { korvantaTokens } from '@/design/tokens';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { useApi } from '@/session/useApi';
import { createProfileApi } from '@/shell/profile/profileApi';
import { QueryState } from '@/shell/queries/QueryState';
import { useQuery } from '@/shell/queries/useQuery';
import { useIsWritePending } from '@/shell/queries/useWrite';
import { useMobileRouteSnapshot } from '@/shell/routing/RouteStateProvider';
import { useGoBack } from '@/shell/routing/useGoBack';
import { loadProfile } from './profileData';
import { ProfileEditor } from './ProfileEditor';
import { profileErrorMessage } from './profileErrorMessage';

/** The page where members see and correct their answers. */
export function ProfileScreen() {
  const leave = useGoBack();
  const { user } = useMobileAuth();
  const mode = useMobileRouteSnapshot().profile.productMode;
  const api = useApi(createProfileApi);
  const isSaving = useIsWritePending('profile');
  const query = useQuery({
    queryKey: ['profile', 'editor', user?.id, mode],
    // The `!` holds because `enabled` keeps the query from running without a mode.
    queryFn: () => loadProfile(api, mode!),
    // A fetch during a save could miss the changes, and the next save would then undo them.
    enabled: Boolean(user && mode) && !isSaving,
    gcTime: 0,
    // Never refetched while it is being edited.
    staleTime: 'static',
  });

  // Checked first, so an open editor stays in place while its own save disables the query. The key
  // changes with the user or the mode, which remounts the editor, so nothing typed for one account
  // carries over to another.
  if (query.data) return <ProfileEditor key={`${user?.id} ${mode}`} loaded={query.data} />;
  if (!user || !mode) return null;
  // A pending save counts as stuck too: the query is held back until it ends, and the member needs
  // a way out meanwhile.
  const isStuck = query.isError || query.isPaused || isSaving;
  return (
    <Screen contentContainerStyle={styles.centred} contentWidth="reading">
      {isStuck && <BrandMark compact label="KORVANTA" />}
      <QueryState
        failureMessage={query.error ? profileErrorMessage(query.error) : undefined}
        offlineMessage="برای دیدن پروفایلت به اینترنت وصل شو."
        query={query}
      />
      {isStuck && <Button label="بازگشت" onPress={leave} variant="secondary" />}
    </Screen>
  );
}

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({
  centred: { flexGrow: 1, gap: spacing[4], justifyContent: 'center' },
});
