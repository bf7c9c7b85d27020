import * as core from './index';

// Whoever loads the core needs no phone. Its one native package goes unused where the runtime has a `crypto` of its own.
jest.mock('expo-crypto', () => ({}));
jest.mock('react-native', () => {
  throw new Error('The core has reached for React Native.');
});
jest.mock('expo-modules-core', () => {
  throw new Error('The core has reached for a native module.');
});

const NAMES = `
  KORVANTA_CORE_VERSION
  ApiError TransportError CORRELATION_ID_HEADER createCorrelationId parseApiErrorPayload
  ERROR_CATALOG ERROR_FIELD_LABELS resolveAppError
  localIsoDate resolvedIanaTimeZone IRAN_TIME_ZONE PERSIAN_CALENDAR_LOCALE PERSIAN_MONTH_NAMES_FA
  KORVANTA_WEEKDAY_LABELS_FA korvantaWeekdayFromIsoDate daysInJalaliMonth isValidJalaliDate isoDateToJalaliParts
  jalaliPartsToIsoDate isoTimestampToTehranJalaliParts tehranJalaliDateTimeToIso formatIsoDate formatPersianDate
  formatPersianWeekday formatPersianDateWithWeekday formatTehranDate formatTehranDateTime formatTehranTime
  formatTehranDateForLocale formatTehranDateTimeForLocale formatTehranTimeForLocale
  formatTomanInput tomanToIrr irrToToman roundToTenThousandToman irrToRoundedToman formatPrescriptionTarget
  groupReviewQueueByRecency groupWorkoutReviewQueue reviewQueueWeekLabel
  reviewDisclosureKeys reviewDisclosureDefaults reviewDisclosureDefaultExpanded
  createSupportApi mergeSupportMessages isSupportTicketId supportTicketDestination supportCategories
  supportCategoryLabels supportStatuses supportStatusLabels supportCopy supportContacts
  helpCategories helpCategoryLabels helpArticles searchHelp
  workoutExecutionGuidance cardioGuidance weightTrendPoints
  createGenerationRequestKeys
  createClientDiagnosticEvent isClientDiagnosticEvent createDiagnosticUuid ClientDiagnosticsQueue diagnosticWorkflow
  safeClientException
  createCommunicationApi createMessageRequestId mergeConversationLatest
`;

test('the core offers exactly its public names, each for a thing of its own', () => {
  const offered = Object.entries(core);
  expect(offered.map(([name]) => name).sort()).toEqual(NAMES.trim().split(/\s+/).sort());
  expect(offered.filter(([, value]) => value === undefined)).toEqual([]);
  expect(new Set(offered.map(([, value]) => value)).size).toBe(offered.length);
});
