import { use, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { isFocusFree, moveFocus } from '../accessibility/freeFocus';
import { showInView } from '../accessibility/showInView';
import { Notice, type NoticeProps } from './Notice';
import { PageScroller } from './pageScroller';

type OutcomeProps = Omit<NoticeProps, 'announced' | 'message'> & {
  /** Without a message nothing is rendered. */
  message: string | false | null | undefined;
  /** A new value for each write. Without it, the same message twice in a row would be announced only once. */
  attempt?: string | number;
};

/** Shows the result of a write: scrolls it into view and may focus it. For other messages use `Notice`. */
export function Outcome({ message, attempt, ...notice }: OutcomeProps) {
  if (!message) return null;
  return <ShownOutcome key={JSON.stringify([attempt, notice.variant, message])} {...notice} message={message} />;
}

function ShownOutcome(notice: NoticeProps) {
  const frame = useRef<View>(null);
  const scroller = use(PageScroller);
  const [takesFocus, setTakesFocus] = useState(false);

  // Checks the focus after the render, because the render may remove the focused button.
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
