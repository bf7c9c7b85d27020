import { type QueryClient } from '@tanstack/react-query';
import { isRecord } from '@/core/isRecord';

type Entry = { nothing: unknown; work: unknown };

/**
 * What one person has typed and the service doesn't have yet, by the place where it was typed. It stands outside of
 * React's state, so that it outlives its screen, and a letter draws only what reads it.
 */
export class TypedWork {
  private readonly entries = new Map<string, Entry>();
  /** From an earlier run of the app, as long as nobody has come back to its place. */
  private readonly left = new Map<string, unknown>();
  private readonly readers = new Set<(place: string) => void>();

  /** `takeUp` gets what an earlier run has left. Gives `nothing` itself where nothing is typed. */
  read<Work>(place: string, nothing: Work, takeUp = (left: Work) => left): Work {
    if (!this.entries.has(place) && this.left.has(place)) {
      const left = this.left.get(place);
      this.entries.set(place, { nothing, work: isLike(left, nothing) ? takeUp(left) : nothing });
    }
    return (this.entries.get(place) as { work: Work } | undefined)?.work ?? nothing;
  }

  write<Work>(place: string, nothing: Work, work: Work) {
    this.entries.set(place, { nothing, work });
    this.readers.forEach((read) => read(place));
  }

  places(): string[] {
    return [...new Set([...this.left.keys(), ...this.entries.keys()])];
  }

  /** For the device; null where nothing is typed any more. */
  textOf(place: string): string | null {
    const entry = this.entries.get(place);
    const text = JSON.stringify(entry?.work);
    return text === JSON.stringify(entry?.nothing) ? null : text;
  }

  restore(place: string, left: unknown) {
    this.left.set(place, left);
  }

  forget() {
    const places = this.places();
    this.left.clear();
    this.entries.clear();
    this.readers.forEach((read) => places.forEach(read));
  }

  readonly subscribe = (read: (place: string) => void) => {
    this.readers.add(read);
    return () => void this.readers.delete(read);
  };
}

/** An earlier version of the app may have left something else in that place. */
function isLike<Work>(left: unknown, nothing: Work): left is Work {
  if (nothing === null) return true;
  if (!isRecord(nothing)) return typeof left === typeof nothing && Array.isArray(left) === Array.isArray(nothing);
  return isRecord(left) && Object.entries(nothing).every(([field, part]) => isLike(left[field], part));
}

const works = new WeakMap<QueryClient, Map<string, TypedWork>>();

/** That of one user, for as long as the app runs. */
export function typedWorkOf(queryClient: QueryClient, userId: string): TypedWork {
  const byUser = works.get(queryClient) ?? new Map<string, TypedWork>();
  works.set(queryClient, byUser);
  const typed = byUser.get(userId) ?? new TypedWork();
  byUser.set(userId, typed);
  return typed;
}
