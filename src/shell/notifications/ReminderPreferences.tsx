/*
 * Edits the reminder settings as a small set of changes on top of the saved ones. Each field shows
 * its edit if there is one, otherwise the saved value, so fresh data from the service reaches the
 * untouched fields without overwriting what the user has typed. A save sends both merged by
 * `preferencesToSave`, and its reply decides through `editsAfterSave` which edits remain.
 */
import { useState } from 'react';
import { StyleSheet, Text } from 'react-native';
import { resolvedIanaTimeZone } from '@/core/calendar/tehranTime';
import { Button, Card, Outcome, SectionHeader, SwitchRow, TextField } from '@/design';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type NotificationPreferences } from '@/session/communicationApi';
import { writeFailureMessage } from '../queries/writeFailureMessage';
import { useSaveNotificationPreferences } from './notificationQueries';
import { editsAfterSave, type PreferenceEdits, preferencesToSave } from './preferenceEdits';

/**
 * `as const` keeps the field names as literal types, so `shown[field]` is known to be a boolean
 * for the switch.
 */
const switches = [
  { field: 'enabled', label: 'اعلان‌ها فعال باشند' },
  { field: 'messages', label: 'اعلان پیام متخصص' },
  { field: 'training_reminders', label: 'یادآوری روزهای تمرین' },
  { field: 'nutrition_reminders', label: 'یادآوری روزانه تغذیه' },
  { field: 'return_reminders', label: 'بازگشت پس از هفت روز وقفه؛ حداکثر هفته‌ای یک‌بار' },
] as const;

/**
 * Shown when neither the edits nor the saved settings hold a time. An empty text is not replaced,
 * because `??` only reacts to null and undefined, so the user can clear the field. Showing the
 * default doesn't make it an edit.
 */
const DEFAULT_TIME = '09:00';
const NOT_SAVED = 'ذخیره تنظیمات ناموفق بود؛ ساعت HH:mm و منطقه زمانی معتبر وارد کن.';

export function ReminderPreferences({ saved }: { saved: NotificationPreferences }) {
  const save = useSaveNotificationPreferences();
  // The edits and the saved mark change together, so the success message can't stand beside a
  // newer, unsaved change.
  const [{ edits, isSaved }, setForm] = useState<{ edits: PreferenceEdits; isSaved: boolean }>({
    edits: {},
    isSaved: false,
  });
  // With 09:00 saved and an edit of 07:30, the field shows 07:30. Without the edit it follows
  // `saved`.
  const shown = { ...saved, ...edits };
  // Builds on the latest form, so two changes before the next render are both kept. Each change
  // creates a new `edits` object, which `submit` relies on.
  const change = (edit: PreferenceEdits) => setForm((form) => ({ edits: { ...form.edits, ...edit }, isSaved: false }));

  function submit() {
    // Hides the success message of an earlier save but passes on the same `edits` object. A copy
    // would make the comparison in `onSaved` fail, and no save would be shown as saved. If a time
    // is typed during the save, `form.edits` is a different object and `isSaved` stays false.
    setForm({ edits, isSaved: false });
    save.run({
      preferences: preferencesToSave(saved, edits),
      // Changes made during the save remain unsaved edits.
      onSaved: (reply) =>
        setForm((form) => ({ edits: editsAfterSave(form.edits, edits, reply), isSaved: form.edits === edits })),
    });
  }

  return (
    <Card style={styles.card}>
      <SectionHeader title="تنظیمات یادآوری" />
      {switches.map(({ field, label }) => (
        <SwitchRow key={field} label={label} onValueChange={(isOn) => change({ [field]: isOn })} value={shown[field]} />
      ))}
      <TextField
        label="ساعت تمرین"
        onChangeText={(text) => change({ training_time: text })}
        textDirection="ltr"
        value={shown.training_time ?? DEFAULT_TIME}
      />
      <TextField
        label="ساعت تغذیه"
        onChangeText={(text) => change({ nutrition_time: text })}
        textDirection="ltr"
        value={shown.nutrition_time ?? DEFAULT_TIME}
      />
      <TextField
        autoCapitalize="none"
        autoCorrect={false}
        label="منطقه زمانی"
        onChangeText={(text) => change({ reminder_timezone: text })}
        textDirection="ltr"
        value={shown.reminder_timezone ?? resolvedIanaTimeZone()}
      />
      <Button label="ذخیره تنظیمات" loading={save.isBusy} onPress={submit} />
      <Outcome
        compact
        attempt={save.outcome?.at}
        message={
          save.outcome?.error
            ? writeFailureMessage(save.outcome.error, 'fa', NOT_SAVED)
            : isSaved && 'تنظیمات ذخیره شد.'
        }
        variant={save.outcome?.error ? 'danger' : 'success'}
      />
      <Text style={textStyles.label}>
        اعلان بیرون اپ با اجازهٔ سیستم‌عامل و ثبت دستگاه ارسال می‌شود. یادآوری‌های جدید اختیاری هستند.
      </Text>
    </Card>
  );
}

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({
  card: { gap: spacing[4] },
});
