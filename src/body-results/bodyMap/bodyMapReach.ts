export type BodyMapReach = readonly [left: number, top: number, right: number, bottom: number];

/**
 * Each area's button for screen readers and the keyboard, in the coordinates of `BODY_MAP_BOX`. It must be about as
 * large as a touch target, and must not overlap another button of the same view.
 */
export const bodyMapReach: Readonly<Record<string, BodyMapReach>> = {
  shoulders: [538, 253, 654, 386],
  chest: [310, 256, 538, 386],
  back: [310, 209, 538, 386],
  lats: [466, 386, 582, 502],
  arms: [191, 333, 307, 449],
  forearms: [182, 449, 298, 629],
  waist_midsection: [310, 386, 466, 520],
  glutes: [310, 520, 545, 650],
  quads: [300, 583, 554, 890],
  hamstrings: [302, 650, 551, 881],
  calves: [290, 890, 563, 1137],
};
