import { type faTranslation } from './faTranslation';

/** The dictionary of one language. The Persian texts set the shape; every other language must fill it. */
export type TranslationResource = typeof faTranslation;

/** The groups of a dictionary, by name. */
export type TranslationGroups = TranslationResource['translation'];
