import { createContext, type ReactNode, type RefObject, use, useCallback, useEffect, useRef } from 'react';
import { type ScrollView, type StyleProp, View, type ViewStyle } from 'react-native';
import { Screen } from '@/design/components/Screen';

type ShowTop = (part: RefObject<View | null>) => void;

const ShowTopContext = createContext<ShowTop>(() => undefined);

/** Returns a function that scrolls up to the top of a view, unless the top is already visible. */
export const useShowTop = () => use(ShowTopContext);

type QuestionPageProps = {
  /** When it changes, the page scrolls to its top. */
  subject: string;
  children: ReactNode;
  style?: StyleProp<ViewStyle>;
};

/** A page that shows one question after another. */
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
