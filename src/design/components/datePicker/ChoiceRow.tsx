import { memo, useCallback, useDeferredValue, useEffect, useRef } from 'react';
import {
  type LayoutChangeEvent,
  Pressable,
  ScrollView,
  StyleSheet,
  Text,
  useWindowDimensions,
  View,
} from 'react-native';
import { LTR_LAYOUT, RTL_CENTER_TEXT, RTL_LAYOUT, RTL_ROW, RTL_TEXT } from '../../text/direction';
import { radioGroupKeys, radioKeys } from '../../accessibility/radioKeys';
import { korvantaTokens } from '../../tokens';
import { horizontalWheel } from './horizontalWheel';

export type ChoiceRowProps = {
  label: string;
  values: readonly number[];
  selectedValue: number;
  /** In points at a font scale of 1; it grows with the font scale. */
  choiceWidth: number;
  /**
   * Reserves room for this many choices. Otherwise the row of days would move when a month of another length is
   * selected.
   */
  mostChoices?: number;
  textOf: (value: number) => string;
  spokenTextOf?: (value: number) => string;
  isDisabled?: (value: number) => boolean;
  onSelect: (value: number) => void;
  /** The test id of each choice is this one, followed by a hyphen and the choice's value. */
  testID: string;
};

/** The first render contains only this many choices on each side of the selected one. */
const OPENING_REACH = 12;

const neverDisabled = () => false;

/** A scrolling row of choices that opens at the selected one. */
export function ChoiceRow({
  label,
  values,
  selectedValue,
  choiceWidth,
  mostChoices = values.length,
  textOf,
  spokenTextOf = textOf,
  isDisabled = neverDisabled,
  onSelect,
  testID,
}: ChoiceRowProps) {
  const width = Math.ceil(choiceWidth * Math.max(1, useWindowDimensions().fontScale));
  const step = width + GAP;
  const selectedIndex = values.indexOf(selectedValue);
  const reach = useDeferredValue(values.length, OPENING_REACH);
  const firstShown = Math.max(0, selectedIndex - reach);
  const shownValues = values.slice(firstShown, selectedIndex + reach + 1);
  const hiddenAfter = mostChoices - firstShown - shownValues.length;
  const tabStop = selectedIndex >= 0 ? selectedValue : values.find((value) => !isDisabled(value));

  const scroller = useRef<ScrollView>(null);
  const revealSelected = ({ nativeEvent }: LayoutChangeEvent) => {
    const lineWidth = mostChoices * step - GAP;
    const centreFromRight = Math.max(0, selectedIndex) * step + width / 2;
    const x = EDGE + lineWidth - centreFromRight - nativeEvent.layout.width / 2;
    scroller.current?.scrollTo({ x: Math.max(0, x), animated: false });
  };

  // A stable callback, so that only the choices that change re-render.
  const latestOnSelect = useRef(onSelect);
  useEffect(() => {
    latestOnSelect.current = onSelect;
  });
  const select = useCallback((value: number) => latestOnSelect.current(value), []);

  return (
    <View style={styles.group}>
      <Text style={styles.label}>{label}</Text>
      <ScrollView
        ref={scroller}
        horizontal
        keyboardShouldPersistTaps="handled"
        onLayout={revealSelected}
        showsHorizontalScrollIndicator={false}
        style={styles.scroller}
        contentContainerStyle={styles.content}
        {...horizontalWheel}
      >
        <View
          accessibilityRole="radiogroup"
          accessibilityLabel={label}
          style={[styles.line, { paddingStart: firstShown * step, paddingEnd: hiddenAfter * step }]}
          {...radioGroupKeys}
        >
          {shownValues.map((value) => (
            <Choice
              key={value}
              value={value}
              text={textOf(value)}
              spokenText={spokenTextOf(value)}
              width={width}
              isSelected={value === selectedValue}
              isDisabled={isDisabled(value)}
              isTabStop={value === tabStop}
              onSelect={select}
              testID={`${testID}-${value}`}
            />
          ))}
        </View>
      </ScrollView>
    </View>
  );
}

type ChoiceProps = {
  value: number;
  text: string;
  spokenText: string;
  width: number;
  isSelected: boolean;
  isDisabled: boolean;
  isTabStop: boolean;
  onSelect: (value: number) => void;
  testID: string;
};

const Choice = memo(function Choice(props: ChoiceProps) {
  const { value, text, spokenText, width, isSelected, isDisabled, isTabStop, onSelect, testID } = props;
  return (
    <Pressable
      accessibilityRole="radio"
      accessibilityLabel={spokenText}
      disabled={isDisabled}
      onPress={() => onSelect(value)}
      style={({ pressed }) => [
        styles.choice,
        { width },
        isSelected && styles.selectedChoice,
        isDisabled && styles.disabledChoice,
        pressed && styles.pressedChoice,
      ]}
      testID={testID}
      {...radioKeys(isSelected, isTabStop)}
    >
      <Text numberOfLines={1} style={[styles.text, isSelected && styles.selectedText]}>
        {text}
      </Text>
    </Pressable>
  );
});

const { colors, layout, motion, radii, spacing, typography } = korvantaTokens;

const GAP = spacing[2];
/** The sheet's padding. The row extends over it, so that the choices reach the sheet's edge when they scroll. */
const EDGE = spacing[4];

const styles = StyleSheet.create({
  group: { ...RTL_LAYOUT, gap: spacing[2] },
  label: {
    ...RTL_TEXT,
    color: colors.muted,
    fontFamily: typography.fontFamily.bodyPersian,
    fontSize: typography.fontSize.compact,
    fontWeight: typography.fontWeight.medium,
  },
  // Platforms disagree on scroll offsets in a right-to-left scroll view, so only the row inside it is right-to-left.
  scroller: { ...LTR_LAYOUT, flexGrow: 0, marginHorizontal: -EDGE },
  content: { ...LTR_LAYOUT, flexGrow: 1, paddingHorizontal: EDGE },
  line: { ...RTL_ROW, flexGrow: 1, gap: GAP },
  choice: {
    alignItems: 'center',
    backgroundColor: colors.surfaceRaised,
    borderColor: colors.line,
    borderRadius: radii.medium,
    borderWidth: 1,
    justifyContent: 'center',
    minHeight: layout.minimumTouchTarget,
    // The scroll view clips its overflow, so the focus ring lies inside the choice.
    outlineOffset: -2,
    paddingVertical: spacing[2],
  },
  selectedChoice: { backgroundColor: colors.aquaAtmosphere, borderColor: colors.aqua },
  disabledChoice: { opacity: 0.36 },
  pressedChoice: { opacity: 0.86, transform: [{ scale: motion.pressedScale }] },
  text: {
    ...RTL_CENTER_TEXT,
    color: colors.ink,
    fontFamily: typography.fontFamily.bodyPersian,
    fontSize: typography.fontSize.body,
    lineHeight: 24,
  },
  selectedText: { color: colors.aqua, fontWeight: typography.fontWeight.bold },
});
