import { sampleId } from '../sampleId';

/** The ids of a person's plan and of its review, by the plan's place in the life. */
export const planIds = (kind: 'workout' | 'nutrition', personId: string, index: number) => ({
  planId: sampleId('plan', kind, personId, index),
  reviewId: sampleId('review', kind, personId, index),
});
