import { type ReactNode, use, useEffect, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Tile } from '@/design';
import { isFocusFree, moveFocus } from '@/design/accessibility/freeFocus';
import { PageScroller } from '@/design/components/pageScroller';
import { RTL_ROW, withDirectionMark } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type ConversationKind } from '@/session/communicationApi';
import { type MobileQueryResult } from '@/shell/connectivity/viewState';
import { ConversationPanel } from '@/shell/conversations/ConversationPanel';
import { QueryState } from '@/shell/queries/QueryState';

type OpenCaseProps<Case> = {
  kind: ConversationKind;
  audience: 'coach' | 'physician';
  query: MobileQueryResult<Case> & { refetch: () => unknown };
  children: (shown: Case) => ReactNode;
};

/** A case, with the conversation about it. Needs the case's id as its `key`. */
export function OpenCase<Case extends { id: string }>({ kind, audience, query, children }: OpenCaseProps<Case>) {
  const scroller = use(PageScroller);
  // Scrolls to the top, because the case may have been opened from further down in the queue.
  useEffect(() => scroller?.current?.scrollTo({ y: 0, animated: false }), [scroller]);
  return (
    <QueryState
      audience={audience}
      offlineMessage="جزئیات این پرونده در حافظهٔ فعلی نیست."
      placeholder={260}
      query={query}
    >
      {(shown) => (
        <>
          <CaseConversation id={shown.id} kind={kind} />
          {children(shown)}
        </>
      )}
    </QueryState>
  );
}

/** `id` is the review's id for a workout, and the plan's id for nutrition. */
function CaseConversation({ id, kind }: { id: string; kind: ConversationKind }) {
  // Each edit changes the plan's id. With the new one the panel would remount while the specialist is typing.
  const [firstId] = useState(id);
  return <ConversationPanel kind={kind} {...(kind === 'workout' ? { reviewId: firstId } : { planId: firstId })} />;
}

type CaseHeadProps = { eyebrow: string; title: string; member: string; initials: string; state: ReactNode };

/** The member whom the case is about. When the case opens, screen readers and the keyboard start here. */
export function CaseHead({ eyebrow, title, member, initials, state }: CaseHeadProps) {
  const heading = useRef<View>(null);
  useEffect(() => {
    if (isFocusFree(heading.current)) moveFocus(heading);
  }, []);
  return (
    <View style={styles.head}>
      <View accessible accessibilityLabel={`تصویر ${member}`} accessibilityRole="image">
        <Tile style={styles.initials} text={initials} />
      </View>
      <View ref={heading} style={styles.titles}>
        <Text style={textStyles.eyebrow}>{eyebrow}</Text>
        <Text accessibilityRole="header" aria-level={2} style={textStyles.sectionTitle}>
          {withDirectionMark(title)}
        </Text>
      </View>
      {state}
    </View>
  );
}

const { radii, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  head: { ...RTL_ROW, alignItems: 'center', flexWrap: 'wrap', gap: spacing[3] },
  initials: { borderRadius: radii.pill },
  titles: { flexBasis: 120, flexGrow: 1, flexShrink: 1 },
});
