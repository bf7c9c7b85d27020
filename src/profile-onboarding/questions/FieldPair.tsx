import { type ReactElement } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { RTL_ROW } from '@/design/text/direction';
import { korvantaTokens } from '@/design/tokens';

/** Two short fields in a row, which wrap if a large font scale leaves no room for their labels. */
export function FieldPair({ children }: { children: [ReactElement, ReactElement] }) {
  const room = { minWidth: 120 * useWindowDimensions().fontScale };
  return (
    <View style={styles.pair}>
      {children.map((field, index) => (
        <View key={index} style={[styles.field, room]}>
          {field}
        </View>
      ))}
    </View>
  );
}

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({
  pair: { ...RTL_ROW, flexWrap: 'wrap', gap: spacing[3], rowGap: spacing[4] },
  field: { flexBasis: 0, flexGrow: 1, flexShrink: 1 },
});
