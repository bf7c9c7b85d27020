import { StyleSheet, Text, View } from 'react-native';
import { Card, EmptyState, SectionHeader, StateLabel } from '@/design';
import { RTL_ROW, withDirectionMark } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { QueryState } from '@/shell/queries/QueryState';
import { useLabRequests } from './clinicalQueries';
import { type LabRequest } from './clinicalRecords';
import { labRequestStatusLabel } from './clinicalStatus';

const states = new Map([
  ['requested', 'attention'],
  ['uploaded', 'now'],
  ['reviewed', 'done'],
] as const);

/** The tests that the physician has requested. */
export function LabRequestsCard() {
  return (
    <Card style={styles.card}>
      <SectionHeader small title="درخواست‌های آزمایش" />
      <QueryState
        notRefreshedMessage="آخرین درخواست‌های ذخیره‌شده نمایش داده می‌شوند."
        offlineMessage="درخواست‌های آزمایش برای مشاهده به اینترنت نیاز دارند."
        placeholder={150}
        query={useLabRequests()}
      >
        {(requests) =>
          requests.length === 0 ? (
            <EmptyState title="درخواستی ثبت نشده است">
              اگر پزشک آزمایشی درخواست کند، اینجا نمایش داده می‌شود.
            </EmptyState>
          ) : (
            <View>
              {requests.map((request, index) => (
                <RequestRow key={request.id} isFirst={index === 0} request={request} />
              ))}
            </View>
          )
        }
      </QueryState>
    </Card>
  );
}

function RequestRow({ request, isFirst }: { request: LabRequest; isFirst: boolean }) {
  const { status, requested_tests, user_visible_reason } = request;
  return (
    <View style={[styles.request, !isFirst && styles.divided]}>
      <View style={styles.line}>
        <Text style={[textStyles.name, styles.tests]}>{withDirectionMark(requested_tests.join('، '))}</Text>
        <StateLabel label={labRequestStatusLabel(status)} small state={states.get(status as 'requested') ?? 'idle'} />
      </View>
      {user_visible_reason ? <Text style={textStyles.mutedText}>{withDirectionMark(user_visible_reason)}</Text> : null}
    </View>
  );
}

const { colors, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  card: { gap: spacing[3] },
  request: { gap: spacing[1], paddingVertical: spacing[3] },
  divided: { borderTopColor: colors.line, borderTopWidth: 1 },
  line: { ...RTL_ROW, columnGap: spacing[3], flexWrap: 'wrap', justifyContent: 'space-between' },
  tests: { flexShrink: 1 },
});
