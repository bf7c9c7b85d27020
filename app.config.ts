import { type ExpoConfig } from 'expo/config';
import fontFamilies from './src/design/text/fontFamilies.json';
import production from './src/session/productionOrigin.json';

const canvas = '#020607';
const appLinkHost = process.env.KORVANTA_APP_LINK_HOST || new URL(production.origin).host;

const pictureCropping = {
  cropToolbarColor: canvas,
  cropToolbarIconColor: '#e8f4f1',
  cropToolbarActionTextColor: '#50dfce',
  cropBackButtonIconColor: '#e8f4f1',
  cropBackgroundColor: canvas,
};

const config: ExpoConfig = {
  name: 'کروانتا',
  slug: 'korvanta',
  scheme: 'korvanta',
  version: '1.0.0',
  userInterfaceStyle: 'dark',
  backgroundColor: canvas,
  primaryColor: canvas,
  icon: './assets/branding/app-icon.png',
  platforms: ['android', 'web'],
  android: {
    package: 'com.korvanta.app',
    // Firebase's configuration file; a build without it gets no push notifications.
    googleServicesFile: process.env.KORVANTA_GOOGLE_SERVICES_FILE,
    // Keeps health data out of cloud backups. A restored app couldn't read it anyway: its keys never leave the phone.
    allowBackup: false,
    adaptiveIcon: {
      backgroundColor: '#0a1c1a',
      foregroundImage: './assets/branding/adaptive-icon-foreground.png',
      monochromeImage: './assets/branding/adaptive-icon-monochrome.png',
    },
    // Links in e-mails and on the web open the app.
    intentFilters: [
      {
        action: 'VIEW',
        autoVerify: true,
        category: ['BROWSABLE', 'DEFAULT'],
        data: [{ scheme: 'https', host: appLinkHost, pathPrefix: '/link' }],
      },
    ],
    permissions: [
      'INTERNET', // the service
      'ACCESS_NETWORK_STATE', // distinguishes being offline from an unreachable service
      'CAMERA', // body photos and photos of meals
      'POST_NOTIFICATIONS', // plan reviews, messages and reminders
      'VIBRATE', // the notification channels
    ],
    // Requested by libraries, but not used by the app.
    blockedPermissions: [
      'android.permission.ACCESS_WIFI_STATE',
      'android.permission.FOREGROUND_SERVICE',
      'android.permission.READ_EXTERNAL_STORAGE',
      'android.permission.RECORD_AUDIO',
      'android.permission.RECEIVE_BOOT_COMPLETED', // would start the app whenever the phone boots
      'android.permission.SYSTEM_ALERT_WINDOW',
      'android.permission.USE_BIOMETRIC',
      'android.permission.USE_FINGERPRINT',
      'com.google.android.finsky.permission.BIND_GET_INSTALL_REFERRER_SERVICE',
    ],
  },
  web: { bundler: 'metro', output: 'single', lang: 'fa', favicon: './assets/branding/favicon.png' },
  plugins: [
    // The camera and body-vision libraries need Android 8.
    ['expo-build-properties', { android: { minSdkVersion: 26 } }],
    [
      'expo-router',
      // With `asyncRoutes`, each page would open 300 ms late, and not at all while the service is unreachable.
      // `KORVANTA_ROUTES` is only for e2e/gallery.
      { root: process.env.KORVANTA_ROUTES || './src/routes', asyncRoutes: false, sitemap: false },
    ],
    ['expo-font', { android: { fonts: fontFamilies } }],
    [
      'expo-image-picker',
      {
        microphonePermission: false,
        colors: pictureCropping,
        dark: { colors: pictureCropping },
      },
    ],
    // Right-to-left from the first launch, whatever the phone's language.
    ['expo-localization', { supportsRTL: true, forcesRTL: true }],
    ['expo-notifications', { icon: './assets/branding/notification-icon.png', color: '#50dfce' }],
    ['expo-splash-screen', { backgroundColor: canvas, image: './assets/branding/splash.png', imageWidth: 200 }],
    ['expo-sqlite', { useSQLCipher: true }],
    './plugins/oldCameraStorage.ts',
    './plugins/releaseSigning.ts',
    './plugins/stayOnThisPhone.ts',
  ],
  extra: {
    environment: process.env.KORVANTA_ENVIRONMENT,
    apiBaseUrl: process.env.KORVANTA_API_BASE_URL,
    frontendOrigin: process.env.KORVANTA_FRONTEND_ORIGIN,
    appLinkHost,
    publicMediaBaseUrl: process.env.KORVANTA_PUBLIC_MEDIA_BASE_URL,
    googleAndroidClientId: process.env.KORVANTA_GOOGLE_ANDROID_CLIENT_ID,
    googleIosClientId: process.env.KORVANTA_GOOGLE_IOS_CLIENT_ID,
    googleWebClientId: process.env.KORVANTA_GOOGLE_WEB_CLIENT_ID,
  },
};

export default config;
