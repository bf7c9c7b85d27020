import { type RefObject, use, useEffect, useState } from 'react';
import { type ScrollView, type View } from 'react-native';
import { moveFocusInto } from '../accessibility/freeFocus';
import { showInView } from '../accessibility/showInView';
import { PageScroller } from './pageScroller';

type Refusal = { field: RefObject<View | null>; scroller: RefObject<ScrollView | null> | null };

/** All mounted fields that currently show an error. */
const refusals = new Set<Refusal>();

/** Registers a field for `useShowFirstRefusal` while it shows an error. */
export function useRefusal(field: RefObject<View | null>, isRefused: boolean): void {
  const scroller = use(PageScroller);
  useEffect(() => {
    if (!isRefused) return;
    const refusal = { field, scroller };
    refusals.add(refusal);
    return () => void refusals.delete(refusal);
  }, [field, isRefused, scroller]);
}

/**
 * Returns a function for a form that failed validation: it scrolls to the first field with an error in `form`, and
 * focuses it. It can be called right after the errors are set.
 */
export function useShowFirstRefusal(form: RefObject<View | null>): () => void {
  const [count, setCount] = useState(0);
  useEffect(() => {
    if (count === 0) return;
    const topOf = ({ field }: Refusal) => field.current?.getBoundingClientRect?.().top ?? 0;
    const [first] = [...refusals]
      .filter(({ field }) => field.current && form.current?.contains?.(field.current))
      .sort((one, other) => topOf(one) - topOf(other));
    if (!first) return;
    moveFocusInto(first.field);
    showInView(first.field, first.scroller);
  }, [count, form]);
  return () => setCount((before) => before + 1);
}
