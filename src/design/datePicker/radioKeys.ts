/** A phone's screen reader walks from choice to choice by itself; only the browser needs more. */
export function radioGroupKeys(_move: (step: 1 | -1) => void): object {
  return {};
}

export function radioKeys(_isChecked: boolean, _isTabStop: boolean): object {
  return {};
}
