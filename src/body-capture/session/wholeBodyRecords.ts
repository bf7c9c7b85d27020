/*
 * Turns replies of the body-photo service into records whose shape the screens can rely on.
 * `checkedReply` tests the one thing that a record can't do without, such as an id, a status or a
 * list; other fields are read leniently and mostly get an empty text, null or an empty list where
 * they are missing. Photos, transitions and experience results have their own readers, which the
 * larger parsers share. The timeline combines them for its items and leaves out an item without a
 * session id instead of refusing the whole list.
 */
import { checkedReply } from '@/core/checkedReply';
import { isRecord } from '@/core/isRecord';
import { numberIn, recordIn, recordsIn, textIn, textsIn } from '@/core/partialRecords';
import {
  type BodyAnalysisExperienceResult,
  type BodyAnalysisNormalizedResult,
  type BodyAnalysisStatus,
  type BodyComparisonResultLegacy,
  type BodyComparisonResultV2,
  type BodyMeasurementSnapshot,
  type BodyPhotoAnalysis,
  type BodyPhotoItem,
  type BodyPhotoPurpose,
  type BodyPhotoSession,
  type BodyPhotoSessionState,
  type BodyPhotoValidation,
  type BodyPhotoView,
  bodyPhotoViews,
  type BodyProgressComparison,
  type BodyProgressTimelineItem,
  type BodyRegion,
  type BodyVisualTransition,
} from './bodyPhotoRecords';

/** These parsers fill in missing fields that the screens rely on. */

const isView = (view: unknown): view is BodyPhotoView => bodyPhotoViews.includes(view as BodyPhotoView);

const photosIn = (value: unknown): Required<BodyPhotoItem>[] =>
  recordsIn(value).flatMap(({ id, view, content_url }) => {
    // A photo without a URL still counts as uploaded.
    const address = textIn(content_url) ?? '';
    // An entry with an unknown view disappears, as `flatMap` flattens the empty list away. An
    // entry without an id uses its URL as the id, which is an empty text if both are missing.
    return isView(view) ? { id: textIn(id) ?? address, view, content_url: address } : [];
  });

export function wholeSession(reply: unknown): BodyPhotoSession {
  const session = checkedReply<BodyPhotoSession>('body-photo session', reply, ({ id }) => textIn(id) !== null);
  // The spread comes first, so that the fields read below replace the raw ones, while the others
  // pass through as they came. The casts check nothing: an unknown state stays as it is, and a
  // missing one becomes an empty text.
  return {
    ...session,
    state: (textIn(session.state) ?? '') as BodyPhotoSessionState,
    purpose: (textIn(session.purpose) ?? 'initial_plan') as BodyPhotoPurpose,
    created_at: textIn(session.created_at) ?? '',
    photos: photosIn(session.photos),
  };
}

export function wholeAnalysis(reply: unknown): BodyPhotoAnalysis {
  const { status, ...analysis } = checkedReply<BodyPhotoAnalysis>(
    'body analysis',
    reply,
    (record) => textIn(record.status) !== null,
  );
  // A nested result is null unless it is a record, so a screen can tell an absent result from one
  // with empty fields.
  return {
    ...analysis,
    status: status as BodyAnalysisStatus,
    error_code: textIn(analysis.error_code),
    safe_error_message: textIn(analysis.safe_error_message),
    provider: textIn(analysis.provider),
    photo_validation: isRecord(analysis.photo_validation) ? wholeValidation(analysis.photo_validation) : null,
    normalized_result: isRecord(analysis.normalized_result) ? wholeFindings(analysis.normalized_result) : null,
    experience_result: isRecord(analysis.experience_result) ? wholeExperience(analysis.experience_result) : null,
  };
}

type Part = Record<string, unknown>;

/**
 * `accepted` has to be exactly true; 1 or 'true' count as not accepted. An issue with an unknown
 * view is left out, because it couldn't be matched to a photo.
 */
const wholeValidation = ({ accepted, confidence, issues }: Part): Required<BodyPhotoValidation> => ({
  accepted: accepted === true,
  confidence: numberIn(confidence),
  issues: recordsIn(issues).flatMap(({ view, reasons }) => (isView(view) ? { view, reasons: textsIn(reasons) } : [])),
});

/**
 * A finding with missing texts is kept with empty ones rather than dropped. Its confidence gets no
 * substitute number, unlike `change_confidence` in `transitionsIn`.
 */
const wholeFindings = ({ overall_confidence, findings }: Part): Required<BodyAnalysisNormalizedResult> => ({
  overall_confidence: numberIn(overall_confidence),
  findings: recordsIn(findings).map(({ body_area, classification, explanation, confidence }) => ({
    body_area: textIn(body_area) ?? '',
    classification: textIn(classification) ?? '',
    explanation: textIn(explanation) ?? '',
    confidence: numberIn(confidence),
  })),
});

/**
 * Rebuilds the nested sections even where the reply lacks them, so that a screen can read
 * `direction.goal` without testing for `direction` first; the goal is null then.
 */
function wholeExperience(result: Part): Required<BodyAnalysisExperienceResult> {
  const composition = recordIn(result.body_composition);
  const impression = recordIn(result.first_impression);
  const direction = recordIn(result.direction);
  // Only the fields named here get through, for example just `sex` from the input snapshot, so a
  // new one has to be added before a screen can see it. `indicators` and `parameters` are the
  // exceptions: their contents are passed on unchecked.
  return {
    input_snapshot: { sex: textIn(recordIn(result.input_snapshot).sex) ?? '' },
    regions: recordsIn(result.regions).map(
      ({ area, display_classification, supporting_views }): Required<BodyRegion> => ({
        area: textIn(area) ?? '',
        display_classification: textIn(display_classification) ?? '',
        supporting_views: textsIn(supporting_views).filter(isView),
      }),
    ),
    body_composition: {
      estimated_body_fat_percent: numberIn(composition.estimated_body_fat_percent),
      bmi: numberIn(composition.bmi),
    },
    indicators: recordIn(result.indicators),
    first_impression: {
      message_key: textIn(impression.message_key) ?? '',
      parameters: recordIn(impression.parameters),
    },
    direction: { reason_codes: textsIn(direction.reason_codes), goal: textIn(direction.goal) },
  };
}

export function wholeComparison(reply: unknown): Required<BodyProgressComparison> {
  const comparison = checkedReply<BodyProgressComparison>('body comparison', reply, ({ normalized_result }) =>
    isRecord(normalized_result),
  );
  // Read ahead of the result because they serve twice: as the comparison's own dates and as a
  // fallback for those inside its result.
  const dates = {
    previous_session_date: textIn(comparison.previous_session_date) ?? '',
    current_session_date: textIn(comparison.current_session_date) ?? '',
  };
  return {
    previous_session_id: textIn(comparison.previous_session_id) ?? '',
    current_session_id: textIn(comparison.current_session_id) ?? '',
    ...dates,
    before_photos: photosIn(comparison.before_photos),
    after_photos: photosIn(comparison.after_photos),
    normalized_result: wholeChanges(recordIn(comparison.normalized_result), dates),
  };
}

function wholeChanges(
  result: Part,
  dates: Pick<BodyComparisonResultV2, 'previous_session_date' | 'current_session_date'>,
): Required<BodyComparisonResultV2 | BodyComparisonResultLegacy> {
  // The version picks the shape, and it has to be the text '2.0'. A number 2, another text or no
  // version at all leads to the older shape, whose transitions are in `areas`.
  if (result.schema_version !== '2.0') {
    return { schema_version: textIn(result.schema_version), areas: transitionsIn(result.areas) };
  }
  // The result's own dates win, and the comparison's dates fill the gaps. The deltas are merely
  // known to be records: the cast doesn't check their fields, so a reader has to expect gaps.
  return {
    schema_version: '2.0',
    interval_days: numberIn(result.interval_days),
    previous_session_date: textIn(result.previous_session_date) ?? dates.previous_session_date,
    current_session_date: textIn(result.current_session_date) ?? dates.current_session_date,
    measurement_deltas: recordsIn(result.measurement_deltas) as BodyComparisonResultV2['measurement_deltas'],
    visual_transitions: transitionsIn(result.visual_transitions),
  };
}

/**
 * Reads the `areas` of the older shape and the `visual_transitions` of version 2.0 alike. A
 * missing confidence becomes 0, so that it can be compared as a number.
 */
const transitionsIn = (value: unknown): Required<BodyVisualTransition>[] =>
  recordsIn(value).map(({ body_area, state, change_confidence }) => ({
    body_area: textIn(body_area) ?? '',
    state: textIn(state) ?? '',
    change_confidence: numberIn(change_confidence) ?? 0,
  }));

/** Drops sessions without an id, which could neither be opened nor deleted. */
export const wholeTimeline = (reply: unknown): Required<BodyProgressTimelineItem>[] =>
  recordsIn(
    checkedReply<{ items: unknown[] }>('body progress timeline', reply, ({ items }) => Array.isArray(items)).items,
  ).flatMap((item) => {
    // A missing session is read like one without fields, so it has no id and the item is dropped
    // below.
    const session = recordIn(item.session);
    const id = textIn(session.id);
    if (id === null) return [];
    const { coach, doctor } = recordIn(item.review_state);
    const { experience_result } = recordIn(item.analysis);
    // No analysis gives null, but an analysis without a result gives a record whose
    // `experience_result` is null, so the two can be told apart. The comparison is tested for its
    // `normalized_result` beforehand because `wholeComparison` insists on it; otherwise one
    // incomplete comparison could fail the whole timeline.
    return {
      session: {
        id,
        state: (textIn(session.state) ?? '') as BodyPhotoSessionState,
        created_at: textIn(session.created_at) ?? '',
        submitted_at: textIn(session.submitted_at),
      },
      photos: photosIn(item.photos),
      snapshot: isRecord(item.snapshot) ? (item.snapshot as BodyMeasurementSnapshot) : null,
      review_state: { coach: recordIn(coach), doctor: recordIn(doctor) },
      analysis: isRecord(item.analysis)
        ? { experience_result: isRecord(experience_result) ? wholeExperience(experience_result) : null }
        : null,
      comparison:
        isRecord(item.comparison) && isRecord(item.comparison.normalized_result)
          ? wholeComparison(item.comparison)
          : null,
    };
  });
