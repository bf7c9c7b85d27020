/*
 * Turns analysis and validation records into the sentences shown on screen. The two message
 * functions each prepare a fallback and pass it on with the error code and provider to
 * `bodyAnalysisProviderErrorMessage`, whose result they return.
 */
import { bodyPhotoCopy } from '@/body-capture/bodyPhotoCopy';
import { type BodyPhotoAnalysis, type BodyPhotoValidation } from '@/body-capture/session/bodyPhotoRecords';
import { bodyAnalysisProviderErrorMessage } from '../bodyResultCopy';

const copy = bodyPhotoCopy.results;

/**
 * With a `Map`, a code that matches an inherited object property, such as `constructor`, finds
 * nothing.
 */
const providerErrors = new Map(Object.entries(copy.providerErrors));
const photoReasons = new Map(Object.entries(copy.photoValidation));

export function processingMessage({ status, error_code, provider }: BodyPhotoAnalysis): string {
  const fallback = `${copy.analysisStatus[status]} · ${copy.processingHelp}`;
  return bodyAnalysisProviderErrorMessage(error_code, fallback, provider);
}

export function failureMessage({ error_code, provider, safe_error_message }: BodyPhotoAnalysis): string {
  // Goes from specific to general: the text for the code, the message from the record, then the
  // generic one.
  const fallback = providerErrors.get(error_code ?? '') ?? safe_error_message ?? copy.failedSafe;
  return bodyAnalysisProviderErrorMessage(error_code, fallback, provider);
}

/** One text per photo, with everything that is wrong with it. */
export const photoIssueTexts = ({ issues }: BodyPhotoValidation): string[] =>
  issues.map(({ view, reasons }) => {
    // An unknown reason still gets a text, so it isn't lost from the list.
    const texts = reasons.map((reason) => photoReasons.get(reason) ?? 'نیازمند بررسی');
    return `${bodyPhotoCopy.views[view]}: ${texts.join('، ')}`;
  });

export const photosAcceptedText = ({ accepted }: BodyPhotoValidation): string =>
  accepted ? 'سه تصویر برای تحلیل قابل استفاده بود.' : 'کیفیت تصویر نیاز به اصلاح دارد.';
