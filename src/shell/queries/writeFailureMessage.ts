import { UnknownOutcomeError } from '@/core/errors/apiError';
import { mobileRequestErrorMessage } from '../connectivity/viewState';

/** Returns `ownWords`. If the write may have succeeded after all, returns a text that says so instead. */
export const writeFailureMessage = (error: unknown, language: 'fa' | 'en', ownWords: string): string =>
  error instanceof UnknownOutcomeError ? mobileRequestErrorMessage(error, ownWords, { locale: language }) : ownWords;
