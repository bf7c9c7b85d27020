import { ActivityIndicator, StyleSheet, Text } from 'react-native';
import { BrandMark, Button, Notice } from '@/design';
import { Screen } from '@/design/components/Screen';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { useApi } from '@/session/useApi';
import { createProfileApi } from '@/shell/profile/profileApi';
import { useQuery } from '@/shell/queries/useQuery';
import { useMobileRouteSnapshot } from '@/shell/routing/RouteStateProvider';
import { useWayBack } from '@/shell/routing/useWayBack';
import { loadProfile } from './profileData';
import { ProfileEditor } from './ProfileEditor';
import { profileErrorMessage } from './profileErrorMessage';

/** The member's answers, to look at and to correct. */
export function ProfileScreen() {
  const leave = useWayBack();
  const { user } = useMobileAuth();
  const mode = useMobileRouteSnapshot().profile.productMode;
  const api = useApi(createProfileApi);
  const { data, error } = useQuery({
    queryKey: ['profile', 'editor', user?.id, mode],
    queryFn: () => loadProfile(api, mode!),
    enabled: Boolean(user && mode),
    gcTime: 0,
    // What is being edited isn't loaded over.
    staleTime: Infinity,
  });

  if (data) return <ProfileEditor key={`${user?.id} ${mode}`} loaded={data} />;
  if (!user || !mode) return null;
  return (
    <Screen contentContainerStyle={styles.centred} contentWidth="reading">
      {error ? (
        <>
          <BrandMark compact label="KORVANTA" />
          <Notice message={profileErrorMessage(error)} variant="danger" />
          <Button label="بازگشت" onPress={leave} variant="secondary" />
        </>
      ) : (
        <>
          <ActivityIndicator accessibilityLabel="در حال بارگذاری" color={korvantaTokens.colors.aqua} />
          <Text style={textStyles.mutedText}>در حال بارگذاری پروفایل…</Text>
        </>
      )}
    </Screen>
  );
}

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({
  centred: { flexGrow: 1, gap: spacing[4], justifyContent: 'center' },
});
