/*
 * Matches the findings of a result to the outlines of the map, and picks the short lists of areas
 * to work on and of strengths. The map keeps one finding for an area, while the lists keep
 * duplicates.
 */
import { type BodyRegion } from '@/body-capture/session/bodyPhotoRecords';
import {
  type BodyMapHitRegion,
  bodyMapHitRegions,
  bodyMapRegions,
  type BodyMapSex,
  type BodyMapView,
} from './bodyMapRegions';

export type TappableRegion = BodyMapHitRegion & { region: BodyRegion };

/** The areas of this view for which the result has a finding. */
export function tappableRegions(regions: readonly BodyRegion[], sex: BodyMapSex, view: BodyMapView): TappableRegion[] {
  // If an area has several findings, the last one counts.
  const found = new Map(regions.map((region) => [region.area, region]));
  // Goes through the outlines and not the findings, which keeps their order from bottom to top and
  // drops findings without an outline, such as `symmetry`.
  return bodyMapHitRegions(sex, view).flatMap((hitRegion) => {
    const region = found.get(hitRegion.area);
    const isInView = bodyMapRegions.some(
      ({ area, availableViews }) => area === hitRegion.area && availableViews.includes(view),
    );
    return region && isInView ? { ...hitRegion, region } : [];
  });
}

const SUMMARY_LENGTH = 3;

const classifiedAs = (regions: readonly BodyRegion[], kind: string) =>
  regions.filter(({ display_classification }) => display_classification === kind);

/**
 * Areas with room to grow fill the places that the priorities leave free; within each group the
 * input order stays.
 */
export const focusRegions = (regions: readonly BodyRegion[]): BodyRegion[] =>
  [...classifiedAs(regions, 'primary_priority'), ...classifiedAs(regions, 'room_to_grow')].slice(0, SUMMARY_LENGTH);

export const strongRegions = (regions: readonly BodyRegion[]): BodyRegion[] =>
  classifiedAs(regions, 'stronger').slice(0, SUMMARY_LENGTH);
