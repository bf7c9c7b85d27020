import { StyleSheet, Text, View } from 'react-native';
import { Card, SectionHeader } from '@/design';
import { withDirectionMark } from '@/design/text/direction';
import { isolated } from '@/design/text/figureText';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { QueryState } from '@/shell/queries/QueryState';
import { useSupplementCatalogue } from './clinicalQueries';

/** Shows the verified supplements, or the error if they couldn't be loaded. Renders nothing if there is neither. */
export function VerifiedSupplementCatalogue() {
  const catalogue = useSupplementCatalogue();
  const verified = catalogue.data?.filter(({ verification_status: status }) => status === 'verified') ?? [];
  if (verified.length === 0 && !catalogue.isError) return null;
  return (
    <Card style={styles.card}>
      <SectionHeader small title="فهرست مکمل‌های تأییدشده" />
      <QueryState
        notRefreshedMessage="آخرین فهرست تأییدشده نمایش داده می‌شود."
        offlineMessage="برای مشاهده دستورهای مکمل به اینترنت وصل شو."
        query={catalogue}
      >
        {() => (
          <View>
            {verified.map(({ id, name_fa, name_en }, index) => (
              <View key={id} accessible style={[styles.supplement, index > 0 && styles.divided]}>
                <Text style={textStyles.text}>{withDirectionMark(name_fa)}</Text>
                <Text style={[textStyles.label, styles.latin]}>{isolated(name_en)}</Text>
              </View>
            ))}
          </View>
        )}
      </QueryState>
    </Card>
  );
}

const { colors, spacing, typography } = korvantaTokens;

const styles = StyleSheet.create({
  card: { gap: spacing[3] },
  supplement: { paddingVertical: spacing[3] },
  divided: { borderTopColor: colors.line, borderTopWidth: 1 },
  latin: { fontFamily: typography.fontFamily.bodyEnglish },
});
