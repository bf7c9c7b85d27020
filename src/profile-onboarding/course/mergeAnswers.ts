type Answered = Record<string, unknown>;

/** Each item counts by itself, so that two phones can add to them at once. */
const lists = new Set([
  'conditions',
  'medications',
  'training_cautions',
  'allergy_catalogue_items',
  'intolerance_catalogue_items',
]);

/** What makes sense only as one phone has put it together. */
const together = [
  ['training_days_per_week', 'preferred_weekdays'],
  ['training_location', 'home_training_setup', 'available_equipment'],
];

const isEmpty = (value: unknown) =>
  value === undefined || value === null || value === false || value === '' || (Array.isArray(value) && !value.length);
const same = (one: unknown, other: unknown) =>
  (isEmpty(one) && isEmpty(other)) || JSON.stringify(one) === JSON.stringify(other);

/**
 * The answers to send when somebody may have answered on another phone meanwhile: what was changed here, and the rest as
 * the service holds it by now. `seen` is whatever this phone has shown or sent of them so far.
 */
export function mergeAnswers<Record extends object>(
  typed: Record,
  stored: object | null,
  seen: readonly (object | null)[],
) {
  if (!stored) return typed;
  const [ours, theirs] = [typed, stored] as Answered[];
  const known = (seen.length > 0 ? seen : [null]) as (Answered | null)[];
  const isChanged = (name: string) => known.some((earlier) => !same(earlier?.[name], ours![name]));

  function answer(name: string): unknown {
    if (lists.has(name)) {
      const [here, there] = [ours![name], theirs![name]].map((items) => (items ?? []) as unknown[]);
      const isKnown = (item: unknown) =>
        [...known.map((earlier) => earlier?.[name]), here].some((items) =>
          ((items ?? []) as unknown[]).some((other) => same(other, item)),
        );
      return [...here!, ...there!.filter((item) => !isKnown(item))];
    }
    const group = together.find((names) => names.includes(name)) ?? [name];
    return group.some(isChanged) ? ours![name] : theirs![name];
  }
  return Object.fromEntries(Object.keys(typed).map((name) => [name, answer(name)])) as Record;
}
