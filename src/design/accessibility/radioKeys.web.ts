/** The props of a radio group: the arrow keys move focus and selection together, as in a browser's own groups. */
export const radioGroupKeys: object = { onKeyDown: choose };

/** The props of one radio. With `radioGroupKeys`, a group needs only one tab stop: the arrow keys reach the others. */
export function radioKeys(isChecked: boolean, isTabStop: boolean): object {
  return { 'aria-checked': isChecked, tabIndex: isTabStop ? 0 : -1 };
}

function choose(event: KeyboardEvent) {
  const group = event.currentTarget as HTMLElement;
  const radio = event.target as HTMLElement;
  const onwardKey = getComputedStyle(group).direction === 'rtl' ? 'ArrowLeft' : 'ArrowRight';
  if (/^Arrow/.test(event.key)) {
    const step = event.key === onwardKey || event.key === 'ArrowDown' ? 1 : -1;
    const open = [...group.querySelectorAll<HTMLElement>('[role=radio]:is(:focus, :not([aria-disabled=true]))')];
    const next = open[open.indexOf(radio) + step];
    next?.focus();
    next?.click();
    event.preventDefault();
  }
}
