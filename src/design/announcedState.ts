import { type AccessibilityState } from 'react-native';

/** A control's state in the form that both the phone's and the browser's screen readers hear. */
export function announcedState({ busy, checked, disabled, expanded, selected }: AccessibilityState) {
  return {
    'aria-busy': busy,
    'aria-checked': checked,
    'aria-disabled': disabled,
    'aria-expanded': expanded,
    'aria-selected': selected,
  };
}
