/*
 * Turns the targets into display rows, with the labelled codes first in map order and the others
 * after them, sorted by code.
 */
import { type NutritionEstimate } from './nutritionTargetRecords';

export type NutritionTargetRow = {
  code: string;
  label: string;
  minimum?: number | null;
  preferred?: number | null;
  preferredMaximum?: number | null;
  maximum?: number | null;
  unit: string;
};

// In the order of the rows. Some targets have two codes.
const targetLabels = new Map([
  ['energy', 'انرژی'],
  ['protein', 'پروتئین'],
  ['carbohydrate', 'کربوهیدرات'],
  ['carbohydrates', 'کربوهیدرات'],
  ['fat', 'چربی'],
  ['fibre', 'فیبر'],
  ['fiber', 'فیبر'],
]);

export function nutritionTargetRows({ targets }: Pick<NutritionEstimate, 'targets'>): NutritionTargetRow[] {
  // A `Map` keeps its insertion order, so moving an entry in `targetLabels` moves its row.
  // Labelled codes without a target get no row.
  const labelled = [...targetLabels.keys()].filter((code) => targets[code]);
  const others = Object.keys(targets).filter((code) => targets[code] && !targetLabels.has(code));
  // `sort` works in place, but on the new array from `filter`, so `targets` stays unchanged.
  return [...labelled, ...others.sort()].map((code) => {
    const { minimum, preferred, preferred_maximum: preferredMaximum, maximum, unit } = targets[code]!;
    return { code, label: targetLabels.get(code) ?? code, minimum, preferred, preferredMaximum, maximum, unit };
  });
}
