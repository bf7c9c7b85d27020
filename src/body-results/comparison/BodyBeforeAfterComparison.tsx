/*
 * Compares two photo sessions by showing the earlier photo left of a divider and the later one
 * right of it. `BodyBeforeAfterComparison` owns the chosen camera angle and the divider's
 * position, and `Stage` turns touches, key presses and screen reader actions into new positions.
 * `Stage` also measures its width and hands it to the content, which needs it to keep both photos
 * aligned. The stage is laid out from left to right, so positions count from the left although the
 * page is right-to-left.
 */
import { useState } from 'react';
import { type GestureResponderEvent, Image, StyleSheet, Text, View } from 'react-native';
import { bodyPhotoCopy } from '@/body-capture/bodyPhotoCopy';
import { type BodyPhotoItem, type BodyPhotoView, bodyPhotoViews } from '@/body-capture/session/bodyPhotoRecords';
import { FilterPills } from '@/design';
import { DRAG_STYLE, dragResponder } from '@/design/components/dragResponder';
import { RTL_CENTER_TEXT, RTL_ROW, RTL_TEXT } from '@/design/text/direction';
import { figureText } from '@/design/text/figureText';
import { DirectionArea } from '@/design/text/pageDirection';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type BodyPhotoUris } from '../photos/privateBodyPhotos';
import { adjustable } from './adjustable';

type BodyBeforeAfterComparisonProps = {
  /**
   * These lists tell which angles a session has, even before the photos themselves have arrived as
   * URIs.
   */
  beforePhotos: readonly BodyPhotoItem[];
  afterPhotos: readonly BodyPhotoItem[];
  /** By camera angle (front, side, back). An angle is missing until its photo has been downloaded. */
  beforePhotoUris: BodyPhotoUris;
  afterPhotoUris: BodyPhotoUris;
  previousDate: string;
  currentDate: string;
};

const viewNames = bodyPhotoCopy.views;

/** Lays the photos of two sessions on top of each other, with a draggable divider between before and after. */
export function BodyBeforeAfterComparison({ beforePhotos, afterPhotos, ...photos }: BodyBeforeAfterComparisonProps) {
  // Holds the member's wish, which may not be on offer; `view` below is the angle that is really
  // shown.
  const [chosenView, setChosenView] = useState<BodyPhotoView>('front');
  // In percent. It belongs to no single angle, so the divider stays where it is when another angle
  // is chosen.
  const [position, setPosition] = useState(50);
  const has = (list: readonly BodyPhotoItem[], view: BodyPhotoView) => list.some((photo) => photo.view === view);
  // An angle is offered if at least one session has it, so a member can choose one that has no
  // pair and then sees the text about the missing pair.
  const offered = bodyPhotoViews.filter((view) => has(beforePhotos, view) || has(afterPhotos, view));
  // Falls back to the first offered angle: with only side and back on offer, the initial `front`
  // becomes `side`. The state isn't changed, so the wish counts again once its angle is offered.
  const view = offered.includes(chosenView) ? chosenView : (offered[0] ?? 'front');
  const before = photos.beforePhotoUris[view];
  const after = photos.afterPhotoUris[view];
  // True if both sessions have this angle but a URI is still missing. If one session lacks the
  // angle, no pair can come, so no loading text is shown.
  const isArriving = has(beforePhotos, view) && has(afterPhotos, view) && !(before && after);

  return (
    <View style={styles.comparison}>
      <View>
        <Text style={textStyles.eyebrow}>گذار تصویری</Text>
        <Text accessibilityRole="header" aria-level={3} style={textStyles.sectionTitle}>
          قبل و بعد
        </Text>
        <Text style={textStyles.label}>مشاهدهٔ تصویری از عکس‌های استاندارد؛ اندازه‌گیری مستقیم اندازهٔ عضله نیست.</Text>
      </View>
      <FilterPills
        accessibilityLabel="نمای مقایسهٔ قبل و بعد"
        onChange={setChosenView}
        options={offered.map((value) => ({ value, label: viewNames[value] }))}
        selectedValue={view}
      />
      <Stage onMove={setPosition} position={position}>
        {(width) =>
          before && after ? (
            <>
              <Image resizeMode="contain" source={{ uri: before }} style={styles.photo} />
              <View style={[styles.afterPart, { start: `${position}%` }]}>
                <Image resizeMode="contain" source={{ uri: after }} style={[styles.afterPhoto, { width }]} />
              </View>
              <View style={[styles.divider, { start: `${position}%` }]} />
              <PhotoLabel date={photos.previousDate} label="قبل" style={styles.beforeLabel} />
              <PhotoLabel date={photos.currentDate} label="بعد" style={styles.afterLabel} />
            </>
          ) : (
            <Text style={[textStyles.mutedText, RTL_CENTER_TEXT, styles.unavailable]}>
              {`جفت عکس نمای ${viewNames[view]} برای این مقایسه در دسترس نیست.`}
            </Text>
          )
        }
      </Stage>
      <View style={[RTL_ROW, styles.position]}>
        <Text style={textStyles.label}>میزان نمایش</Text>
        <DirectionArea direction="ltr" style={styles.track}>
          <View style={[styles.fill, { width: `${position}%` }]} />
        </DirectionArea>
        <Text style={textStyles.label}>{figureText(position, { unit: '٪' })}</Text>
      </View>
      {isArriving && <Text style={textStyles.label}>در حال دریافت نسخهٔ خصوصی عکس‌ها…</Text>}
    </View>
  );
}

/** How far one key press or screen reader action moves the divider, in percent. */
const STEP = 5;

/**
 * Keeps each new position a whole number from 0 to 100. A step of 5 from 98 gives 103 and is held
 * at 100.
 */
const held = (position: number) => Math.min(100, Math.max(0, Math.round(position)));

type StageProps = {
  /** The divider's distance from the left, in percent of the width. */
  position: number;
  onMove: (position: number) => void;
  /**
   * A function, because the later photo needs the stage's width in pixels. Its container shrinks
   * with the divider, so a relative width would shrink the photo too. On a stage of 300 at
   * position 40, the container is 180 wide, and the photo stays 300 wide with its left 120 cut
   * off.
   */
  children: (width: number) => React.ReactNode;
};

function Stage({ position, onMove, children }: StageProps) {
  // Starts at 1 and isn't set below it, so that `follow` can't divide by zero before the layout is
  // known.
  const [width, setWidth] = useState(1);
  // Runs at the first touch as well as on each move, so a plain tap also moves the divider. A
  // touch at 75 on a width of 300 gives 25.
  const follow = ({ nativeEvent }: GestureResponderEvent) => onMove(held((nativeEvent.locationX / width) * 100));
  return (
    <DirectionArea
      accessible
      accessibilityLabel="موقعیت مقایسهٔ قبل و بعد"
      accessibilityRole="adjustable"
      aria-valuemax={100}
      aria-valuemin={0}
      aria-valuenow={position}
      {...dragResponder}
      {...adjustable((steps) => onMove(held(position + steps * STEP)))}
      direction="ltr"
      onLayout={({ nativeEvent }) => setWidth(Math.max(1, nativeEvent.layout.width))}
      onResponderMove={follow}
      onResponderStart={follow}
      style={styles.stage}
    >
      {/* With `pointerEvents: 'none'`, `locationX` is relative to the stage and not to one of its parts. */}
      <View style={styles.parts}>{children(width)}</View>
    </DirectionArea>
  );
}

/**
 * `style` sets the side: the earlier photo's label sits at the start and the later one's at the
 * end, which match the halves they describe.
 */
function PhotoLabel({ label, date, style }: { label: string; date: string; style: object }) {
  return (
    <View style={[styles.photoLabel, style]}>
      <Text style={[textStyles.text, RTL_TEXT]}>{label}</Text>
      <Text style={[textStyles.label, RTL_TEXT]}>{date}</Text>
    </View>
  );
}

const { colors, radii, spacing } = korvantaTokens;

/**
 * `stage` and `parts` depend on each other: the parts fill the stage and let touches through, so
 * that the stage receives them. The divider is 2 wide and moved back by 1, which centres it on the
 * edge between the photos.
 */
const styles = StyleSheet.create({
  comparison: { gap: spacing[3] },
  stage: {
    ...DRAG_STYLE,
    aspectRatio: 0.8,
    backgroundColor: colors.surfaceSubtle,
    borderRadius: radii.medium,
    cursor: 'pointer',
    overflow: 'hidden',
    userSelect: 'none',
    width: '100%',
  },
  parts: { ...StyleSheet.absoluteFill, justifyContent: 'center', pointerEvents: 'none' },
  photo: { height: '100%', width: '100%' },
  afterPart: {
    backgroundColor: colors.surfaceSubtle,
    bottom: 0,
    end: 0,
    overflow: 'hidden',
    position: 'absolute',
    top: 0,
  },
  // An inline `width` makes it as wide as the stage, so that both photos align.
  afterPhoto: { bottom: 0, end: 0, height: '100%', position: 'absolute', top: 0 },
  divider: {
    backgroundColor: '#ffffff',
    bottom: 0,
    boxShadow: '0 0 8px rgba(0,0,0,0.5)',
    marginStart: -1,
    position: 'absolute',
    top: 0,
    width: 2,
  },
  photoLabel: {
    backgroundColor: colors.mediaOverlay,
    borderRadius: radii.small,
    bottom: spacing[3],
    paddingHorizontal: spacing[3],
    paddingVertical: spacing[1],
    position: 'absolute',
  },
  beforeLabel: { start: spacing[3] },
  afterLabel: { end: spacing[3] },
  unavailable: { padding: spacing[5] },
  position: { alignItems: 'center', gap: spacing[3] },
  track: {
    backgroundColor: colors.progressTrack,
    borderRadius: radii.pill,
    flex: 1,
    height: 4,
    overflow: 'hidden',
  },
  fill: { backgroundColor: colors.aqua, height: '100%' },
});
