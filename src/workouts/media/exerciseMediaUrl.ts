/*
 * Resolves the media path of an exercise to a URL, with one function that lets the resolver's
 * errors through and one that turns them into null.
 */
import { getMobileRuntimeConfig } from '@/session/runtimeConfig';
import { type PublicMediaOptions, resolvePublicMediaUrl } from '@/session/publicMediaUrl';

export const resolveExerciseMediaUrl = (path: string, options: PublicMediaOptions): string =>
  resolvePublicMediaUrl(path, options);

/** Null for a URL that the app may not load. */
export function exerciseMediaUrl(path: string, options: PublicMediaOptions = getMobileRuntimeConfig()): string | null {
  try {
    return resolveExerciseMediaUrl(path, options);
  } catch {
    return null;
  }
}
