import { File } from 'expo-file-system';
import { startActivityAsync } from 'expo-intent-launcher';
import { Linking } from 'react-native';

const GRANT_READ_URI_PERMISSION = 1;

export async function openUrl(url: string): Promise<void> {
  if (url.startsWith('file:')) return showInViewer(new File(url));
  await Linking.openURL(url);
}

/** Opens the app's own page in the system settings. */
export function openSystemSettings(): Promise<void> {
  return Linking.openSettings();
}

// Other apps can't read our files, so the viewer gets read access to this one.
async function showInViewer(file: File): Promise<void> {
  await startActivityAsync('android.intent.action.VIEW', {
    data: file.contentUri,
    type: file.type || undefined,
    flags: GRANT_READ_URI_PERMISSION,
  });
}
