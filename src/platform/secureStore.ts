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

// The store takes only letters, digits, ".", "-" and "_" in a name; names that carry a user id may hold others.
// The underscore is the escape mark and is therefore escaped itself, so no two names meet.
function storedName(name: string): string {
  return name.replace(/[^A-Za-z0-9.-]/g, (character) => `_${character.charCodeAt(0).toString(16)}_`);
}
