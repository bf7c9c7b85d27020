/*
 * Lets the member take a suggested set of weekdays or put together their own. The weekdays belong
 * to the parent and travel through `selectedWeekdays` and `onChange`; the state here is whether
 * the list of own days is open, and for which number of training days. The suggestions and the
 * entry for own days form one single choice, and `OwnWeekdays` appears below it as a multiple
 * choice while that entry is selected. As long as no weekday is selected, the recommended set
 * looks selected without the parent being told.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { KORVANTA_WEEKDAY_LABELS_FA } from '@/core/calendar/tehranTime';
import { CellRows } from '@/design/components/CellRows';
import { choice } from '@/design/components/choice';
import { ChoiceCell } from '@/design/components/ChoiceCells';
import { dottedFacts } from '@/design/text/figureText';
import { formatPersianNumber } from '@/design/text/persianNumber';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import {
  getPrimaryTrainingWeekdayPreset,
  getTrainingWeekdayPresets,
  isTrainingWeekdayPreset,
  preferredWeekdays,
} from '@/core/profile/profileOptions';

type TrainingWeekdaySelectorProps = {
  trainingDays: number;
  /** From 0 (Saturday) to 6 (Friday). */
  selectedWeekdays: readonly number[];
  onChange: (weekdays: number[]) => void;
  error?: string;
};

const TITLE = 'روزهای تمرینت';
const OWN_DAYS = 'روزهای دلخواه';
/**
 * Can't collide with the value of a suggestion, which consists of weekday numbers, such as
 * "0,2,4".
 */
const CUSTOM = 'custom';

/**
 * Copies first, because `sort` changes the array it is called on, and this one belongs to the
 * caller.
 */
const ascending = (weekdays: readonly number[]) => [...weekdays].sort((first, second) => first - second);
const nameOf = (weekday: number) => KORVANTA_WEEKDAY_LABELS_FA[weekday] ?? String(weekday);
const namesOf = (weekdays: readonly number[]) => dottedFacts(weekdays.map(nameOf));
/**
 * The days off, in the order of `preferredWeekdays`: [0, 1, 2, 4, 5] leaves 3 and 6, Tuesday and
 * Friday.
 */
const restOf = (weekdays: readonly number[]) => preferredWeekdays.filter((weekday) => !weekdays.includes(weekday));

/** Selects the weekdays for training. Renders nothing unless the member trains two to five days a week. */
export function TrainingWeekdaySelector({
  trainingDays,
  selectedWeekdays,
  onChange,
  error,
}: TrainingWeekdaySelectorProps) {
  // Starts open if the weekdays already held match no suggestion, since no cell would show them
  // otherwise. The initial value counts for the first render only, so a later change of
  // `trainingDays` is noticed by comparing it with the number kept here. Setting the state during
  // rendering makes React render again at once, before an outdated open list can appear. Storing
  // the new number is what ends that repetition.
  const [custom, setCustom] = useState({
    trainingDays,
    isOpen: selectedWeekdays.length > 0 && !isTrainingWeekdayPreset(trainingDays, selectedWeekdays),
  });
  // `Object.is`, because `trainingDays` is NaN while its field is empty.
  if (!Object.is(custom.trainingDays, trainingDays)) setCustom({ trainingDays, isOpen: false });

  // The early return has to stay below `useState`, because React needs the same hooks in the same
  // order in each render.
  const recommended = getPrimaryTrainingWeekdayPreset(trainingDays);
  if (!recommended) return null;

  const shown = selectedWeekdays.length > 0 ? selectedWeekdays : recommended;
  // `choice` compares strings, so each set is identified by its joined weekdays. The selection is
  // sorted before it is joined: [4, 0, 2] becomes "0,2,4". This matches only if the presets list
  // their weekdays in ascending order.
  const options = getTrainingWeekdayPresets(trainingDays).map((weekdays) => ({
    value: weekdays.join(),
    label: namesOf(weekdays),
    weekdays,
  }));
  const customOption = { value: CUSTOM, label: 'روزهای تمرین را خودم انتخاب می‌کنم' };
  const { group, option, isSelected } = choice({
    accessibilityLabel: TITLE,
    options: [...options, customOption],
    selectedValue: custom.isOpen ? CUSTOM : ascending(shown).join(),
    // Does nothing, because the cells of this group have their own `onPress`. It comes after the
    // spread of `option(...)` and so takes precedence over one from there.
    onChange: () => undefined,
  });

  // Closes the list of own days and reports a copy, as the preset is readonly and shared. It also
  // runs for a suggestion that already looks selected, which is how the recommended days get into
  // the form.
  function choose(weekdays: readonly number[]) {
    setCustom({ trainingDays, isOpen: false });
    onChange([...weekdays]);
  }

  // While the list of own days is open, the real selection counts, and this can be 0. While it is
  // closed, the recommended days count too, so that the number agrees with the cell that looks
  // selected.
  const chosenCount = (custom.isOpen ? selectedWeekdays : shown).length;
  return (
    <View style={styles.selector}>
      <View>
        <Text accessibilityRole="header" aria-level={3} style={textStyles.name}>
          {TITLE}
        </Text>
        <Text style={textStyles.mutedText}>
          یکی از برنامه‌های پیشنهادی کروانتا را انتخاب کن یا روزها را خودت تعیین کن.
        </Text>
      </View>
      <View {...group} style={styles.cells}>
        <CellRows
          {...cellWords}
          columns={2}
          texts={options.map(({ label }) => label)}
          cells={options.map((preset) => (
            <ChoiceCell
              key={preset.value}
              {...option(preset)}
              badge={preset.weekdays === recommended ? 'پیشنهاد کروانتا' : undefined}
              isSelected={isSelected(preset.value)}
              label={preset.label}
              note={trainingDays === 5 ? `استراحت: ${namesOf(restOf(preset.weekdays))}` : undefined}
              // `choice` ignores a press on a selected option, but the recommended days look selected before they are
              // chosen.
              onPress={() => choose(preset.weekdays)}
            />
          ))}
        />
        <ChoiceCell
          {...option(customOption)}
          isSelected={custom.isOpen}
          label={customOption.label}
          onPress={() => setCustom({ trainingDays, isOpen: true })}
        />
      </View>
      {custom.isOpen && (
        <OwnWeekdays onChange={onChange} selectedWeekdays={selectedWeekdays} trainingDays={trainingDays} />
      )}
      <Text accessibilityLiveRegion="polite" style={textStyles.label}>
        {`${formatPersianNumber(chosenCount)} از ${formatPersianNumber(trainingDays)} روز انتخاب شده`}
      </Text>
      {error ? (
        <Text accessibilityRole="alert" style={[textStyles.label, styles.error]}>
          {error}
        </Text>
      ) : null}
    </View>
  );
}

/** Once `trainingDays` weekdays are selected, the others are disabled. */
function OwnWeekdays({ trainingDays, selectedWeekdays, onChange }: Omit<TrainingWeekdaySelectorProps, 'error'>) {
  // `>=` covers a selection that is larger than the limit as well: days can then only be taken out
  // until there is room again.
  const isFull = selectedWeekdays.length >= trainingDays;
  const options = preferredWeekdays.map((value) => ({ value, label: nameOf(value) }));
  const { group, option, isSelected } = choice({
    accessibilityLabel: OWN_DAYS,
    multiple: true,
    options,
    selectedValues: selectedWeekdays,
    // Sorts only after an addition, since the new day can belong anywhere: 0 added to [2, 6] must
    // give [0, 2, 6]. Taking a day out of a sorted list leaves it sorted.
    onChange: (weekdays) => onChange(weekdays.length > selectedWeekdays.length ? ascending(weekdays) : weekdays),
  });
  return (
    <View {...group} style={styles.cells}>
      <Text style={textStyles.text}>{OWN_DAYS}</Text>
      <CellRows
        {...cellWords}
        columns={3}
        texts={options.map(({ label }) => label)}
        cells={options.map((weekday) => {
          // Selected days stay enabled when the limit is reached. Otherwise the member couldn't
          // take one out to replace it with another.
          const isDisabled = isFull && !isSelected(weekday.value);
          return (
            <ChoiceCell
              key={weekday.value}
              {...option(weekday)}
              aria-disabled={isDisabled}
              disabled={isDisabled}
              isSelected={isSelected(weekday.value)}
              label={weekday.label}
            />
          );
        })}
      />
    </View>
  );
}

const { colors, spacing } = korvantaTokens;

const cellWords = { fontSize: textStyles.text.fontSize, gap: spacing[2], inset: spacing[2] + 1 };

const styles = StyleSheet.create({
  selector: { gap: spacing[3] },
  cells: { gap: spacing[2] },
  error: { color: colors.danger },
});
