/*
 * Lays out the buttons that end a choice and holds no state: a press goes straight to the matching
 * callback, so closing the sheet is up to the caller, and the clear button is rendered only if
 * `allowClear` is true.
 */
import { StyleSheet, View } from 'react-native';
import { Button } from '../Button';
import { RTL_ROW } from '../../text/direction';
import { korvantaTokens } from '../../tokens';

type PickerActionsProps = {
  allowClear: boolean;
  onCancel: () => void;
  onClear: () => void;
  onConfirm: () => void;
};

export function PickerActions({ allowClear, onCancel, onClear, onConfirm }: PickerActionsProps) {
  return (
    <View style={styles.actions}>
      <Button variant="ghost" label="انصراف" onPress={onCancel} />
      {allowClear ? <Button variant="secondary" label="پاک کردن" onPress={onClear} /> : null}
      <Button label="انتخاب" onPress={onConfirm} />
    </View>
  );
}

const styles = StyleSheet.create({
  actions: { ...RTL_ROW, flexWrap: 'wrap', gap: korvantaTokens.spacing[2], justifyContent: 'flex-start' },
});
