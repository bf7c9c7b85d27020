const colors = {
  canvas: '#020607',
  surface: '#081211',
  surfaceSubtle: '#050b0c',
  surfaceRaised: '#101e1c',
  surfaceInteractive: 'rgba(80,223,206,0.07)',
  surfaceTranslucent: 'rgba(16,30,28,0.78)',
  surfaceHighlight: 'rgba(255,255,255,0.05)',
  hero: '#102522',
  /** Dark text on aqua. */
  petrol: '#091817',
  teal: '#0e201e',
  /** Primary text. */
  ink: '#e8f4f1',
  /** The text of secondary and ghost buttons, and of the brand mark. */
  mist: '#e8f4f1',
  /** Secondary text. */
  muted: '#94aba5',
  /** The accent. */
  aqua: '#50dfce',
  /** A faint aqua background, such as that of badges and selected options. */
  aquaAtmosphere: 'rgba(80,223,206,0.10)',
  line: 'rgba(232,244,241,0.12)',
  lineStrong: 'rgba(80,223,206,0.28)',
  progressTrack: 'rgba(232,244,241,0.10)',
  amber: '#f2b85b',
  success: '#66c89f',
  danger: '#f67859',
  /** The mark of a required field, and the second line of a chart. */
  coral: '#f67859',
  blue: '#3b82f6',
  infoSurface: 'rgba(80,223,206,0.08)',
  warningSurface: 'rgba(242,184,91,0.12)',
  successSurface: 'rgba(102,200,159,0.12)',
  dangerSurface: 'rgba(246,120,89,0.12)',
  /** Overlay on media, and the backdrop of a sheet. */
  mediaOverlay: 'rgba(2,6,7,0.72)',
  /** A lighter overlay, for example over the camera's picture. */
  scrim: 'rgba(2,6,7,0.56)',
} as const;

const layout = {
  minimumTouchTarget: 48,
  screenPadding: 16,
  tabletPadding: 32,
  contentMaxWidth: 1312,
  readingMaxWidth: 1088,
} as const;

const motion = {
  easing: 'easeOutCubic',
  fastMs: 160,
  mediumMs: 260,
  pressedScale: 0.985,
} as const;

const radii = {
  small: 10,
  medium: 14,
  large: 18,
  card: 18,
  extraLarge: 24,
  pill: 999,
} as const;

const shadows = {
  card: { color: '#000000', elevation: 3, offset: { width: 0, height: 2 }, opacity: 0.25, radius: 10 },
  focus: { color: '#000000', elevation: 4, offset: { width: 0, height: 4 }, opacity: 0.24, radius: 18 },
  glow: { color: '#50dfce', elevation: 4, offset: { width: 0, height: 2 }, opacity: 0.24, radius: 9 },
  soft: { color: '#000000', elevation: 2, offset: { width: 0, height: 2 }, opacity: 0.22, radius: 8 },
} as const;

const spacing = { 1: 4, 2: 8, 3: 12, 4: 16, 5: 24, 6: 32, 7: 48, 8: 72 } as const;

const iconSize = { sm: 18, md: 22, lg: 28, xl: 36 } as const;

const typography = {
  fontFamily: {
    bodyPersian: 'Vazirmatn',
    displayPersian: 'Lalezar',
    bodyEnglish: 'Sora',
    displayEnglish: 'Sora',
  },
  fontSize: { xs: 12, compact: 13, sm: 14, body: 16, lg: 18, h3: 20, h2: 24, metric: 28, h1: 32, display: 38 },
  fontWeight: { regular: '400', medium: '500', bold: '700', extraBold: '800' },
  /** Ratios to the font size. */
  lineHeight: { tight: 1.15, body: 1.5, loose: 1.85 },
} as const;

/** Lengths are in points, durations in milliseconds. */
export const korvantaTokens = { colors, layout, motion, radii, shadows, spacing, iconSize, typography } as const;

export type DesignTokens = typeof korvantaTokens;
