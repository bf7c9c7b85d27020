import { StyleSheet } from 'react-native';
import { RTL_TEXT } from './direction';
import { korvantaTokens } from '../tokens';

const { colors, typography } = korvantaTokens;
const { fontSize, fontWeight } = typography;

const display = {
  ...RTL_TEXT,
  color: colors.ink,
  fontFamily: typography.fontFamily.displayPersian,
  // The Persian display font has one weight; the English one needs to be told.
  fontWeight: fontWeight.bold,
} as const;
const body = { ...RTL_TEXT, color: colors.ink, fontFamily: typography.fontFamily.bodyPersian } as const;
const figure = { ...body, fontWeight: fontWeight.extraBold } as const;

/**
 * The app's texts by what they are; nothing in between, so that levels are seen without reading. They are Persian: where
 * a page may be English, `useTextDirection` follows in the list of styles.
 */
export const textStyles = StyleSheet.create({
  /** What a whole page asks or is called. */
  largeTitle: { ...display, fontSize: fontSize.h1, lineHeight: 40 },
  /** A page. */
  title: { ...display, fontSize: fontSize.h2, lineHeight: 32 },
  /** A section, a card, a sheet. */
  sectionTitle: { ...display, fontSize: fontSize.h3, lineHeight: 28 },
  /** Stands above a title and needs one. */
  eyebrow: {
    ...body,
    color: colors.aqua,
    fontSize: fontSize.compact,
    fontWeight: fontWeight.bold,
    lineHeight: 20,
  },
  /** An exercise, a meal, a person. */
  name: { ...body, fontSize: fontSize.body, fontWeight: fontWeight.bold, lineHeight: 24 },
  text: { ...body, fontSize: fontSize.sm, lineHeight: 22 },
  /** Explains what stands above it. */
  mutedText: { ...body, color: colors.muted, fontSize: fontSize.sm, lineHeight: 22 },
  /** Names a figure or a fact; also notes and times. */
  label: { ...body, color: colors.muted, fontSize: fontSize.xs, lineHeight: 18 },
  /** The one figure that a screen is about. */
  leadingFigure: { ...figure, fontSize: fontSize.display, lineHeight: 48 },
  largeFigure: { ...figure, fontSize: fontSize.metric, lineHeight: 36 },
  figure: { ...figure, fontSize: fontSize.lg, lineHeight: 26 },
  smallFigure: { ...figure, fontSize: fontSize.body, lineHeight: 24 },
});
