import { focusRegions, strongRegions, tappableRegions } from './bodyMapFindings';
import { bodyMapHitRegions, bodyMapRegions, bodyMapSex, bodyMapVisualMask } from './bodyMapRegions';

const region = (area: string, display_classification: string) => ({
  area,
  display_classification,
  supporting_views: [],
});

test('the map offers the areas of its side that the result knows, by the last word on each', () => {
  const regions = [
    region('glutes', 'balanced'),
    region('symmetry', 'stronger'),
    region('chest', 'balanced'),
    region('chest', 'stronger'),
  ];
  const offered = tappableRegions(regions, 'male', 'front');
  expect(offered.map(({ region }) => region)).toEqual([region('chest', 'stronger')]);
});

test('the lists name what needs work most, then the rest, three of each', () => {
  const regions = [
    region('arms', 'room_to_grow'),
    region('symmetry', 'stronger'),
    region('chest', 'primary_priority'),
    region('back', 'not_assessable'),
    region('lats', 'room_to_grow'),
    region('calves', 'primary_priority'),
  ];
  expect(focusRegions(regions).map(({ area }) => area)).toEqual(['chest', 'calves', 'arms']);
  expect(strongRegions(regions).map(({ area }) => area)).toEqual(['symmetry']);
});

test('every area that can be tapped lights up, on the body of whoever is neither male nor female too', () => {
  for (const sex of ['male', 'female', bodyMapSex('other')] as const) {
    for (const view of ['front', 'back'] as const) {
      const areas = bodyMapRegions
        .filter(({ availableViews }) => availableViews.includes(view))
        .map(({ area }) => area);
      expect(bodyMapHitRegions(sex, view).map(({ area }) => area)).toEqual(areas);
      expect(areas.filter((area) => !bodyMapVisualMask(sex, view, area))).toEqual([]);
    }
  }
});
