import { UnknownOutcomeError } from '@/core/errors/apiError';
import { mobileRequestErrorMessage } from '../connectivity/viewState';

/** What a page says of a deed that failed: its own words, unless nobody knows how it ended. */
export const deedFailureMessage = (error: unknown, language: 'fa' | 'en', ownWords: string): string =>
  error instanceof UnknownOutcomeError ? mobileRequestErrorMessage(error, ownWords, { locale: language }) : ownWords;
