/*
 * Draws the area where a body photo is taken: either the live camera preview or a panel with other
 * choices, together with the silhouette, the countdown and a live hint. One condition decides
 * between preview and panel, so exactly one of them is on screen. The stage keeps no state: mode,
 * permission and message come in as props, and the buttons report back through callbacks. A
 * message takes the preview away, and setting it to null brings the preview back if the other
 * conditions hold.
 */
import { type ComponentProps, type ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { fillPlaceholder } from '@/core/translations/fillPlaceholder';
import { AppIcon, Button, Notice, Outcome } from '@/design';
import { RTL_CENTER_TEXT } from '@/design/text/direction';
import { formatPersianNumber } from '@/design/text/persianNumber';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type useCameraPermission } from '@/platform/CaptureCamera';
import { bodyPhotoCopy as copy } from '../bodyPhotoCopy';
import { GhostOverlayGuide } from '../ghost/GhostOverlayGuide';
import { NativeBodyVisionCamera } from '../vision/NativeBodyVisionCamera';

/**
 * Derived from the component, so the props passed through the stage can't drift from what the
 * camera accepts.
 */
type Camera = ComponentProps<typeof NativeBodyVisionCamera>;

type CaptureStageProps = {
  /**
   * `library` keeps the preview off even if the permission is granted and a camera exists.
   */
  mode: 'camera' | 'library';
  /** `device` is undefined if the selected camera doesn't exist. */
  camera: Omit<Camera, 'device'> & { device: Camera['device'] | undefined };
  permission: ReturnType<typeof useCameraPermission>;
  overlay: ComponentProps<typeof GhostOverlayGuide>;
  /**
   * Null removes the veil; 0 is still drawn as a number.
   */
  countdown: number | null;
  /** Live advice for the member in front of the camera. */
  hint: string | undefined;
  isBusy: boolean;
  /**
   * Any value other than null hides the preview, even an empty string.
   */
  message: string | null;
  onMessageChange: (message: string | null) => void;
  onUseCamera: () => void;
  onChooseFromLibrary: () => void;
};

/** The camera preview with the silhouette on top. While the camera is off, `StagePanel` replaces the preview. */
export function CaptureStage(stage: CaptureStageProps) {
  const { mode, camera, permission, overlay, countdown, hint, message } = stage;
  // Split off because `device` may be undefined here, while the camera component requires one. The
  // check in `isCameraShown` narrows its type for the JSX below.
  const { device, ...cameraProps } = camera;
  // All four conditions have to hold. With camera mode, a granted permission and a device, a
  // failure message alone still switches to the panel, which then offers another try.
  const isCameraShown = mode === 'camera' && permission.isGranted && device !== undefined && message === null;
  // The order of the children matters for layering: the silhouette comes after the preview, and
  // the countdown veil after both.
  return (
    <View accessibilityLabel="مرحله ثبت عکس" role="group" style={styles.stage}>
      {isCameraShown && <NativeBodyVisionCamera {...cameraProps} device={device} />}
      <GhostOverlayGuide {...overlay} />
      {!isCameraShown && <StagePanel {...stage} />}
      {countdown !== null && (
        <View style={styles.veil}>
          <Text accessibilityLiveRegion="assertive" allowFontScaling={false} style={[RTL_CENTER_TEXT, styles.seconds]}>
            {formatPersianNumber(countdown)}
          </Text>
        </View>
      )}
      {isCameraShown && hint && (
        // Hidden from screen readers: `LiveGuidanceStatus`, below the stage, contains the same hint.
        <View aria-hidden style={styles.hint}>
          <Text allowFontScaling={false} style={[RTL_CENTER_TEXT, styles.hintText]}>
            {hint}
          </Text>
        </View>
      )}
    </View>
  );
}

/** Shown instead of the camera preview: offers the library and, where possible, the camera. */
function StagePanel({
  mode,
  camera,
  permission,
  overlay,
  isBusy,
  message,
  onMessageChange,
  onUseCamera,
  onChooseFromLibrary,
}: CaptureStageProps) {
  // Serves as the label of the library button and, in library mode, as the panel's text too.
  const upload = fillPlaceholder(copy.uploadExistingPhoto, 'view', copy.views[overlay.view]);
  // Built once because each branch below ends with it, so a member can pick a photo whatever the
  // state of the camera. It is the primary action only in library mode.
  const fromLibrary = (
    <Button
      label={upload}
      loading={isBusy}
      onPress={onChooseFromLibrary}
      variant={mode === 'library' ? 'primary' : 'secondary'}
    />
  );
  // Comes first in each panel, so an error stays visible whichever branch is drawn.
  const failure = <Outcome compact message={message} variant="danger" />;

  async function askForCamera() {
    // Cleared before asking: a message left over from an earlier failure would keep
    // `isCameraShown` false even after the permission is granted.
    onMessageChange(null);
    // Only a refusal writes a message; after a grant it stays null.
    if (!(await permission.ask())) onMessageChange('دسترسی به دوربین داده نشد. از انتخاب عکس استفاده کن.');
  }

  // Checked first, because library mode needs neither a permission nor a device.
  if (mode === 'library') {
    return (
      <Panel text={upload} title={copy.headlessInstruction} withIcon>
        {failure}
        <Button disabled={isBusy} label={copy.useCamera} onPress={onUseCamera} variant="secondary" />
        {fromLibrary}
      </Panel>
    );
  }
  // The question can be asked only while `canAsk` is true; otherwise a notice points to the device
  // settings.
  if (!permission.isGranted) {
    return (
      <Panel
        text="برای راهنمای زنده می‌توانی دوربین را فعال کنی؛ انتخاب عکس همیشه در دسترس است."
        title="دسترسی دوربین لازم است"
      >
        {failure}
        {permission.canAsk ? (
          <Button label="فعال‌کردن دوربین" onPress={askForCamera} />
        ) : (
          <Notice
            compact
            message="دسترسی دوربین رد شده است. از تنظیمات دستگاه آن را فعال کن یا عکس انتخاب کن."
            variant="warning"
          />
        )}
        {fromLibrary}
      </Panel>
    );
  }
  if (!camera.device) {
    return (
      <Panel text="از انتخاب عکس استفاده کن." title="دوربین پیدا نشد">
        {failure}
        {fromLibrary}
      </Panel>
    );
  }
  // Reached only in camera mode with a permission and a device, so the message must be what hides
  // the preview. Clearing it is therefore all that the retry button has to do.
  return (
    <Panel>
      {failure}
      <Button label="تلاش دوباره با دوربین" onPress={() => onMessageChange(null)} variant="secondary" />
      {fromLibrary}
    </Panel>
  );
}

type PanelProps = { title?: string; text?: string; withIcon?: boolean; children: ReactNode };

function Panel({ title, text, withIcon = false, children }: PanelProps) {
  return (
    <View style={styles.panel}>
      {withIcon && <AppIcon color={colors.aqua} name="target" size={korvantaTokens.iconSize.xl} style={styles.icon} />}
      {title && (
        <Text accessibilityRole="header" aria-level={2} style={[textStyles.sectionTitle, RTL_CENTER_TEXT]}>
          {title}
        </Text>
      )}
      {text && <Text style={[textStyles.text, RTL_CENTER_TEXT]}>{text}</Text>}
      {children}
    </View>
  );
}

/**
 * Stands below the components that use it, which works because they read it only when they render,
 * after the module has loaded.
 */
const { colors, radii, spacing, typography } = korvantaTokens;

const STAGE_HEIGHT = 520;

/**
 * The veil and the hint let touches through to what lies under them. The panel grows to fill the
 * stage's minimum height.
 */
const styles = StyleSheet.create({
  stage: {
    backgroundColor: colors.surfaceSubtle,
    borderRadius: radii.card,
    // A minimum, since the panel's text needs more height at a large font scale.
    minHeight: STAGE_HEIGHT,
    overflow: 'hidden',
  },
  panel: { backgroundColor: colors.scrim, flexGrow: 1, gap: spacing[3], justifyContent: 'center', padding: spacing[5] },
  icon: { alignSelf: 'center' },
  veil: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    backgroundColor: colors.scrim,
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  seconds: {
    color: colors.ink,
    fontFamily: typography.fontFamily.bodyPersian,
    fontSize: 120,
    fontWeight: typography.fontWeight.extraBold,
    lineHeight: 150,
  },
  // At the bottom, where it covers the least of the silhouette.
  hint: {
    backgroundColor: colors.surfaceRaised,
    bottom: 0,
    end: 0,
    padding: spacing[2],
    pointerEvents: 'none',
    position: 'absolute',
    start: 0,
  },
  // Has to be readable from two metres away.
  hintText: {
    color: colors.amber,
    fontFamily: typography.fontFamily.bodyPersian,
    fontSize: 38,
    fontWeight: typography.fontWeight.extraBold,
    lineHeight: 52,
  },
});
