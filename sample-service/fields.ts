/** One thing that is wrong with a request, under the name that the request gives the field. */
export type FieldProblem = { field: string; code: string; message: string };

export class WrongValue extends Error {
  constructor(readonly problems: FieldProblem[]) {
    super(problems.map(({ field, message }) => `${field}: ${message}`).join('; '));
    this.name = 'WrongValue';
  }
}

/** Gives the value with its type, or throws a `WrongValue` that names every fault. A missing value is undefined. */
export type Reader<T> = (value: unknown) => T;

export type ReadBy<R> = R extends Reader<infer T> ? T : never;

export function refuse(code: string, message: string): never {
  throw new WrongValue([{ field: '', code, message }]);
}

function requireValue(value: unknown) {
  if (value === undefined) refuse('missing', 'Field required');
}

function problemsOf(field: string, read: () => void): FieldProblem[] {
  try {
    read();
    return [];
  } catch (error) {
    if (!(error instanceof WrongValue)) throw error;
    return error.problems.map((problem) => ({
      ...problem,
      field: problem.field ? `${field}.${problem.field}` : field,
    }));
  }
}

type TextRule = { min?: number; max?: number; pattern?: RegExp };

export function text({ min = 1, max = 4000, pattern }: TextRule = {}): Reader<string> {
  return (value) => {
    requireValue(value);
    if (typeof value !== 'string') return refuse('string_type', 'Text expected');
    if (value.length < min) return refuse('string_too_short', `At least ${min} characters expected`);
    if (value.length > max) return refuse('string_too_long', `At most ${max} characters expected`);
    if (pattern && !pattern.test(value)) return refuse('string_pattern_mismatch', 'Unexpected form');
    return value;
  };
}

export const uuid = text({ pattern: /^[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}$/i });

export const email = text({ max: 254, pattern: /^[^\s@]+@[^\s@]+\.[^\s@]+$/ });

/** Year-month-day, and a real day. */
export const date: Reader<string> = (value) => {
  const day = text({ pattern: /^\d{4}-\d{2}-\d{2}$/ })(value);
  const instant = new Date(`${day}T00:00:00Z`);
  const isReal = !Number.isNaN(instant.getTime()) && instant.toISOString().startsWith(day);
  return isReal ? day : refuse('date', 'A real date expected');
};

/** For what is only kept and given back. */
export const anything: Reader<unknown> = (value) => value;

export const flag: Reader<boolean> = (value) => {
  requireValue(value);
  return typeof value === 'boolean' ? value : refuse('bool_type', 'True or false expected');
};

export const timeZone: Reader<string> = (value) => {
  // The first letter keeps out offsets such as +03:30, which Intl knows too.
  const name = text({ max: 64, pattern: /^[A-Za-z]/ })(value);
  try {
    new Intl.DateTimeFormat('en', { timeZone: name });
    return name;
  } catch {
    return refuse('timezone', 'IANA time zone expected');
  }
};

export function wholeNumber({ min, max }: { min: number; max: number }): Reader<number> {
  return (value) => {
    requireValue(value);
    if (typeof value !== 'number' || !Number.isInteger(value)) return refuse('int_type', 'Whole number expected');
    if (value < min) return refuse('greater_than_equal', `At least ${min} expected`);
    if (value > max) return refuse('less_than_equal', `At most ${max} expected`);
    return value;
  };
}

export function decimal({ min, max }: { min: number; max: number }): Reader<number> {
  return (value) => {
    requireValue(value);
    if (typeof value !== 'number' || !Number.isFinite(value)) return refuse('float_type', 'Number expected');
    if (value < min) return refuse('greater_than_equal', `At least ${min} expected`);
    if (value > max) return refuse('less_than_equal', `At most ${max} expected`);
    return value;
  };
}

/** A whole number as an address carries it. */
export const numberInQuery =
  (rule: { min: number; max: number }): Reader<number> =>
  (value) =>
    wholeNumber(rule)(typeof value === 'string' && /^\d+$/.test(value) ? Number(value) : value);

export function oneOf<const T extends string>(...choices: T[]): Reader<T> {
  return (value) => {
    requireValue(value);
    return choices.find((choice) => choice === value) ?? refuse('enum', `One of ${choices.join(', ')} expected`);
  };
}

export function oneNumberOf(...choices: readonly number[]): Reader<number> {
  return (value) => {
    requireValue(value);
    return choices.find((choice) => choice === value) ?? refuse('enum', `One of ${choices.join(', ')} expected`);
  };
}

export const nullable =
  <T>(read: Reader<T>): Reader<T | null> =>
  (value) =>
    value === null ? null : read(value);

export const optional =
  <T>(read: Reader<T>): Reader<T | undefined> =>
  (value) =>
    value === undefined ? undefined : read(value);

export function listOf<T>(read: Reader<T>, { min = 0, max }: { min?: number; max: number }): Reader<T[]> {
  return (value) => {
    requireValue(value);
    if (!Array.isArray(value)) return refuse('list_type', 'List expected');
    if (value.length < min) return refuse('too_short', `At least ${min} items expected`);
    if (value.length > max) return refuse('too_long', `At most ${max} items expected`);
    const items: T[] = [];
    const problems = value.flatMap((item, index) => problemsOf(String(index), () => items.push(read(item))));
    if (problems.length > 0) throw new WrongValue(problems);
    return items;
  };
}

/** An object with these fields and no others. A field that was not sent is left out. */
export function record<Shape extends Record<string, Reader<unknown>>>(
  shape: Shape,
): Reader<{ [Field in keyof Shape]: ReadBy<Shape[Field]> }> {
  return (value) => {
    requireValue(value);
    if (typeof value !== 'object' || value === null || Array.isArray(value)) {
      return refuse('object_type', 'Object expected');
    }
    const given = new Map<string, unknown>(Object.entries(value));
    const read: Record<string, unknown> = {};
    const problems = Object.entries(shape).flatMap(([field, readField]) =>
      problemsOf(field, () => {
        const content = readField(given.get(field));
        if (content !== undefined) read[field] = content;
      }),
    );
    for (const field of given.keys()) {
      if (!Object.hasOwn(shape, field)) problems.push({ field, code: 'extra_forbidden', message: 'Unknown field' });
    }
    if (problems.length > 0) throw new WrongValue(problems);
    return read as { [Field in keyof Shape]: ReadBy<Shape[Field]> };
  };
}
