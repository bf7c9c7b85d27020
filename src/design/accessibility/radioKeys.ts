/** A phone's screen reader walks from choice to choice by itself; only the browser needs more. */
export const radioGroupKeys: object = {};

/** A phone calls the chosen one selected; a browser knows that word for other roles only. */
export function radioKeys(isChecked: boolean, _isTabStop: boolean): object {
  return { 'aria-selected': isChecked };
}
