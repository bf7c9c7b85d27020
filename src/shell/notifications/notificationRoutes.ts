/*
 * Turns the data of a push notification into a route, and recognises such routes when they are
 * given as a path. Most events have a fixed route in a table, a support ticket needs its id in the
 * path, and a body analysis review depends on the recipient's role. The data is typed as unknown,
 * so what doesn't fit gives null instead of an error.
 */
import { isRecord } from '@/core/isRecord';
import { isSupportTicketId, supportTicketDestination } from '@/core/support/supportApi';
import { forEachSpecialistRole, specialistRoles } from '../routing/specialistRoles';

/**
 * The pages that open when a push notification is tapped. For notifications in the inbox, see `inboxItemDestination`.
 */
export const NOTIFICATION_EVENT_ROUTES = {
  program_message: '/notifications',
  training_reminder: '/member/workouts',
  nutrition_reminder: '/member/nutrition',
  return_reminder: '/member',
  body_analysis_completed: '/member/body-analysis-history',
  body_analysis_failed: '/member/body-analysis-history',
  cycle_completion_feedback_due: '/member/workouts',
  food_photo_analysis_completed: '/member/nutrition',
  food_photo_analysis_failed: '/member/nutrition',
  nutrition_plan_approved: '/member/nutrition',
  nutrition_review_required: specialistRoles.physician.desk,
  physician_changes_requested: '/member/nutrition',
  physician_labs_requested: '/member/nutrition',
  physician_plan_approved: '/member/nutrition',
  physician_plan_rejected: '/member/nutrition',
  weekly_check_in_due: '/member/workouts',
  workout_plan_acceptance_required: '/member/workouts',
  workout_plan_approved: '/member/workouts',
  workout_plan_changes_requested: specialistRoles.coach.desk,
  workout_review_required: specialistRoles.coach.desk,
} as const;

/** The service also calls the physician "doctor". */
const BODY_ANALYSIS_REVIEW_DESKS = {
  ...forEachSpecialistRole((role) => specialistRoles[role].desk),
  doctor: specialistRoles.physician.desk,
};

/**
 * Ends with a slash, so that cutting it off leaves nothing but the id.
 */
const SUPPORT_TICKET_PATH = '/member/support-ticket/';

/**
 * Several events share a route, and the set keeps each route once. A new event in the table is
 * included without further changes.
 */
const NOTIFICATION_ROUTE_PATHS: ReadonlySet<string> = new Set(Object.values(NOTIFICATION_EVENT_ROUTES));

/**
 * Fixed routes must match exactly, so `/member/` is refused although `/member` is accepted. For a
 * ticket, the whole rest of the path must be an id, which rules out `<id>/x`.
 */
export function isNotificationRoutePath(path: string): boolean {
  if (NOTIFICATION_ROUTE_PATHS.has(path)) return true;
  return path.startsWith(SUPPORT_TICKET_PATH) && isSupportTicketId(path.slice(SUPPORT_TICKET_PATH.length));
}

/** Returns the route for a tapped notification's data, or null if it opens nothing. */
export function notificationPathFromData(data: unknown): string | null {
  if (!isRecord(data)) return null;
  // The fields may lie at the top or one level down: `{ data: { event_type } }` and `{ event_type
  // }` give the same route.
  const payload = isRecord(data.data) ? data.data : data;
  const { event_type: eventType, recipient_role: role } = payload;
  if (eventType === 'support_ticket_reply') return supportTicketDestination(eventType, payload, 'mobile');
  // The role `doctor` leads to the physician's desk, while `member` has no entry and gives null.
  if (eventType === 'body_analysis_review_required') return entryOf(BODY_ANALYSIS_REVIEW_DESKS, role);
  return entryOf(NOTIFICATION_EVENT_ROUTES, eventType);
}

/**
 * `name` comes from the notification and may be of any type, so a number such as 7 gives null.
 * `Object.hasOwn` ignores inherited names such as `constructor`.
 */
function entryOf(table: Readonly<Record<string, string>>, name: unknown): string | null {
  return typeof name === 'string' && Object.hasOwn(table, name) ? (table[name] ?? null) : null;
}
