import { use, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { isFocusFree, moveFocus } from '../accessibility/freeFocus';
import { showInView } from '../accessibility/showInView';
import { Notice, type NoticeProps } from './Notice';
import { PageScroller } from './pageScroller';

type OutcomeProps = Omit<NoticeProps, 'announced' | 'message'> & {
  /** What there is to say; nothing shows without it. */
  message: string | false | null | undefined;
  /** Changes with every deed, where the same words may come twice without going away in between. */
  deed?: string | number;
};

/**
 * What came of a deed, for the place beside the button that was pressed. It comes into view by itself, and takes the
 * focus if what was pressed is gone. What a page has to say without a deed is a `Notice`.
 */
export function Outcome({ message, deed, ...notice }: OutcomeProps) {
  if (!message) return null;
  return <ShownOutcome key={JSON.stringify([deed, notice.variant, message])} {...notice} message={message} />;
}

function ShownOutcome(notice: NoticeProps) {
  const place = useRef<View>(null);
  const scroller = use(PageScroller);
  const [takesFocus, setTakesFocus] = useState(false);

  // Only now is it known whether the pressed control is still there.
  useLayoutEffect(() => {
    const view = place.current;
    setTakesFocus(isFocusFree(view));
  }, []);
  useEffect(() => showInView(place, scroller), [scroller]);
  useEffect(() => {
    if (takesFocus) moveFocus(place);
  }, [takesFocus]);

  const { title, message, onAction } = notice;
  const heard = { accessibilityLabel: title ? `${title}\n${message}` : message, role: 'group' } as const;
  return (
    <View ref={place} {...(takesFocus && heard)} accessible={takesFocus && !onAction}>
      <Notice {...notice} announced={!takesFocus} />
    </View>
  );
}
