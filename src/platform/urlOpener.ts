import { File } from 'expo-file-system';
import { startActivityAsync } from 'expo-intent-launcher';
import { Linking } from 'react-native';

const GRANT_READ_URI_PERMISSION = 1;

export async function openUrl(url: string): Promise<void> {
  if (url.startsWith('file:')) return showInViewer(new File(url));
  await Linking.openURL(url);
}

/** The app's own page in the system settings. */
export function openSystemSettings(): Promise<void> {
  return Linking.openSettings();
}

// Other apps cannot see our folders; the viewer is lent this one file.
async function showInViewer(file: File): Promise<void> {
  await startActivityAsync('android.intent.action.VIEW', {
    data: file.contentUri,
    type: file.type || undefined,
    flags: GRANT_READ_URI_PERMISSION,
  });
}
