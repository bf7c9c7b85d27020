/** Below these widths two things side by side have no room for their words. */
const NARROWEST_SPLIT = 320;
const NARROWEST_PAIR = 350;

/** How the workout card puts its picture to its text. */
export const getHomeHeroLayout = (windowWidth: number): 'split' | 'stacked' =>
  windowWidth < NARROWEST_SPLIT ? 'stacked' : 'split';

export const getQuickActionColumns = (windowWidth: number): 1 | 2 => (windowWidth < NARROWEST_PAIR ? 1 : 2);
