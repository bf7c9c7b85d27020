/*
 * Slides its content in from below while `isShown` is true and out again when it turns false, by
 * switching between two sets of keyframes.
 */
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { korvantaTokens } from '../tokens';
import { type SlidingUpProps } from './SlidingUp';

/** A CSS animation, which stays smooth while the page is busy rendering the content. */
export function SlidingUp({ isShown, style, ...viewProps }: SlidingUpProps) {
  return <View {...viewProps} style={[style, isShown ? styles.coming : styles.going]} />;
}

const above = { transform: 'translateY(0)' };
/**
 * Percentages refer to the element's own height, so nothing has to be measured.
 */
const below = { transform: 'translateY(100%)' };

/**
 * 'both' holds the last keyframe after the end; without it, content that has slid out would jump
 * back into view.
 */
const slide = {
  animationDuration: `${korvantaTokens.motion.mediumMs}ms`,
  animationFillMode: 'both',
  animationTimingFunction: 'cubic-bezier(0.33, 1, 0.68, 1)',
};

const styles = StyleSheet.create({
  coming: { ...slide, animationKeyframes: { from: below, to: above } } as ViewStyle,
  going: { ...slide, animationKeyframes: { from: above, to: below } } as ViewStyle,
});
