import { useEffect, useSyncExternalStore } from 'react';
import { languageForDirection } from '@/design/text/direction';
import { readSecret, writeSecret } from '@/platform/secureStore';
import { type FeatureLanguage } from './progress/progressTexts';

/** Stored per device, not per account: a sign-out keeps it. */
const STORED_LANGUAGE = 'korvanta.member-feature-language';

let chosen: FeatureLanguage | null = null;
let isReading = false;
const listeners = new Set<() => void>();

function choose(language: FeatureLanguage) {
  chosen = language;
  listeners.forEach((listener) => listener());
}

function change(language: FeatureLanguage) {
  choose(language);
  // If this fails, the choice still holds until the app is closed.
  writeSecret(STORED_LANGUAGE, language).catch(() => undefined);
}

async function readStored() {
  if (isReading) return;
  isReading = true;
  const stored = await readSecret(STORED_LANGUAGE).catch(() => null);
  // Keeps a language that the user has chosen during the read.
  if (chosen === null && (stored === 'fa' || stored === 'en')) choose(stored);
}

function subscribe(listener: () => void) {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

const currentLanguage = () => chosen ?? languageForDirection();

/** One language for all progress and support pages. */
export function useMemberFeatureLanguage(): [language: FeatureLanguage, change: (language: FeatureLanguage) => void] {
  useEffect(() => void readStored(), []);
  return [useSyncExternalStore(subscribe, currentLanguage), change];
}

export const directionOf = (language: FeatureLanguage) => (language === 'fa' ? 'rtl' : 'ltr');
