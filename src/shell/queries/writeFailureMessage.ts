import { UnknownOutcomeError } from '@/core/errors/apiError';
import { mobileRequestErrorMessage } from '../connectivity/viewState';

/** Returns the page's own text for a failed write, or the error catalogue's if the outcome is unknown. */
export const writeFailureMessage = (error: unknown, language: 'fa' | 'en', ownWords: string): string =>
  error instanceof UnknownOutcomeError ? mobileRequestErrorMessage(error, ownWords, { locale: language }) : ownWords;
