/*
 * Checks how findings are matched to the areas of the map, how the two short lists are picked, and
 * that the outline data is complete. The last test reads the real outlines, so it fails if an area
 * loses its shape or changes its place.
 */
import { focusRegions, strongRegions, tappableRegions } from './bodyMapFindings';
import { bodyMapHitRegions, bodyMapRegions, bodyMapSex, bodyMapVisualMask } from './bodyMapRegions';

const region = (area: string, display_classification: string) => ({
  area,
  display_classification,
  supporting_views: [],
});

test("the map offers the result's areas on the chosen side, each with its last finding", () => {
  const regions = [
    region('glutes', 'balanced'),
    region('symmetry', 'stronger'),
    region('chest', 'balanced'),
    region('chest', 'stronger'),
  ];
  // `glutes` is dropped because it belongs to the back, `symmetry` because it has no outline, and
  // the second `chest` replaces the first.
  const offered = tappableRegions(regions, 'male', 'front');
  expect(offered.map(({ region }) => region)).toEqual([region('chest', 'stronger')]);
});

test('the focus list has the three most urgent areas, and the strengths list the stronger ones', () => {
  const regions = [
    region('arms', 'room_to_grow'),
    region('symmetry', 'stronger'),
    region('chest', 'primary_priority'),
    region('back', 'not_assessable'),
    region('lats', 'room_to_grow'),
    region('calves', 'primary_priority'),
  ];
  // `calves` comes before `arms` because priority outranks input order; `lats` would be the fourth
  // and is cut.
  expect(focusRegions(regions).map(({ area }) => area)).toEqual(['chest', 'calves', 'arms']);
  expect(strongRegions(regions).map(({ area }) => area)).toEqual(['symmetry']);
});

test("every area of the map can be tapped and highlighted, whatever the member's sex", () => {
  for (const sex of ['male', 'female', bodyMapSex('other')] as const) {
    for (const view of ['front', 'back'] as const) {
      const areas = bodyMapRegions
        .filter(({ availableViews }) => availableViews.includes(view))
        .map(({ area }) => area);
      // Compares the order too, so the outlines must be listed in the same order as
      // `bodyMapRegions`.
      expect(bodyMapHitRegions(sex, view).map(({ area }) => area)).toEqual(areas);
      expect(areas.filter((area) => !bodyMapVisualMask(sex, view, area))).toEqual([]);
    }
  }
});
