import { createContext, type ReactNode, type RefObject, use, useCallback, useEffect, useRef } from 'react';
import { type ScrollView, type StyleProp, View, type ViewStyle } from 'react-native';
import { Screen } from '@/design/components/Screen';

type ShowTop = (part: RefObject<View | null>) => void;

const ShowTopContext = createContext<ShowTop>(() => undefined);

/** Scrolls back to where a part begins, unless that is to be seen already: for a part that shows something new. */
export const useShowTop = () => use(ShowTopContext);

type QuestionPageProps = {
  /** What the page is about: with another subject it begins at its top again. */
  subject: string;
  children: ReactNode;
  style?: StyleProp<ViewStyle>;
};

/** A page on which one question follows the other. */
export function QuestionPage({ subject, children, style }: QuestionPageProps) {
  const scroll = useRef<ScrollView>(null);
  const content = useRef<View>(null);
  useEffect(() => scroll.current?.scrollTo({ animated: false, y: 0 }), [subject]);

  const showTop = useCallback<ShowTop>(
    (part) =>
      part.current?.measureInWindow((_left, top) => {
        if (top >= 0) return;
        content.current?.measureInWindow((_contentLeft, contentTop) =>
          scroll.current?.scrollTo({ animated: false, y: top - contentTop }),
        );
      }),
    [],
  );

  return (
    <Screen contentWidth="reading" keyboardFocusAware scrollRef={scroll}>
      <View ref={content} style={style}>
        <ShowTopContext value={showTop}>{children}</ShowTopContext>
      </View>
    </Screen>
  );
}
