/*
 * Builds the More tab from two sources: the session, which gives the signed-in user and the logout
 * call, and the shared profile query, which gives the display name and photo. The profile card on
 * top falls back to session data while the query has no data. The link list comes from `moreMenu`,
 * which gets the routing snapshot and a function that pushes a path. The sign-out button runs a
 * write whose completion replaces the current page with the sign-in page, and a failed write is
 * reported below the button.
 */
import { type Href, useRouter } from 'expo-router';
import { StyleSheet, Text, View } from 'react-native';
import { AppIcon, Button, Card, GroupedList } from '@/design';
import { LTR_TEXT, RTL_ROW, withDirectionMark } from '@/design/text/direction';
import { wrappingAddress } from '@/design/text/figureText';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type AuthUser } from '@/session/MobileAuthClient';
import { PersonCircle } from '@/profile-onboarding/profilePage/PersonCircle';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { WriteFailure } from '@/shell/queries/WriteFailure';
import { AsideState } from '@/shell/queries/QueryState';
import { useWrite } from '@/shell/queries/useWrite';
import { useMobileRouteSnapshot } from '@/shell/routing/RouteStateProvider';
import { MemberTabPage } from '../MemberTabPage';
import { useSharedProfile } from '../useSharedProfile';
import { moreMenu } from './moreMenu';

/** The user's profile, links to the pages that have no tab, and the sign-out button. */
export function MoreScreen() {
  // Links use `push`, so the member can go back to this screen. Sign-out uses `replace`, so this
  // screen's entry doesn't stay behind the sign-in page.
  const router = useRouter();
  const { user, logout } = useMobileAuth();
  const snapshot = useMobileRouteSnapshot();
  const profile = useSharedProfile();
  // The write outlives a page change: `onDone` may run after the member has moved on, so it asks
  // `caller.isHere()` before it navigates.
  const signOut = useWrite(
    () => ({
      send: logout,
      // Opens the sign-in page only if it isn't open yet. Opening it again would interrupt the user's typing.
      onDone: (_, caller) => caller.isHere() && router.replace('/auth/sign-in'),
    }),
    // Opens no dialog after a failure: the device is signed out anyway.
    { failsQuietly: true },
  );
  const open = (path: Href) => router.push(path);

  return (
    <MemberTabPage title="بیشتر">
      <PersonCard
        name={profile.data?.display_name?.trim()}
        onOpen={() => open('/member/profile')}
        photoUrl={profile.data ? profile.data.profile_photo_url : user?.profile_photo_url}
        user={user}
      />
      <GroupedList sections={moreMenu(snapshot, open)} />
      <AsideState offlineMessage="اتصال اینترنت برقرار نیست." query={profile} />
      <Button label="خروج از حساب" loading={signOut.isBusy} onPress={() => signOut.run()} variant="danger" />
      <WriteFailure fallback="خروج از حساب انجام نشد. دوباره تلاش کن." outcome={signOut.outcome} />
    </MemberTabPage>
  );
}

/**
 * The name and photo are passed separately from `user`, because the profile may hold newer or
 * fuller values than the session does.
 */
type PersonCardProps = {
  user: AuthUser | null;
  /** The display name from the profile. */
  name?: string;
  /**
   * Comes from the profile as soon as that has data, even if it's null there. The session's photo
   * is used only before that, so a null in the profile isn't overruled by it.
   */
  photoUrl?: string | null;
  /**
   * The whole card is the button, and it leads to the same page as the profile row in the list.
   */
  onOpen: () => void;
};

/**
 * With no profile name, the contact appears twice: as the large name and again in the contact
 * line. With neither email nor phone, the contact line is left out and a general label stands in
 * for the name.
 */
function PersonCard({ user, name, photoUrl, onOpen }: PersonCardProps) {
  // `||` rather than `??`, because trimming a blank email gives an empty string, which must also
  // fall through to the phone number.
  const contact = user?.email?.trim() || user?.phone_number?.trim();
  const shownName = name || contact || 'کاربر کروانتا';
  return (
    <Card accessibilityLabel="پروفایل من" onPress={onOpen} style={styles.person} variant="raised">
      <PersonCircle filled name={shownName} photoUrl={photoUrl} />
      <View style={styles.texts}>
        <Text style={[textStyles.name, styles.name]}>{withDirectionMark(shownName)}</Text>
        <Text style={textStyles.mutedText}>مشخصات و تنظیمات شخصی</Text>
        {contact && <Text style={[textStyles.label, styles.contact]}>{wrappingAddress(contact)}</Text>}
      </View>
      <AppIcon color={korvantaTokens.colors.aqua} name="arrowLeft" />
    </Card>
  );
}

/**
 * The contact is set left to right within the right-to-left row, since an email address or phone
 * number reads in that direction.
 */
const styles = StyleSheet.create({
  person: { ...RTL_ROW, alignItems: 'center', gap: korvantaTokens.spacing[3] },
  texts: { alignItems: 'flex-start', flex: 1 },
  name: { alignSelf: 'stretch' },
  contact: { ...LTR_TEXT },
});
