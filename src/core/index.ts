/**
 * Gathers what the core offers to its users in a single module, so they needn't know which folder
 * a function comes from. Everything exported here, including the modules under `@/`, must load
 * without React Native or native modules; `index.test.ts` mocks those to throw and also expects
 * each exported value to be defined. A name listed explicitly takes precedence over the same name
 * from an `export *`. If two `export *` lines offer different things under one name, ES modules
 * leave that name out as ambiguous, so names must be unique across the `coreNames` modules.
 */
export const KORVANTA_CORE_VERSION = '0.1.0';

export {
  ApiError,
  type ApiErrorDetail,
  CORRELATION_ID_HEADER,
  createCorrelationId,
  parseApiErrorPayload,
  TransportError,
  type TransportErrorKind,
} from './errors/apiError';
export { ERROR_CATALOG } from './errors/errorCatalog';
export { ERROR_FIELD_LABELS } from './errors/fieldLabels';
export { resolveAppError, type ResolvedAppError } from './errors/resolveAppError';

export { PERSIAN_CALENDAR_LOCALE } from './calendar/formatters';
export {
  daysInJalaliMonth,
  formatIsoDate,
  formatPersianDate,
  formatPersianDateWithWeekday,
  formatPersianWeekday,
  formatTehranDate,
  formatTehranDateForLocale,
  formatTehranDateTime,
  formatTehranDateTimeForLocale,
  formatTehranTime,
  formatTehranTimeForLocale,
  IRAN_TIME_ZONE,
  isoDateToJalaliParts,
  isoTimestampToTehranJalaliParts,
  isValidJalaliDate,
  type JalaliDateParts,
  jalaliPartsToIsoDate,
  KORVANTA_WEEKDAY_LABELS_FA,
  korvantaWeekdayFromIsoDate,
  localIsoDate,
  PERSIAN_MONTH_NAMES_FA,
  resolvedIanaTimeZone,
  type TehranJalaliDateTime,
  tehranJalaliDateTimeToIso,
} from './calendar/tehranTime';
export { formatTomanInput, irrToRoundedToman, irrToToman, roundToTenThousandToman, tomanToIrr } from './money/toman';

export { formatPrescriptionTarget } from './workouts/prescriptionTarget';
export { weightTrendPoints } from './workouts/weightTrend';
export { cardioGuidance, workoutExecutionGuidance } from './workouts/workoutGuidance';

export {
  reviewDisclosureDefaultExpanded,
  reviewDisclosureDefaults,
  type ReviewDisclosureKey,
  reviewDisclosureKeys,
} from './reviews/reviewDisclosure';
export {
  groupReviewQueueByRecency,
  groupWorkoutReviewQueue,
  type ReviewQueueGroup,
  reviewQueueWeekLabel,
} from './reviews/reviewQueue';

export {
  type HelpArticle,
  helpArticles,
  helpCategories,
  type HelpCategory,
  helpCategoryLabels,
} from './support/helpArticles';
export { searchHelp } from './support/helpCentre';
export {
  createSupportApi,
  isSupportTicketId,
  mergeSupportMessages,
  supportCategories,
  type SupportCategory,
  type SupportMessage,
  type SupportStatus,
  supportStatuses,
  type SupportTicket,
  supportTicketDestination,
} from './support/supportApi';
export { supportContacts } from './support/supportContacts';
export { supportCategoryLabels, supportCopy, supportStatusLabels } from './support/supportCopy';

export {
  type ConversationMessage,
  createCommunicationApi,
  createMessageRequestId,
  mergeConversationLatest,
  type ProgramConversation,
} from '@/session/communicationApi';
export {
  createClientDiagnosticEvent,
  createDiagnosticUuid,
  isClientDiagnosticEvent,
} from '@/session/diagnostics/clientDiagnosticEvent';
export { ClientDiagnosticsQueue } from '@/session/diagnostics/ClientDiagnosticsQueue';
export { diagnosticWorkflow } from '@/session/diagnostics/diagnosticWorkflow';
export { safeClientException } from '@/session/diagnostics/safeClientException';
export { createGenerationRequestKeys } from '@/session/transport/generationRequestKeys';

// The modules behind each `coreNames.ts` work without React Native, and load when they are first used.
export * from '@/profile-onboarding/coreNames';
export * from '@/workouts/coreNames';
export * from '@/nutrition-plans/coreNames';
export * from '@/body-capture/coreNames';
export * from '@/nutrition-tracking/coreNames';
export * from '@/member-home/coreNames';
