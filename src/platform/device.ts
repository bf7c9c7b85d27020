/*
 * Describes the app and the device it runs on. The constants are read once, when the module loads,
 * and are null where a value is missing; `applicationExtra` reads the configuration at each call.
 */
import { nativeApplicationVersion, nativeBuildVersion } from 'expo-application';
import Constants from 'expo-constants';
import { deviceName as nativeDeviceName } from 'expo-device';
import { Platform } from 'react-native';

/**
 * The native version counts only if the configuration has none.
 */
export const applicationVersion: string | null = Constants.expoConfig?.version ?? nativeApplicationVersion;
export const buildNumber: string | null = nativeBuildVersion;
export const deviceName: string | null = nativeDeviceName ?? null;

/** On Android the API level, such as "34". */
export const systemVersion: string | null = Platform.Version?.toString() ?? null;

/** `extra` from the app configuration. */
export function applicationExtra(): Record<string, unknown> {
  return Constants.expoConfig?.extra ?? {};
}
