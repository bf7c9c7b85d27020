import { StyleSheet } from 'react-native';
import { korvantaTokens } from '../tokens';
import { RTL_TEXT } from './direction';

const { colors, typography } = korvantaTokens;
const { fontSize, fontWeight } = typography;

const display = {
  ...RTL_TEXT,
  color: colors.ink,
  fontFamily: typography.fontFamily.displayPersian,
  // For the English display font; the Persian one has a single weight.
  fontWeight: fontWeight.bold,
} as const;
const body = { ...RTL_TEXT, color: colors.ink, fontFamily: typography.fontFamily.bodyPersian } as const;
const figure = { ...body, fontWeight: fontWeight.extraBold } as const;

/** The app's text styles, for Persian text. On a page that may be English, add `useTextDirection` after the style. */
export const textStyles = StyleSheet.create({
  /** The large title of a page, or the question it asks. */
  largeTitle: { ...display, fontSize: fontSize.h1, lineHeight: 40 },
  /** The title of a page or of a large section. */
  title: { ...display, fontSize: fontSize.h2, lineHeight: 32 },
  /** The title of a section, card or sheet. */
  sectionTitle: { ...display, fontSize: fontSize.h3, lineHeight: 28 },
  /** The small line above a title. */
  eyebrow: {
    ...body,
    color: colors.aqua,
    fontSize: fontSize.compact,
    fontWeight: fontWeight.bold,
    lineHeight: 20,
  },
  /** The name of an exercise, a meal or a person. */
  name: { ...body, fontSize: fontSize.body, fontWeight: fontWeight.bold, lineHeight: 24 },
  text: { ...body, fontSize: fontSize.sm, lineHeight: 22 },
  /** For explanations and other secondary text. */
  mutedText: { ...body, color: colors.muted, fontSize: fontSize.sm, lineHeight: 22 },
  /** Labels a figure or a fact; also for notes and times. */
  label: { ...body, color: colors.muted, fontSize: fontSize.xs, lineHeight: 18 },
  /** The main figure of a screen. */
  leadingFigure: { ...figure, fontSize: fontSize.display, lineHeight: 48 },
  largeFigure: { ...figure, fontSize: fontSize.metric, lineHeight: 36 },
  figure: { ...figure, fontSize: fontSize.lg, lineHeight: 26 },
  smallFigure: { ...figure, fontSize: fontSize.body, lineHeight: 24 },
});
