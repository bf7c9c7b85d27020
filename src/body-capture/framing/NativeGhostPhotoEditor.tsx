/*
 * Lets a member move, zoom and rotate a photo under the silhouette, then renders the cropped
 * picture and uploads it. `usePhotoFraming` supplies the transform, and confirming hands its
 * current value to `run`, which works through the steps given to `useWrite`. The rendered file
 * belongs to `cut` until the upload is done; then it passes to the caller through `onPrepared`.
 * Unmounting aborts a running upload and deletes a rendered file that is still held.
 */
import { use, useEffect, useRef } from 'react';
import { Animated, StyleSheet, Text, View } from 'react-native';
import { fillPlaceholder } from '@/core/translations/fillPlaceholder';
import { Button, Outcome, PageHeading } from '@/design';
import { showInView } from '@/design/accessibility/showInView';
import { DRAG_STYLE } from '@/design/components/dragResponder';
import { PageScroller } from '@/design/components/pageScroller';
import { resetDoublePress } from '@/design/doublePress';
import { RTL_CENTER_TEXT, RTL_ROW, withDirectionMark } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { useWrite } from '@/shell/queries/useWrite';
import { bodyPhotoCopy } from '../bodyPhotoCopy';
import { useHeldPhoto } from '../capture/useHeldPhoto';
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
import { type PhotoUpload } from '../session/bodyWrites';
import { type BodyPhotoSession, type BodyPhotoView, type PreparedBodyPhoto } from '../session/bodyPhotoRecords';
import { type GhostPhotoTransform, isGhostFramingWithinTolerance } from './photoTransform';
import { renderNativeGhostPhoto, UncutPhotoError, UndrawnPhotoError } from './renderNativeGhostPhoto';
import { usePhotoFraming } from './usePhotoFraming';

/** An uncropped photo from the camera or the library. `BodyPhotoCapture` deletes its temporary file. */
export type CaptureSourcePhoto = { uri: string; width: number; height: number; source: PreparedBodyPhoto['source'] };

type NativeGhostPhotoEditorProps = {
  source: CaptureSourcePhoto;
  view: BodyPhotoView;
  sex: string | null;
  sideProfile?: GhostSideProfile;
  /**
   * Owned by the caller, where 1 means 100%. The buttons only request a new value through
   * `onGhostScaleChange`.
   */
  ghostScale: number;
  onGhostScaleChange: (scale: number) => void;
  /** Discards the photo, even during its upload. */
  onCancel: () => void;
  upload: PhotoUpload;
  /** Called after the upload. From then on, the caller must delete the photo's file. */
  onPrepared: (photo: PreparedBodyPhoto, session: BodyPhotoSession) => void;
  /**
   * Turns an error that the editor has no text of its own for into a message.
   */
  onPreparedError: (error: unknown) => string;
};

/**
 * What `before` passes on: `send` needs the rendered photo, and `proof` needs the session as it
 * was before the upload.
 */
type CutPhoto = { photo: PreparedBodyPhoto; earlier: BodyPhotoSession | null };

const copy = bodyPhotoCopy.editor;

/** Aligns a photo with the silhouette and crops it at the privacy line. */
export function NativeGhostPhotoEditor({
  source,
  view,
  sex,
  sideProfile,
  ghostScale,
  onGhostScaleChange,
  onCancel,
  upload,
  onPrepared,
  onPreparedError,
}: NativeGhostPhotoEditorProps) {
  // Confirming again after a failure renders a new file, and holding that one deletes the file of
  // the previous attempt.
  const cut = useHeldPhoto<PreparedBodyPhoto>();
  // A ref, because the cleanup on unmount has to reach the newest controller and a change needs no
  // new render.
  const sending = useRef<AbortController>(null);
  const { isBusy, outcome, run } = useWrite<GhostPhotoTransform, BodyPhotoSession, CutPhoto>((transform) => ({
    async before() {
      const photo = await renderNativeGhostPhoto({
        uri: source.uri,
        source: source.source,
        view,
        transform,
        ghostScale,
        ghostVariant: resolveGhostOverlayVariant(sex),
      });
      // Held before the next wait, so the file has an owner if the lookup fails or the editor
      // unmounts meanwhile. If the editor unmounted during the rendering, `hold` deletes the file
      // at once.
      cut.hold(photo);
      // Looked up before anything is sent; afterwards the result could already include this
      // upload.
      return { photo, earlier: await upload.findEarlier() };
    },
    send({ photo }) {
      // Each attempt needs a new controller, since an aborted signal stays aborted.
      sending.current = new AbortController();
      return upload.send(photo, sending.current.signal);
    },
    // After an abort the photo has been discarded, so there is nothing left to prove and the
    // answer is null without a request.
    proof: async ({ earlier }) => (sending.current?.signal.aborted ? null : upload.proof(earlier)),
    onDone(session) {
      // Uses `release`, not `drop`, which would delete the file that the caller is about to
      // receive. After an unmount the result is null, because the cleanup has emptied the holder,
      // and `onPrepared` isn't called.
      const photo = cut.release();
      if (photo) onPrepared(photo, session);
    },
  }));
  const framing = usePhotoFraming(isBusy);
  // Drives the framing advice and the limits of the zoom buttons, while confirming reads
  // `framing.current()`.
  const { committed } = framing;

  // Scrolls the photo into view, because the editor is taller than the content it replaces.
  const frame = useRef<View>(null);
  const scroller = use(PageScroller);
  useEffect(() => showInView(frame, scroller), [scroller]);

  // Aborts the upload of a discarded photo, so that it doesn't slow down the next one.
  useEffect(() => () => sending.current?.abort(), []);

  // Two failures of the rendering step have their own texts: a photo that leaves part of the area
  // below the privacy line uncovered, and a picture that couldn't be drawn. Everything else goes
  // to the caller.
  function messageOf(error: unknown): string {
    if (error instanceof UncutPhotoError) return copy.uncut;
    return error instanceof UndrawnPhotoError ? copy.renderError : onPreparedError(error);
  }

  // Rounded because of floating point: 1.15 * 100 gives 114.99999999999999, which should read 115.
  const percent = String(Math.round(ghostScale * 100));
  // Steps from the `ghostScale` prop, so a second press adds to the first only once the caller has
  // passed the new value back.
  const stepGhost = (step: number) => onGhostScaleChange(stepGhostScale(ghostScale, step));
  return (
    <View style={styles.editor}>
      <PageHeading eyebrow={copy.eyebrow} supportingText={copy.body} title={copy.title} />
      <View ref={frame} style={styles.frame}>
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
        <Text style={textStyles.label}>{withDirectionMark(copy.privacyNote)}</Text>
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
              // Resizes the silhouette and leaves the photo's transform alone.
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
              // Zooms the photo under an unchanged silhouette, with limits and a step separate
              // from those of the silhouette.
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
      <Outcome attempt={outcome?.at} message={outcome?.error ? messageOf(outcome.error) : null} variant="danger" />
      <View style={[RTL_ROW, styles.row]}>
        <Button label={copy.cancel} onPress={onCancel} style={styles.button} variant="secondary" />
        <Button label={copy.confirm} loading={isBusy} onPress={() => run(framing.current())} style={styles.button} />
      </View>
    </View>
  );
}

/**
 * `label` is also the React key, so it must be unique within a row.
 */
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
          onPress={() => {
            // These buttons are made to be pressed several times in a row, so the double-press
            // state is cleared before each action.
            resetDoublePress();
            onPress();
          }}
          style={styles.button}
          variant="secondary"
        />
      ))}
    </View>
  );
}

const { colors, radii, spacing } = korvantaTokens;

/**
 * At its maximum width of 402, the frame loses 1 on each side to the border. That leaves a stage
 * 400 wide and, at 2 / 3, 600 high.
 */
const styles = StyleSheet.create({
  editor: { gap: spacing[4] },
  // The frame has the border, because the stage inside it needs the exact aspect ratio of the output.
  frame: {
    alignSelf: 'center',
    borderColor: colors.lineStrong,
    borderRadius: radii.medium,
    borderWidth: 1,
    maxWidth: 402,
    overflow: 'hidden',
    width: '100%',
  },
  stage: {
    ...DRAG_STYLE,
    aspectRatio: 2 / 3,
    backgroundColor: colors.surfaceSubtle,
    cursor: 'pointer',
    userSelect: 'none',
  },
  layers: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  photo: { height: '100%', width: '100%' },
  controls: { gap: spacing[2] },
  row: { flexWrap: 'wrap', gap: spacing[2] },
  button: { flexBasis: '40%', flexGrow: 1 },
});
