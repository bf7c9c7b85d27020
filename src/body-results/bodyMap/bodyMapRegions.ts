import outlines from './bodyMapOutlines.json';

export type BodyMapSex = 'male' | 'female' | 'neutral';
export type BodyMapView = 'front' | 'back';

export type BodyMapRegion = { area: string; svgRegionId: string; availableViews: BodyMapView[] };
export type BodyMapHitRegion = { area: string; id: string; d: string };
export type BodyMapMaskShape = { file: string; paths: { d: string; transform?: string }[] };

/** The coordinate system of all outlines. The images are stretched to fill it. */
export const BODY_MAP_BOX = { width: 853, height: 1280 };

const viewsOf: [area: string, availableViews: BodyMapView[]][] = [
  ['shoulders', ['front', 'back']],
  ['chest', ['front']],
  ['back', ['back']],
  ['lats', ['front', 'back']],
  ['arms', ['front', 'back']],
  ['forearms', ['front', 'back']],
  ['waist_midsection', ['front', 'back']],
  ['glutes', ['back']],
  ['quads', ['front']],
  ['hamstrings', ['back']],
  ['calves', ['front', 'back']],
];

const regionId = (area: string) => `region-${area}`;

export const bodyMapRegions: BodyMapRegion[] = viewsOf.map(([area, availableViews]) => ({
  area,
  svgRegionId: regionId(area),
  availableViews,
}));

export const bodyMapSex = (sex: string | null | undefined): BodyMapSex =>
  sex === 'male' || sex === 'female' ? sex : 'neutral';

/** There are no images and outlines of a neutral body, so the map shows the male ones. */
export const drawnSex = (sex: BodyMapSex) => (sex === 'neutral' ? 'male' : sex);

/** Mirrors an outline from the left half to the right one. */
const MIRROR = `translate(${BODY_MAP_BOX.width} 0) scale(-1 1)`;

function drawView(sex: 'male' | 'female', view: BodyMapView) {
  const hits: BodyMapHitRegion[] = [];
  const masks = new Map<string, BodyMapMaskShape>();
  for (const { area, hit, highlight: d } of outlines[sex][view]) {
    hits.push({ area, id: regionId(area), d: hit });
    masks.set(area, {
      file: `${sex}-${view}/${area}.svg`,
      // The outline of the waist already covers both halves.
      paths: area === 'waist_midsection' ? [{ d }] : [{ d }, { d, transform: MIRROR }],
    });
  }
  return { hits, masks };
}

const drawings = {
  male: { front: drawView('male', 'front'), back: drawView('male', 'back') },
  female: { front: drawView('female', 'front'), back: drawView('female', 'back') },
};

/** The outlines to tap, from the bottom layer to the top one. */
export const bodyMapHitRegions = (sex: BodyMapSex, view: BodyMapView): BodyMapHitRegion[] =>
  drawings[drawnSex(sex)][view].hits;

/** The shape to highlight when an area is selected. */
export const bodyMapVisualMask = (sex: BodyMapSex, view: BodyMapView, area: string): BodyMapMaskShape | undefined =>
  drawings[drawnSex(sex)][view].masks.get(area);
