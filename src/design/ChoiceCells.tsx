/*
 * Shows the answers to one question as pressable cells and leaves their arrangement in rows to
 * `CellRows`. The component holds no selection of its own: `choice` reads the props and returns
 * what the group and each option spread onto their views, along with the test for the selected
 * value. Each render asks that test again for the cell and for its label, so both change together
 * when the owner passes a new value.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { CellRows } from './CellRows';
import { choice, type ChoiceOption, type ChoiceProps } from './choice';
import { useTextDirection } from './pageDirection';
import { textStyles } from './textStyles';
import { korvantaTokens } from './tokens';

type CellOption<Value extends string | number> = ChoiceOption<Value> & {
  /** A second, smaller line: the Latin name, a date. */
  note?: string;
};

type ChoiceCellsProps<Value extends string | number> = ChoiceProps<Value, CellOption<Value>> & {
  /** Two or three short answers share a line, more stand two by two. */
  columns?: 1 | 2 | 3;
};

/** Answers to a question, in columns. What narrows a list are `FilterPills`; what changes a view, `SegmentedControl`. */
export function ChoiceCells<Value extends string | number>(props: ChoiceCellsProps<Value>) {
  // `choice` below gets the whole `props`, so the default for `disabled` counts only for the
  // dimming done here.
  const { options, disabled = false, style } = props;
  // Left out, `columns` follows the number of options: three stand in one line of three, any other
  // number in twos, so four fill two rows.
  const { columns = options.length === 3 ? 3 : 2 } = props;
  const { group, option, isSelected } = choice(props);
  const textDirection = useTextDirection(undefined, 'center');
  return (
    <View {...group} style={style}>
      <CellRows
        columns={columns}
        fontSize={textStyles.text.fontSize}
        gap={spacing[2]}
        inset={INSET + 1}
        texts={options.map(({ label }) => label)}
        cells={options.map((each) => (
          <Pressable
            key={each.value}
            {...option(each)}
            style={({ pressed }) => [
              styles.cell,
              isSelected(each.value) && styles.selectedCell,
              pressed && styles.pressedCell,
              disabled && styles.disabledCell,
            ]}
          >
            <Text style={[textStyles.text, textDirection, isSelected(each.value) && styles.selectedLabel]}>
              {each.label}
            </Text>
            {each.note ? <Text style={[textStyles.label, textDirection]}>{each.note}</Text> : null}
          </Pressable>
        ))}
      />
    </View>
  );
}

const { colors, layout, radii, spacing, typography } = korvantaTokens;

/**
 * The cell's side padding and the inset told to `CellRows` both come from here. The latter adds 1
 * for the cell's border, so a new border width has to be carried over there.
 */
const INSET = spacing[2];

/**
 * The cell lists pressed before disabled, and both set `opacity`, so 0.52 wins over 0.8 when both
 * apply.
 */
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
  selectedLabel: { color: colors.aqua, fontWeight: typography.fontWeight.bold },
});
