import { StyleSheet, View } from 'react-native';
import { korvantaTokens } from '../tokens';
import { AppIcon } from './AppIcon';

/** Only the visual part: the row or card around it is the pressable checkbox. */
export const CheckBox = ({ isChecked }: { isChecked: boolean }) => (
  <View style={[styles.box, isChecked && styles.checkedBox]}>
    {isChecked && <AppIcon color={colors.petrol} name="check" size={18} />}
  </View>
);

const { colors } = korvantaTokens;

const styles = StyleSheet.create({
  box: {
    alignItems: 'center',
    borderColor: colors.muted,
    borderRadius: 6,
    borderWidth: 1,
    height: 24,
    justifyContent: 'center',
    width: 24,
  },
  checkedBox: { backgroundColor: colors.aqua, borderColor: colors.aqua },
});
