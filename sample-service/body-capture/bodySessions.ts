/*
 * Stores body photo sessions and derives their records, analyses, comparisons and timelines. The
 * store opens with past sessions made from `lives`; a new one goes through `create`, `addPhoto`,
 * `submit` and `startAnalysis`, in that order. No job runs during an analysis: its status follows
 * from the time since `analysisStartedAt` at each reading, and the first reading of a completed
 * analysis notifies the member. The methods share one array, in which a member's sessions run from
 * oldest to newest; this order decides which session a comparison treats as the previous one.
 */
import { randomUUID } from 'node:crypto';
import { readFileSync } from 'node:fs';
import path from 'node:path';
import {
  type BodyAnalysisStatus,
  type BodyMeasurementSnapshot,
  type BodyPhotoAnalysis,
  type BodyPhotoPurpose,
  type BodyPhotoSession,
  type BodyPhotoView,
  bodyPhotoViews,
  type BodyProgressComparison,
  type BodyProgressTimelineItem,
} from '@/body-capture/session/bodyPhotoRecords';
import { DAY } from '../days';
import { lives } from '../lives/lives';
import { openInboxes } from '../notifications/inboxes';
import { conflict, notFound, Problem } from '../problem';
import { openProfiles } from '../profile-onboarding/profiles';
import { sampleId } from '../sampleId';
import { type ServiceContext } from '../serviceContext';
import { type StoredFile } from '../uploads';
import { experienceResult, normalizedResult } from './experienceResult';

const SECOND = 1000;

type Session = {
  id: string;
  memberId: string;
  purpose: BodyPhotoPurpose;
  createdAt: number;
  submittedAt: number | null;
  /**
   * `file` is a function, so sample pictures are read from disk only when their content is needed.
   */
  photos: Map<BodyPhotoView, { id: string; file: () => StoredFile }>;
  /**
   * Null until the member submits the session.
   */
  isTrainingGranted: boolean | null;
  /** The profile's measurements, copied for the analysis; null before that. */
  snapshot: BodyMeasurementSnapshot | null;
  /**
   * The only stored trace of an analysis; null until one is requested.
   */
  analysisStartedAt: number | null;
  /** Approved by both the coach and the physician. */
  isReviewed: boolean;
  /** Whether the member has been notified about the result. */
  isAnnounced: boolean;
  /** The oldest analyses have findings but no `experience_result`. */
  hasFindingsOnly?: boolean;
};

const pictures: Record<BodyPhotoView, [ending: string, contentType: string]> = {
  front: ['front.jpg', 'image/jpeg'],
  side: ['side.png', 'image/png'],
  back: ['back.png', 'image/png'],
};

/** The app's own body pictures serve as sample photos. */
const picturesFolder = path.join(__dirname, '../../assets/body-analysis/web');

/**
 * Returns a loader and reads nothing yet. Any sex other than `female` gets the male pictures.
 */
const samplePhoto = (sex: string, view: BodyPhotoView) => (): StoredFile => {
  const [ending, contentType] = pictures[view];
  const fileName = `${sex === 'female' ? 'female' : 'male'}-${ending}`;
  return { bytes: new Uint8Array(readFileSync(path.join(picturesFolder, fileName))), contentType, fileName };
};

/** The female sample body at a higher weight. */
const earlierPhoto = (view: BodyPhotoView) => (): StoredFile => {
  const fileName = `earlier-${view}.webp`;
  const bytes = new Uint8Array(readFileSync(path.join(__dirname, 'pictures', fileName)));
  return { bytes, contentType: 'image/webp', fileName };
};

export function openBodySessions(context: ServiceContext) {
  const { now } = context;
  const profiles = context.shared(openProfiles);
  const inboxes = context.shared(openInboxes);
  // Fixed once, so the dates of the sample sessions don't move while the service runs.
  const openedAt = now();

  function snapshotOf(memberId: string): BodyMeasurementSnapshot | null {
    const { shared, training } = profiles.byId(memberId);
    const {
      waist_circumference_cm: waist,
      shoulder_circumference_cm: shoulder,
      hip_circumference_cm: hip,
    } = training ?? {};
    // The analysis needs all three circumferences, and a zero counts as missing. Weight and height
    // come with the shared profile.
    if (!shared || !waist || !shoulder || !hip) return null;
    return {
      weight_kg: shared.current_weight_kg,
      height_cm: shared.height_cm,
      waist_circumference_cm: waist,
      shoulder_circumference_cm: shoulder,
      hip_circumference_cm: hip,
      sex: shared.sex,
    };
  }

  /** Oldest first for each member. */
  const sessions: Session[] = lives.flatMap((life) =>
    life.bodyAnalysesDaysAgo.map((daysAgo, index, all): Session => {
      // The earlier pictures show a female body, so they serve only women, and only for sessions
      // before their latest.
      const isEarlier = life.sex === 'female' && index < all.length - 1;
      const at = openedAt - daysAgo * DAY;
      // The share is 0 today and 1 on the day of joining; someone who joined today gets 0, which
      // avoids a division by zero. Example: with 90 kg at first, 80 kg now and an analysis halfway
      // back, the share is 0.5 and the weight 85 kg.
      const share = life.joinedDaysAgo > 0 ? daysAgo / life.joinedDaysAgo : 0;
      const weight = life.weightKg.now + (life.weightKg.first - life.weightKg.now) * share;
      const more = weight - life.weightKg.now;
      const id = sampleId('body session', life.person.id, index);
      // Each extra kilogram adds 0.8 cm, and the usual value stands in for an unknown one. With 5
      // kg more, an unknown waist becomes 88 + 4 = 92 cm.
      const measure = (value: number | null, usual: number) => Math.round(((value ?? usual) + more * 0.8) * 10) / 10;
      return {
        id,
        memberId: life.person.id,
        purpose: index === 0 ? 'initial_plan' : 'progress_check',
        createdAt: at,
        submittedAt: at + 10 * 60 * SECOND,
        photos: new Map(
          bodyPhotoViews.map((view) => [
            view,
            { id: sampleId(id, view), file: isEarlier ? earlierPhoto(view) : samplePhoto(life.sex, view) },
          ]),
        ),
        isTrainingGranted: false,
        snapshot: {
          weight_kg: Math.round(weight * 10) / 10,
          height_cm: life.height_cm,
          waist_circumference_cm: measure(life.waist_circumference_cm, 88),
          shoulder_circumference_cm: measure(life.shoulder_circumference_cm, 112),
          hip_circumference_cm: measure(life.hip_circumference_cm, 98),
          sex: life.sex,
        },
        analysisStartedAt: at + 11 * 60 * SECOND,
        isReviewed: true,
        isAnnounced: true,
        hasFindingsOnly: daysAgo > 120,
      };
    }),
  );

  // Each reading works out the status anew. An analysis started 4 seconds ago is `validating`, and
  // after 12 seconds it is `completed`.
  function statusOf({ analysisStartedAt }: Session): BodyAnalysisStatus | null {
    if (analysisStartedAt === null) return null;
    const age = now() - analysisStartedAt;
    if (age < 3 * SECOND) return 'queued';
    if (age < 6 * SECOND) return 'validating';
    return age < 12 * SECOND ? 'analyzing' : 'completed';
  }

  // The analysis status comes first once there is one. Before that, a photo for each view is
  // enough for `uploaded`, even without submission.
  function stateOf(session: Session): BodyPhotoSession['state'] {
    const status = statusOf(session);
    if (status) return status;
    if (session.submittedAt !== null || session.photos.size === bodyPhotoViews.length) return 'uploaded';
    return session.photos.size > 0 ? 'uploading' : 'draft';
  }

  // Follows the order of `bodyPhotoViews`, not of the uploads, and leaves out missing views. The
  // URL names the session and the view, so it stays the same when a photo is replaced, while the
  // photo's ID changes.
  const photosOf = ({ id, photos }: Session) =>
    bodyPhotoViews.flatMap((view) => {
      const photo = photos.get(view);
      return photo
        ? { id: photo.id, view, content_url: `/api/v1/body-photo-sessions/${id}/photos/${view}/content` }
        : [];
    });

  function record(session: Session): BodyPhotoSession {
    // Both consents are null before submission, since the member hasn't answered yet. Afterwards
    // the operational one counts as granted, and the training one follows the member's choice.
    const consent = (granted: boolean) => (session.submittedAt === null ? null : { granted });
    return {
      id: session.id,
      state: stateOf(session),
      purpose: session.purpose,
      created_at: new Date(session.createdAt).toISOString(),
      photos: photosOf(session),
      operational_processing_consent: consent(true),
      model_training_consent: consent(session.isTrainingGranted ?? false),
    };
  }

  // One flag serves both reviewers, so the coach's and the physician's decisions are equal.
  const decisionOf = ({ isReviewed }: Session) => ({ decision: isReviewed ? 'approved' : 'pending' });

  /** Sessions with a result, oldest first. */
  const finished = (memberId: string) =>
    sessions.filter((session) => session.memberId === memberId && statusOf(session) === 'completed');

  // Call this only for completed sessions. These have a snapshot, because `startAnalysis` sets no
  // start time without one, and `finished` contains them, so `index` isn't −1.
  const resultOf = (session: Session) =>
    experienceResult(session.snapshot!, {
      goal: profiles.byId(session.memberId).shared?.fitness_goal ?? null,
      index: finished(session.memberId).indexOf(session),
    });

  // The oldest analyses return null here, but `analysis` still builds their findings from
  // `resultOf`.
  const shownResultOf = (session: Session) => (session.hasFindingsOnly ? null : resultOf(session));

  function announce(session: Session) {
    if (session.isAnnounced) return;
    // Set before delivery, so further readings send nothing. Sample sessions start with the flag
    // set and cause no messages.
    session.isAnnounced = true;
    inboxes.deliver(session.memberId, {
      event_type: 'body_analysis_completed',
      title: 'تحلیل بدنت آماده است',
      body: 'نتیجه را در تاریخچهٔ تحلیل‌ها ببین.',
    });
  }

  // Null means that no analysis was requested. The result fields stay null until completion, and
  // reading a completed analysis may deliver the notification; the timeline doesn't do that.
  function analysis(session: Session): BodyPhotoAnalysis | null {
    const status = statusOf(session);
    if (!status) return null;
    const isCompleted = status === 'completed';
    if (isCompleted) announce(session);
    return {
      session_id: session.id,
      status,
      error_code: null,
      safe_error_message: null,
      provider: 'agent_service',
      photo_validation: isCompleted ? { accepted: true, confidence: 0.91, issues: [] } : null,
      normalized_result: isCompleted ? normalizedResult(resultOf(session)) : null,
      experience_result: isCompleted ? shownResultOf(session) : null,
      result_version: isCompleted ? 1 : null,
      result_source: isCompleted ? 'automatic' : null,
      overall_confidence: isCompleted ? 0.87 : null,
      doctor_review: decisionOf(session),
      coach_review: decisionOf(session),
      fully_reviewed: session.isReviewed,
    };
  }

  function comparison(session: Session): BodyProgressComparison | null {
    const all = finished(session.memberId);
    // For the first finished session the index is −1, and for an unfinished one −2. Both give
    // undefined, so there is no comparison.
    const previous = all[all.indexOf(session) - 1];
    if (!previous?.snapshot || !session.snapshot) return null;
    const [before, after] = [previous.snapshot, session.snapshot];
    const dates = {
      previous_session_date: new Date(previous.createdAt).toISOString(),
      current_session_date: new Date(session.createdAt).toISOString(),
    };
    // `as const` keeps the literal names, which are used below as keys of both snapshots. Height
    // isn't compared.
    const measured = [
      'weight_kg',
      'waist_circumference_cm',
      'shoulder_circumference_cm',
      'hip_circumference_cm',
    ] as const;
    // The interval and the measurements come from the two sessions, with both values given instead
    // of their difference. The visual transitions are the same for each comparison.
    return {
      previous_session_id: previous.id,
      current_session_id: session.id,
      ...dates,
      before_photos: photosOf(previous),
      after_photos: photosOf(session),
      normalized_result: {
        schema_version: '2.0',
        interval_days: Math.round((session.createdAt - previous.createdAt) / DAY),
        ...dates,
        measurement_deltas: measured.map((measurement) => ({
          measurement,
          unit: measurement === 'weight_kg' ? 'kg' : 'cm',
          previous: before[measurement],
          current: after[measurement],
          availability: 'exact',
        })),
        visual_transitions: [
          { body_area: 'waist_midsection', state: 'improved', change_confidence: 0.82 },
          { body_area: 'glutes', state: 'improved', change_confidence: 0.74 },
          { body_area: 'arms', state: 'unchanged', change_confidence: 0.6 },
        ],
      },
    };
  }

  // `submitted_at` stays null for a session that hasn't been submitted, and the result is shown
  // only after completion.
  const timelineItem = (session: Session): BodyProgressTimelineItem => ({
    session: {
      id: session.id,
      state: stateOf(session),
      created_at: new Date(session.createdAt).toISOString(),
      submitted_at: session.submittedAt && new Date(session.submittedAt).toISOString(),
    } as BodyProgressTimelineItem['session'],
    photos: photosOf(session),
    snapshot: session.snapshot,
    review_state: { coach: decisionOf(session), doctor: decisionOf(session) },
    analysis: statusOf(session) === 'completed' ? { experience_result: shownResultOf(session) } : null,
    comparison: comparison(session),
  });

  function require(memberId: string, id: string): Session {
    // The owner must match too, so another member's session gives the same answer as an unknown
    // ID.
    const session = sessions.find((known) => known.id === id && known.memberId === memberId);
    if (!session) throw notFound('The session', 'BODY_PHOTO_SESSION_NOT_FOUND');
    return session;
  }

  return {
    require,
    record,
    analysis,
    comparison,
    /** Newest first. */
    sessions: (memberId: string) => sessions.filter((session) => session.memberId === memberId).toReversed(),
    // Newest first as well. `filter` makes a copy, so the shared array keeps its order.
    timeline: (memberId: string) =>
      sessions
        .filter((session) => session.memberId === memberId)
        .toReversed()
        .map(timelineItem),
    create(memberId: string, purpose: BodyPhotoPurpose): Session {
      const session: Session = {
        id: randomUUID(),
        memberId,
        purpose,
        createdAt: now(),
        submittedAt: null,
        photos: new Map(),
        isTrainingGranted: null,
        snapshot: null,
        analysisStartedAt: null,
        isReviewed: false,
        isAnnounced: false,
      };
      // Adding at the end keeps the oldest-first order that `finished` and `comparison` rely on.
      sessions.push(session);
      return session;
    },
    remove(session: Session) {
      // The session must come from this store: for an unknown object `indexOf` gives −1, and
      // `splice` would remove the last session. The array is changed in place because the other
      // methods hold the same one.
      sessions.splice(sessions.indexOf(session), 1);
    },
    addPhoto(session: Session, view: BodyPhotoView, file: StoredFile) {
      if (session.submittedAt !== null) {
        throw conflict('The photos have been sent.', 'BODY_PHOTO_SESSION_STATE_INVALID');
      }
      // Before submission, another photo of the same view replaces the first and gets a new ID.
      session.photos.set(view, { id: randomUUID(), file: () => file });
    },
    submit(session: Session, isTrainingGranted: boolean) {
      // The map is keyed by view, so its size shows whether one is missing, however often a photo
      // was replaced.
      if (session.photos.size < bodyPhotoViews.length) {
        throw conflict('A photo is missing.', 'BODY_PHOTO_SUBMISSION_INCOMPLETE');
      }
      if (session.submittedAt !== null) {
        throw conflict('The session has been submitted.', 'BODY_PHOTO_SESSION_STATE_INVALID');
      }
      session.submittedAt = now();
      session.isTrainingGranted = isTrainingGranted;
      // May be null if the profile lacks a measurement. The submission still succeeds, and
      // `startAnalysis` tries again.
      session.snapshot = snapshotOf(session.memberId);
    },
    /** While the analysis runs, a second request has no effect. */
    startAnalysis(session: Session, isCurrent: boolean) {
      if (!isCurrent)
        throw new Problem(422, 'MEASUREMENT_CONFIRMATION_REQUIRED', 'The measurements must be confirmed.');
      // A completed analysis can't be repeated, while a running one passes this check and returns
      // below.
      if (session.submittedAt === null || statusOf(session) === 'completed') {
        throw conflict('This is not the time for an analysis.', 'BODY_ANALYSIS_STATE_INVALID');
      }
      // Keeps the values copied at submission, so later profile changes don't affect the analysis.
      // The profile is read again only if that copy is null.
      session.snapshot ??= snapshotOf(session.memberId);
      if (!session.snapshot) throw new Problem(422, 'missing_body_analysis_inputs', 'A measurement is missing.');
      // Setting the time again would send a running analysis back to `queued`.
      if (session.analysisStartedAt !== null) return;
      session.analysisStartedAt = now();
    },
  };
}
