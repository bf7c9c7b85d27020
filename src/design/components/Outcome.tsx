import { use, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { isFocusFree, moveFocus } from '../accessibility/freeFocus';
import { showInView } from '../accessibility/showInView';
import { Notice, type NoticeProps } from './Notice';
import { PageScroller } from './pageScroller';

type OutcomeProps = Omit<NoticeProps, 'announced' | 'message'> & {
  /** Without a message nothing is rendered. */
  message: string | false | null | undefined;
  /** Different for every write; needed where two writes in a row can have the same message. */
  attempt?: string | number;
};

/**
 * The result of a write, shown beside the button that started it: scrolls into view, and takes the focus if that button
 * is gone. For a message without a write use `Notice`.
 */
export function Outcome({ message, attempt, ...notice }: OutcomeProps) {
  if (!message) return null;
  return <ShownOutcome key={JSON.stringify([attempt, notice.variant, message])} {...notice} message={message} />;
}

function ShownOutcome(notice: NoticeProps) {
  const frame = useRef<View>(null);
  const scroller = use(PageScroller);
  const [takesFocus, setTakesFocus] = useState(false);

  // Only after the commit is it known whether the pressed control is still mounted.
  useLayoutEffect(() => {
    const view = frame.current;
    setTakesFocus(isFocusFree(view));
  }, []);
  useEffect(() => showInView(frame, scroller), [scroller]);
  useEffect(() => {
    if (takesFocus) moveFocus(frame);
  }, [takesFocus]);

  const { title, message, onAction } = notice;
  const heard = { accessibilityLabel: title ? `${title}\n${message}` : message, role: 'group' } as const;
  return (
    <View ref={frame} {...(takesFocus && heard)} accessible={takesFocus && !onAction}>
      <Notice {...notice} announced={!takesFocus} />
    </View>
  );
}
