/*
 * Defines the error that request handlers throw, with short builders for the common cases. A
 * builder fixes the status and returns the error; throwing it is left to the caller.
 */
import { type ContentfulStatusCode } from 'hono/utils/http-status';
import { type FieldProblem } from './fields';

type ProblemDetails = { fields?: FieldProblem[]; meta?: Record<string, unknown> };

/** An error to throw while handling a request. The service responds with its status, code and message. */
export class Problem extends Error {
  constructor(
    readonly status: ContentfulStatusCode,
    readonly code: string,
    message: string,
    readonly details: ProblemDetails = {},
  ) {
    super(message);
    this.name = 'Problem';
  }

  /**
   * Puts `fields` and `meta` beside the code, not under a `details` key. Without details, neither
   * appears.
   */
  body(requestId: string) {
    return { code: this.code, message: this.message, request_id: requestId, ...this.details };
  }
}

/**
 * `what` starts the sentence: "The profile" gives "The profile was not found."
 */
export const notFound = (what: string, code = 'NOT_FOUND') => new Problem(404, code, `${what} was not found.`);

export const forbidden = (message: string, code = 'FORBIDDEN') => new Problem(403, code, message);

export const conflict = (message: string, code = 'CONFLICT') => new Problem(409, code, message);

export const tooManyTries = (seconds: number) =>
  new Problem(429, 'AUTH_RATE_LIMITED', 'Too many tries.', { meta: { retry_after_seconds: seconds } });

export const invalidFields = (fields: FieldProblem[], code = 'VALIDATION_ERROR') =>
  new Problem(422, code, 'The request contains invalid fields.', { fields });
