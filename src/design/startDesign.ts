/** Empty on native: the build contains the fonts (`fontFamilies.json`), so that even the first text uses them. */
export function startDesign(): void {}
