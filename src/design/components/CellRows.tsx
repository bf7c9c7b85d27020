/*
 * Lays out ready-made cells in rows of equal columns. The cells are wrapped in flexible views, cut
 * into lines by `inGroups`, and a line of four is cut again into two pairs that can wrap as units.
 * The word measurements go to `useWordRoom`, whose style is shared by the cells, the pairs and the
 * empty fillers.
 */
import { type ReactElement } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { type Direction, getRowDirectionStyle } from '../text/direction';
import { useDirection } from '../text/pageDirection';
import { pairStyle, useWordRoom, type WordRoom } from '../text/wordRoom';

type CellRowsProps = WordRoom & {
  /**
   * Each element needs a unique key: it becomes the key of the cell's wrapper, and the first key
   * of a group names the group.
   */
  cells: readonly ReactElement[];
  columns: number;
  gap: number;
  direction?: Direction;
};

/**
 * Cells are equally wide, unless a long word needs more room. A row of four that doesn't fit becomes two rows of two.
 */
export function CellRows({ cells, columns: mostColumns, gap, direction, ...words }: CellRowsProps) {
  const isNarrow = useWindowDimensions().width < 360;
  // Only four columns are reduced. At a width of 359 four become two, while three stay three; at
  // 360 four stay four.
  const columns = isNarrow && mostColumns === 4 ? 2 : mostColumns;
  const wordRoom = useWordRoom(words);
  const cellStyle = [styles.cell, wordRoom];
  const row = [getRowDirectionStyle(useDirection(direction)), { gap }];
  const renderedCells = cells.map((cell) => (
    <View key={cell.key} style={cellStyle}>
      {cell}
    </View>
  ));
  // With several lines, empty cells fill the last one to keep the columns aligned: five cells in
  // two columns give lines of 2, 2 and 1, and one filler. A single short line gets none, so its
  // cells stretch over the whole width.
  return (
    <View style={{ gap }}>
      {inGroups(renderedCells, columns).map((line) => (
        <View key={line[0]?.key} style={[row, styles.line]}>
          {line.length === 4
            ? inGroups(line, 2).map((pair) => (
                <View key={pair[0]?.key} style={[row, styles.pair, pairStyle(wordRoom, gap)]}>
                  {pair}
                </View>
              ))
            : line}
          {cells.length > columns &&
            Array.from({ length: columns - line.length }, (_, empty) => <View key={empty} style={cellStyle} />)}
        </View>
      ))}
    </View>
  );
}

/**
 * Keeps the order, and the last group may be shorter: five items by two give 2, 2 and 1. An empty
 * list gives no groups. `size` must be above zero, or the loop would never end.
 */
function inGroups<Item>(items: readonly Item[], size: number): Item[][] {
  const groups: Item[][] = [];
  for (let start = 0; start < items.length; start += size) groups.push(items.slice(start, start + size));
  return groups;
}

const styles = StyleSheet.create({
  line: { flexWrap: 'wrap' },
  pair: { flexGrow: 1, flexShrink: 1 },
  cell: { flexBasis: 0, flexGrow: 1, flexShrink: 1 },
});
