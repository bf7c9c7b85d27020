/** On the phone the build holds the fonts (`fontFamilies.json`), so that the first text already stands in them. */
export function startDesign(): void {}
