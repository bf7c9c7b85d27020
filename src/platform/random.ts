import { getRandomValues, randomUUID } from 'expo-crypto';

// Hermes has no `crypto`. A runtime that has one, such as Node.js in unit tests, needs no native module.
const runtimeCrypto = globalThis.crypto as Crypto | undefined;

export function randomBytes(count: number): Uint8Array {
  const bytes = new Uint8Array(count);
  return runtimeCrypto ? runtimeCrypto.getRandomValues(bytes) : getRandomValues(bytes);
}

export function randomUuid(): string {
  return runtimeCrypto ? runtimeCrypto.randomUUID() : randomUUID();
}
