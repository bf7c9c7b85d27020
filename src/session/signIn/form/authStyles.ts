/*
 * Holds the styles that the sign-in screens and forms share, with colours, spacing and type sizes
 * taken from the design tokens. The direction constants are spread first in a style, so a property
 * written after them wins.
 */
import { StyleSheet } from 'react-native';
import { RTL_CENTER_TEXT, RTL_ROW, RTL_TEXT } from '@/design/text/direction';
import { korvantaTokens } from '@/design/tokens';

const { colors, layout, spacing, typography } = korvantaTokens;

/**
 * Has no font size, so each style that spreads it adds its own.
 */
const mutedText = {
  ...RTL_CENTER_TEXT,
  color: colors.muted,
  fontFamily: typography.fontFamily.bodyPersian,
} as const;

/**
 * `panel` fills a narrow screen and stops growing at 432: in a space of 390 it is 390 wide, in one
 * of 800 it stays at 432 and is centred.
 */
export const authStyles = StyleSheet.create({
  screen: { paddingBottom: spacing[7], paddingTop: spacing[4] },
  panel: { alignSelf: 'center', gap: spacing[4], maxWidth: 432, width: '100%' },
  brandRow: { justifyContent: 'center', minHeight: layout.minimumTouchTarget, width: '100%' },
  brand: {
    ...RTL_TEXT,
    color: colors.ink,
    fontFamily: typography.fontFamily.bodyPersian,
    fontSize: typography.fontSize.h3,
    fontWeight: typography.fontWeight.extraBold,
  },
  heading: { marginTop: spacing[3] },
  content: { gap: spacing[5], width: '100%' },
  formSection: { gap: spacing[4] },
  fieldNote: { ...mutedText, fontSize: typography.fontSize.xs },
  divider: { ...RTL_ROW, alignItems: 'center', gap: spacing[3] },
  dividerLine: { backgroundColor: colors.line, flex: 1, height: 1 },
  dividerText: { ...mutedText, fontSize: typography.fontSize.xs },
  footer: {
    ...RTL_ROW,
    alignItems: 'center',
    flexWrap: 'wrap',
    gap: spacing[2],
    justifyContent: 'center',
    marginTop: spacing[2],
  },
  footerText: { ...mutedText, fontSize: typography.fontSize.sm },
});
