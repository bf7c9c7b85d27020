/*
 * Turns touches and button steps into one photo transform and feeds it to the screen through
 * animated values. Touches on the stage go through `touch`, which starts or continues a drag or
 * pinch and calls `show`; `lift` then ends the gesture and commits. Button steps go through
 * `change`, which shows and commits at once. `live` holds the newest transform throughout, while
 * `committed` is React state and costs a render. Offsets are fractions of the stage, so its size
 * is needed to show them in pixels.
 */
import { useRef, useState } from 'react';
import { Animated, type GestureResponderEvent, type LayoutChangeEvent, type ViewProps } from 'react-native';
import { dragResponder } from '@/design/components/dragResponder';
import { type GhostPoint } from '../ghost/ghostGeometry';
import {
  applyGhostPhotoDrag,
  applyGhostPhotoPinchGesture,
  clampGhostPhotoTransform,
  createGhostPhotoPinchGesture,
  GHOST_EDITOR_DEFAULT_TRANSFORM,
  type GhostPhotoPinchGesture,
  type GhostPhotoTransform,
} from './photoTransform';

/**
 * A drag is recognised by `origin`, a pinch by `initialAngle`.
 */
type Gesture = { from: GhostPoint; origin: GhostPhotoTransform } | GhostPhotoPinchGesture;

/** The stage's size until `onLayout` reports the real one. */
const STAGE = { width: 320, height: 520 };

/** The photo's position, size and rotation. During a gesture, `committed` keeps its old value. */
export function usePhotoFraming(isHeld: boolean) {
  const [committed, setCommitted] = useState(GHOST_EDITOR_DEFAULT_TRANSFORM);
  const live = useRef(GHOST_EDITOR_DEFAULT_TRANSFORM);
  const stage = useRef(STAGE);
  const gesture = useRef<Gesture | null>(null);
  const [shown] = useState(createShownTransform);

  function show(transform: GhostPhotoTransform) {
    live.current = transform;
    shown.set(transform, stage.current);
  }

  function change(transform: Partial<GhostPhotoTransform>) {
    // Starts from `live`, so two steps before the next render add up.
    show(clampGhostPhotoTransform({ ...live.current, ...transform }));
    setCommitted(live.current);
  }

  // When one finger of a pinch lifts, the remaining one matches no branch, so the photo keeps
  // still until a second finger returns or the gesture ends.
  function touch({ nativeEvent }: GestureResponderEvent) {
    if (isHeld) return;
    const [one, other] = nativeEvent.touches.map(({ pageX: x, pageY: y }) => ({ x, y }));
    const known = gesture.current;
    if (one && other) {
      // If one of the two fingers lifts and returns, the pinch continues.
      const pinch =
        known && 'initialAngle' in known
          ? known
          : createGhostPhotoPinchGesture([one, other], live.current, stage.current);
      gesture.current = pinch;
      show(applyGhostPhotoPinchGesture(pinch, [one, other]));
    } else if (one && !known) {
      gesture.current = { from: one, origin: live.current };
    } else if (one && known && 'origin' in known) {
      // Measured from the first touch and applied to `origin`, so the movement isn't summed up
      // event by event.
      const movement = { x: one.x - known.from.x, y: one.y - known.from.y };
      show(applyGhostPhotoDrag(known.origin, movement, stage.current));
    }
  }

  function lift() {
    gesture.current = null;
    setCommitted(live.current);
  }

  const stageProps: ViewProps = {
    onLayout({ nativeEvent: { layout } }: LayoutChangeEvent) {
      // An empty layout would turn every offset into 0 pixels, so the last usable size stays.
      if (layout.width <= 0 || layout.height <= 0) return;
      stage.current = { width: layout.width, height: layout.height };
      // The same fractions are different pixel offsets on a stage of another size.
      show(live.current);
    },
    ...dragResponder,
    onResponderStart: touch,
    onResponderMove: touch,
    onResponderRelease: lift,
    onResponderTerminate: lift,
  };

  return {
    committed,
    /** The latest transform, even during a gesture. */
    current: () => live.current,
    photoStyle: shown.style,
    stageProps,
    zoom: (step: number) => change({ scale: live.current.scale + step }),
    turn: (degrees: number) => change({ rotation: live.current.rotation + degrees }),
    reset: () => change(GHOST_EDITOR_DEFAULT_TRANSFORM),
  };
}

/** Animated values, which move the photo without a re-render. */
function createShownTransform() {
  const [translateX, translateY, degrees] = [0, 0, 0].map((value) => new Animated.Value(value)) as [
    Animated.Value,
    Animated.Value,
    Animated.Value,
  ];
  const scale = new Animated.Value(1);
  const rotate = degrees.interpolate({ inputRange: [-180, 180], outputRange: ['-180deg', '180deg'] });
  // The translation comes first, so it follows the stage's axes whatever the rotation and scale.
  return {
    style: { transform: [{ translateX }, { translateY }, { rotate }, { scale }] },
    set(transform: GhostPhotoTransform, stage: { width: number; height: number }) {
      // An offset of 0.1 is 32 pixels on a stage 320 wide, and 120 on the 1200-pixel canvas.
      translateX.setValue(transform.translateX * stage.width);
      translateY.setValue(transform.translateY * stage.height);
      degrees.setValue(transform.rotation);
      scale.setValue(transform.scale);
    },
  };
}
