/*
 * Collects the app and device details for a sign-in. The device id is read from secure storage, or
 * created and stored on first use; callers can replace each source through the argument.
 */
import { applicationVersion, deviceName as nameOfThisDevice } from '@/platform/device';
import { randomUuid } from '@/platform/random';
import { readSecret, writeSecret } from '@/platform/secureStore';

/** Identifies this installation; sent with every sign-in. */
export type ClientMetadata = {
  app_version: string;
  device_id: string;
  device_name: string | null;
  platform: string;
};

type MetadataSources = {
  storage?: { read(): Promise<string | null>; write(deviceId: string): Promise<void> };
  createId?: () => string;
  appVersion?: string | null;
  deviceName?: string | null;
  platform?: string;
};

export const DEVICE_ID_KEY = 'korvanta.auth.device-id';

const deviceIdEntry = {
  read: () => readSecret(DEVICE_ID_KEY),
  write: (deviceId: string) => writeSecret(DEVICE_ID_KEY, deviceId),
};

export async function resolveMobileClientMetadata({
  storage = deviceIdEntry,
  createId = randomUuid,
  appVersion = applicationVersion,
  deviceName = nameOfThisDevice,
  platform = 'android',
}: MetadataSources = {}): Promise<ClientMetadata> {
  // A blank stored id counts as missing, hence `||` instead of `??`.
  const deviceId = (await storage.read())?.trim() || (await newDeviceId(storage, createId));
  const version = appVersion?.trim();
  if (!version) throw new Error('A valid app version is required for mobile authentication');
  // A blank device name is sent as null, whereas a blank version has already thrown.
  return { app_version: version, device_id: deviceId, device_name: deviceName?.trim() || null, platform };
}

async function newDeviceId({ write }: Required<MetadataSources>['storage'], createId: () => string): Promise<string> {
  const deviceId = createId().trim();
  if (!deviceId) throw new Error('A valid device id is required for mobile authentication');
  // Stored before it is returned: if writing fails, the call rejects, so no sign-in uses an id
  // that the next one wouldn't find.
  await write(deviceId);
  return deviceId;
}
