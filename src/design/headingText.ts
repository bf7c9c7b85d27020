import { StyleSheet } from 'react-native';
import { RTL_TEXT } from './direction';
import { korvantaTokens } from './tokens';

const { colors, typography } = korvantaTokens;

const title = {
  ...RTL_TEXT,
  color: colors.ink,
  fontFamily: typography.fontFamily.displayPersian,
  // The Persian display font has one weight; the English one needs to be told.
  fontWeight: typography.fontWeight.bold,
} as const;

/** The texts at the head of pages, sections, sheets and dialogs. */
export const headingText = StyleSheet.create({
  eyebrow: {
    ...RTL_TEXT,
    color: colors.aqua,
    fontFamily: typography.fontFamily.bodyPersian,
    fontSize: typography.fontSize.compact,
    fontWeight: typography.fontWeight.bold,
    lineHeight: 20,
  },
  largeTitle: { ...title, fontSize: typography.fontSize.h1, lineHeight: 40 },
  title: { ...title, fontSize: typography.fontSize.h2, lineHeight: 32 },
  smallTitle: { ...title, fontSize: typography.fontSize.h3, lineHeight: 28 },
  supportingText: {
    ...RTL_TEXT,
    color: colors.muted,
    fontFamily: typography.fontFamily.bodyPersian,
    fontSize: typography.fontSize.sm,
    lineHeight: 22,
  },
});
