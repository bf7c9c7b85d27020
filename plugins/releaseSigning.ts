import { type ConfigPlugin, withAppBuildGradle } from 'expo/config-plugins';

const CONFIGURATION = `
        release {
            if (project.hasProperty('KORVANTA_KEYSTORE')) {
                storeFile file(KORVANTA_KEYSTORE)
                storePassword KORVANTA_KEYSTORE_PASSWORD
                keyAlias KORVANTA_KEY_ALIAS
                keyPassword KORVANTA_KEY_PASSWORD
            }
        }`;

/**
 * Signs release builds with our own key; without a keystore, Gradle stops. Expo's generated project would use the
 * public debug key, with which anyone could publish an update.
 */
const releaseSigning: ConfigPlugin = (config) =>
  withAppBuildGradle(config, (gradle) => {
    const { contents } = gradle.modResults;
    if (contents.includes('KORVANTA_KEYSTORE')) return gradle;
    const signed = contents
      .replace(/signingConfigs \{/, `$&${CONFIGURATION}`)
      .replace(/(buildTypes \{[^]*?release \{[^]*?signingConfig signingConfigs\.)debug/, '$1release');
    if (!/release \{[^}]*signingConfig signingConfigs\.release/.test(signed)) {
      throw new Error(
        'The Android project has changed its form: its release build would be signed with the debug key.',
      );
    }
    gradle.modResults.contents = signed;
    return gradle;
  });

export default releaseSigning;
