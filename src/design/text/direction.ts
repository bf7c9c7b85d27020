import { type TextStyle, type ViewStyle } from 'react-native';
import { layoutManager } from './layoutManager';

export type Direction = 'rtl' | 'ltr';
/** With "auto", the first letter of each text sets its direction. */
export type TextDirection = Direction | 'auto';

export const KORVANTA_NATIVE_DIRECTION: Direction = 'rtl';

export const RTL_LAYOUT = { direction: 'rtl' } as const satisfies ViewStyle;
export const LTR_LAYOUT = { direction: 'ltr' } as const satisfies ViewStyle;
export const RTL_ROW = { direction: 'rtl', flexDirection: 'row' } as const satisfies ViewStyle;

export const RTL_TEXT = { direction: 'rtl', textAlign: 'auto', writingDirection: 'rtl' } as const satisfies TextStyle;
export const RTL_CENTER_TEXT = {
  direction: 'rtl',
  textAlign: 'center',
  writingDirection: 'rtl',
} as const satisfies TextStyle;
export const LTR_TEXT = { direction: 'ltr', textAlign: 'left', writingDirection: 'ltr' } as const satisfies TextStyle;
export const LTR_CENTER_TEXT = {
  direction: 'ltr',
  textAlign: 'center',
  writingDirection: 'ltr',
} as const satisfies TextStyle;

/**
 * For the outermost view of a right-to-left screen: browsers need `dir`, or styles such as `paddingStart` would apply on
 * the wrong side. Native ignores it.
 */
export const BROWSER_RTL = { dir: 'rtl' };

export function getRowDirectionStyle(direction: Direction = KORVANTA_NATIVE_DIRECTION) {
  return { direction, flexDirection: 'row' } as const satisfies ViewStyle;
}

export function getTextDirectionStyle(direction: Direction, textAlign?: TextStyle['textAlign']) {
  return {
    direction,
    textAlign: textAlign ?? (direction === 'rtl' ? 'auto' : 'left'),
    writingDirection: direction,
  } satisfies TextStyle;
}

/** Invisible, and counts as a right-to-left letter. */
export const RTL_MARK = '\u200f';

const PERSIAN_LETTERS = '\\u0621-\\u064a\\u067e-\\u06cc';
const NO_LETTER = `[^A-Za-z${PERSIAN_LETTERS}${RTL_MARK}\\u2066\\n]`;
const ISOLATE = '\\u2066[^\\u2069]*\\u2069';
/** The start of a Persian line whose first letter is Latin. Letters inside an isolate don't count. */
const LATIN_START = new RegExp(`^(?=(?:${NO_LETTER}|${ISOLATE})*[A-Za-z].*[${PERSIAN_LETTERS}])`, 'gm');

const PERSIAN_LINE = new RegExp(`^.*[${PERSIAN_LETTERS}].*$`, 'gm');
/**
 * The place where a Persian number or a separator follows a Latin word. Without a direction mark there, the texts on
 * both sides would swap places.
 */
const JOINED_END = new RegExp(
  `[A-Za-z0-9](?=[ \\u00a0][۰-۹])|[A-Za-z0-9]\\u00a0?[·،](?![0-9]|[ \\u00a0]?[${PERSIAN_LETTERS}${RTL_MARK}])`,
  'g',
);

/**
 * Adds direction marks to a Persian text with Latin words. Without them, a line that begins with a Latin word would run
 * left to right on Android, which ignores `writingDirection`.
 */
export function withDirectionMark<Text>(text: Text, direction: Direction = KORVANTA_NATIVE_DIRECTION): Text | string {
  if (direction !== 'rtl' || typeof text !== 'string') return text;
  return text.replace(LATIN_START, RTL_MARK).replace(PERSIAN_LINE, (line) => line.replace(JOINED_END, `$&${RTL_MARK}`));
}

/** For flex alignment in a right-to-left container: "rtl" aligns to the right, "ltr" to the left. */
export function logicalStart(direction: Direction = KORVANTA_NATIVE_DIRECTION) {
  return direction === 'rtl' ? 'flex-start' : 'flex-end';
}

/** For flex alignment in a right-to-left container: "rtl" aligns to the left, "ltr" to the right. */
export function logicalEnd(direction: Direction = KORVANTA_NATIVE_DIRECTION) {
  return direction === 'rtl' ? 'flex-end' : 'flex-start';
}

export function languageForDirection(isRTL: boolean = layoutManager.isRTL): 'fa' | 'en' {
  return isRTL ? 'fa' : 'en';
}

/** Android stores the forced direction, but fully applies it only from the next launch. */
export function configureKorvantaRtl() {
  layoutManager.allowRTL(true);
  layoutManager.forceRTL(true);
  const { isRTL } = layoutManager;
  return { isRTL, restartRequired: !isRTL };
}
