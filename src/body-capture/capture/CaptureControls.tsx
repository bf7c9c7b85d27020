/*
 * Provides the controls below the camera stage: the size of the ghost, the self-timer with the
 * camera switch, and the state of the live guidance. None of them keeps state. They show what the
 * parent passes in and report presses through callbacks, so the parent decides when a countdown
 * starts or a camera changes.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Button, Notice } from '@/design';
import { resetDoublePress } from '@/design/doublePress';
import { RTL_CENTER_TEXT, RTL_ROW } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type CameraPosition } from '@/platform/CaptureCamera';
import { GHOST_SCALE_MAX, GHOST_SCALE_MIN, GHOST_SCALE_STEP, stepGhostScale } from '../ghost/ghostScale';
import { type LiveWarning, liveWarningLabel } from '../vision/liveWarnings';

type GhostSizeControlProps = { scale: number; disabled: boolean; onChange: (scale: number) => void };

/**
 * The scale is a factor and is shown as a rounded percentage, so 1.1 reads 110. At either limit,
 * the button that would go past it is disabled.
 */
export function GhostSizeControl({ scale, disabled, onChange }: GhostSizeControlProps) {
  // Changing the size takes several quick presses, so the double-press state is reset before each
  // step.
  function step(by: number) {
    resetDoublePress();
    onChange(stepGhostScale(scale, by));
  }
  return (
    <View style={styles.size}>
      <Text style={[textStyles.label, RTL_CENTER_TEXT]}>اندازه راهنما</Text>
      <View style={[RTL_ROW, styles.row]}>
        <Button
          quiet
          disabled={disabled || scale <= GHOST_SCALE_MIN}
          label="کوچک‌تر"
          onPress={() => step(-GHOST_SCALE_STEP)}
          variant="secondary"
        />
        <Text style={[textStyles.figure, styles.percent]}>{`${Math.round(scale * 100)}٪`}</Text>
        <Button
          quiet
          disabled={disabled || scale >= GHOST_SCALE_MAX}
          label="بزرگ‌تر"
          onPress={() => step(GHOST_SCALE_STEP)}
          variant="secondary"
        />
      </View>
    </View>
  );
}

type CameraControlsProps = {
  position: CameraPosition;
  /** The seconds left; null while the self-timer is off. */
  countdown: number | null;
  /**
   * False until the preview runs and while a photo is being taken.
   */
  canStart: boolean;
  isBusy: boolean;
  onStart: () => void;
  onCancel: () => void;
  onSwitch: () => void;
};

/** There is no shutter button, only the self-timer: a member who poses for the camera can't reach the phone. */
export function CameraControls({
  position,
  countdown,
  canStart,
  isBusy,
  onStart,
  onCancel,
  onSwitch,
}: CameraControlsProps) {
  // Compared with null, because a count of 0 would also be falsy. While counting, start and switch
  // are disabled and the cancel button appears, so the camera can't change under a running timer.
  const isCounting = countdown !== null;
  return (
    <>
      <Button
        disabled={!canStart || isCounting}
        label={isCounting ? 'در حال شمارش…' : 'شروع شمارش ۵ ثانیه‌ای'}
        onPress={onStart}
      />
      {isCounting && <Button label="لغو شمارش" onPress={onCancel} variant="ghost" />}
      <Button
        disabled={isBusy || isCounting}
        label={position === 'front' ? 'دوربین پشت' : 'دوربین جلو'}
        onPress={onSwitch}
        variant="secondary"
      />
    </>
  );
}

/**
 * The keys are also the type of `status`, so a new status needs a text here to compile.
 */
const guidanceTexts = {
  available: 'راهنمای زنده فعال است.',
  loading: 'راهنمای زنده در حال آماده‌سازی است.',
  unavailable: 'راهنمای زنده روی این نسخه در دسترس نیست؛ ثبت عکس همچنان ممکن است.',
};

type LiveGuidanceStatusProps = { status: keyof typeof guidanceTexts; warnings: readonly LiveWarning[] };

/**
 * Warnings appear whatever the status is, joined into one notice, so that several of them don't
 * push the controls down one by one.
 */
export function LiveGuidanceStatus({ status, warnings }: LiveGuidanceStatusProps) {
  return (
    <>
      <Text style={[textStyles.label, RTL_CENTER_TEXT]}>{guidanceTexts[status]}</Text>
      {warnings.length > 0 && <Notice compact message={warnings.map(liveWarningLabel).join(' · ')} variant="warning" />}
    </>
  );
}

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({
  size: { gap: spacing[1] },
  row: { alignItems: 'center', flexWrap: 'wrap', gap: spacing[3], justifyContent: 'center' },
  percent: { direction: 'ltr', writingDirection: 'ltr' },
});
