import { deleteItemAsync, getItemAsync, setItemAsync } from 'expo-secure-store';

export function readSecret(name: string): Promise<string | null> {
  return getItemAsync(storedName(name));
}

export function writeSecret(name: string, value: string): Promise<void> {
  return setItemAsync(storedName(name), value);
}

export function deleteSecret(name: string): Promise<void> {
  return deleteItemAsync(storedName(name));
}

// User ids may contain characters that expo-secure-store doesn't allow, so these are escaped. "_" is escaped as well,
// because otherwise two names could become the same.
function storedName(name: string): string {
  return name.replace(/[^A-Za-z0-9.-]/g, (character) => `_${character.charCodeAt(0).toString(16)}_`);
}
