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

// expo-secure-store allows only letters, digits, ".", "-" and "_" in a name, and user ids may hold others. "_" marks an
// escape, so it is escaped as well, and no two names collide.
function storedName(name: string): string {
  return name.replace(/[^A-Za-z0-9.-]/g, (character) => `_${character.charCodeAt(0).toString(16)}_`);
}
