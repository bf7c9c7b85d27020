// A browser has no keystore: these values are only as private as the browser's profile.
export async function readSecret(name: string): Promise<string | null> {
  return window.localStorage.getItem(name);
}

export async function writeSecret(name: string, value: string): Promise<void> {
  window.localStorage.setItem(name, value);
}

export async function deleteSecret(name: string): Promise<void> {
  window.localStorage.removeItem(name);
}
