import { useRouter } from 'expo-router';
import { Button } from '@/design/Button';
import { languageForDirection } from '@/design/direction';

const labels = { fa: 'اعلان‌ها و یادآوری‌ها', en: 'Notifications and reminders' };

export function NotificationsLink() {
  const router = useRouter();
  return (
    <Button variant="ghost" label={labels[languageForDirection()]} onPress={() => router.push('/notifications')} />
  );
}
