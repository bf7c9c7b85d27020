/*
 * Renders what a given view state calls for before there are targets: an offline notice, an error
 * with a retry, or the card that starts the calculation. It keeps no state and sends no requests;
 * the parent supplies the view and both callbacks. The checks run in order, and the first that
 * applies decides.
 */
import { StyleSheet, Text } from 'react-native';
import { Button, Card, Notice } from '@/design';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type MobileViewState } from '@/shell/connectivity/viewState';
import { type NutritionEstimate } from '../targets/nutritionTargetRecords';

type NutritionEstimateStateProps = {
  view: MobileViewState<NutritionEstimate | null>;
  /**
   * If false, the button is disabled and a warning names the missing step.
   */
  canCalculate: boolean;
  calculating: boolean;
  /** Why the last try failed. */
  error: string | null;
  onCalculate: () => void;
  onRetry: () => void;
};

/** What stands between the member and the first targets; nothing once there are any. */
export function NutritionEstimateState(props: NutritionEstimateStateProps) {
  const { view, canCalculate, calculating, error, onCalculate, onRetry } = props;
  // Data outranks the status, so an estimate that is already there hides an offline or error
  // notice.
  if (view.data) return null;
  if (view.status === 'offline') {
    return <Notice message="برای دریافت برآورد تغذیه به اینترنت وصل شو." variant="offline" />;
  }
  if (view.status === 'error') {
    return <Notice actionLabel="تلاش دوباره" message={view.error.message} onAction={onRetry} variant="danger" />;
  }
  // The card needs a definite 'empty'; a status not handled so far renders nothing.
  if (view.status !== 'empty') return null;
  return (
    <Card style={styles.card}>
      <Text accessibilityRole="header" aria-level={2} style={textStyles.sectionTitle}>
        هنوز برآوردی ثبت نشده
      </Text>
      <Text style={textStyles.mutedText}>اطلاعات پروفایل فعلی را به یک برآورد شفاف تبدیل کن.</Text>
      <Button disabled={!canCalculate} label="محاسبه هدف‌ها" loading={calculating} onPress={onCalculate} />
      {!canCalculate && <Notice compact message="ابتدا ارزیابی ایمنی تغذیه را کامل کن." variant="warning" />}
      {error && <Notice message={error} variant="danger" />}
    </Card>
  );
}

const styles = StyleSheet.create({ card: { gap: korvantaTokens.spacing[3] } });
