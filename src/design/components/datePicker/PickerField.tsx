import { type ReactNode, useId, useRef, useState } from 'react';
import { Pressable, StyleSheet, Text, type View } from 'react-native';
import { announcedState } from '../../accessibility/announcedState';
import { RTL_ROW, RTL_TEXT } from '../../text/direction';
import { FormField } from '../FormField';
import { Sheet } from '../Sheet';
import { korvantaTokens } from '../../tokens';
import { PickerActions } from './PickerActions';

/** The props that the date picker and the date-time picker share. */
export type PickerProps = {
  /** An ISO date or timestamp; an empty string for none. */
  value?: string;
  /** Receives an empty string when the value is cleared. */
  onChange: (value: string) => void;
  label?: string;
  accessibilityLabel?: string;
  /** The first and the last value that can be chosen. */
  min?: string;
  max?: string;
  error?: string | null;
  allowClear?: boolean;
  disabled?: boolean;
  testID?: string;
};

type PickerFieldProps = Pick<PickerProps, 'allowClear' | 'disabled' | 'error' | 'label' | 'onChange'> & {
  accessibilityLabel: string;
  accessibilityHint: string;
  /** Shown in the field while there is no value. Without a `label`, it is also the title of the sheet. */
  placeholder: string;
  /** Shown at the top of the sheet while there is no value. */
  newValueText: string;
  valueText: string | null;
  arrow: ReactNode;
  testID: string;
  onOpen: () => void;
  /** Accepts the choice and returns null, or returns an error message if the choice is invalid. */
  onConfirm: () => string | null;
  children: ReactNode;
};

/** A field that opens a sheet of choices. The value changes only when a choice is confirmed or cleared there. */
export function PickerField(props: PickerFieldProps) {
  const { label, placeholder, valueText, error, allowClear = false, disabled = false } = props;
  const [expanded, setExpanded] = useState(false);
  const [refusal, setRefusal] = useState<string | null>(null);
  const trigger = useRef<View>(null);
  const valueID = useId();
  const statusID = useId();

  const open = () => {
    props.onOpen();
    setExpanded(true);
  };
  const close = () => {
    setRefusal(null);
    setExpanded(false);
  };
  const clear = () => {
    props.onChange('');
    close();
  };
  const confirm = () => {
    const reason = props.onConfirm();
    if (reason === null) close();
    else setRefusal(reason);
  };

  return (
    <FormField label={label} onLabelPress={disabled ? undefined : open} error={refusal ?? error} statusID={statusID}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={props.accessibilityLabel}
        accessibilityHint={props.accessibilityHint}
        accessibilityValue={{ text: valueText ?? placeholder }}
        {...announcedState({ disabled, expanded })}
        aria-describedby={`${valueID} ${statusID}`}
        disabled={disabled}
        onPress={open}
        ref={trigger}
        style={({ pressed }) => [
          styles.trigger,
          Boolean(error) && styles.wrongTrigger,
          disabled && styles.disabledTrigger,
          pressed && styles.pressedTrigger,
        ]}
        testID={`${props.testID}-trigger`}
      >
        <Text nativeID={valueID} style={[styles.value, valueText === null && styles.placeholder]}>
          {valueText ?? placeholder}
        </Text>
        {props.arrow}
      </Pressable>
      <Sheet
        visible={expanded}
        title={label || placeholder}
        onClose={close}
        opener={trigger}
        footer={
          <>
            {refusal ? (
              <Text accessibilityLiveRegion="assertive" style={styles.refusal}>
                {refusal}
              </Text>
            ) : null}
            <PickerActions allowClear={allowClear} onCancel={close} onClear={clear} onConfirm={confirm} />
          </>
        }
      >
        <Text style={styles.summary}>{valueText ?? props.newValueText}</Text>
        {props.children}
      </Sheet>
    </FormField>
  );
}

const { colors, layout, radii, spacing, typography } = korvantaTokens;

const text = { ...RTL_TEXT, fontFamily: typography.fontFamily.bodyPersian } as const;

const styles = StyleSheet.create({
  trigger: {
    ...RTL_ROW,
    alignItems: 'center',
    backgroundColor: colors.surface,
    borderColor: colors.line,
    borderRadius: radii.medium,
    borderWidth: 1,
    gap: spacing[2],
    justifyContent: 'space-between',
    minHeight: layout.minimumTouchTarget,
    paddingHorizontal: spacing[4],
    paddingVertical: spacing[3],
  },
  wrongTrigger: { borderColor: colors.danger },
  disabledTrigger: { opacity: 0.58 },
  pressedTrigger: { backgroundColor: colors.surfaceInteractive },
  value: { ...text, color: colors.ink, flexShrink: 1, fontSize: typography.fontSize.body },
  placeholder: { color: colors.muted },
  summary: {
    ...text,
    color: colors.aqua,
    fontSize: typography.fontSize.body,
    fontWeight: typography.fontWeight.bold,
    lineHeight: 24,
  },
  refusal: {
    ...text,
    color: colors.danger,
    fontSize: typography.fontSize.sm,
    lineHeight: 22,
    marginBottom: spacing[3],
  },
});
