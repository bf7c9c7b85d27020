/** A phone's screen reader walks from choice to choice by itself; only the browser needs more. */
export const radioGroupKeys: object = {};

export function radioKeys(_isChecked: boolean, _isTabStop: boolean): object {
  return {};
}
