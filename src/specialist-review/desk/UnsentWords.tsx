import { StyleSheet, Text } from 'react-native';
import { Card, Notice } from '@/design';
import { withDirectionMark } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';

/**
 * Typed texts that were never sent and that no field shows any more, for example after another device closed the case.
 */
export const UnsentWords = ({ words }: { words: string }) =>
  words !== '' && (
    <Card style={styles.card}>
      <Notice compact message="این نوشته‌هایت فرستاده نشده‌اند:" variant="warning" />
      <Text selectable style={textStyles.text}>
        {withDirectionMark(words)}
      </Text>
    </Card>
  );

const styles = StyleSheet.create({ card: { gap: korvantaTokens.spacing[3] } });
