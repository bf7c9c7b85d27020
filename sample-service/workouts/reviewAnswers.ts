import { type Context } from 'hono';
import { z } from 'zod';
import { text } from '../fields';
import { Problem } from '../problem';
import { readBody } from '../requests';

const expected_revision = z.int().min(1).max(1_000_000);
const agreement = z.strictObject({ expected_revision });
const rejection = z.strictObject({ expected_revision, explanation: text({ min: 0, max: 2000 }) });

/** Reads the request with which a coach submits a plan or a member accepts it. */
export const readAgreement = (c: Context) => readBody(c, agreement);

export async function readRejection(c: Context) {
  const answer = await readBody(c, rejection);
  if (answer.explanation.trim()) return answer;
  throw new Problem(422, 'REVIEW_EXPLANATION_REQUIRED', 'An explanation is required.');
}
