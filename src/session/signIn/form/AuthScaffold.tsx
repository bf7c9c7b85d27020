import { createContext, type ReactNode, type RefObject, use, useRef } from 'react';
import { type ScrollView, Text, useWindowDimensions, View } from 'react-native';
import { PageHeading } from '@/design';
import { Screen } from '@/design/components/Screen';
import { authCopy } from '../authCopy';
import { authStyles } from './authStyles';

/** The last field's error line and the button below it stay above the keyboard. */
const ROOM_FOR_SUBMIT = 128;

type AuthScaffoldProps = { eyebrow: string; title: string; subtitle?: string; children: ReactNode };

type ShowInView = (part: RefObject<View | null>) => void;

const ShowInViewContext = createContext<ShowInView>(() => undefined);

/** Scrolls a part of the screen into its middle, unless all of it is to be seen already. */
export const useShowInView = () => use(ShowInViewContext);

/** The frame of every sign-in screen. */
export function AuthScaffold({ eyebrow, title, subtitle, children }: AuthScaffoldProps) {
  const { height: windowHeight } = useWindowDimensions();
  const scroll = useRef<ScrollView>(null);
  const panel = useRef<View>(null);

  const showInView: ShowInView = (part) =>
    part.current?.measureInWindow((_left, top, _width, height) => {
      if (top >= 0 && top + height <= windowHeight) return;
      panel.current?.measureInWindow((_panelLeft, panelTop) =>
        scroll.current?.scrollTo({ y: top - panelTop - windowHeight / 2 }),
      );
    });

  return (
    <Screen
      contentContainerStyle={authStyles.screen}
      contentWidth="reading"
      keyboardDismissMode="none"
      keyboardFocusAware
      keyboardFocusOffset={ROOM_FOR_SUBMIT}
      scrollRef={scroll}
    >
      <View ref={panel} style={authStyles.panel} testID="auth-form-panel">
        <View style={authStyles.brandRow}>
          <Text style={authStyles.brand}>{authCopy.common.brand}</Text>
        </View>
        <PageHeading
          compact={false}
          eyebrow={eyebrow}
          style={authStyles.heading}
          supportingText={subtitle}
          title={title}
        />
        <View style={authStyles.content}>
          <ShowInViewContext value={showInView}>{children}</ShowInViewContext>
        </View>
      </View>
    </Screen>
  );
}
