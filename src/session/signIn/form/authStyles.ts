import { StyleSheet } from 'react-native';
import { RTL_CENTER_TEXT, RTL_ROW, RTL_TEXT } from '@/design/direction';
import { korvantaTokens } from '@/design/tokens';

const { colors, layout, spacing, typography } = korvantaTokens;

// One line of a link is as high as a finger needs, and stands in its middle.
const link = {
  ...RTL_CENTER_TEXT,
  color: colors.aqua,
  fontFamily: typography.fontFamily.bodyPersian,
  fontWeight: typography.fontWeight.bold,
  lineHeight: layout.minimumTouchTarget - 2 * spacing[2],
  minHeight: layout.minimumTouchTarget,
  padding: spacing[2],
} as const;

const mutedText = {
  ...RTL_CENTER_TEXT,
  color: colors.muted,
  fontFamily: typography.fontFamily.bodyPersian,
} as const;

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
  fieldHeading: {
    ...RTL_ROW,
    alignItems: 'center',
    justifyContent: 'space-between',
    // The row is as high as a finger needs; to the eye its label stands like that of any other field.
    marginBottom: -spacing[1],
    marginEnd: -spacing[2],
    marginTop: -spacing[3],
    minHeight: layout.minimumTouchTarget,
  },
  fieldLabel: {
    ...RTL_TEXT,
    color: colors.ink,
    fontFamily: typography.fontFamily.bodyPersian,
    fontSize: typography.fontSize.sm,
    fontWeight: typography.fontWeight.medium,
  },
  link: { ...link, fontSize: typography.fontSize.sm },
  inlineLink: { ...link, fontSize: typography.fontSize.xs },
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
