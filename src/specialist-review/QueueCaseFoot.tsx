import { type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/design';
import { RTL_ROW } from '@/design/text/direction';
import { korvantaTokens } from '@/design/tokens';

type QueueCaseFootProps = {
  /** How the case stands. */
  state: ReactNode;
  label: string;
  disabled: boolean;
  loading?: boolean;
  onOpen: () => void;
};

/** The last line of a case in a specialist's queue: its state, and the button that opens it. */
export const QueueCaseFoot = ({ state, onOpen, ...button }: QueueCaseFootProps) => (
  <View style={styles.foot}>
    {state}
    <Button {...button} quiet onPress={onOpen} variant="secondary" />
  </View>
);

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({
  foot: {
    ...RTL_ROW,
    alignItems: 'center',
    flexWrap: 'wrap',
    gap: spacing[2],
    justifyContent: 'space-between',
    marginTop: spacing[3],
  },
});
