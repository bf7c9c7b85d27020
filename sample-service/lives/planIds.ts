import { sampleId } from '../sampleId';

/** The ids of a plan and its review; `index` distinguishes a person's plans of the same kind. */
export const planIds = (kind: 'workout' | 'nutrition', personId: string, index: number) => ({
  planId: sampleId('plan', kind, personId, index),
  reviewId: sampleId('review', kind, personId, index),
});
