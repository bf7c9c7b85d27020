import { resolvedIanaTimeZone } from '@/core/calendar/tehranTime';
import { latinDigits } from '@/core/digits';
import { type NotificationPreferences } from '@/session/communicationApi';

/** The unsaved changes of the form. Texts are as typed, even if empty. */
export type PreferenceEdits = Partial<Omit<NotificationPreferences, 'updated_at'>>;

export function preferencesToSave(saved: NotificationPreferences, edits: PreferenceEdits): NotificationPreferences {
  const { updated_at: _, ...preferences } = { ...saved, ...edits };
  return {
    ...preferences,
    training_time: enteredTime(preferences.training_time),
    nutrition_time: enteredTime(preferences.nutrition_time),
    reminder_timezone: preferences.reminder_timezone?.trim() || resolvedIanaTimeZone(),
  };
}

/** Drops the saved edits. An emptied time field keeps its edit, because it would otherwise show the default time. */
export const editsAfterSave = (latest: PreferenceEdits, sent: PreferenceEdits, saved: NotificationPreferences) =>
  Object.fromEntries(
    Object.entries(latest).filter(
      ([field, edit]) => edit !== sent[field as keyof PreferenceEdits] || saved[field as keyof PreferenceEdits] == null,
    ),
  ) as PreferenceEdits;

/** The service requires two digits for the hour, but most people type "7:30". */
function enteredTime(text: string | null): string | null {
  return (
    latinDigits(text ?? '')
      .trim()
      .replace(/^\d:/, '0$&') || null
  );
}
