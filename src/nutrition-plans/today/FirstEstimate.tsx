/*
 * Offers the first calculation of the targets, or just a notice while the device is offline. The
 * safety record decides both whether the button is enabled and whether the warning appears.
 * Pressing the button starts the run from useGenerateEstimate, whose state drives the loading
 * display and the failure message.
 */
import { StyleSheet, Text } from 'react-native';
import { Button, Card, Notice } from '@/design';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { useConnectivityStatus } from '@/shell/connectivity/connectivityMonitor';
import { QueryState } from '@/shell/queries/QueryState';
import { EstimateFailure } from '../targets/EstimateFailure';
import { canGenerateNutritionEstimate } from '../targets/nutritionSafety';
import { useGenerateEstimate, useNutritionSafety } from '../targets/targetQueries';

/** Shown until there are targets: a button to calculate them, and what is still missing for that. */
export function FirstEstimate() {
  // The button reads this query's data directly and so stays on screen while the query loads or
  // fails. Only the warning goes through QueryState, with an empty placeholder.
  const safety = useNutritionSafety();
  const isOffline = useConnectivityStatus() === 'offline';
  const { run, running, outcome } = useGenerateEstimate();
  // Stands after the hooks, because React needs them to run in the same order in each render.
  if (isOffline) return <Notice message="برای دریافت برآورد تغذیه به اینترنت وصل شو." variant="offline" />;
  return (
    <Card style={styles.card}>
      <Text accessibilityRole="header" aria-level={2} style={textStyles.sectionTitle}>
        هنوز برآوردی ثبت نشده
      </Text>
      <Text style={textStyles.mutedText}>اطلاعات پروفایل فعلی را به یک برآورد شفاف تبدیل کن.</Text>
      <Button
        disabled={!canGenerateNutritionEstimate(safety.data)}
        label="محاسبه هدف‌ها"
        loading={running !== undefined}
        onPress={() => run(null)}
      />
      <EstimateFailure outcome={outcome} />
      <QueryState offlineMessage="برای محاسبه هدف‌ها به اینترنت وصل شو." placeholder={<></>} query={safety}>
        {(record) =>
          !canGenerateNutritionEstimate(record) && (
            <Notice compact message="ابتدا ارزیابی ایمنی تغذیه را کامل کن." variant="warning" />
          )
        }
      </QueryState>
    </Card>
  );
}

const styles = StyleSheet.create({ card: { gap: korvantaTokens.spacing[3] } });
