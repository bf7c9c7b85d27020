/** In narrower windows, two columns have no room for their texts. */
const NARROWEST_SPLIT = 320;
const NARROWEST_PAIR = 350;

/** Whether the workout card's picture is beside its text or above it. */
export const getHomeHeroLayout = (windowWidth: number): 'split' | 'stacked' =>
  windowWidth < NARROWEST_SPLIT ? 'stacked' : 'split';

export const getQuickActionColumns = (windowWidth: number): 1 | 2 => (windowWidth < NARROWEST_PAIR ? 1 : 2);
