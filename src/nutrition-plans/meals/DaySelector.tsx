/*
 * Lays out a plan's days as a horizontal row of tabs and keeps the selected one centred. The
 * parent owns the selection: a press only reports a `day_index` through `onSelect`, and the
 * highlight moves once that value comes back as `selectedDayIndex`. Two refs, one on the scroll
 * view and one on the selected tab, feed the centring, which runs on layout and after a change of
 * selection.
 */
import { useEffect, useRef } from 'react';
import { Pressable, ScrollView, StyleSheet, Text, type View } from 'react-native';
import { inWords } from '@/core/calendar/inWords';
import { formatPersianDate, KORVANTA_WEEKDAY_LABELS_FA } from '@/core/calendar/tehranTime';
import { announcedState } from '@/design/accessibility/announcedState';
import { centreInStrip } from '@/design/components/centreInStrip';
import { getRowDirectionStyle, RTL_CENTER_TEXT } from '@/design/text/direction';
import { unbroken } from '@/design/text/figureText';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type NutritionPlanDay } from '../plans/nutritionPlanRecords';

type DaySelectorProps = {
  /**
   * May come in any order. The tabs are sorted by `day_index` on a copy, because `sort` works in
   * place and would reorder the caller's array.
   */
  days: readonly NutritionPlanDay[];
  /**
   * Compared with `day_index`, not with a position in `days`. If no day matches, no tab is
   * highlighted.
   */
  selectedDayIndex: number;
  onSelect: (dayIndex: number) => void;
};

/** The plan's days as tabs, in a scrolling strip as wide as the card. */
export function DaySelector({ days, selectedDayIndex, onSelect }: DaySelectorProps) {
  const strip = useRef<ScrollView>(null);
  // Only the selected tab receives this ref, so it moves along with the selection.
  const selectedTab = useRef<View>(null);
  const showSelected = () => centreInStrip(strip.current, selectedTab.current);
  // React attaches refs before it runs effects, so `selectedTab` is already the new tab here.
  useEffect(showSelected, [selectedDayIndex]);
  return (
    <ScrollView
      ref={strip}
      accessibilityLabel="روزهای برنامه"
      accessibilityRole="tablist"
      contentContainerStyle={[styles.days, getRowDirectionStyle()]}
      horizontal
      onLayout={showSelected}
      showsHorizontalScrollIndicator={false}
      style={styles.strip}
    >
      {[...days]
        .sort((one, other) => one.day_index - other.day_index)
        .map(({ day_index, plan_date }) => {
          const isSelected = day_index === selectedDayIndex;
          // If there is no weekday label for a `day_index`, the tab shows a number counted from
          // one: index 9 would read as day 10.
          return (
            <Pressable
              key={day_index}
              ref={isSelected ? selectedTab : undefined}
              accessibilityRole="tab"
              {...announcedState({ selected: isSelected })}
              onPress={() => onSelect(day_index)}
              style={({ pressed }) => [styles.day, isSelected && styles.selectedDay, pressed && styles.pressed]}
            >
              <Text style={[textStyles.text, styles.weekday, isSelected && styles.selectedWeekday]}>
                {KORVANTA_WEEKDAY_LABELS_FA[day_index] ?? `روز ${day_index + 1}`}
              </Text>
              <Text style={[textStyles.label, styles.date]}>
                {unbroken(inWords(plan_date, formatPersianDate) ?? plan_date)}
              </Text>
            </Pressable>
          );
        })}
    </ScrollView>
  );
}

const { colors, layout, radii, spacing, typography } = korvantaTokens;

/**
 * The strip's negative margin and the content's equal padding cancel out, so the first tab keeps
 * its place while the others can scroll through the margin.
 */
const styles = StyleSheet.create({
  strip: { flexGrow: 0, marginHorizontal: -spacing[4] },
  days: { gap: spacing[2], paddingHorizontal: spacing[4] },
  day: {
    alignItems: 'center',
    backgroundColor: colors.surfaceSubtle,
    borderColor: colors.line,
    borderRadius: radii.medium,
    borderWidth: 1,
    justifyContent: 'center',
    minHeight: layout.minimumTouchTarget,
    paddingHorizontal: spacing[3],
    paddingVertical: spacing[2],
  },
  selectedDay: { backgroundColor: colors.teal, borderColor: colors.aqua },
  pressed: { opacity: 0.8 },
  weekday: { ...RTL_CENTER_TEXT, fontWeight: typography.fontWeight.bold },
  selectedWeekday: { color: colors.aqua },
  date: { ...RTL_CENTER_TEXT },
});
