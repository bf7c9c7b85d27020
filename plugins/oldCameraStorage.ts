import { AndroidConfig, type ConfigPlugin, withAndroidManifest } from 'expo/config-plugins';

const WRITE_STORAGE = 'android.permission.WRITE_EXTERNAL_STORAGE';

/** Up to Android 9, taking a photo with the phone's camera app requires the storage permission. */
const oldCameraStorage: ConfigPlugin = (config) =>
  withAndroidManifest(config, (project) => {
    const { manifest } = AndroidConfig.Manifest.ensureToolsAvailable(project.modResults);
    const others = (manifest['uses-permission'] ?? []).filter(({ $ }) => $['android:name'] !== WRITE_STORAGE);
    const attributes = {
      'android:name': WRITE_STORAGE,
      'android:maxSdkVersion': '28',
      // Overrides the libraries, which request the permission up to Android 12.
      'tools:replace': 'android:maxSdkVersion',
    };
    manifest['uses-permission'] = [...others, { $: attributes }];
    return project;
  });

export default oldCameraStorage;
