import { type faTranslation } from './faTranslation';

/** The dictionary of one language. The Persian texts define the keys; every other language must have them all. */
export type TranslationResource = typeof faTranslation;

export type TranslationGroups = TranslationResource['translation'];
