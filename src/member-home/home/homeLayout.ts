/** The smallest window widths at which the texts still fit into two columns. */
const NARROWEST_SPLIT = 320;
const NARROWEST_PAIR = 350;

/** In the workout card, "split" puts the picture beside the text and "stacked" puts it above. */
export const getHomeHeroLayout = (windowWidth: number): 'split' | 'stacked' =>
  windowWidth < NARROWEST_SPLIT ? 'stacked' : 'split';

export const getQuickActionColumns = (windowWidth: number): 1 | 2 => (windowWidth < NARROWEST_PAIR ? 1 : 2);
