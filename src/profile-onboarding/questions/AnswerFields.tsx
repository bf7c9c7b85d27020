/*
 * Turns a group of answer definitions into form fields. The definitions are first adapted to the
 * place where they are asked and filtered, then laid out in rows, and finally each one is rendered
 * by the control that it names. The order of the fields is that of the keys in the definitions.
 * Fields that depend on another answer follow that answer live.
 */
import { type ReactElement } from 'react';
import { type Control, type FieldPath, type FieldValues, useWatch } from 'react-hook-form';
import { type Answer, type Answers } from '@/core/profile/answer';
import { type SearchCatalogueOptions } from '../catalogue/useCatalogueSearch';
import {
  ControlledChoice,
  ControlledMultiChoice,
  ControlledPersianDatePicker,
  ControlledTextField,
  ToggleField,
} from './controlledFields';
import { ControlledTargetPicker } from './ControlledTargetPicker';
import { FieldPair } from './FieldPair';

type FieldContext = {
  /** For the profile page. Some questions are worded differently there, and some are asked only there. */
  isOnPage?: boolean;
  /** Required if the answers include a choice of foods. */
  searchOptions?: SearchCatalogueOptions;
};

type AnswerFieldsProps<Values extends FieldValues> = FieldContext & { answers: Answers; control: Control<Values> };

/** The fields for a group of answers. Two adjacent number fields share a row. */
export function AnswerFields<Values extends FieldValues>({ answers, control, ...context }: AnswerFieldsProps<Values>) {
  // On the profile page, the onPage properties override the others before the filter runs, so they
  // can change the control too. Definitions with the control "own" are left out everywhere, those
  // asked later only outside that page.
  const asked = Object.entries(answers)
    .map(([name, answer]) => [name, context.isOnPage ? { ...answer, ...answer.onPage } : answer] as const)
    .filter(([, { control, isAskedLater }]) => control !== 'own' && (context.isOnPage || !isAskedLater));
  // An index past the end gives false, so the last field can be tested for a partner without a
  // check of the length.
  const isNumber = (index: number) => ['whole', 'decimal'].includes(asked[index]?.[1].control ?? '');
  const fieldAt = (index: number) => {
    const [name, answer] = asked[index]!;
    return <AnswerField {...context} answer={answer} control={control} key={name} name={name as FieldPath<Values>} />;
  };

  const rows: ReactElement[] = [];
  for (let index = 0; index < asked.length; index += 1) {
    // Pairs from the start: of three number fields in a row, the first two share a row and the
    // third stands alone.
    if (isNumber(index) && isNumber(index + 1)) {
      rows.push(<FieldPair key={index}>{[fieldAt(index), fieldAt(index + 1)]}</FieldPair>);
      // Skips the partner, which is already in the pair; otherwise it would appear twice.
      index += 1;
    } else rows.push(fieldAt(index));
  }
  return rows;
}

type AnswerFieldProps<Values extends FieldValues> = FieldContext & {
  answer: Answer<unknown, unknown>;
  control: Control<Values>;
  name: FieldPath<Values>;
};

function AnswerField<Values extends FieldValues>({ answer, searchOptions, ...field }: AnswerFieldProps<Values>) {
  const { askedWith, control, hint, label, noneLabel, options = [], placeholder } = answer;
  // A hook has to run on every render, so without askedWith the field watches itself and the
  // result is ignored.
  const isAsked = useWatch({ control: field.control, name: (askedWith ?? field.name) as FieldPath<Values> });
  // Hides the field while the answer it depends on is falsy, for example a switch that is off or
  // an empty text. Its own value isn't cleared here.
  if (askedWith && !isAsked) return null;

  const question = { control: field.control, label, name: field.name };
  switch (control) {
    case 'date':
      return <ControlledPersianDatePicker {...question} />;
    case 'choice':
      return <ControlledChoice {...question} options={options} />;
    case 'several':
      return <ControlledMultiChoice {...question} emptyLabel={noneLabel} options={options} />;
    case 'switch':
      return <ToggleField {...question} namesState={field.isOnPage} />;
    case 'foods':
    case 'constraints':
      // Fails at once when a caller forgot the search, as the type leaves it optional for groups
      // without foods.
      if (!searchOptions) throw new Error('Foods are chosen with a search of the catalogue');
      return (
        <ControlledTargetPicker
          {...question}
          includeDetails={control === 'constraints'}
          searchOptions={searchOptions}
        />
      );
    case 'text':
    case 'paragraph':
      return <ControlledTextField {...question} hint={hint} multiline={control === 'paragraph'} />;
    // Whole numbers, decimals and times. They are typed as text, with digits normalized, and
    // differ only in their keyboard.
    default:
      return (
        <ControlledTextField
          {...question}
          hint={hint}
          keyboardType={keyboards[control as keyof typeof keyboards]}
          normalizeDigits
          placeholder={placeholder}
        />
      );
  }
}

/**
 * Has a key for each control that reaches the default case above. A time gets a keyboard with
 * punctuation and, unlike the two number controls, no shared row.
 */
const keyboards = { whole: 'number-pad', decimal: 'decimal-pad', time: 'numbers-and-punctuation' } as const;
