import { numericValue, plainNumberText } from '../numericValue';
import { textIn } from '../partialRecords';

export type AnswerOption = { value: string; label: string };

export type AnswerControl =
  | 'text'
  | 'paragraph'
  | 'whole'
  | 'decimal'
  | 'time'
  | 'date'
  | 'choice'
  | 'several'
  | 'switch'
  | 'foods'
  | 'constraints'
  /** Not rendered by `AnswerFields`, because it depends on other answers. */
  | 'own';

type Question = {
  label: string;
  control: AnswerControl;
  options?: readonly AnswerOption[];
  hint?: string;
  placeholder?: string;
  /** The label of an additional "none" option. */
  noneLabel?: string;
};

/** A question to the member. `Typed` is the answer's type in the form, `Stored` its type in the service's record. */
export type Answer<Typed, Stored> = Question & {
  /** The parts of the question that the profile page shows differently from the onboarding. */
  onPage?: Partial<Question>;
  /** The name of the switch that must be on for this question to show. */
  askedWith?: string;
  /** Asked only on the profile page, not during the onboarding. */
  isAskedLater?: boolean;
  unit?: string;
  /** The form's value before the member has answered. */
  empty: Typed;
  /** Parses the stored value; null, false or an empty list if it is missing or invalid. */
  read(value: unknown): Stored | null;
  toForm(stored: NonNullable<Stored>): Typed;
  toRecord(typed: Typed): Stored;
  /** The validation error, as a code or a text; null if there is none. */
  problem(typed: Typed, now: Date): string | null;
};

/** Keyed by the field's name in the form. The record uses the same name, unless the answer has a `storedAs`. */
export type Answers = Readonly<Record<string, Answer<unknown, unknown>>>;

type StoredAs = { storedAs: string };

export type Typed<Group extends Answers> = { -readonly [Name in keyof Group]: Group[Name]['empty'] };
export type Stored<Group extends Answers> = {
  -readonly [Name in keyof Group as Group[Name] extends StoredAs ? Group[Name]['storedAs'] : Name]: ReturnType<
    Group[Name]['toRecord']
  >;
};

const names = <Group extends Answers>(group: Group) => Object.keys(group) as (keyof Group & string)[];
const storedName = (group: Answers, name: string) => (group[name] as Partial<StoredAs>).storedAs ?? name;
const copied = <Value>(value: Value): Value => (Array.isArray(value) ? ([...value] as Value) : value);

export const emptyForm = <Group extends Answers>(group: Group) =>
  Object.fromEntries(names(group).map((name) => [name, copied(group[name]!.empty)])) as Typed<Group>;

/** Missing and null fields get the `empty` value. */
export const formOf = <Group extends Answers>(group: Group, record: object) =>
  Object.fromEntries(
    names(group).map((name) => {
      const stored = (record as Record<string, unknown>)[storedName(group, name)];
      const { empty, toForm } = group[name]!;
      return [name, stored === null || stored === undefined ? copied(empty) : toForm(stored)];
    }),
  ) as Typed<Group>;

export const recordOf = <Group extends Answers>(group: Group, form: Typed<Group>) =>
  Object.fromEntries(
    names(group).map((name) => [storedName(group, name), group[name]!.toRecord(form[name])]),
  ) as Stored<Group>;

/** Reads only the group's answers from a record, which may lack any of them. */
export const answersIn = <Group extends Answers>(group: Group, record: object) =>
  Object.fromEntries(
    names(group).map((name) => {
      const stored = storedName(group, name);
      return [stored, group[name]!.read((record as Record<string, unknown>)[stored])];
    }),
  ) as Stored<Group>;

/** Whether the record has at least one of the group's fields. */
export const holdsAnswers = (group: Answers, record: object): boolean =>
  names(group).some((name) => storedName(group, name) in record);

/** The validation errors of a form, by field. */
export function problemsOf<Group extends Answers>(group: Group, form: Typed<Group>, now = new Date()) {
  const problems = names(group).map((name) => [name, group[name]!.problem(form[name], now)] as const);
  return Object.fromEntries(problems.filter(([, problem]) => problem !== null)) as Partial<Record<keyof Group, string>>;
}

// Factories for the kinds of answers

type Extras = Partial<Omit<Question, 'label' | 'control'>> & Pick<Answer<never, never>, 'onPage' | 'unit'>;

export const REQUIRED = 'required';
export const missing = (typed: string): string | null => (typed.trim() === '' ? REQUIRED : null);
const same = <Value>(value: Value): Value => value;
const never = () => null;

/** The service may send a number as text. */
export const readNumber = (value: unknown): number | null => {
  const number = typeof value === 'string' && value.trim() !== '' ? Number(value) : value;
  return typeof number === 'number' && Number.isFinite(number) ? number : null;
};

const base = { empty: '', read: textIn, toForm: same<string>, toRecord: same<string> };

export const text = (
  label: string,
  problem: (typed: string, now: Date) => string | null,
  extras: Extras & { control?: 'text' | 'date' } = {},
): Answer<string, string> => ({
  ...base,
  label,
  control: 'text',
  toRecord: (typed) => typed.trim(),
  problem: (typed, now) => missing(typed) ?? problem(typed, now),
  ...extras,
});

export const tooLong = (text: string, max: number): string | null =>
  text.trim().length > max ? 'این متن بلندتر از اندازهٔ مجاز است. آن را کوتاه‌تر کن.' : null;

export const optionalText = (
  label: string,
  max: number,
  extras: Extras & { control?: 'paragraph' } = {},
): Answer<string, string | null> => ({
  label,
  control: 'text',
  empty: '',
  read: textIn,
  toForm: same,
  toRecord: (typed) => typed.trim() || null,
  problem: (typed) => tooLong(typed, max),
  ...extras,
});

export const choice = (
  label: string,
  options: readonly AnswerOption[],
  extras: Extras & { empty?: string } = {},
): Answer<string, string> => ({ ...base, label, control: 'choice', options, problem: missing, ...extras });

/** A choice whose options are stored as numbers. */
export const numberChoice = (
  label: string,
  options: readonly AnswerOption[],
  { code, ...extras }: Extras & { code: string; empty?: string },
): Answer<string, number> => ({
  label,
  control: 'choice',
  options,
  empty: '',
  read: readNumber,
  toForm: String,
  toRecord: numericValue,
  problem: (typed) =>
    missing(typed) ?? (options.some(({ value }) => Number(value) === Number(plainNumberText(typed))) ? null : code),
  ...extras,
});

const DECIMAL = /^-?\d+(\.\d+)?$/;

type Range = { min: number; max: number; code: string };

const outOfRange = (typed: string, { min, max, code }: Range) =>
  Number(typed) < min || Number(typed) > max ? code : null;

const wholeNumberProblem = (typed: string, range: Range) =>
  /^\d+$/.test(typed) ? outOfRange(typed, range) : range.code;

export const wholeNumber = (
  label: string,
  { min, max, code, ...extras }: Range & Extras & { empty?: string },
): Answer<string, number> => ({
  label,
  control: 'whole',
  empty: '',
  read: readNumber,
  toForm: String,
  toRecord: numericValue,
  problem: (typed) => missing(typed) ?? wholeNumberProblem(plainNumberText(typed), { min, max, code }),
  ...extras,
});

/** Makes a number optional: an empty field is stored as null. */
const optional = ({
  problem,
  read,
  toForm,
}: Answer<string, number>): Pick<
  Answer<string, number | null>,
  'empty' | 'problem' | 'read' | 'toForm' | 'toRecord'
> => ({
  empty: '',
  read,
  toForm,
  toRecord: (typed) => (typed.trim() === '' ? null : numericValue(typed)),
  problem: (typed, now) => (typed.trim() === '' ? null : problem(typed, now)),
});

export function optionalWholeNumber(label: string, rule: Range & Extras): Answer<string, number | null> {
  const number = wholeNumber(label, rule);
  return { ...number, ...optional(number) };
}

type Decimals = Range & {
  precisionCode: string;
  /** Which error to show if a number is both out of range and too precise; by default the range error. */
  first?: 'precision';
};

/** A number with at most two decimal places. */
export const decimalNumber = (
  label: string,
  { min, max, code, precisionCode, first, ...extras }: Decimals & Extras,
): Answer<string, number> => ({
  label,
  control: 'decimal',
  empty: '',
  read: readNumber,
  toForm: String,
  toRecord: numericValue,
  problem(typed) {
    const number = plainNumberText(typed);
    if (!DECIMAL.test(number)) return missing(number) ?? code;
    const imprecise = /\.\d{3}/.test(number) ? precisionCode : null;
    const outside = outOfRange(number, { min, max, code });
    return first === 'precision' ? (imprecise ?? outside) : (outside ?? imprecise);
  },
  ...extras,
});

export function optionalDecimalNumber(label: string, rule: Decimals & Extras): Answer<string, number | null> {
  const number = decimalNumber(label, rule);
  return { ...number, ...optional(number) };
}

export const yesNo = (label: string, extras: Extras = {}): Answer<boolean, boolean> => ({
  label,
  control: 'switch',
  empty: false,
  read: (value) => value === true,
  toForm: same,
  toRecord: same,
  problem: never,
  ...extras,
});

/** For an answer whose field has another name in the record than in the form. */
export const storedAs = <Name extends string, Given extends object>(name: Name, answer: Given) => ({
  ...answer,
  storedAs: name,
});
