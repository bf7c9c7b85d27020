/*
 * Shows the options of a question as a grid of pressable cells. `choice` turns the props into
 * accessibility and press props for the group and for each option, `CellRows` arranges the cells,
 * and `ChoiceCell` draws one of them. The selection comes in through props and is not stored here.
 * `ChoiceCell` can also be used alone, as long as the caller supplies the same press props and
 * `isSelected`.
 */
import { Pressable, type PressableProps, StyleSheet, Text, View } from 'react-native';
import { withDirectionMark } from '../text/direction';
import { useDirection, useTextDirection } from '../text/pageDirection';
import { textStyles } from '../text/textStyles';
import { korvantaTokens } from '../tokens';
import { choice, type ChoiceOption, type ChoiceProps } from './choice';
import { CellRows } from './CellRows';

type CellText = {
  label: string;
  /** A second, smaller line, such as a Latin name or a date. */
  note?: string;
  /** Shown above the label, for a recommended answer. */
  badge?: string;
};

/**
 * Joins what `choice` needs to know about an option with the texts that only the cell shows.
 */
type CellOption<Value extends string | number> = ChoiceOption<Value> & CellText;

type ChoiceCellsProps<Value extends string | number> = ChoiceProps<Value, CellOption<Value>> & {
  /** By default 3 for three options, otherwise 2. */
  columns?: 1 | 2 | 3;
};

/** Answers to a question, in columns. To filter a list use `FilterPills`, to switch a view `SegmentedControl`. */
export function ChoiceCells<Value extends string | number>(props: ChoiceCellsProps<Value>) {
  // `props` stays whole instead of being destructured in the signature, because `choice` takes all
  // of it, including the fields for single or multiple choice.
  const { options, style } = props;
  // Three options fit one line of three. Four give two lines of two, and five give 2, 2 and 1,
  // where `CellRows` fills the gap.
  const { columns = options.length === 3 ? 3 : 2 } = props;
  // `group` goes on the outer view and `option(each)` on a cell. `isSelected` is asked separately,
  // because the cell needs a plain boolean for its colours.
  const { group, option, isSelected } = choice(props);
  return (
    <View {...group} style={style}>
      <CellRows
        columns={columns}
        fontSize={textStyles.text.fontSize}
        gap={spacing[2]}
        inset={INSET + 1}
        texts={options.map(({ label }) => label)}
        cells={options.map((each) => (
          <ChoiceCell
            key={each.value}
            {...option(each)}
            badge={each.badge}
            isSelected={isSelected(each.value)}
            label={each.label}
            note={each.note}
          />
        ))}
      />
    </View>
  );
}

/**
 * `children` and `style` are left out because the cell sets both itself; other press props pass
 * straight to the `Pressable`.
 */
type ChoiceCellProps = CellText & { isSelected: boolean } & Omit<PressableProps, 'children' | 'style'>;

/** A single cell, for other layouts than `ChoiceCells`. `choice()` returns its press and accessibility props. */
export function ChoiceCell({ label, note, badge, isSelected, ...pressableProps }: ChoiceCellProps) {
  // The direction here is for the mark added to the label, while `textDirection` styles the texts
  // and centres them.
  const direction = useDirection();
  const textDirection = useTextDirection(undefined, 'center');
  return (
    <Pressable
      {...pressableProps}
      style={({ pressed }) => [
        styles.cell,
        isSelected && styles.selectedCell,
        pressed && styles.pressedCell,
        pressableProps.disabled && styles.disabledCell,
      ]}
    >
      {badge ? <Text style={[textStyles.label, textDirection, styles.badge]}>{badge}</Text> : null}
      <Text style={[textStyles.text, textDirection, isSelected && styles.selectedLabel]}>
        {withDirectionMark(label, direction)}
      </Text>
      {note ? <Text style={[textStyles.label, textDirection]}>{note}</Text> : null}
    </Pressable>
  );
}

/**
 * These constants stand below the components that use them. That works because they are read
 * during rendering, but `INSET` and `styles` need `spacing` at once and must stay after this line.
 */
const { colors, layout, radii, spacing, typography } = korvantaTokens;

/**
 * The horizontal padding of a cell. `ChoiceCells` passes one more to `CellRows`, for the cell's
 * border of one point, so a change of `borderWidth` must be repeated there.
 */
const INSET = spacing[2];

const styles = StyleSheet.create({
  cell: {
    alignItems: 'center',
    backgroundColor: colors.surfaceSubtle,
    borderColor: colors.line,
    borderRadius: radii.medium,
    borderWidth: 1,
    flexGrow: 1,
    justifyContent: 'center',
    minHeight: layout.minimumTouchTarget,
    paddingHorizontal: INSET,
    paddingVertical: spacing[2],
  },
  selectedCell: { backgroundColor: colors.teal, borderColor: colors.aqua },
  pressedCell: { opacity: 0.8 },
  disabledCell: { opacity: 0.52 },
  badge: { color: colors.aqua, fontWeight: typography.fontWeight.bold },
  selectedLabel: { color: colors.aqua, fontWeight: typography.fontWeight.bold },
});
