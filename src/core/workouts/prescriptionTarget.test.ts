/*
 * Pins down the text of a prescription in both languages, including which fields count in each
 * mode and what replaces missing numbers.
 */
import { formatPrescriptionTarget } from './prescriptionTarget';

// The second case has a stray duration that must be ignored in reps mode. The third has no mode,
// which counts as reps, and its null maximum repeats the minimum; it also shows that 1200 gets no
// thousands separator.
test.each([
  {
    prescription: { prescription_mode: 'duration', duration_min_seconds: 30, duration_max_seconds: 45 },
    fa: '۳۰–۴۵ ثانیه',
    en: '30–45 seconds',
  },
  {
    prescription: { prescription_mode: 'reps', reps_min: 8, reps_max: 12, duration_min_seconds: 30 },
    fa: '۸–۱۲ تکرار',
    en: '8–12 reps',
  },
  { prescription: { reps_min: 1200, reps_max: null }, fa: '۱۲۰۰–۱۲۰۰ تکرار', en: '1200–1200 reps' },
  { prescription: {}, fa: '۰–۰ تکرار', en: '0–0 reps' },
])('a prescription is formatted as "$en"', ({ prescription, fa, en }) => {
  expect(formatPrescriptionTarget(prescription, 'fa')).toBe(fa);
  expect(formatPrescriptionTarget(prescription, 'en')).toBe(en);
});
