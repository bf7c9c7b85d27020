/** Up to this window width, the public questionnaire uses its phone layout. */
export const COMPACT_WIDTH = 650;
