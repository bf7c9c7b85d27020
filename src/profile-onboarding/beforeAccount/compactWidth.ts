/** Up to this width the questionnaire is laid out for a phone. */
export const COMPACT_WIDTH = 650;
