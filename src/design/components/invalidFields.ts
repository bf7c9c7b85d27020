import { type RefObject, use, useEffect, useState } from 'react';
import { type ScrollView, type View } from 'react-native';
import { moveFocusInto } from '../accessibility/freeFocus';
import { showInView } from '../accessibility/showInView';
import { PageScroller } from './pageScroller';

type InvalidField = { field: RefObject<View | null>; scroller: RefObject<ScrollView | null> | null };

/** All mounted fields that currently show an error. */
const invalidFields = new Set<InvalidField>();

/** Registers a field for `useShowFirstInvalidField` while it shows an error. */
export function useInvalidField(field: RefObject<View | null>, isInvalid: boolean): void {
  const scroller = use(PageScroller);
  useEffect(() => {
    if (!isInvalid) return;
    const entry = { field, scroller };
    invalidFields.add(entry);
    return () => void invalidFields.delete(entry);
  }, [field, isInvalid, scroller]);
}

/**
 * Returns a function that scrolls to the first invalid field in `form` and focuses it. Call it right after setting the
 * errors: it waits until they are rendered.
 */
export function useShowFirstInvalidField(form: RefObject<View | null>): () => void {
  const [count, setCount] = useState(0);
  useEffect(() => {
    if (count === 0) return;
    const topOf = ({ field }: InvalidField) => field.current?.getBoundingClientRect?.().top ?? 0;
    const [first] = [...invalidFields]
      .filter(({ field }) => field.current && form.current?.contains?.(field.current))
      .sort((one, other) => topOf(one) - topOf(other));
    if (!first) return;
    moveFocusInto(first.field);
    showInView(first.field, first.scroller);
  }, [count, form]);
  return () => setCount((before) => before + 1);
}
