/*
 * Offers two links for the account: one pushes the in-app deletion page, the other passes the
 * address of the privacy policy to `openUrl`.
 */
import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/design/components/Button';
import { korvantaTokens } from '@/design/tokens';
import { openUrl } from '@/platform/urlOpener';
import { getMobileRuntimeConfig } from '@/session/runtimeConfig';

export function AccountPrivacyLinks() {
  const router = useRouter();
  return (
    <View style={styles.links}>
      <Button variant="secondary" label="حذف حساب" onPress={() => router.push('/account-deletion')} />
      <Button variant="ghost" label="سیاست حریم خصوصی در وب" onPress={openPrivacyPolicy} />
    </View>
  );
}

function openPrivacyPolicy() {
  // The origin is read at each press, not at import. A rejected `openUrl` is swallowed, so the
  // user sees no message if the page can't be opened.
  openUrl(`${getMobileRuntimeConfig().frontendOrigin}/privacy`).catch(() => undefined);
}

const { colors, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  // Set apart from the form above, or the first link would look like one of the form's buttons.
  links: {
    borderTopColor: colors.line,
    borderTopWidth: 1,
    gap: spacing[3],
    marginTop: spacing[4],
    paddingTop: spacing[5],
  },
});
