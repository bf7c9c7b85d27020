import { type AccessibilityState } from 'react-native';

/** Returns a control's state as `aria-*` props, which work on native and on the web. */
export function announcedState({ busy, checked, disabled, expanded, selected }: AccessibilityState) {
  return {
    'aria-busy': busy,
    'aria-checked': checked,
    'aria-disabled': disabled,
    'aria-expanded': expanded,
    'aria-selected': selected,
  };
}

/** For a toggle button: announced as pressed on the web, as selected on native. */
export function announcedChoice(isChosen: boolean | undefined) {
  return { 'aria-pressed': isChosen, accessibilityState: { selected: isChosen } };
}

/** Accessibility props of a ring or bar that is filled to `percent`. */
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
