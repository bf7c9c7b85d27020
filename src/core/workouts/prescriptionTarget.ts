/*
 * Turns the range of an exercise into a short text in Persian or English. The mode selects one
 * pair of fields, missing limits are filled in, and the language then decides the digits and the
 * unit.
 */
import { numberFormatter } from '../calendar/formatters';

/**
 * Each field may be absent or null, so an empty object is valid input and gives "0–0 reps".
 */
type Prescription = {
  prescription_mode?: string | null;
  duration_min_seconds?: number | null;
  duration_max_seconds?: number | null;
  reps_min?: number | null;
  reps_max?: number | null;
};

/** Formats an exercise's range of reps or seconds, such as «۸–۱۲ تکرار». */
export function formatPrescriptionTarget(prescription: Prescription, language: string): string {
  // Any other mode, null and a missing one included, is treated as reps.
  const isTimed = prescription.prescription_mode === 'duration';
  // `??` replaces only null and undefined, so a real 0 is kept.
  const min = (isTimed ? prescription.duration_min_seconds : prescription.reps_min) ?? 0;
  // Without a maximum the range closes on its minimum: 8 and null give "8–8". This needs `min` to
  // be settled first.
  const max = (isTimed ? prescription.duration_max_seconds : prescription.reps_max) ?? min;
  // Every language code other than `fa` gets the English text.
  if (language !== 'fa') return `${min}–${max} ${isTimed ? 'seconds' : 'reps'}`;
  // Grouping is off so that both languages write 1200 without a separator.
  const persian = numberFormatter('fa-IR', { useGrouping: false });
  return `${persian.format(min)}–${persian.format(max)} ${isTimed ? 'ثانیه' : 'تکرار'}`;
}
