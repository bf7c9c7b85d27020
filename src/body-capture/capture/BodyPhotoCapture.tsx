/*
 * Runs one step of the body photo wizard, from the choice of source to the handover of an uploaded
 * photo. A photo comes from the camera's self-timer or from the picture library, and both paths go
 * through `take`, which admits one at a time. The result is held by useHeldPhoto, and while it is
 * held the editor replaces the stage and its controls. The editor then either discards the photo,
 * which brings the stage back, or passes the prepared one to `onCaptured`. The ghost's size and
 * side live here, so that the stage and the editor draw the same guide.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Button, PageHeading } from '@/design';
import { RTL_ROW } from '@/design/text/direction';
import { useScrollAnchor } from '@/design/components/scrollAnchor';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type CameraPosition, useCameraPermission, useCaptureDevice, usePhotoOutput } from '@/platform/CaptureCamera';
import { deleteFile } from '@/platform/files';
import { picturePicker } from '@/platform/picturePicker';
import { useAndroidBackHandler } from '@/shell/androidBack';
import { useIsOnScreen } from '@/shell/communication/useIsOnScreen';
import { bodyPhotoCopy as copy } from '../bodyPhotoCopy';
import { type CaptureSourcePhoto, NativeGhostPhotoEditor } from '../framing/NativeGhostPhotoEditor';
import { type GhostSideProfile } from '../ghost/ghostGeometry';
import { stepGhostScale } from '../ghost/ghostScale';
import { type PhotoUpload } from '../session/bodyWrites';
import { type BodyPhotoSession, type BodyPhotoView, type PreparedBodyPhoto } from '../session/bodyPhotoRecords';
import { liveWarningLabel } from '../vision/liveWarnings';
import { type BodyVisionLoader } from '../vision/useBodyVision';
import { useLiveGuidance } from '../vision/useLiveGuidance';
import {
  advanceBodyPhotoCountdown,
  BODY_PHOTO_COUNTDOWN_SECONDS,
  bodyPhotoCaptureErrorMessage,
  bodyPhotoMimeTypeForAsset,
  bodyPhotoUploadErrorMessage,
} from './bodyPhotoFile';
import { CameraControls, GhostSizeControl, LiveGuidanceStatus } from './CaptureControls';
import { CaptureStepIndicator, HeadlessPhotoGuide, PhotoClothingGuide, ViewIntroduction } from './CaptureIntroduction';
import { CaptureStage } from './CaptureStage';
import { useHeldPhoto } from './useHeldPhoto';

type BodyPhotoCaptureProps = {
  view: BodyPhotoView;
  completedViews?: readonly BodyPhotoView[];
  initialCaptureMode?: 'camera' | 'library';
  initialGhostScale?: number;
  initialSideProfile?: GhostSideProfile;
  sex: string | null;
  bodyVision: BodyVisionLoader;
  upload: PhotoUpload;
  /** Receives the uploaded photo, and owns its file from then on. */
  onCaptured: (photo: PreparedBodyPhoto, session: BodyPhotoSession) => void;
  onCancel: () => void;
  onGhostScaleChange?: (scale: number) => void;
  onSideProfileChange?: (sideProfile: GhostSideProfile) => void;
};

/**
 * Shown both for a picked file with an unknown type or no size and for a picker that fails.
 */
const UNUSABLE_PHOTO = 'این عکس قابل استفاده نیست. عکس دیگری انتخاب کن.';

/** Takes one of the body photos with the camera, or picks it from the library. */
export function BodyPhotoCapture({
  view,
  completedViews = [],
  initialCaptureMode = 'library',
  initialGhostScale = 1,
  initialSideProfile = 'right',
  sex,
  bodyVision,
  upload,
  onCaptured,
  onCancel,
  onGhostScaleChange,
  onSideProfileChange,
}: BodyPhotoCaptureProps) {
  // The `initial…` props only seed the state. Changing them later has no effect until the
  // component is mounted again.
  const [mode, setMode] = useState(initialCaptureMode);
  const [position, setPosition] = useState<CameraPosition>('front');
  const [ghostScale, setGhostScale] = useState(initialGhostScale);
  const [sideProfile, setSideProfile] = useState(initialSideProfile);
  // The self-timer's remaining count; null means that it is off. Setting a number starts it, and
  // setting null cancels it.
  const [countdown, setCountdown] = useState<number | null>(null);
  // True only between the camera's preview start and stop events. Both the start button and the
  // capture itself depend on it, so whatever replaces the preview has to reset it.
  const [isPreviewReady, setIsPreviewReady] = useState(false);
  const [isBusy, setIsBusy] = useState(false);
  const [message, setMessage] = useState<string | null>(null);
  // Renamed to `holdPhoto`, because the scroll anchor below also returns a `hold`.
  const { photo, hold: holdPhoto, drop } = useHeldPhoto<CaptureSourcePhoto>();
  const stage = useRef<View>(null);
  const { hold } = useScrollAnchor(stage);
  const isOnScreen = useIsOnScreen();
  const permission = useCameraPermission();
  const device = useCaptureDevice(position);
  const photoOutput = usePhotoOutput();

  const { vision, hasFailed: hasNoVision, load: loadVision } = bodyVision;
  // The subject is a single string, such as `true,front,camera,side`. It compares equal from
  // render to render until the screen's visibility, the camera, the mode or the view changes.
  const guidance = useLiveGuidance({
    view,
    sideProfile,
    ghostScale,
    subject: [isOnScreen, position, mode, view].join(),
  });

  const isCameraOpen = mode === 'camera' && permission.isGranted;
  // Vision is loaded only once the camera is chosen and permitted, so a member who stays with the
  // library doesn't wait for it or pay for it.
  useEffect(() => {
    if (isCameraOpen) loadVision();
  }, [isCameraOpen, loadVision]);

  // Stops the self-timer while the camera's screen is hidden.
  if (!isOnScreen && countdown !== null) setCountdown(null);

  // Dropping the photo brings the stage back with a new preview, so readiness has to wait for the
  // next start event.
  function discardSource() {
    drop();
    setMessage(null);
    setIsPreviewReady(false);
  }

  // The timer is cleared first, so that no photo is taken after the step was left.
  function close() {
    setCountdown(null);
    discardSource();
    onCancel();
  }

  // One press of the back button undoes one thing: first a running countdown, then a held photo,
  // and only with neither of them does it leave the step.
  useAndroidBackHandler('wizard', () => {
    if (countdown !== null) setCountdown(null);
    else if (!photo) onCancel();
    else discardSource();
    return true;
  });

  /** Does nothing while another photo is being taken or edited. */
  async function take(getPhoto: () => Promise<void>) {
    // Without this check, a second press during a slow capture or an open picker could replace the
    // first photo.
    if (isBusy || photo) return;
    setIsBusy(true);
    setMessage(null);
    // There is no `finally` here, so `getPhoto` has to handle its own errors. A rejection would
    // leave `isBusy` set and the controls disabled.
    await getPhoto();
    setIsBusy(false);
  }

  async function captureFromCamera() {
    // Checked again here, because the screen or the preview may have changed while the timer was
    // running.
    if (!isOnScreen || !isPreviewReady) return;
    await take(async () => {
      try {
        // `source` comes after the spread, so it wins over a field of the same name in the
        // camera's result.
        holdPhoto({ ...(await photoOutput.takePhoto()), source: 'camera' });
        // The editor now takes the place of the camera, so the old preview no longer counts as
        // ready.
        setIsPreviewReady(false);
      } catch (error) {
        setMessage(bodyPhotoCaptureErrorMessage(error));
      }
    });
  }

  // An effect event sees the state of the latest render, so the timer effect needs only
  // `countdown` as a dependency. Going from 3 to 2 just stores 2; once nothing is left, null is
  // stored instead of 0 and the photo is taken.
  const tick = useEffectEvent(() => {
    const next = advanceBodyPhotoCountdown(countdown);
    setCountdown(next || null);
    if (!next) void captureFromCamera();
  });
  // Each new count starts its own timer of one second. The cleanup stops the pending one when the
  // count changes, is cancelled or the component unmounts, so a cancelled countdown can't take a
  // photo.
  useEffect(() => {
    if (countdown === null) return;
    const timer = setTimeout(tick, 1000);
    return () => clearTimeout(timer);
  }, [countdown]);

  const chooseFromLibrary = () =>
    take(async () => {
      try {
        const picked = await picturePicker.pick();
        // Nothing was picked, which is no error: no message appears, and `take` still ends the
        // busy state.
        if (!picked) return;
        const { uri, width, height, mimeType, fileName } = picked;
        // In a browser, the URI is a blob URL without a file name.
        const isUsable = bodyPhotoMimeTypeForAsset(mimeType, fileName ?? uri) !== null && width > 0 && height > 0;
        if (isUsable) return holdPhoto({ uri, width, height, source: 'library' });
        // A rejected file is never held, so nothing else here would delete it. The message doesn't
        // wait for the deletion.
        void deleteFile(uri);
        setMessage(UNUSABLE_PHOTO);
      } catch {
        setMessage(UNUSABLE_PHOTO);
      }
    });

  // A step of 0 sends the given scale through the same function as the size buttons. The state and
  // the parent both receive its result, so they can't differ.
  function updateGhostScale(scale: number) {
    const next = stepGhostScale(scale, 0);
    setGhostScale(next);
    onGhostScaleChange?.(next);
  }

  // Spread into the editor and passed to the stage, so that the guide looks the same before and
  // after the photo is taken.
  const overlay = { view, sex, sideProfile, ghostScale };
  return (
    <View style={styles.step}>
      <PageHeading
        eyebrow={`${copy.eyebrow} · ${copy.views[view]}`}
        supportingText="راهنمای Ghost فقط برای حالت و موقعیت است؛ ظاهر بدن معیار رد شدن نیست."
        title={copy.title}
      />
      <PhotoClothingGuide />
      <CaptureStepIndicator completedViews={completedViews} currentView={view} />
      <ViewIntroduction view={view} />
      {view === 'side' && (
        <SideDirection
          disabled={isBusy || photo !== null}
          onChange={(next) => {
            // Kept here for the overlay and also reported, so that the parent can remember the
            // side.
            setSideProfile(next);
            onSideProfileChange?.(next);
          }}
          sideProfile={sideProfile}
        />
      )}
      {photo ? (
        <NativeGhostPhotoEditor
          {...overlay}
          onCancel={discardSource}
          onGhostScaleChange={updateGhostScale}
          onPrepared={onCaptured}
          onPreparedError={bodyPhotoUploadErrorMessage}
          source={photo}
          upload={upload}
        />
      ) : (
        <>
          {mode === 'library' && <HeadlessPhotoGuide />}
          <View ref={stage}>
            <CaptureStage
              camera={{
                device,
                photoOutput,
                isActive: isOnScreen,
                vision,
                onNativeResult: guidance.onNativeResult,
                onNativeError: guidance.onNativeError,
                onError: (error) => setMessage(bodyPhotoCaptureErrorMessage(error)),
                onPreviewStarted: () => setIsPreviewReady(true),
                // A stopped preview disables the start button, and a timer that is already running
                // ends without a photo.
                onPreviewStopped: () => setIsPreviewReady(false),
              }}
              countdown={countdown}
              hint={guidance.warnings.map(liveWarningLabel)[0]}
              isBusy={isBusy}
              message={message}
              mode={mode}
              onChooseFromLibrary={chooseFromLibrary}
              onMessageChange={setMessage}
              onUseCamera={() => {
                // Keeps the stage in place on screen when the guide above it disappears.
                hold();
                setMode('camera');
                setMessage(null);
              }}
              overlay={overlay}
              permission={permission}
            />
          </View>
          <View style={styles.controls}>
            <GhostSizeControl disabled={isBusy} onChange={updateGhostScale} scale={ghostScale} />
            {isCameraOpen && device && (
              <CameraControls
                canStart={isPreviewReady && !isBusy}
                countdown={countdown}
                isBusy={isBusy}
                onCancel={() => setCountdown(null)}
                onStart={() => setCountdown(BODY_PHOTO_COUNTDOWN_SECONDS)}
                onSwitch={() => {
                  // The other camera has to start its own preview, so readiness is reset until its
                  // start event. A message about the previous camera goes too.
                  setPosition(position === 'front' ? 'back' : 'front');
                  setIsPreviewReady(false);
                  setMessage(null);
                }}
                position={position}
              />
            )}
            <LiveGuidanceStatus status={hasNoVision ? 'unavailable' : guidance.status} warnings={guidance.warnings} />
            <Button disabled={isBusy} label="بستن این مرحله" onPress={close} variant="ghost" />
          </View>
        </>
      )}
    </View>
  );
}

type SideDirectionProps = {
  sideProfile: GhostSideProfile;
  disabled: boolean;
  onChange: (sideProfile: GhostSideProfile) => void;
};

/**
 * The chosen side shows in the button's color and, for screen readers, in its selected state. The
 * parent disables both buttons while a photo is being taken or edited, so the side can't change
 * under it.
 */
function SideDirection({ sideProfile, disabled, onChange }: SideDirectionProps) {
  return (
    <View style={styles.directions}>
      <Text style={textStyles.name}>جهت عکاسی نیم‌رخ</Text>
      <View style={[RTL_ROW, styles.directionRow]}>
        {(['right', 'left'] as const).map((profile) => (
          <Button
            key={profile}
            quiet
            accessibilityState={{ selected: profile === sideProfile }}
            disabled={disabled}
            label={copy.sideProfile[profile]}
            onPress={() => onChange(profile)}
            style={styles.direction}
            variant={profile === sideProfile ? 'primary' : 'secondary'}
          />
        ))}
      </View>
    </View>
  );
}

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({
  step: { gap: spacing[5] },
  controls: { gap: spacing[3] },
  directions: { gap: spacing[2] },
  directionRow: { flexWrap: 'wrap', gap: spacing[2] },
  direction: { flexGrow: 1 },
});
