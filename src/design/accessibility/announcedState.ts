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

/** The same of a button that stays chosen: the browser calls it pressed, the phone selected. */
export function announcedChoice(isChosen: boolean | undefined) {
  return { 'aria-pressed': isChosen, accessibilityState: { selected: isChosen } };
}

/** What a screen reader hears of a ring or bar that is filled to `percent`. */
export function announcedProgress(label: string, percent: number) {
  return {
    accessible: true,
    accessibilityRole: 'progressbar',
    accessibilityLabel: label,
    'aria-valuemin': 0,
    'aria-valuemax': 100,
    'aria-valuenow': Math.round(percent),
  } as const;
}
