import { biggestChange, isAvailableMeasurement } from './comparisonFacts';

const seen = (body_area: string, state: string, change_confidence: number) => ({ body_area, state, change_confidence });

test.each([
  {
    name: 'the surest change, for better or worse',
    seen: [seen('arms', 'improved', 0.5), seen('chest', 'declined_or_less_balanced', 0.9)],
    biggest: 'chest',
  },
  {
    name: 'the first of equally sure ones',
    seen: [seen('arms', 'improved', 0.5), seen('chest', 'improved', 0.5)],
    biggest: 'arms',
  },
  {
    name: 'none where nothing has changed for sure',
    seen: [seen('arms', 'unchanged', 0.9), seen('chest', 'unclear', 0.9)],
    biggest: undefined,
  },
])('the biggest change is $name', ({ seen, biggest }) => {
  expect(biggestChange(seen)?.body_area).toBe(biggest);
});

test('only exact measurements of both days are compared', () => {
  const delta = { measurement: 'weight_kg', unit: 'kg', previous: 0, current: 80, availability: 'exact' } as const;
  const deltas = [delta, { ...delta, availability: 'estimated' }, { ...delta, previous: null }];
  expect(deltas.map(isAvailableMeasurement)).toEqual([true, false, false]);
});
