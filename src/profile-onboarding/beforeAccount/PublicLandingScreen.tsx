import { Redirect, useRouter } from 'expo-router';
import { Pressable, StatusBar, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Button } from '@/design/components/Button';
import { BROWSER_RTL, RTL_CENTER_TEXT } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { LandingPicture } from './LandingPicture';

/** The first page for visitors: an image, with buttons for the questionnaire and the sign-in at the bottom. */
export function PublicLandingScreen() {
  const router = useRouter();
  const { bottom, left, right } = useSafeAreaInsets();
  // The user has a session that could not be restored. The sign-in page says so and offers a retry.
  if (useMobileAuth().startupError) return <Redirect href="/auth/sign-in" />;
  return (
    <View {...BROWSER_RTL} style={styles.page}>
      <StatusBar barStyle="light-content" />
      <LandingPicture />
      <View style={[styles.foot, { paddingBottom: bottom + spacing[4], paddingLeft: left, paddingRight: right }]}>
        <View style={styles.controls}>
          <Button label="شروع کنیم" onPress={() => router.push('/public-onboarding')} />
          <Pressable
            accessibilityLabel="ورود"
            accessibilityRole="button"
            onPress={() => router.push('/auth/sign-in')}
            style={({ pressed }) => [styles.signIn, pressed && styles.pressed]}
          >
            <Text style={[textStyles.mutedText, RTL_CENTER_TEXT]}>
              حساب داری؟ <Text style={styles.signInWord}>ورود</Text>
            </Text>
          </Pressable>
        </View>
      </View>
    </View>
  );
}

const { colors, layout, spacing, typography } = korvantaTokens;

const styles = StyleSheet.create({
  page: { backgroundColor: '#000000', flex: 1, justifyContent: 'flex-end' },
  foot: { alignItems: 'center' },
  controls: { gap: spacing[2], maxWidth: 420, paddingHorizontal: spacing[5], width: '100%' },
  signIn: { justifyContent: 'center', minHeight: layout.minimumTouchTarget },
  pressed: { opacity: 0.6 },
  signInWord: { color: colors.aqua, fontWeight: typography.fontWeight.bold, textDecorationLine: 'underline' },
});
