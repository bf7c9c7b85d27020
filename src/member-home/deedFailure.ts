import { UnknownOutcomeError } from '@/core/errors/apiError';
import { mobileRequestErrorMessage } from '@/shell/connectivity/viewState';
import { type FeatureLanguage } from './progress/progressTexts';

/** What a page says of a deed that failed: its own words, unless nobody knows how it ended. */
export const deedFailureMessage = (error: unknown, language: FeatureLanguage, ownWords: string): string =>
  error instanceof UnknownOutcomeError ? mobileRequestErrorMessage(error, ownWords, { locale: language }) : ownWords;
