/*
 * Checks how the answers typed on this phone are combined with those the service holds by now.
 * Each case starts from the same base answers, changes a few fields on either side and compares
 * the whole result, so a field that should have stayed the same is checked too.
 */
import { safety, training } from '../testing/answers';
import { mergeAnswers } from './mergeAnswers';

const illness = (code: string) => ({ code, details: null });

// In the last case `pregnant: false` equals the first entry of `seen`. It counts as changed here
// because the second entry, the answer that got lost, says true, so one differing entry is enough.
test.each([
  {
    case: 'what only the other phone knows stays',
    typed: { breastfeeding: true },
    stored: { pregnant: true },
    seen: [safety],
    sent: { breastfeeding: true, pregnant: true },
  },
  {
    case: 'illnesses ticked on both are all there',
    typed: { conditions: [illness('dialysis')] },
    stored: { conditions: [illness('kidney_disease')] },
    seen: [safety],
    sent: { conditions: [illness('dialysis'), illness('kidney_disease')] },
  },
  {
    case: 'what was taken back here is gone, although its first answer got lost',
    typed: { pregnant: false, conditions: [] },
    stored: { pregnant: true, conditions: [illness('dialysis')] },
    seen: [safety, { ...safety, pregnant: true, conditions: [illness('dialysis')] }],
    sent: { pregnant: false, conditions: [] },
  },
])('$case', ({ typed, stored, seen, sent }) => {
  expect(mergeAnswers({ ...safety, ...typed }, { ...safety, ...stored }, seen)).toEqual({ ...safety, ...sent });
});

// The weight differs only in `stored`, so it is taken from there. The days were changed here, and
// the weekdays come with them: mixing 4 days with the weekdays 0 and 3 would not fit together.
test('days and weekdays come from one phone, the weight from the other', () => {
  const typed = { ...training, training_days_per_week: 4, preferred_weekdays: [0, 1, 3, 4] };
  const stored = { ...training, current_weight_kg: 60, training_days_per_week: 2, preferred_weekdays: [0, 3] };
  expect(mergeAnswers(typed, stored, [training])).toEqual({ ...typed, current_weight_kg: 60 });
});
