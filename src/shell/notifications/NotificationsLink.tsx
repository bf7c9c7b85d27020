import { useRouter } from 'expo-router';
import { StyleSheet, Text } from 'react-native';
import { Button } from '@/design/components/Button';
import { languageForDirection } from '@/design/text/direction';
import { korvantaTokens } from '@/design/tokens';

const labels = { fa: 'اعلان‌ها و یادآوری‌ها', en: 'Notifications and reminders' };

/** Visually quiet, so that the page's heading is read first. */
export function NotificationsLink() {
  const router = useRouter();
  const label = labels[languageForDirection()];
  return (
    <Button quiet label={label} onPress={() => router.push('/notifications')} style={styles.link} variant="ghost">
      <Text style={styles.label}>{label}</Text>
    </Button>
  );
}

const styles = StyleSheet.create({
  link: {
    alignSelf: 'flex-end',
    borderColor: 'transparent',
    // The touch target is taller than the text and would push the heading down.
    marginVertical: -korvantaTokens.spacing[4],
    paddingHorizontal: 0,
  },
  label: { color: korvantaTokens.colors.muted },
});
