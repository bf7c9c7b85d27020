/** Empty on native, where screen readers move between the choices by themselves. */
export const radioGroupKeys: object = {};

/** Native announces the chosen radio as selected; on the web, `aria-selected` isn't valid for radios. */
export function radioKeys(isChecked: boolean, _isTabStop: boolean): object {
  return { 'aria-selected': isChecked };
}
