import { z } from 'zod';

/** One invalid field of a request; a list item's name contains its index, as in `training_cautions.1`. */
export type FieldProblem = { field: string; code: string; message: string };

const wrongTypes: Record<string, string> = {
  string: 'string_type: Text expected',
  boolean: 'bool_type: True or false expected',
  number: 'float_type: Number expected',
  int: 'int_type: Whole number expected',
  array: 'list_type: List expected',
  object: 'object_type: Object expected',
};

/** Returns `code: message`, because a Zod issue has room for only one text. */
export const describeIssue: z.core.$ZodErrorMap = (issue) => {
  if (issue.input === undefined) return 'missing: Field required';
  switch (issue.code) {
    case 'invalid_type':
      return wrongTypes[issue.inst instanceof z.ZodNumber && issue.inst.isInt ? 'int' : issue.expected];
    case 'invalid_value':
      return `enum: One of ${issue.values.join(', ')} expected`;
    case 'invalid_format':
      return 'string_pattern_mismatch: Unexpected form';
    case 'too_small':
      return issue.origin === 'array'
        ? `too_short: At least ${issue.minimum} items expected`
        : `greater_than_equal: At least ${issue.minimum} expected`;
    case 'too_big':
      return issue.origin === 'array'
        ? `too_long: At most ${issue.maximum} items expected`
        : `less_than_equal: At most ${issue.maximum} expected`;
    case 'unrecognized_keys':
      return 'extra_forbidden: Unknown field';
  }
};

export function problemsOf(issue: z.core.$ZodIssue): FieldProblem[] {
  // A text where a list is expected, or a huge whole number, can cause two Zod issues. This drops the extra one, whose
  // origin is `string` or `int`.
  const isLimit = issue.code === 'too_small' || issue.code === 'too_big';
  if (isLimit && issue.origin !== 'array' && issue.origin !== 'number') return [];
  const [code = '', message = ''] = issue.message.split(': ');
  const keys = issue.code === 'unrecognized_keys' ? issue.keys : [''];
  return keys.map((key) => ({ field: [...issue.path, key].filter((part) => part !== '').join('.'), code, message }));
}

/** Counts an emoji as two characters, as the app does; the `min` and `max` of Zod count it as one. */
export const text = ({ min = 1, max = 4000 } = {}) =>
  z
    .string()
    .refine(({ length }) => length >= min, {
      error: `string_too_short: At least ${min} characters expected`,
      abort: true,
    })
    .refine(({ length }) => length <= max, {
      error: `string_too_long: At most ${max} characters expected`,
      abort: true,
    });

export const uuid = text().regex(z.regexes.uuid4);

export const email = text({ max: 254 }).regex(/^[^\s@]+@[^\s@]+\.[^\s@]+$/);

/** Formatted like 2025-03-01; dates that don't exist, such as 2025-02-30, are rejected. */
export const date = text()
  .regex(/^\d{4}-\d{2}-\d{2}$/, { abort: true })
  .regex(z.regexes.date, 'date: A real date expected');

function isTimeZone(name: string): boolean {
  try {
    new Intl.DateTimeFormat('en', { timeZone: name });
    return true;
  } catch {
    return false;
  }
}

export const timeZone = text({ max: 64 })
  // Has to begin with a letter, because `Intl` also accepts offsets such as +03:30.
  .regex(/^[A-Za-z]/, { abort: true })
  .refine(isTimeZone, 'timezone: IANA time zone expected');

/** A whole number from the query string, which contains only strings. */
export const numberInQuery = ({ max }: { max: number }) =>
  z.preprocess(
    (value) => (typeof value === 'string' && /^\d+$/.test(value) ? Number(value) : value),
    z.int().min(1).max(max),
  );
