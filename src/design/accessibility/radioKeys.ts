/** Empty on native, where screen readers move between the choices by themselves. */
export const radioGroupKeys: object = {};

/**
 * Makes native screen readers announce the chosen radio as selected. On the web, `aria-selected` isn't valid for
 * radios.
 */
export function radioKeys(isChecked: boolean, _isTabStop: boolean): object {
  return { 'aria-selected': isChecked };
}
