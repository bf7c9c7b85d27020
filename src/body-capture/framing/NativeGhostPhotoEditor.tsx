import { useState } from 'react';
import { Animated, StyleSheet, Text, View } from 'react-native';
import { fillPlaceholder } from '@/core/translations/fillPlaceholder';
import { Button, Notice, PageHeading } from '@/design';
import { RTL_CENTER_TEXT, RTL_ROW } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { deleteFile } from '@/platform/files';
import { bodyPhotoCopy } from '../bodyPhotoCopy';
import { type GhostSideProfile } from '../ghost/ghostGeometry';
import { GhostOverlayGuide } from '../ghost/GhostOverlayGuide';
import { resolveGhostOverlayVariant } from '../ghost/ghostOverlayLayout';
import {
  GHOST_SCALE_MAX,
  GHOST_SCALE_MIN,
  GHOST_SCALE_STEP,
  PHOTO_SCALE_MAX,
  PHOTO_SCALE_MIN,
  PHOTO_SCALE_STEP,
  stepGhostScale,
} from '../ghost/ghostScale';
import { type BodyPhotoView, type PreparedBodyPhoto } from '../session/bodyPhotoRecords';
import { isGhostFramingWithinTolerance } from './photoTransform';
import { renderNativeGhostPhoto, UncutPhotoError } from './renderNativeGhostPhoto';
import { usePhotoFraming } from './usePhotoFraming';

/** A photo as it was taken or picked, in a file of the app's own. */
export type CaptureSourcePhoto = { uri: string; width: number; height: number; source: PreparedBodyPhoto['source'] };

type NativeGhostPhotoEditorProps = {
  source: CaptureSourcePhoto;
  view: BodyPhotoView;
  sex: string | null;
  sideProfile?: GhostSideProfile;
  ghostScale: number;
  onGhostScaleChange: (scale: number) => void;
  onCancel: () => void;
  /** Takes the cut photo over; until it is through, the photo stays here for another try. */
  onPrepared: (photo: PreparedBodyPhoto) => Promise<void>;
  onPreparedError?: (error: unknown) => string;
};

const copy = bodyPhotoCopy.editor;

const defaultPreparedError = () => 'ثبت این تصویر انجام نشد. عکس‌های ثبت‌شده حفظ شدند؛ دوباره تلاش کن.';

/** Brings a photo under the silhouette and cuts off what lies above the privacy line. */
export function NativeGhostPhotoEditor({
  source,
  view,
  sex,
  sideProfile,
  ghostScale,
  onGhostScaleChange,
  onCancel,
  onPrepared,
  onPreparedError = defaultPreparedError,
}: NativeGhostPhotoEditorProps) {
  const [isBusy, setIsBusy] = useState(false);
  const [message, setMessage] = useState<string | null>(null);
  const framing = usePhotoFraming(isBusy);
  const { committed } = framing;

  async function confirmPhoto() {
    setIsBusy(true);
    setMessage(null);
    setMessage(await handOver());
    setIsBusy(false);
  }

  /** Answers what went wrong. */
  async function handOver(): Promise<string | null> {
    let photo: PreparedBodyPhoto;
    try {
      photo = await renderNativeGhostPhoto({
        uri: source.uri,
        source: source.source,
        view,
        transform: framing.current(),
        ghostScale,
        ghostVariant: resolveGhostOverlayVariant(sex),
      });
    } catch (error) {
      return error instanceof UncutPhotoError ? copy.framingApproximate : copy.renderError;
    }
    try {
      await onPrepared(photo);
      return null;
    } catch (error) {
      // The next try cuts a new one.
      void deleteFile(photo.uri);
      return onPreparedError(error);
    }
  }

  const percent = String(Math.round(ghostScale * 100));
  const stepGhost = (step: number) => onGhostScaleChange(stepGhostScale(ghostScale, step));
  return (
    <View style={styles.editor}>
      <PageHeading eyebrow={copy.eyebrow} supportingText={copy.body} title={copy.title} />
      <View style={styles.frame}>
        <View {...framing.stageProps} accessible accessibilityLabel={copy.stageLabel} style={styles.stage}>
          <View style={styles.layers}>
            <Animated.Image
              accessibilityLabel={fillPlaceholder(copy.imageAlt, 'view', bodyPhotoCopy.views[view])}
              resizeMode="contain"
              source={{ uri: source.uri }}
              style={[styles.photo, framing.photoStyle]}
            />
            <GhostOverlayGuide ghostScale={ghostScale} sex={sex} sideProfile={sideProfile} view={view} />
          </View>
        </View>
      </View>
      <View>
        <Text style={textStyles.label}>{copy.privacyNote}</Text>
        <Text accessibilityLiveRegion="polite" style={textStyles.text}>
          {isGhostFramingWithinTolerance(committed) ? copy.framingOkay : copy.framingApproximate}
        </Text>
      </View>
      <View accessibilityLabel={copy.controlsLabel} role="group" style={styles.controls}>
        <Text style={[textStyles.name, RTL_CENTER_TEXT]}>
          {fillPlaceholder(bodyPhotoCopy.camera.ghostScale, 'percent', percent)}
        </Text>
        <ControlRow
          controls={[
            {
              label: bodyPhotoCopy.camera.ghostSmaller,
              isDisabled: isBusy || ghostScale <= GHOST_SCALE_MIN,
              onPress: () => stepGhost(-GHOST_SCALE_STEP),
            },
            {
              label: bodyPhotoCopy.camera.ghostLarger,
              isDisabled: isBusy || ghostScale >= GHOST_SCALE_MAX,
              onPress: () => stepGhost(GHOST_SCALE_STEP),
            },
          ]}
        />
        <ControlRow
          controls={[
            {
              label: copy.zoomOut,
              isDisabled: isBusy || committed.scale <= PHOTO_SCALE_MIN,
              onPress: () => framing.zoom(-PHOTO_SCALE_STEP),
            },
            {
              label: copy.zoomIn,
              isDisabled: isBusy || committed.scale >= PHOTO_SCALE_MAX,
              onPress: () => framing.zoom(PHOTO_SCALE_STEP),
            },
          ]}
        />
        <ControlRow
          controls={[
            { label: copy.rotateLeft, isDisabled: isBusy, onPress: () => framing.turn(-1) },
            { label: copy.rotateRight, isDisabled: isBusy, onPress: () => framing.turn(1) },
          ]}
        />
        <Button quiet disabled={isBusy} label={copy.reset} onPress={framing.reset} variant="ghost" />
      </View>
      {message && <Notice message={message} variant="danger" />}
      <View style={[RTL_ROW, styles.row]}>
        <Button disabled={isBusy} label={copy.cancel} onPress={onCancel} style={styles.button} variant="secondary" />
        <Button label={copy.confirm} loading={isBusy} onPress={confirmPhoto} style={styles.button} />
      </View>
    </View>
  );
}

type Control = { label: string; isDisabled: boolean; onPress: () => void };

function ControlRow({ controls }: { controls: Control[] }) {
  return (
    <View style={[RTL_ROW, styles.row]}>
      {controls.map(({ label, isDisabled, onPress }) => (
        <Button
          key={label}
          quiet
          disabled={isDisabled}
          label={label}
          onPress={onPress}
          style={styles.button}
          variant="secondary"
        />
      ))}
    </View>
  );
}

const { colors, radii, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  editor: { gap: spacing[4] },
  // Around the stage, which keeps the exact shape of what is cut out.
  frame: {
    alignSelf: 'center',
    borderColor: colors.lineStrong,
    borderRadius: radii.medium,
    borderWidth: 1,
    maxWidth: 402,
    overflow: 'hidden',
    width: '100%',
  },
  stage: { aspectRatio: 2 / 3, backgroundColor: colors.surfaceSubtle, cursor: 'pointer', userSelect: 'none' },
  layers: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  photo: { height: '100%', width: '100%' },
  controls: { gap: spacing[2] },
  row: { flexWrap: 'wrap', gap: spacing[2] },
  button: { flexBasis: '40%', flexGrow: 1 },
});
