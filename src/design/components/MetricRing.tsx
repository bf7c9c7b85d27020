import { FocusedMetricRing } from './FocusedMetricRing';
import { MetricRingContent, type MetricRingContentProps } from './MetricRingContent';

type MetricRingProps = Omit<MetricRingContentProps, 'shownFraction'> & {
  /** Fills the arc from empty each time the screen gains focus. */
  animateOnFocus?: boolean;
  /** Length of the `animateOnFocus` animation, in milliseconds. */
  animationDuration?: number;
};

export function MetricRing({ animateOnFocus = false, animationDuration = 900, ...ring }: MetricRingProps) {
  return animateOnFocus ? (
    <FocusedMetricRing {...ring} animationDuration={animationDuration} />
  ) : (
    <MetricRingContent {...ring} />
  );
}
