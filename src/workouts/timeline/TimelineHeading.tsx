/*
 * Holds two pieces that the timeline's views share: a small section header with optional content
 * below it, and a labelled line for a date.
 */
import { type ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { SectionHeader } from '@/design';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { formatWorkoutDate } from './workoutDate';

type HeadingProps = { title: string; eyebrow?: string; children?: ReactNode };

export const TimelineHeading = ({ title, eyebrow = 'برنامه تمرینی', children }: HeadingProps) => (
  <View style={styles.heading}>
    <SectionHeader small eyebrow={eyebrow} title={title} />
    {children}
  </View>
);

/** Renders nothing if the date is missing or invalid. */
export function DateLine({ label, date }: { label: string; date?: string | null }) {
  // The `&&` keeps a missing or empty date away from `formatWorkoutDate`. A date that can't be
  // formatted leaves `text` falsy as well.
  const text = date && formatWorkoutDate(date);
  return text ? <Text style={textStyles.label}>{`${label}: ${text}`}</Text> : null;
}

const styles = StyleSheet.create({ heading: { gap: korvantaTokens.spacing[1] } });
