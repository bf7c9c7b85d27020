const steps: Record<string, 1 | -1> = { ArrowLeft: 1, ArrowDown: 1, ArrowRight: -1, ArrowUp: -1 };

/** The arrow keys move the choice, as in every radio group of a browser; left leads onward in a right-to-left row. */
export function radioGroupKeys(move: (step: 1 | -1) => void): object {
  return {
    onKeyDown: (event: KeyboardEvent) => {
      const step = steps[event.key];
      if (step === undefined && event.key !== ' ') return;
      event.preventDefault();
      if (step === undefined) (event.target as HTMLElement).click();
      else move(step);
    },
  };
}

/** The Tab key stops once in each group. */
export function radioKeys(isChecked: boolean, isTabStop: boolean): object {
  return { 'aria-checked': isChecked, tabIndex: isTabStop ? 0 : -1 };
}
